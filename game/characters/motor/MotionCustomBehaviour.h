#pragma once

#include "game/characters/motor/CharacterBody.h"

namespace game {

enum class UpdateMethod { Update, LateUpdate, FixedUpdate };
enum class MotionMode { Transform, RigidbodyNonInterpolated, RigidbodyInterpolated };

// A component that its owner steps; the engine does not.
class UpdateCustomBehaviour : public Component {
    COMPONENT(UpdateCustomBehaviour, Component)
public:
    UpdateMethod updateMethod = UpdateMethod::Update;

    void SetUpdateType(UpdateMethod method) { updateMethod = method; }
    virtual void UpdateBehaviour(float dt) = 0;
};

// One that moves its object, by the transform or by the rigid body.
class MotionCustomBehaviour : public UpdateCustomBehaviour {
    COMPONENT(MotionCustomBehaviour, UpdateCustomBehaviour)
public:
    MotionMode motionMode = MotionMode::Transform;

    CharacterBody& Body() const { return *m_Body; }
    void Interpolation(); // makes the rigid body do what the mode says
    void MoveRigidbody(Vector3 position);
    void RotateRigidbody(Quaternion rotation);

protected:
    Ref<CharacterBody> m_Body;
};

} // namespace game
