#pragma once

#include "engine/object/Component.h"
#include "game/foundation/Names.h"

namespace engine {
class Animator;
class HingeJoint;
} // namespace engine

namespace game {

class MechaController;

// Holds the mech on a hinge, and sets it down at "MSG_ACTIVATE".
class MechaWarehouseArm final : public Component {
    COMPONENT(MechaWarehouseArm, Component)
public:
    void Activate(bool isOn);

protected:
    void OnStart() override;
    void OnStep() override;
    void OnDestroyed() override;

private:
    void LetGo();

    Ref<MechaController> Mecha;
    Ref<HingeJoint> Hinge;
    Ref<Animator> Playables;
    bool m_HasBegun = false;
};

} // namespace game
