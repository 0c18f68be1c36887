/*
 * Runs a puzzle in which an orb is steered through panels whose pieces can be exchanged. Sticks,
 * keys and HUD messages end in Choose, which picks a panel, or in OnTubeChangeMsg, which cycles
 * its piece; each has its own cooldown, and both refuse while the orb moves. OrbStick supplies the
 * orb's direction. ReachEndPoint closes the puzzle after a solve, and RestoreToSavedStatus brings
 * back the solved state. init has to run first, since it numbers the panels and sets up the orb.
 */
#include "game/puzzles/tubes/EnergyTube.h"

#include <algorithm>

#include "engine/message/Messages.h"
#include "engine/type/Fields.h"
#include "game/foundation/debugging/debug.h"
#include "game/foundation/objects/ObjectTool.h"
#include "game/foundation/time/TimedMoves.h"
#include "game/frame/GlobalData.h"
#include "game/frame/saves/StatisticsManager.h"
#include "game/interactives/powered/PushSwitchInteract.h"
#include "game/levels/checkpoints/SaveBase.h"
#include "game/puzzles/PuzzleTools.h"
#include "game/puzzles/tubes/EnergyTubeDot.h"
#include "game/puzzles/tubes/EnergyTubePanel.h"
#include "game/puzzles/tubes/EnergyTubePuzzleMgr.h"

namespace game::Puzzle {

using Statistics::StatisticsManager;

COMPONENT_FIELDS(EnergyTube) {
    FIELD(curPanel, "curPanel");
    FIELD(dot, "dot");
    FIELD(mgr, "mgr");
    FIELD(push, "push");
    FIELD(selectCd, "selectCd");
    FIELD(switchCd, "switchCd");
    FIELD(StickThreshold, "StickThreshold");
    FIELD(send, "send");
}

void EnergyTube::init() {
    Panel = GetAllBelow<EnergyTubePanel>(true);
    // A panel's id is its index in this list; Choose and the wrap-around in OnFrame rely on that.
    for (size_t i = 0; i < Panel.size(); ++i) Panel[i]->Init(*this, int(i));
    curPanel->Select(true);
    curPanel->DotSelect(true);
    for (const Ref<EnergyTubePanel>& panel : Panel) panel->UpShow();
    // Both clocks start running here, so the first change and the first selection wait out a
    // cooldown too.
    tc.Start(switchCd);
    tc2.Start(selectCd);
    state = DerrickState::L;
    dot->Init(*this);
    Messages::AddTo(*this, "MSG_ACTIVATE", Bind<&EnergyTube::OnEventActivate>(*this));
    // These three come from the HUD's buttons below, which send them without naming a receiver.
    Messages::Add("MSG_TUBE_PUZZLE_OPERATION", Bind<&EnergyTube::OnTubeOperMsg>(*this));
    Messages::Add("MSG_TUBE_PUZZLE_SELECT", Bind<&EnergyTube::OnTubeSelectMsg>(*this));
    Messages::Add("MSG_TUBE_PUZZLE_CHANGE", Bind<&EnergyTube::OnTubeChangeMsg>(*this));
}

void EnergyTube::OnEventActivate(bool on) {
    dot->ExistPanel();
    dot->SetActive(on);
    PlaySound(*this, PuzzleAudioType::puzzle1Light);
    StatisticsManager::Instance().UploadStartEnergyTubeEvent();
    isActivate = on;
}

bool EnergyTube::Shows(int pieceId) const {
    // Looks at the piece now in place in each panel, not at the others it could show.
    return std::ranges::any_of(Panel, [&](const auto& panel) { return panel->curNode->id == pieceId; });
}

// Input

// The console tells the tube also when the controller refuses.
bool EnergyTube::TakesInput() const { return isActivate && mgr->IsInPlay() && !IsPaused(); }

// A keyboard has no second stick: there the keys that walk steer the orb while its panel is selected, and
// the jump key selects the next panel.
bool EnergyTube::KeysSteerOrb() const {
    return !Util::GlobalData().ControllerInUse() && curPanel->id == dot->curPanelId;
}

void EnergyTube::OnFrame() {
    if (!TakesInput()) return;
    // Jump goes round while the stick stops at the ends: with three panels, jump leads from 2 to
    // 0, but a step right from 2 asks for 3, which Choose drops.
    if (InputMgr::Instance().GetButton(InputBtnType::Jump))
        Choose(Wrapped(curPanel->id + 1, int(Panel.size())));
    // The same keys steer the orb now, so they must not select or cycle as well. This is asked
    // after the jump, which may have changed the panel.
    if (KeysSteerOrb()) return;
    const Vector2 stick = RawStick(InputAxisType::Move);
    // Selecting comes before cycling, so a diagonal push cycles the newly chosen panel.
    if (const int right = Beyond(stick.x, StickThreshold)) OnTubeSelectMsg(right);
    if (const int up = Beyond(stick.y, StickThreshold)) OnTubeChangeMsg(up > 0);
}

// A piece that slid into place around the orb would wall it in.
Vector2 EnergyTube::OrbStick() const {
    // One moving panel is enough to hold the orb, wherever it is.
    if (!TakesInput() || std::ranges::any_of(Panel, &EnergyTubePanel::IsMoving)) return {};
    const Vector2 keys = KeysSteerOrb() ? RawStick(InputAxisType::Move) : Vector2();
    // The sources are added up, so each works alone; two pushed at once can give more than a full
    // stick.
    return mgr->ScreenStick() + RawStick(InputAxisType::Secondary) + keys;
}

// Selecting and cycling

void EnergyTube::OnTubeOperMsg(int i, bool isUp) { i == curPanel->id ? OnTubeChangeMsg(isUp) : Choose(i); }
void EnergyTube::OnTubeSelectMsg(int step) { Choose(curPanel->id + step); }

void EnergyTube::Choose(int panel) {
    if (dot->IsMoving || !tc2.IsOver()) return;
    state = DerrickState::L;
    // The ends are closed here for all callers. Asking for the current panel costs no cooldown and
    // makes no sound.
    if (panel < 0 || panel >= int(Panel.size()) || panel == curPanel->id) return;
    curPanel = Panel[panel];
    tc2.Start(selectCd);
    StopNextFrame();
    curPanel->Select(true);
    PlaySound(*curPanel, PuzzleAudioType::puzzle1PanelSwitch);
}

void EnergyTube::OnTubeChangeMsg(bool isUp) {
    // The orb sits in a piece of its own panel, so that piece cannot be exchanged under it.
    if (dot->IsMoving || curPanel->id == dot->curPanelId || !tc.IsOver()) return;
    curPanel->SelectMove(isUp ? 1 : -1);
    NodeShowLight();
    PlaySound(*curPanel, PuzzleAudioType::puzzle1PipeSwitch);
    curPanel->Select(true);
    tc.Start(switchCd);
    // The state turns to Stop on the next frame and comes back to L when the switch cooldown is
    // over.
    m_Waking.Start(switchCd, {*this, [this] { state = DerrickState::L; }});
    StopNextFrame();
}

void EnergyTube::StopNextFrame() {
    // Put off by a frame so that the L set before it lasts until then.
    Util::ExtendTool::NextFrameAction({*this, [this] { state = DerrickState::Stop; }});
}

void EnergyTube::NodeShowLight() {
    // All pieces go dark at once and light up together after the first panel's time, which serves
    // for every panel. The current piece is looked up again at that moment, so one exchanged in
    // between is lit correctly.
    for (const Ref<EnergyTubePanel>& panel : Panel) panel->curNode->ShutLight();
    m_Lighting.Start(Panel.at(0)->time, {*this, [this] {
                                             for (const auto& panel : Panel) panel->curNode->ShowLight();
                                         }});
}

// The solve, and checkpoints

void EnergyTube::ReachEndPoint() {
    // Takes the flag down as it reads it, so a repeated call does nothing until the flag is set
    // again.
    if (!std::exchange(isReachEndPoint, false)) return;
    debug::log("通过");
    PlaySound(*this, PuzzleAudioType::puzzle1Succeed);
    Util::ExtendTool::DoSelfSave(Object());
    send.Send_ACTIVATE(true);
    StatisticsManager::Instance().UploadFinishEnergyCubeEvent();
    mgr->CameraZoomOut();
    // Ends TakesInput, so panels no longer follow the stick and OrbStick returns zero.
    isActivate = false;
    if (push) push->End();
}

void EnergyTube::ResetState() {
    for (const Ref<EnergyTubePanel>& panel : Panel) panel->ResetState();
    dot->ResetState();
    dot->ExistPanel(); // selects the first panel
    // Comes last, so that it works on the pieces in place after the reset.
    NodeShowLight();
}

void EnergyTube::RestoreToSavedStatus(int) {
    // Sends the same activation as a solve, but without the sound, the save and the statistics,
    // which belong to the first time.
    send.Send_ACTIVATE(true);
    for (const Ref<EnergyTubePanel>& panel : Panel) panel->GoToEndState();
    mgr->SpendConsole(); // the orb is at its start, before a piece that has no way for it
    if (push) push->End();
}

// The HUD's buttons

namespace {

class EnergyTubeButtonCtr final : public Component {
    COMPONENT(EnergyTubeButtonCtr, Component)
public:
    // Carries a panel and a direction. If that panel is already selected its piece is cycled;
    // otherwise the press only selects it and the direction is ignored.
    void SendTubeOperationMsg() { Messages::Send("MSG_TUBE_PUZZLE_OPERATION", tubeIndex, isUp); }

private:
    int tubeIndex = 0;
    bool isUp = false;
};
COMPONENT_FIELDS(EnergyTubeButtonCtr) {
    FIELD(tubeIndex, "tubeIndex");
    FIELD(isUp, "isUp");
    CALL(SendTubeOperationMsg);
}

class SelectEnergyTubeCtr final : public Component {
    COMPONENT(SelectEnergyTubeCtr, Component)
public:
    void SelectTubePanel() { Messages::Send("MSG_TUBE_PUZZLE_SELECT", changeIndex); }

private:
    // A step from the current panel, not a panel's index: 1 is the next, -1 the one before.
    int changeIndex = 1;
};
COMPONENT_FIELDS(SelectEnergyTubeCtr) {
    FIELD(changeIndex, "changeIndex");
    CALL(SelectTubePanel);
}

class ChangeEnergyTubeCtr final : public Component {
    COMPONENT(ChangeEnergyTubeCtr, Component)
public:
    // Names no panel: the change applies to the one selected when the message arrives.
    void ChangeTubePanel() { Messages::Send("MSG_TUBE_PUZZLE_CHANGE", isUp); }

private:
    bool isUp = false;
};
COMPONENT_FIELDS(ChangeEnergyTubeCtr) {
    FIELD(isUp, "isUp");
    CALL(ChangeTubePanel);
}

} // namespace
} // namespace game::Puzzle
