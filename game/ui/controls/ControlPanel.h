#pragma once

#include <vector>

#include "game/ui/hud/TouchLayout.h"
#include "game/ui/windows/UIPanel.h"

namespace game {

// A page on which the player chooses between stick and arrows, and the size of the on-screen pad.
class ControlPanel final : public UIPanel {
    COMPONENT(ControlPanel, UIPanel)
public:
    void OnGetComp() override;
    void Init() override;
    void SwitchVj(bool isOn);
    void SwitchDpadScale(); // to the next one

protected:
    void RegisterAllMessages() override;
    void UnregisterAllMessages() override;
    void UpdateBehavior() override; // a window above the page offers the same choices

private:
    void ShowDpadScale();
    void SelectNodes();

    CtrlNode Jnode, Tnode;
    Ref<Button> ScaleBtn;
    Ref<Transform> ScalePanel;
};

} // namespace game
