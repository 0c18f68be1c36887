/*
 * Runs the corner of a level's HUD through two states: closed, with a dimmed pause button and an
 * invisible panel, and open, with both fully visible. ShowPanel fades it open, and the routine
 * HideLater closes it after SelfHideTime; m_showed tells which state holds, and m_co is the one
 * countdown. Opening a window goes through Leave, which pauses the game and hides the corner
 * before the window is loaded.
 */
#include "game/ui/hud/TouchUI.h"

#include "engine/object/Transform.h"
#include "engine/run/Routine.h"
#include "engine/type/Fields.h"
#include "engine/ui/Focus.h"
#include "game/characters/input/InputMgr.h"
#include "game/frame/GameSystemManager.h"
#include "game/frame/GlobalData.h"
#include "game/ui/controls/CtrlUI.h"
#include "game/ui/documents/DocumentMgr.h"
#include "game/ui/screenshots/CapScreenUI.h"
#include "game/ui/windows/UIManager.h"
#include "game/ui/windows/UiSound.h"

namespace game {

constexpr float kFadeTime = 0.3f, kDimmed = 0.6f;

COMPONENT_FIELDS(TouchUI) {
    FIELD(SelfHideTime, "SelfHideTime");
    FIELD(sel, "sel");
}

void TouchUI::OnGetComp() {
    UIBase::OnGetComp();
    const auto child = [this](const char* path) { return GetTransform().FindChild(path); };
    panelBtn = child("PanelBtn")->Get<Button>();
    panelBtnCavas = child("PanelBtn")->Get<UiGroup>();
    pauseBtn = child("PauseBtn")->Get<Button>();
    pauseBtnCavas = child("PauseBtn")->Get<UiGroup>();
    btnPanelCavas = child("BtnPanel")->Get<UiGroup>();
    capScreenBtn = child("BtnPanel/CapBtn")->Get<Button>();
    ctrlPanelBtn = child("BtnPanel/CtrlBtn")->Get<Button>();
}

void TouchUI::Init() {
    UIBase::Init();
    m_showed = false;
    btnPanelCavas->SetAlpha(0);
    pauseBtnCavas->SetAlpha(kDimmed);
}

void TouchUI::RegisterAllMessages() {
    panelBtn->Clicked().Add(Bind<&TouchUI::ShowPanel>(*this));
    pauseBtn->Clicked().Add(Bind<&TouchUI::PauseGame>(*this));
    ctrlPanelBtn->Clicked().Add(Bind<&TouchUI::OpenCtrlPanel>(*this));
    capScreenBtn->Clicked().Add(Bind<&TouchUI::OpenScreenPanel>(*this));
}

void TouchUI::UnregisterAllMessages() {
    // RemoveAll drops every listener of these buttons, not just those added above.
    for (const Ref<Button>& button : {panelBtn, pauseBtn, ctrlPanelBtn, capScreenBtn})
        button->Clicked().RemoveAll();
}

void TouchUI::Show(bool show) {
    // The old countdown has to end before a new one starts, and a hidden corner needs none.
    m_co.Stop();
    UIBase::Show(show);
    if (!show) return;
    m_co = StartRoutine(HideLater());
    Focus::Select(sel);
}

void TouchUI::Fade(float pauseAlpha, float panelAlpha, Callback<void()> done) {
    const auto fade = [](const Ref<UiGroup>& group, float alpha) {
        return Tween::Value(
                   group.As<Referable>(), [group] { return group->Alpha(); },
                   [group](float value) { group->SetAlpha(value); }, alpha, kFadeTime)
            .InRealTime();
    };
    m_tween = fade(pauseBtnCavas, pauseAlpha);
    // The callback hangs on the panel's fade alone; both fades last equally long.
    m_tween1 = fade(btnPanelCavas, panelAlpha).OnEnd(std::move(done));
}

void TouchUI::ShowPanel() {
    // A tap during either fade is ignored, so opening and closing do not run against each other.
    if (DocumentMgr::Instance().Showing || m_tween.IsPlaying() || m_tween1.IsPlaying()) return;
    // If the corner is open already, only the countdown starts again: with SelfHideTime at 3, a
    // call 2 s after the first closes it 5 s after the first.
    if (!m_showed)
        Fade(1, 1, {Ref<Referable>(*this), [this] {
                        panelBtnCavas->SetCatchesPointer(false); // taps reach what has opened
                        m_showed = true;
                    }});
    m_co.Stop();
    m_co = StartRoutine(HideLater());
}

Routine TouchUI::HideLater() {
    co_await Seconds(SelfHideTime);
    // Cleared before the fade, so the pause button stops answering as soon as closing begins.
    m_showed = false;
    // The corner takes taps again, to be opened the next time.
    panelBtnCavas->SetCatchesPointer(true);
    Fade(kDimmed, 0);
}

void TouchUI::PauseGame() {
    // The dimmed button is visible but does nothing until the fade of ShowPanel has ended and set
    // m_showed.
    if (m_showed) GameSystemManager::Instance().TryPauseGame();
}

void TouchUI::Leave(bool hideTouchUI) {
    GameSystemManager::Instance().PauseGame(true, true, hideTouchUI);
    // This also stops the countdown, so it cannot run out behind the window that opens next.
    Show(false);
    PlayUiSound(Util::UiAudioType::uiSetting);
}

void TouchUI::OpenCtrlPanel() {
    Leave(true);
    UIManager::Instance().LoadUI<CtrlUI>();
}

void TouchUI::OpenScreenPanel() {
    Leave(false);
    UIManager::Instance().LoadUI<CapScreenUI>();
}

void TouchUI::OnFrame() {
    // The screenshot key works with the corner closed too, but not while a window is on top or
    // pausing is barred.
    if (!GameSystemManager::Instance().CanPause() || UIManager::Instance().GetTopUI()) return;
    if (InputModule::InputMgr::Instance().GetButtonDown(InputModule::InputBtnType::Screenshot))
        OpenScreenPanel();
}

} // namespace game
