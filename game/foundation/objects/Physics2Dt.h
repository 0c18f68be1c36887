#pragma once

#include "engine/base/Colour.h"
#include "engine/physics/Physics.h"
#include "game/foundation/Names.h"

// What lies on a line or in the way of a shape. isDW asks to show the query to whoever builds a level; the
// engine has no editor to show it in. Hits come nearest first; a single one tests false when there is none.
namespace game::Util::Physics2Dt {

using Hits = std::vector<CastHit>;

// isDW where a mask could stand: a number does not turn into it. Give masks as LayerMask.
struct DrawFlag {
    DrawFlag(std::same_as<bool> auto) {}
};

// Those with a root leave out what belongs to it or to anything below it, by the body of each collider.
Hits LinecastAll(const Transform& root, Vector2 start, Vector2 end, LayerMask layerMask, bool isDW = false);
Hits RaycastAllExcludeChild(const Transform& root, Vector2 origin, Vector2 direction, float distance,
                            LayerMask layerMask, bool isDW = false);

inline Hits LinecastAll(Vector2 start, Vector2 end, LayerMask layerMask, bool = false) {
    return Physics::LineCastAll(start, end, layerMask);
}

inline Hits RaycastAll(Vector2 origin, Vector2 direction, float distance, LayerMask layerMask, bool = false) {
    return Physics::RayCastAll(origin, direction, distance, layerMask);
}
inline Hits RaycastAll(Vector2 origin, Vector2 direction, float distance, DrawFlag = false) {
    return Physics::RayCastAll(origin, direction, distance);
}
inline CastHit Raycast(Vector2 origin, Vector2 direction, float distance, LayerMask layerMask, bool = false) {
    return Physics::RayCast(origin, direction, distance, layerMask);
}
inline CastHit Raycast(Vector2 origin, Vector2 direction, float distance, LayerMask layerMask, Colour, bool) {
    return Physics::RayCast(origin, direction, distance, layerMask);
}
inline CastHit Raycast(Vector2 origin, Vector2 direction, float distance, DrawFlag = false) {
    return Physics::RayCast(origin, direction, distance);
}

inline Hits BoxCastAll(Vector2 origin, Vector2 size, float angle, Vector2 direction, float distance,
                       LayerMask layerMask, bool = false) {
    return Physics::BoxCastAll(origin, size, angle, direction, distance, layerMask);
}
inline Hits BoxCastAll(Vector2 origin, Vector2 size, float angle, Vector2 direction, float distance,
                       DrawFlag = false) {
    return Physics::BoxCastAll(origin, size, angle, direction, distance);
}
inline CastHit BoxCast(Vector2 origin, Vector2 size, float angle, Vector2 direction, float distance,
                       LayerMask layerMask, bool = false) {
    return Physics::BoxCast(origin, size, angle, direction, distance, layerMask);
}

inline Hits CircleCastAll(Vector2 origin, float radius, Vector2 direction, float distance,
                          LayerMask layerMask, bool = false) {
    return Physics::CircleCastAll(origin, radius, direction, distance, layerMask);
}
inline Hits CircleCastAll(Vector2 origin, float radius, Vector2 direction, float distance, DrawFlag = false) {
    return Physics::CircleCastAll(origin, radius, direction, distance);
}
inline CastHit CircleCast(Vector2 origin, float radius, Vector2 direction, float distance,
                          LayerMask layerMask, bool = false) {
    return Physics::CircleCast(origin, radius, direction, distance, layerMask);
}

// Colliders on active objects: all below tf stop colliding with each other, or with those below objtf until
// that is called with false.
void toIgnoreCollision2D(const Transform& tf);
void toIgnoreCollision2D(const Transform& tf, const Transform& objtf, bool isNeglect);

constexpr int sgn(float n) { return (n > 0) - (n < 0); }

} // namespace game::Util::Physics2Dt
