#pragma once

#include "engine/base/Layers.h"
#include "engine/object/Component.h"
#include "game/characters/interact/IInteractive.h"
#include "game/foundation/Names.h"

namespace game {

class CharacterMotor2D;

enum class ActionType { SetVelocityY, SetAccelerationY, SetVelocityX, SetAccelerationX };

// Drives the character in its trigger, and moves the boxes in it.
class ZephVelocityArea : public Component {
    COMPONENT(ZephVelocityArea, Component)
protected:
    void OnStep() override;
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

private:
    void Drive(CharacterMotor2D& motor) const;
    Vector2 WayOfRiders() const;
    float Signed(float amount) const { return positiveValue ? amount : -amount; }

    LayerMask layerMask;
    ActionType actionType = ActionType::SetVelocityY;
    bool positiveValue = true;
    float value = 4;    // as a velocity: units a second for characters, but units a step for boxes
    float boxSpeed = 0; // in its place for boxes, with SetAccelerationX
    bool forceNotGroundedState = true, setNormalState = true;

    Ref<CharacterMotor2D> targetCharacterMotor; // while he is inside
    std::vector<Ref<IFollow>> _flowings;
};

// In its trigger a jump takes none of the moving ground's velocity along.
class AdjustDynamicVelocityComp final : public Component {
    COMPONENT(AdjustDynamicVelocityComp, Component)
protected:
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;
    void OnDisabled() override;

private:
    Ref<CharacterController> Detected(const Collider& other) const;

    LayerMask detectMask;
    std::vector<Ref<CharacterController>> _characters;
};

} // namespace game
