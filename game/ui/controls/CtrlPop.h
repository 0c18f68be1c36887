#pragma once

#include "engine/animation/Animator.h"
#include "game/ui/hud/TouchLayout.h"
#include "game/ui/windows/UIBase.h"

namespace game {

// Asks once which touch controls the player wants, before the first level.
class CtrlPop final : public UIBase {
    COMPONENT(CtrlPop, UIBase)
public:
    using UIBase::Show;
    void Show(Callback<void()> cb); // which comes once, after the pop-up has closed
    void OnGetComp() override;
    void SwitchVj(bool isOn);
    void Close(float time) override;

private:
    void Confirm();
    void SelectNodes();

    CtrlNode Jnode, Tnode;
    Ref<Button> Enterbtn;
    Ref<Animator> m_anim;
    Callback<void()> m_cb;
    bool m_IsLeaving = false;
};

} // namespace game
