#pragma once

#include <memory>
#include <set>

#include "engine/base/Rect.h"
#include "engine/object/Component.h"

namespace engine {

class RigidBody;

namespace physics {
class LiveBody;
class LiveCollider;
class Simulation;
struct Mapping;
struct Outline;
} // namespace physics

// The base of all shapes. The outline is the local one seen through the object's world matrix, so scaling,
// mirroring and turning count. Everything may change at any time. Values that are not finite throw Error and
// change nothing.
class Collider : public Component {
    COMPONENT(Collider, Component)
public:
    Collider();
    ~Collider() override;

    // A trigger stops nothing and reports everything that overlaps it.
    bool Trigger() const { return m_Trigger; }
    void SetTrigger(bool trigger);
    float Friction() const { return m_Friction; }
    void SetFriction(float friction);
    float Bounce() const { return m_Bounce; } // 0 to 1
    void SetBounce(float bounce);

    Rect Bounds() const; // in the world; of size 0 at the object's place without an outline
    bool Contains(Vector2 worldPoint) const;
    Ref<RigidBody> Body() const;               // the nearest at or above; may be empty
    bool Ignores(const Collider& other) const; // see Physics::Ignore

protected:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;
    void OnDoomed() override;

    void Changed(); // the world takes it over before it is next asked

private:
    friend class physics::LiveBody;
    friend class physics::LiveCollider;
    friend class physics::Simulation;
    friend class Physics;

    // The outline, seen through the mapping.
    virtual physics::Outline Trace(const physics::Mapping& mapping) const = 0;

    bool m_Trigger = false;
    float m_Friction = 0.4f;
    float m_Bounce = 0;

    std::set<uint64_t> m_Ignored;                  // ids of colliders that it makes no contact with
    std::unique_ptr<physics::LiveCollider> m_Live; // while it is in the world
    bool m_IsStale = false;
    bool m_IsCreated = false;
    bool m_IsDoomed = false;
};

} // namespace engine
