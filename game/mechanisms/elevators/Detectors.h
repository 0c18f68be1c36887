#pragma once

#include "engine/base/Layers.h"
#include "engine/object/Transform.h"
#include "game/foundation/Names.h"

namespace engine {
class BoxCollider;
}

namespace game {

class CharacterBody2D;
class MovePlatformCurveMotor;
class ZephSpring;

// Pauses a rising lift when it, or who is in its trigger, comes up against something tagged "Obstacle".
// A robot who stands on it then is crushed.
class CollisionAvoidComp final : public Component {
    COMPONENT(CollisionAvoidComp, Component)
public:
    void ResetState() { _isPause = false; }
    bool PlayerDetect() const;
    bool BoxDetect() const;
    bool floorDetect() const;
    void PauseMotor();

protected:
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;
    void OnFrame() override;

private:
    bool MeetsObstacle(Vector2 from, Vector2 up, float length) const;

    LayerMask mask;
    Ref<MovePlatformCurveMotor> motor;
    float width = 1; // between the outer rays of the floor

    Ref<CharacterBody2D> _body2D;
    Ref<BoxCollider> _boxCollider;
    bool _isPause = false; // it resumes only what it paused
};

// Looks for a wall on one side, in each step. With a spring it looks along all its height.
class WallDetector final : public Component {
    COMPONENT(WallDetector, Component)
public:
    bool hasLeftWall = false, hasRightWall = false;
    bool isChecking = false; // for its users: it looks anyway

protected:
    void OnStep() override;

private:
    bool Finds(Vector3 from) const;

    bool isRayCastRight = false;
    float rayLength = 0;
    LayerMask detectMask;
    Ref<ZephSpring> zephSpring;
    Vector3 originalOffset;  // of the lowest extra ray
    float rayResolution = 0; // between the extra rays
};

} // namespace game
