#pragma once

#include "game/characters/motor/BodyTransform.h"

namespace engine {
class RigidBody;
}

namespace game {

// The box that a motor moves. Its position is the middle of its bottom edge. Casts start one skin inside, so
// that they never start in what the body merely touches.
class CharacterBody : public Component {
    COMPONENT(CharacterBody, Component)
public:
    static constexpr float boxThickness = 0.001f; // of the boxes that are cast

    float width = 1, height = 1; // may change at any time: the casts follow, the collider does not
    float skinWidth = 0.02f;
    float stepOffset = 0.25f; // on the ground, what is lower than this is stepped onto
    int horizontalRays = 5;
    BodyTransform bodyTransform;

    Vector2 CharacterSize() const { return {width, height}; }
    Vector2 InitialSize() const { return m_InitialSize; }
    void SetCharacterSize(float newWidth, float newHeight);

    virtual void SetInterpolation(bool on) = 0;
    virtual void MoveRigidbody(Vector3 position) = 0;
    virtual void RotateRigidbody(Quaternion rotation) = 0;

    // The box inside the skin, and its part above the step offset.
    Vector2 boxSize() const { return {width - 2 * skinWidth, height - 2 * skinWidth}; }
    Vector2 boxSize_StepOffset() const { return {boxSize().x, height - skinWidth - stepOffset}; }

    // The point so far to the body's right and so far above its base.
    Vector2 Point(float right, float up) const;
    Vector2 center() const { return Point(0, height / 2); }
    Vector2 center_StepOffset() const { return Point(0, stepOffset + boxSize_StepOffset().y / 2); }
    Vector2 topCenter() const { return Point(0, height); }
    Vector2 bottomLeft() const { return Point(-width / 2, 0); }
    Vector2 bottomRight() const { return Point(width / 2, 0); }
    Vector2 bottomLeftCollision() const { return Point(-boxSize().x / 2, skinWidth); }
    Vector2 bottomRightCollision() const { return Point(boxSize().x / 2, skinWidth); }

protected:
    void OnCreated() override;
    void OnEnabled() override;

private:
    Vector2 m_InitialSize;
};

// Gives its object a box collider of its size and a kinematic rigid body.
class CharacterBody2D final : public CharacterBody {
    COMPONENT(CharacterBody2D, CharacterBody)
public:
    void SetInterpolation(bool on) override;
    void MoveRigidbody(Vector3 position) override;
    void RotateRigidbody(Quaternion rotation) override;

protected:
    void OnCreated() override;

private:
    Ref<RigidBody> m_Rigidbody;
};

} // namespace game
