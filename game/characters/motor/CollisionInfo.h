#pragma once

#include "engine/object/SceneObject.h"
#include "game/foundation/Names.h"

// What a motor's casts found. Angles are degrees; a signed one is positive where the surface rises to the
// right.
namespace game {

struct CollisionHitInfo {
    bool collision = false;
    Ref<SceneObject> hitObject; // the collider's
    float distance = 0;
    Vector2 point;
    Vector2 normal = Vector2::Up;

    explicit operator bool() const { return collision; }
    void Reset() { *this = {}; }
};

struct CollisionInfo {
    Ref<SceneObject> groundObject;
    int groundLayer = 0;
    Vector2 groundNormal = Vector2::Up;
    Vector2 groundContactPoint;
    bool bottom = false, top = false, left = false, right = false;
    bool crushed = false;
    float verticalSlopeSignedAngle = 0;
    bool onStableGround = false;
    Ref<SceneObject> wallObject;
    float wallSignedAngle = 0;
    Vector2 groundMovementDirection = Vector2::Right; // along the ground, to the right

    void Reset() { *this = {}; }
};

struct GroundDetectionRay : CollisionHitInfo {
    float verticalSlopeSignedAngle = 0;
    bool stable = false;
};

struct GroundAlignmentResult {
    GroundDetectionRay leftRay, rightRay;
};

} // namespace game
