#pragma once

#include "engine/base/Vector.h"

namespace engine {

// Bends the course of a flyer so that it reaches the point at "offset" from it with the wanted velocity.
// At most "limit" long.
Vector2 AccelerationToReach(Vector2 offset, Vector2 wantedVelocity, Vector2 velocity, float limit,
                            float maxSpeed);

Vector2 ClampVelocity(Vector2 velocity, float maxSpeed, float slowdown); // at most maxSpeed * slowdown long

} // namespace engine
