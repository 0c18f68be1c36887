#pragma once

#include "engine/picture/text/TextMesh.h"
#include "engine/ui/Button.h"
#include "game/frame/texts/LocalizationText.h"
#include "game/ui/windows/UIBase.h"

namespace game {

class LoginService;

// The title: a touch or the jump button leads into the game, Escape out of it.
class EnterUI final : public UIBase {
    COMPONENT(EnterUI, UIBase)
public:
    EnterUI();
    ~EnterUI() override;

    void OnGetComp() override;
    void Init() override;

    void EnterGame(); // who touches the screen is asked for the touch controls before, once
    void DoEnter();
    // For the store whose players have to log in: the game is entered when its service says so.
    void InitAntiAddiction();

protected:
    void OnFrame() override;

private:
    void ShowPrompt(); // for what he plays with
    void ShowMenu();
    void TakeInput();
    void OnPressed();

    Ref<TextMesh> t; // names the pad, in debug builds
    Ref<LocalizationText> m_Prompt;
    Ref<Button> m_enterPanel;
    bool m_canEnter = false, m_entered = false;
    std::string m_ClientId; // the game's, with the login service
    std::unique_ptr<LoginService> m_Login;
};

} // namespace game
