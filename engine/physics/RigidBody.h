#pragma once

#include <memory>
#include <optional>

#include "engine/base/Layers.h"
#include "engine/base/Vector.h"
#include "engine/object/Component.h"

namespace engine {

namespace physics {
class LiveBody;
class Simulation;
} // namespace physics

// Kinematic bodies move by their velocities only; static ones stay. Both still follow writes to a transform.
// A write is a jump and gives no speed: what carries loose bodies is kinematic and travels by MoveTo.
enum class BodyType { Dynamic, Kinematic, Static };
// Holds against velocities, not against writes to the transform.
enum class BodyFreeze { None, Rotation, All };

// Moves its object, with all colliders on it and below it, by the laws of physics: x, y and the turn about z.
// World units, seconds, degrees counter-clockwise. Values that are not finite, and a mass of 0 or less, throw
// Error and change nothing.
class RigidBody final : public Component {
    COMPONENT(RigidBody, Component)
public:
    RigidBody();
    ~RigidBody() override;

    BodyType Type() const { return m_Type; }
    void SetType(BodyType type); // leaving Dynamic stops the body; all settings stay
    // Off: the body, its colliders and joints are out of the world, for queries too.
    bool Simulated() const { return m_Simulated; }
    void SetSimulated(bool simulated);
    BodyFreeze Freeze() const { return m_Freeze; }
    void SetFreeze(BodyFreeze freeze);

    Vector2 Velocity() const { return m_Velocity; } // of the centre of mass
    void SetVelocity(Vector2 velocity);
    float AngularVelocity() const { return m_AngularVelocity; } // degrees a second
    void SetAngularVelocity(float velocity);

    float Mass() const { return m_Mass; } // never from sizes, the same in every type
    void SetMass(float mass);
    // In the object's coordinates. Unset it follows the colliders' shapes, switched-off ones too.
    Vector2 CentreOfMass() const;
    void SetCentreOfMass(std::optional<Vector2> centre);
    float GravityScale() const { return m_GravityScale; }
    void SetGravityScale(float scale);
    float LinearDrag() const { return m_LinearDrag; }
    void SetLinearDrag(float drag);
    float AngularDrag() const { return m_AngularDrag; }
    void SetAngularDrag(float drag);
    bool Continuous() const { return m_Continuous; } // fast bodies do not pass through each other
    void SetContinuous(bool continuous);
    // Between steps the transform shows a pose between the last two; a write to it ends that until the next.
    bool Interpolate() const { return m_Interpolate; }
    void SetInterpolate(bool interpolate);

    // Continuous forces: summed, they act over the next simulation. Dropped while time stands still.
    void AddForce(Vector2 force);
    void AddForceAt(Vector2 force, Vector2 worldPoint);
    void AddLocalForce(Vector2 force); // in the object's directions

    // The transform shows the result at once. The next simulation carries the body there, pushing what is in
    // the way; it ends exactly there, with the velocity it had before.
    void MoveTo(Vector2 position);
    void TurnTo(float angle);
    float Rotation() const; // -180 to 180

    // A solid collider of this body is in contact with one on these layers.
    bool Touches(LayerMask layers) const;

protected:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnDoomed() override;
    void OnDestroyed() override;

private:
    friend class Collider;
    friend class physics::LiveBody;
    friend class physics::Simulation;
    template <class T>
    void Change(T& field, T value);
    physics::LiveBody* Live() const; // null while it is out of the world

    BodyType m_Type = BodyType::Dynamic;
    bool m_Simulated = true;
    BodyFreeze m_Freeze = BodyFreeze::None;
    Vector2 m_Velocity;
    float m_AngularVelocity = 0;
    float m_Mass = 1;
    std::optional<Vector2> m_CentreOfMass;
    float m_GravityScale = 1;
    float m_LinearDrag = 0;
    float m_AngularDrag = 0.05f;
    bool m_Continuous = false;
    bool m_Interpolate = false;

    Vector2 m_Force; // for the next simulation
    float m_Torque = 0;
    std::unique_ptr<physics::LiveBody> m_Live; // while it is in the world
    bool m_IsStale = false;
};

} // namespace engine
