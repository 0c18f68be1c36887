#include "game/puzzles/PuzzlePlay.h"

#include "engine/camera/Cinematic.h"
#include "engine/message/Messages.h"
#include "game/characters/hero/Robot.h"
#include "game/frame/GlobalData.h"
#include "game/interactives/areas/EventTriggers.h"
#include "game/puzzles/PuzzleTools.h"
#include "game/ui/hud/GameUI.h"
#include "game/ui/windows/UIManager.h"

namespace game::Puzzle {

using Util::GlobalData;

void PuzzlePlay::Listen(Component& controller) {
    Messages::AddTo(controller, "MSG_ACTIVATE",
                    Callback<void(bool)>(controller, [this](bool isActive) { ActiveHandle(isActive); }));
    Messages::Add("MSG_QUIT_PUZZLE", Callback<void()>(controller, [this] { QuitPuzzleHandle(); }));
    // Also when no checkpoint lists it: he comes back to life somewhere else.
    Messages::Add("MSG_CHECK_POINT_RESET", Callback<void(int)>(controller, [this](int) { Abort(); }));
    Messages::Add("MSG_PLAYER_SEIZED", Callback<void()>(controller, [this] { Abort(); }));
    // The camera already waits at his checkpoint; all else is given back with the reset.
    Messages::Add("MSG_PLAYER_DIE", Callback<void(bool)>(controller, [this](bool dies) {
                      if (!dies) Film(false);
                  }));
}

void PuzzlePlay::Begin(Component& controller, bool autoStart) {
    _cd.Start(CD);
    if (!autoStart) return;
    m_AutoStart.Start(CD, {controller, [this] {
                               if (!_isSuccess) SetPlay(true);
                           }});
}

// Beginning and end

void PuzzlePlay::ActiveHandle(bool isActive) {
    if (_isSuccess)
        OnActivateWhenSolved(isActive);
    else if (_cd.IsOver())
        SetPlay(isActive);
    TellConsole();
}

void PuzzlePlay::SetPlay(bool isActive) {
    if (isActive == _isActive) return;
    _cd.Start(CD);
    if (trigger) trigger->Rest(CD); // a press would be refused
    _isActive = isActive;
    TellConsole();
    OnPlay(isActive);
}

// All puzzles in the loaded rooms hear it.
void PuzzlePlay::QuitPuzzleHandle() {
    if (_isActive || (_isSuccess && m_HasHud)) Quit();
}

void PuzzlePlay::Quit() { trigger ? trigger->StartInteract() : ActiveHandle(false); }

bool PuzzlePlay::TakesInput() const { return _isActive && !IsPaused(); }

// The press that began play does not end it; the next one does.
void PuzzlePlay::QuitOnInteract(bool mayQuit) {
    if (m_Held && !m_Held->IsLock(Locked::Input)) return Abort(); // a shock or a fall has freed him
    InputMgr& input = InputMgr::Instance();
    if (!input.GetButton(InputBtnType::Interact)) _canQuit = true; // a tap is over before play begins
    if (!_canQuit || !mayQuit || !input.GetButton(InputBtnType::Interact)) return;
    ActiveHandle(false);
    _canQuit = false;
}

void PuzzlePlay::Solve() {
    _isSuccess = true;
    _isActive = false;
    TellConsole();
}

void PuzzlePlay::Abort() {
    SetPlay(false);
    GiveBack();
}

void PuzzlePlay::GiveBack() {
    m_Later.Cancel();
    if (m_HasHud) ShowHud(false);
    if (HoldRobot(false)) OnGivenBack();
}

// The console is a toggle, and must not fall behind when play ends without it or refuses it.

void PuzzlePlay::TellConsole() {
    if (trigger) trigger->SetTriggerState(_isActive || m_IsConsoleSpent);
}

void PuzzlePlay::SpendConsole() {
    m_IsConsoleSpent = true;
    if (trigger) trigger->Spend();
}

// HUD, robot and camera

Ref<GameUI> PuzzlePlay::Hud() {
    if (!_gameUI && !m_HasHud) _gameUI = UIManager::Instance().GetUI<GameUI>();
    return _gameUI;
}

void PuzzlePlay::ShowHud(bool isActive) {
    const Ref<GameUI> hud = Hud();
    m_HasHud = hud && isActive;
    if (!hud || hud->Object().IsDestroyed()) return;
    hud->ShowPuzzleUI(isActive);
    Controls(*hud)->SetActive(isActive);
}

void PuzzlePlay::HideControls() {
    const Ref<GameUI> hud = Hud();
    if (!hud) return;
    hud->ShowPuzzleUIAlone(false);
    Controls(*hud)->SetActive(false);
}

bool PuzzlePlay::HoldRobot(bool isActive) {
    const bool hadRobot = bool(m_Held);
    LockRobot(isActive);
    Film(bool(m_Held));
    return hadRobot || m_Held;
}

void PuzzlePlay::LockRobot(bool isActive) {
    if (isActive) m_Held = Robot();
    if (!m_Held) return;
    GlobalData().IsInScenario = isActive;
    m_Held->Lock(m_Locks, isActive);
    if (!isActive) m_Held = nullptr;
}

void PuzzlePlay::Film(bool isActive) {
    if (!cinema && isActive) cinema = GlobalData().IsPad ? PadCinema : PhoneCinema;
    if (cinema && cinema->IsPlaying() != isActive) cinema->Toggle();
}

void PuzzlePlay::FilmNextTarget() {
    if (cinema) cinema->Next();
}

} // namespace game::Puzzle
