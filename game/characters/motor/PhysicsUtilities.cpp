/*
 * Wraps the casts of the physics for the motor: each builds a filter with Solids, casts, and turns
 * the engine's hit into a CollisionHitInfo with InfoOf. Nothing is kept between calls.
 */
#include "game/characters/motor/PhysicsUtilities.h"

#include "engine/base/Maths.h"
#include "engine/physics/Physics.h"

namespace game::PhysicsUtilities {

namespace {

QueryFilter Solids(LayerMask mask, bool startInside) { return {mask, false, startInside}; }

CollisionHitInfo InfoOf(const CastHit& hit) {
    // Must come first, since a miss has no collider to ask for its object. The caller gets a
    // default CollisionHitInfo.
    if (!hit) return {};
    return {true, hit.collider->Object(), hit.distance, hit.point, hit.normal};
}

} // namespace

CollisionHitInfo Raycast(Vector2 origin, Vector2 direction, float distance, LayerMask mask) {
    return InfoOf(Physics::RayCast(origin, direction, distance, Solids(mask, true)));
}

CollisionHitInfo Boxcast(Vector2 centre, Vector2 size, Vector2 direction, float distance, Vector2 boxUp,
                         LayerMask mask) {
    const float angle = SignedAngle(Vector2::Up, boxUp);
    return InfoOf(Physics::BoxCast(centre, size, angle, direction, distance, Solids(mask, true)));
}

CollisionHitInfo BoxCastAll(Vector2 centre, Vector2 size, Vector2 direction, float distance, Vector2 boxUp,
                            LayerMask mask) {
    const float angle = SignedAngle(Vector2::Up, boxUp);
    return InfoOf(Physics::BoxCast(centre, size, angle, direction, distance, Solids(mask, false)));
}

CollisionHitInfo RaycastSweep(Vector2 start, Vector2 end, int numberOfRays, Vector2 direction, float distance,
                              RaySelectionRule rule, LayerMask mask) {
    // Under ShortestNonZero a ray that begins inside a collider does not report it, so a distance
    // of 0 from such a start cannot win.
    const QueryFilter filter = Solids(mask, rule == RaySelectionRule::Shortest);
    CastHit nearest;
    for (int i = 0; i < numberOfRays; ++i) {
        // Three rays start at 0, 0.5 and 1 of the way. The max keeps a single ray from dividing by
        // zero; it starts at "start".
        const Vector2 origin = Lerp(start, end, float(i) / float(std::max(1, numberOfRays - 1)));
        const CastHit hit = Physics::RayCast(origin, direction, distance, filter);
        // The comparison is strict: of equal hits the one nearer to "start" stays, and a hit at
        // exactly the full distance does not count.
        if (hit && hit.distance < (nearest ? nearest.distance : distance)) nearest = hit;
    }
    return InfoOf(nearest);
}

} // namespace game::PhysicsUtilities
