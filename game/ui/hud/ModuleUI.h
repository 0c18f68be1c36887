#pragma once

#include "game/ui/windows/UIBase.h"

namespace engine {
class Animator;
}

namespace game {

// Explains the robot's arms. Opened by the device that gives one, it holds the game until it is closed.
class ModuleUI final : public UIBase {
    COMPONENT(ModuleUI, UIBase)
public:
    void DoInit(bool openFromUI, bool isMag); // from the pause menu it shows all that he has
    void Uninit() override;

protected:
    bool ClosesByUse() const override { return !m_openFromUI; }

private:
    Ref<SceneObject> sel;
    Ref<Animator> anim;
    bool m_openFromUI = false;
};

// The same for one arm, from the settings of the touch controls or from the game.
class ArmUI : public UIBase {
    COMPONENT(ArmUI, UIBase)
public:
    void DoInit(bool openFromUI);
    void Uninit() override;

protected:
    bool ClosesByUse() const override { return !m_openFromUI; }

private:
    bool m_openFromUI = false;
};

class MagUI final : public ArmUI {
    COMPONENT(MagUI, ArmUI)
};

class SwapUI final : public ArmUI {
    COMPONENT(SwapUI, ArmUI)
};

} // namespace game
