/*
 * While he stands, looks for a wall on the side he faces and, if it is upright to him, puts him on
 * it with its normal as his new up.
 */
#include "game/characters/hero/ZephWallAlignment.h"

#include "engine/type/Fields.h"
#include "game/characters/motor/CharacterMotor2D.h"

namespace game {

namespace {
constexpr float kWallFeeler = 0.02f; // how far the ray reaches into the body and out of it
constexpr float kWallSlack = 0.1f;   // degrees
} // namespace

COMPONENT_FIELDS(ZephWallAlignment) { FIELD(wallLayerMask, "wallLayerMask"); }

void ZephWallAlignment::Process(float) {
    CharacterMotor2D& motor = Motor();
    if (!movementController().isCurrentlyOnState(MovementState::Normal) || !motor.IsGrounded()) return;
    const auto side = motor.IsFacingRight() ? CardinalCollisionType::Right : CardinalCollisionType::Left;
    const CollisionHitInfo wall =
        motor.Collisions().CardinalCollision(side, kWallFeeler, kWallFeeler, wallLayerMask);
    // Measured from his own up, not the world's, so it also works when he already stands on a
    // wall. An angle of 90.05 degrees passes, 89.8 does not.
    if (!wall || std::abs(Angle(motor.Up(), wall.normal) - 90) > kWallSlack) return;
    motor.Teleport(Vector3(wall.point, motor.Position().z),
                   Quaternion::LookRotation(Vector3::Forward, wall.normal));
    OnWallAlignmentPerformed.Call();
}

} // namespace game
