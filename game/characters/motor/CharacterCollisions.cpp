/*
 * Answers questions about the space around a character's body by casting against the level. A
 * query reads the body's present size, skin and axes through Body(), builds a thin box, a full box
 * or rays from them, and passes these to PhysicsUtilities with the caller's mask. Distances come
 * back as measured from the cast's start, so the caller takes off the skin or the step offset
 * itself. The queries change no state but the cached body. They need a CharacterBody on the same
 * object, and GroundRaysCollisions needs a CharacterMotor as well.
 */
#include "game/characters/motor/CharacterCollisions.h"

#include "engine/base/Maths.h"
#include "engine/type/Fields.h"
#include "game/characters/motor/CharacterMotor.h"
#include "game/characters/motor/PhysicsUtilities.h"

namespace game {

namespace {

constexpr float kThin = CharacterBody::boxThickness;

// A thin box across one of the body's axes. Its leading face starts at "face".
struct Blade {
    Vector2 face, size, direction;

    // Set back by half the thickness, so that the front of the box lies on "face" and a hit's
    // distance counts from there. With a thickness of 0.001 the centre is 0.0005 behind.
    Vector2 Centre() const { return face - direction * (kThin / 2); }
    CollisionHitInfo Cast(const CharacterBody& body, float distance, LayerMask mask) const {
        return PhysicsUtilities::Boxcast(Centre(), size, direction, distance, body.bodyTransform.Up(), mask);
    }
    // For the two casts in the air, which must get past what the box starts in. Cast reports such
    // a thing, at distance 0.
    CollisionHitInfo CastOut(const CharacterBody& body, float distance, LayerMask mask) const {
        return PhysicsUtilities::BoxCastAll(Centre(), size, direction, distance, body.bodyTransform.Up(),
                                            mask);
    }
};

} // namespace

COMPONENT_FIELDS(CharacterCollisions) {}

const CharacterBody& CharacterCollisions::Body() const {
    // Looked up at the first query and kept, hence the mutable member. The motor's Init makes sure
    // that there is a body.
    if (!m_Body) m_Body = Get<CharacterBody>();
    return *m_Body;
}

CollisionHitInfo CharacterCollisions::HorizontalNotGroundedCollision(float delta, LayerMask mask) const {
    const CharacterBody& body = Body();
    const Vector2 direction = body.bodyTransform.Right() * Sign(delta), inner = body.boxSize();
    // At width 1 and skin 0.02 the face starts 0.48 from the centre. A delta of 0.1 gives a reach
    // of 0.12, which ends at 0.6: the body's side at 0.5 and the way asked for. A wall that the
    // body touches is hit at 0.02, which leaves a free way of 0.
    const Blade blade{body.center() + direction * (inner.x / 2), {kThin, inner.y}, direction};
    return blade.CastOut(body, std::abs(delta) + body.skinWidth, mask);
}

CollisionHitInfo CharacterCollisions::VerticalNotGroundedCollision(float delta, LayerMask mask) const {
    const CharacterBody& body = Body();
    const Vector2 direction = body.bodyTransform.Up() * Sign(delta), inner = body.boxSize();
    const Blade blade{body.center() + direction * (inner.y / 2), {inner.x, kThin}, direction};
    return blade.CastOut(body, std::abs(delta) + body.skinWidth, mask);
}

CollisionHitInfo CharacterCollisions::ProbeGroundCollision(float clamping, LayerMask mask) const {
    // A negative clamping means no probe, and the empty hit reads as no ground.
    if (clamping < 0) return {};
    const CharacterBody& body = Body();
    // Starting at the step offset lets the probe find ground that is higher than the base. With an
    // offset of 0.25, ground at the base is hit at 0.25, a gap of 0; a step 0.1 high is hit at
    // 0.15, a gap of -0.1, so the body has to rise.
    const Blade blade{body.Point(0, body.stepOffset), {body.boxSize().x, kThin}, -body.bodyTransform.Up()};
    return blade.Cast(body, body.stepOffset + clamping, mask);
}

CollisionHitInfo CharacterCollisions::HorizontalGroundedCollision(Vector2 direction, bool positive,
                                                                  float amount, LayerMask mask) const {
    if (amount < 0) return {};
    const CharacterBody& body = Body();
    const float side = (positive ? 1 : -1) * body.boxSize().x / 2, reach = amount + body.skinWidth;
    // The rays start on the inner side, from the step offset up to one skin below the top, so what
    // is low enough to step onto does not count as a wall.
    const CollisionHitInfo ray = PhysicsUtilities::RaycastSweep(
        body.Point(side, body.stepOffset), body.Point(side, body.height - body.skinWidth),
        body.horizontalRays, direction, reach, PhysicsUtilities::RaySelectionRule::ShortestNonZero, mask);
    // With no way to go, the rays still reach through the skin, so a wall that is merely touched
    // is reported.
    if (amount == 0) return ray;
    // The rays miss what is thinner than the space between them, and what meets the top on the way uphill.
    const CollisionHitInfo box = PhysicsUtilities::BoxCastAll(
        body.center_StepOffset(), body.boxSize_StepOffset(), direction, reach, body.bodyTransform.Up(), mask);
    // Both distances count from the same line, since the box's side lies on the rays' origins. The
    // box wins if no ray hit, or if it is nearer by more than kThin: 0.300 beats a ray's 0.302 but
    // not 0.3005.
    return box && (!ray || box.distance < ray.distance - kThin) ? box : ray;
}

CollisionHitInfo CharacterCollisions::HorizontalDepenetrationCollision(bool grounded, bool positive,
                                                                       LayerMask mask) const {
    const CharacterBody& body = Body();
    const Vector2 direction = body.bodyTransform.Right() * (positive ? 1 : -1);
    const Vector2 centre = grounded ? body.center_StepOffset() : body.center();
    const Vector2 inner = grounded ? body.boxSize_StepOffset() : body.boxSize();
    // The blade starts at the far side of the inner box and sweeps through the body. At width 1
    // and skin 0.02 its face goes from -0.479 over 0.979 to 0.5, the outer side. What reaches in
    // by 0.1 is hit at 0.879, so the depth is the cast's full length less the hit's distance.
    const Blade blade{centre - direction * (inner.x / 2 - kThin), {kThin, inner.y}, direction};
    return blade.Cast(body, body.width - body.skinWidth - kThin, mask);
}

CollisionHitInfo CharacterCollisions::VerticalDepenetrationCollision(bool positive, LayerMask mask) const {
    const CharacterBody& body = Body();
    const Vector2 direction = body.bodyTransform.Up() * (positive ? 1 : -1), inner = body.boxSize();
    // The same sweep between bottom and top; it too ends exactly on the body's outer edge.
    const Blade blade{body.center() - direction * (inner.y / 2 - kThin), {inner.x, kThin}, direction};
    return blade.Cast(body, body.height - body.skinWidth - kThin, mask);
}

CollisionHitInfo CharacterCollisions::CardinalCollision(CardinalCollisionType type, float skin,
                                                        float extraDistance, LayerMask mask) const {
    using enum CardinalCollisionType;
    const CharacterBody& body = Body();
    const bool upright = type == Up || type == Down;
    const Vector2 axis = upright ? body.bodyTransform.Up() : body.bodyTransform.Right();
    const Vector2 direction = type == Up || type == Right ? axis : -axis;
    // The skin is the caller's and may differ from the body's. The ray ends extraDistance beyond
    // the side, and the free way is the hit's distance less this skin.
    const Vector2 origin = body.center() + direction * ((upright ? body.height : body.width) / 2 - skin);
    return PhysicsUtilities::Raycast(origin, direction, skin + extraDistance, mask);
}

GroundAlignmentResult CharacterCollisions::GroundRaysCollisions(float skin, float extraDistance,
                                                                float maxSlopeAngle, LayerMask mask) const {
    if (extraDistance < 0) return {};
    const CharacterBody& body = Body();
    // Two different ups: slopes are measured against the motor's vertical, while the rays and the
    // test for upright faces follow the body, which may be tilted to the ground.
    const Vector2 up = body.bodyTransform.Up(), vertical = Get<CharacterMotor>()->CurrentVerticalDirection();
    const auto cast = [&](float side) -> GroundDetectionRay {
        const Vector2 origin = body.Point(side * body.boxSize().x / 2, skin);
        const CollisionHitInfo hit = PhysicsUtilities::Raycast(origin, -up, skin + extraDistance, mask);
        if (!hit) return {};
        const float angle = SignedAngle(vertical, hit.normal);
        return {hit, angle, std::abs(angle) <= maxSlopeAngle};
    };
    const GroundAlignmentResult rays{cast(-1), cast(1)};
    // One upright face discards both rays, even if the other found good ground. A ray that merely
    // misses stays empty and leaves the other valid.
    for (const GroundDetectionRay* ray : {&rays.leftRay, &rays.rightRay})
        if (*ray && std::abs(Angle(up, ray->normal) - 90) <= 0.01f) return {};
    return rays;
}

bool CharacterCollisions::IsEmbedded(LayerMask mask) const {
    const CharacterBody& body = Body();
    // A cast of no length is an overlap test. Steps lower than the step offset lie below the box
    // and do not count.
    return bool(PhysicsUtilities::Boxcast(body.center_StepOffset(), body.boxSize_StepOffset(), {}, 0,
                                          body.bodyTransform.Up(), mask));
}

} // namespace game
