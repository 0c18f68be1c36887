/*
 * Changes how things move while they are inside a trigger. The velocity area sorts what enters
 * into one character motor or a list of riders, and OnStep then drives the motor through Drive and
 * the riders through WayOfRiders, both following the same actionType. The second component instead
 * sets the share of ground velocity that a character's vertical move uses: 0 on entering, 1 on
 * leaving or when the component is disabled.
 */
#include "game/mechanisms/platforms/VelocityAreas.h"

#include "engine/physics/Collider.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/characters/AbilityManager.h"
#include "game/characters/hero/ZephVerticalMove.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/foundation/time/SlowMotion.h"

// 0 and 3 are the first and last values of ActionType; a new one at the end needs a wider range.
ENUM_NAMES(game::ActionType, 0, 3);

namespace game {

constexpr float kFastestWreck = 1.1f; // units a second; a dead robot is driven no faster

COMPONENT_FIELDS(ZephVelocityArea) {
    FIELD(layerMask, "layerMask");
    FIELD(actionType, "actionType");
    FIELD(positiveValue, "positiveValue");
    FIELD(value, "value");
    FIELD(forceNotGroundedState, "forceNotGroundedState");
    FIELD(setNormalState, "setNormalState");
    FIELD(boxSpeed, "boxSpeed");
}

void ZephVelocityArea::OnTriggerEnter(Collider& other) {
    if (!layerMask.Has(other.Object().Layer())) return;
    const Ref<IFollow> rider = other.Get<IFollow>();
    // A motor on the parent goes before IFollow, so a character is not also moved as a rider. The
    // search keeps a rider with several colliders from being listed, and moved, twice.
    if (const auto motor = other.Object().GetOnParent<CharacterMotor2D>())
        targetCharacterMotor = motor;
    else if (rider && std::ranges::find(_flowings, rider) == _flowings.end())
        _flowings.push_back(rider);
}

void ZephVelocityArea::OnTriggerExit(Collider& other) {
    if (!layerMask.Has(other.Object().Layer())) return;
    if (other.Object().GetOnParent<CharacterMotor2D>())
        targetCharacterMotor = nullptr;
    else
        std::erase(_flowings, other.Get<IFollow>());
}

void ZephVelocityArea::OnStep() {
    if (targetCharacterMotor) Drive(*targetCharacterMotor);
    // Empty references go first. The loop then runs over a copy, so that a change to _flowings
    // during Follow cannot invalidate it.
    std::erase(_flowings, nullptr);
    for (const Ref<IFollow>& rider : std::vector(_flowings))
        if (rider) rider->Follow(GetTransform(), WayOfRiders());
}

void ZephVelocityArea::Drive(CharacterMotor2D& motor) const {
    const Ref<CharacterController> character = motor.Get<CharacterController>();
    const bool isDeadRobot = character && character->m_Type == CharacterType::Zephrin && character->IsDie();
    // Horizontal speed decides, also for the vertical actions. At 1.2 units a second v becomes 0,
    // so the acceleration actions add nothing more.
    const bool isFastWreck = isDeadRobot && std::abs(motor.Velocity().x) > kFastestWreck;
    const float v = isFastWreck ? 0 : Signed(value);
    if (forceNotGroundedState) motor.ForceNotGroundedState();
    if (setNormalState && character) character->movementController.SetState(MovementState::Normal);
    switch (actionType) {
        case ActionType::SetVelocityY:
            return motor.SetVelocityY(v);
        case ActionType::SetAccelerationY:
            return motor.AddVelocityY(v * Clock::StepTime());
        case ActionType::SetVelocityX:
            return motor.SetVelocityX(v);
        case ActionType::SetAccelerationX:
            return motor.AddVelocityX(v * Clock::StepTime());
    }
}

Vector2 ZephVelocityArea::WayOfRiders() const {
    const float dt = SlowedStepTime();
    switch (actionType) {
        case ActionType::SetVelocityY:
            return {0, Signed(value)};
        // With value 4 and a slowed step of 0.02 s this gives 0.08 upwards, or -0.08 if
        // positiveValue is off.
        case ActionType::SetAccelerationY:
            return {0, Signed(value) * dt};
        case ActionType::SetVelocityX:
            return {Signed(value), 0};
        case ActionType::SetAccelerationX:
            return {Signed(boxSpeed) * dt, 0};
    }
    // Reached only if actionType holds none of the four values; riders then get no movement.
    return {};
}

// Jumps off moving ground

COMPONENT_FIELDS(AdjustDynamicVelocityComp) { FIELD(detectMask, "detectMask"); }

static void SetPlatformShare(const Ref<CharacterController>& character, float share) {
    if (!character || !character->m_AbilityManager) return;
    if (const auto jumps =
            character->m_AbilityManager->Find(AbilityType::VerticalMove).As<ZephVerticalMove>())
        jumps->SetDynamicGroundVelocity({share, share});
}

Ref<CharacterController> AdjustDynamicVelocityComp::Detected(const Collider& other) const {
    if (!detectMask.Has(other.Object().Layer())) return {};
    const Ref<CharacterController> parent = other.Object().GetOnParent<CharacterController>();
    return parent ? parent : other.Get<CharacterController>();
}

void AdjustDynamicVelocityComp::OnTriggerEnter(Collider& other) {
    const Ref<CharacterController> character = Detected(other);
    if (!character || std::ranges::find(_characters, character) != _characters.end()) return;
    SetPlatformShare(character, 0);
    _characters.push_back(character);
}

void AdjustDynamicVelocityComp::OnTriggerExit(Collider& other) {
    const Ref<CharacterController> character = Detected(other);
    // The share is given back only to a character that was listed on entering.
    if (std::erase(_characters, character) > 0) SetPlatformShare(character, 1);
}

void AdjustDynamicVelocityComp::OnDisabled() {
    // The list is emptied before the loop, so a later exit finds nobody to restore a second time.
    for (const Ref<CharacterController>& character : std::exchange(_characters, {}))
        SetPlatformShare(character, 1);
}

} // namespace game
