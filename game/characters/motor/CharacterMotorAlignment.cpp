// The motor of a body that leans with the ground.
#include "game/characters/motor/CharacterMotor.h"

namespace game {

// Walks first, then reads the ground under both corners. A steep slope that the feet are already
// in pushes the body back along the ground, and only otherwise does the body turn.
void CharacterMotor::StableGroundAlignmentMovement(float way) {
    MoveHorizontallyOnGround(way);
    const GroundAlignmentResult rays = CastGroundRays();
    const auto isInSteepSlope = [this](const GroundDetectionRay& ray) {
        return ray && !ray.stable && GapTo(ray) < 0;
    };
    if (isInSteepSlope(rays.leftRay))
        DepenetrateFromSteepSlope(GapTo(rays.leftRay), rays.leftRay.normal);
    else if (isInSteepSlope(rays.rightRay))
        DepenetrateFromSteepSlope(GapTo(rays.rightRay), rays.rightRay.normal);
    else
        AlignToTheGround(rays);
    // Steep slopes were dealt with through the rays above, so the probe must not push back a
    // second time.
    StableGroundProbing(CastGroundProbe(), false);
}

// The ray on the uphill side has the last word about the ground.
void CharacterMotor::UnstableGroundAlignmentMovement() {
    const float way = SlideWay();
    MoveHorizontallyOnGround(way);
    // Zero distance means the probe started inside something, which gives no usable gap to close.
    if (const CollisionHitInfo ground = CastGroundProbe(); ground.distance > 0) UnstableGroundProbing(ground);
    const auto [left, right] = CastGroundRays();
    // Sliding left (way below 0) puts uphill on the right. If just one ray hit, that one counts;
    // if neither did, the ground is lost.
    StableGroundProbing(right && (!left || way <= 0) ? right : left, true);
}

void CharacterMotor::UnstableGroundProbing(const CollisionHitInfo& ground) {
    // The gap is closed before the rays are cast, so they measure from the settled position.
    Place().Translate({0, -GapTo(ground)}, Space::Own);
    const GroundAlignmentResult rays = CastGroundRays();
    AlignToTheGround(rays);
    if (const auto& uphill = IsOnRightVerticalSlope() ? rays.rightRay : rays.leftRay) SetSlope(uphill.normal);
}

GroundAlignmentResult CharacterMotor::CastGroundRays() const {
    return Collisions().GroundRaysCollisions(Body().stepOffset, groundAlignmentSettings.detectionDistance,
                                             groundSettings.maxSlopeAngle, layerMaskSettings.Solid());
}

void CharacterMotor::AlignToTheGround(const GroundAlignmentResult& rays) {
    const auto& [left, right] = rays;
    if (!IsGrounded() || (left.normal == Up() && right.normal == Up())) return;
    const bool meetsSteepSlope = (left && !left.stable) || (right && !right.stable);
    const bool hasEnough = (left && right) || ((left || right) && groundAlignmentSettings.canAlignWithOneRay);
    // On stable ground a doubtful reading stands the body upright. On a slide it still turns with
    // a single ray, even if canAlignWithOneRay is off.
    if (IsOnStableGround() && (meetsSteepSlope || !hasEnough)) return AlignCharacterTowardsUp();
    if (!left && !right) return;

    // It turns about the corner that is nearer to the ground.
    const bool onLeft = left && (!right || left.distance <= right.distance);
    // Two hits give the slope between them: points (0, 0) and (1, 1) lie 45 degrees from a level
    // Right(). One hit leaves only its normal to go by.
    const float turn = left && right ? SignedAngle(Right(), right.point - left.point)
                                     : SignedAngle(Up(), (onLeft ? left : right).normal);
    Place().RotateAround(onLeft ? Body().bottomLeftCollision() : Body().bottomRightCollision(), turn);
}

// Upright again, about the corner that keeps the other one out of the ground.
void CharacterMotor::SlopeAlignReverse() {
    CalculateVerticalDirection();
    const float turn = SignedAngle(Up(), m_Vertical);
    Place().RotateAround(turn >= 0 ? Body().bottomLeft() : Body().bottomRight(), turn);
}

} // namespace game
