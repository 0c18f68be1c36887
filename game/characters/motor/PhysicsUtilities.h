#pragma once

#include "engine/base/Layers.h"
#include "game/characters/motor/CollisionInfo.h"

// The casts of the motor. They see solid colliders only.
namespace game::PhysicsUtilities {

enum class RaySelectionRule { Shortest, ShortestNonZero };

// A start inside a collider is a hit at distance 0.
CollisionHitInfo Raycast(Vector2 origin, Vector2 direction, float distance, LayerMask mask);
CollisionHitInfo Boxcast(Vector2 centre, Vector2 size, Vector2 direction, float distance, Vector2 boxUp,
                         LayerMask mask);
// Passes over the colliders that it starts in, and gives the first of the others.
CollisionHitInfo BoxCastAll(Vector2 centre, Vector2 size, Vector2 direction, float distance, Vector2 boxUp,
                            LayerMask mask);
// Rays from places spread evenly from start to end; gives the nearest hit.
CollisionHitInfo RaycastSweep(Vector2 start, Vector2 end, int numberOfRays, Vector2 direction, float distance,
                              RaySelectionRule rule, LayerMask mask);

} // namespace game::PhysicsUtilities
