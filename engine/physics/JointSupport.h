#pragma once

#include "engine/base/Vector.h"

class b2Joint;
struct b2Vec2;

namespace engine {

class Transform;

namespace physics {

class LiveBody;

// A point or direction of an object's coordinates, as the body sees it.
Vector2 AnchorOn(const LiveBody& body, const Transform& transform, Vector2 point);
Vector2 DirectionOn(const LiveBody& body, const Transform& transform, Vector2 direction);

void MoveAnchor(b2Joint& joint, b2Vec2& anchor, Vector2 place); // wakes the bodies when it is a new place

// What a spring between the two has to move.
float SpringMass(const LiveBody& a, const LiveBody& b);

} // namespace physics
} // namespace engine
