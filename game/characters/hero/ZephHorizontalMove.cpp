#include "game/characters/hero/ZephHorizontalMove.h"

#include "engine/type/Fields.h"
#include "game/characters/CharacterData.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/frame/GlobalData.h"

namespace game {

COMPONENT_FIELDS(ZephHorizontalMove) {}

void ZephHorizontalMove::ProcessHorizontalMovement(float dt) {
    CharacterMotor2D& motor = Motor();
    m_AirSpeedRate = motor.IsGrounded() ? 1 : std::max(0.0f, m_AirSpeedRate - m_Profile->airSpeedDamp * dt);
    WalkAbility::ProcessHorizontalMovement(dt);

    // What he brought along from a jump off moving ground is now the ground's.
    const bool isCarried = motor.IsOnDynamicGround();
    if (!std::exchange(m_WasOnDynamicGround, isCarried) && isCarried) motor.SetVelocityX(0);
}

// Steering never brakes: who is faster than it already only drifts.
float ZephHorizontalMove::TargetInAir(float side) const {
    const float speed = Motor().Velocity().x;
    const float steered = Data().onDynamicPlatformSpeed.x + side * m_Profile->airWalkSpeed;
    const bool mayTurn = !lockAirMove || Motor().IsFacingRight() == (side > 0);
    return side * speed < side * steered && mayTurn ? steered : speed * m_AirSpeedRate;
}

float ZephHorizontalMove::GetTargetWalkSpeed() const {
    return m_VariableSpeed * Lerp(minWalkSpeed, maxWalkSpeed, Util::GlobalData().GravityPercent());
}

void ZephHorizontalMove::SetVariableSpeed(float factor) { m_VariableSpeed = Clamp(factor, 0, 2); }

} // namespace game
