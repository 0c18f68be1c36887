#pragma once

#include "engine/run/Tween.h"
#include "engine/script/ScriptAction.h"
#include "game/ui/windows/UIBase.h"

namespace engine {
class UiGroup;
}

namespace game {

enum class EndUiType {
    C1, // the logo for a while; then the game goes on
    C2, // logo, hint and overlay; then any key leads to the title
    C6, // only the overlay, and any key
};

// Shown when a chapter or the story ends.
class EndUI final : public UIBase {
    COMPONENT(EndUI, UIBase)
public:
    using UIBase::Show;
    void Show(EndUiType type);

protected:
    void RegisterAllMessages() override;
    void UnregisterAllMessages() override;
    void OnFrame() override; // there is no way back

private:
    void GetComp();
    void LanguageChange();
    void ShowPrompt(); // tells who plays with a pad of its buttons
    Routine ShowLogo();
    Routine ShowAll();
    Routine AllowLeaving();
    Tween FadeInOverlay();
    void QuitToMenu();

    float LogoFadeInTimer = 2, IntervalTimer = 1, TbcFadeInTimer = 1, ShowTimer = 1, FadeOutTimer = 1; // s

    Ref<UiGroup> m_bg, m_logo, m_fade, m_hint;
    Ref<Button> m_fullScreenBtn;
    EndUiType m_showType = EndUiType::C1;
    Tween m_fadeTween;
    bool m_CanLeave = false;
};

class LoadEndUIAction final : public ScriptAction {
    SCRIPT_ACTION(LoadEndUIAction, ScriptAction)
public:
    void OnEnter() override;

private:
    EndUiType eType = EndUiType::C1;
};

} // namespace game
