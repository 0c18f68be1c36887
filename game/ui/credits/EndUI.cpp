/*
 * Runs the end screen as one of three sequences, chosen by the type given to Show. Show clears
 * what an earlier run left and starts one routine: C1 fades the logo in and out and closes the
 * window, while C2 and C6 end in AllowLeaving, which sets m_CanLeave. From then on a key seen by
 * OnFrame or a click on the button gets through QuitToMenu, which clears the flag and quits the
 * level. m_fadeTween holds the overlay's running fade, so that Show and QuitToMenu can stop it.
 */
#include "game/ui/credits/EndUI.h"

#include "engine/input/Input.h"
#include "engine/message/Messages.h"
#include "engine/run/Routine.h"
#include "engine/script/ActionFields.h"
#include "engine/type/Fields.h"
#include "engine/ui/Button.h"
#include "engine/ui/UiRect.h"
#include "game/frame/GlobalData.h"
#include "game/frame/texts/LocalizationText.h"
#include "game/levels/flow/LevelManager.h"
#include "game/ui/credits/CreditsLanguage.h"
#include "game/ui/windows/Fade.h"
#include "game/ui/windows/UIManager.h"
#include "game/ui/windows/UiSound.h"
#include "game/ui/windows/WindowParts.h"

ENUM_NAMES(game::EndUiType, 0, 2);

namespace game {

constexpr Vector2 kChineseLogoPlace{-344, -229}, kLogoPlace{-373, -187};
constexpr int kPromptId = 10122, kPadPromptId = 10124;
constexpr float kOverlayTime = 1, kLeaveDelay = 0.5f, kEndKeepTime = 5; // s

COMPONENT_FIELDS(EndUI) {
    FIELD(LogoFadeInTimer, "LogoFadeInTimer");
    FIELD(IntervalTimer, "IntervalTimer");
    FIELD(TbcFadeInTimer, "TbcFadeInTimer");
    FIELD(ShowTimer, "ShowTimer");
    FIELD(FadeOutTimer, "FadeOutTimer");
}

void EndUI::GetComp() {
    m_bg = PartOf<UiGroup>(*this, "BG");
    m_logo = PartOf<UiGroup>(*this, "LOGO");
    m_fade = PartOf<UiGroup>(*this, "Fade");
    m_hint = PartOf<UiGroup>(*this, "Hint");
    m_fullScreenBtn = PartOf<Button>(*this, "FullScreenBtn");
}

void EndUI::RegisterAllMessages() {
    Messages::Add("MSG_LANGUAGE_CHANGE", Bind<&EndUI::LanguageChange>(*this));
    Messages::Add("MSG_INPUT_CHANGE", Bind<&EndUI::ShowPrompt>(*this));
}
void EndUI::UnregisterAllMessages() {
    Messages::Remove("MSG_LANGUAGE_CHANGE", Bind<&EndUI::LanguageChange>(*this));
    Messages::Remove("MSG_INPUT_CHANGE", Bind<&EndUI::ShowPrompt>(*this));
}

void EndUI::LanguageChange() {
    // m_logo is unset until Show has called GetComp, so an earlier language change does nothing;
    // Show calls this again once m_showType is known.
    if (m_logo && m_showType != EndUiType::C6)
        m_logo->Get<UiRect>()->SetAnchoredPosition(ShowsChinese() ? kChineseLogoPlace : kLogoPlace);
}

void EndUI::ShowPrompt() {
    if (!m_fade) return; // it is shown soon
    const int id = Util::GlobalData().ControllerInUse() ? kPadPromptId : kPromptId;
    m_fade->GetBelow<LocalizationText>(true)->SetData(id, "");
}

void EndUI::Show(EndUiType type) {
    GetComp();
    ShowPrompt();
    // A sequence still waiting from an earlier Show would otherwise fade or close the new one.
    StopAllRoutines();
    m_fadeTween.Kill();
    m_CanLeave = false;
    for (const Ref<UiGroup>& part : {m_logo, m_hint, m_fade}) part->SetAlpha(0);
    m_showType = type;
    LanguageChange();
    if (type != EndUiType::C6) return void(StartRoutine(type == EndUiType::C1 ? ShowLogo() : ShowAll()));
    m_bg->SetAlpha(1);
    // Not awaited: leaving is allowed after 0.5 s, while the overlay is still in its 1 s fade.
    // ShowAll waits for that fade first.
    FadeInOverlay();
    StartRoutine(AllowLeaving());
}

Routine EndUI::ShowLogo() {
    co_await Fade(m_logo, 1, LogoFadeInTimer);
    co_await Seconds(ShowTimer);
    co_await Fade(m_logo, 0, FadeOutTimer);
    Close(kEndKeepTime);
}

Routine EndUI::ShowAll() {
    co_await Fade(m_logo, 1, LogoFadeInTimer);
    co_await Seconds(IntervalTimer);
    co_await Fade(m_hint, 1, TbcFadeInTimer);
    co_await Seconds(ShowTimer + TbcFadeInTimer);
    co_await FadeInOverlay();
    co_await AllowLeaving();
}

// Fades to 1, then swings between 1 and 0.5 without end. The caller gets the first fade, so
// awaiting it does not wait for the endless one.
Tween EndUI::FadeInOverlay() {
    return m_fadeTween = Fade(m_fade, 1, kOverlayTime).OnEnd([this] {
        m_fadeTween = Fade(m_fade, 0.5f, kOverlayTime).Loop(Tween::kEndless, LoopKind::ToAndFro);
    });
}

Routine EndUI::AllowLeaving() {
    co_await Seconds(kLeaveDelay);
    m_CanLeave = true;
    m_fullScreenBtn->Clicked().Add(Bind<&EndUI::QuitToMenu>(*this));
}

void EndUI::OnFrame() {
    if (input::AnyDown()) QuitToMenu();
}

void EndUI::QuitToMenu() {
    // A key and a click in the same frame quit only once, as the first of them clears the flag.
    if (!std::exchange(m_CanLeave, false)) return;
    PlayUiSound(Util::UiAudioType::uiClick);
    m_fullScreenBtn->Clicked().RemoveAll();
    m_fadeTween.Kill();
    LevelManager::Instance().QuitLevel(true);
}

SCRIPT_ACTION_FIELDS(LoadEndUIAction) { FIELD(eType, "eType"); }

void LoadEndUIAction::OnEnter() {
    // The action finishes at once, whether or not the window came; the script does not wait for
    // the sequence.
    if (const Ref<EndUI> window = UIManager::Instance().LoadUI<EndUI>()) window->Show(eType);
    Finish();
}

} // namespace game
