#pragma once

#include "game/ui/windows/UIBase.h"

namespace game {

namespace InputModule {
class DpadController;
class PressButton;
} // namespace InputModule

// The buttons and displays of a running level.
class GameUI : public UIBase {
    COMPONENT(GameUI, UIBase)
public:
    void Show(bool show) override;
    void SetShowLock(bool lock) { m_isLocked = lock; } // while it is set, Show(true) does nothing

    // On touch screens; each may be missing.
    Ref<InputModule::PressButton> jumpBtn, interactBtn, boxInteractBtn, magBtn, exchangeBtn, vehicleAttackBtn;
    Ref<InputModule::DpadController> dpad;

private:
    bool m_isLocked = false;
};

} // namespace game
