#pragma once

#include "engine/base/Rect.h"
#include "engine/object/Component.h"

namespace engine {

class RigidBody;

namespace physics {
class Simulation;
}

// The base of all shapes. The outline is the local one seen through the object's world matrix, so scaling,
// mirroring and turning count. Everything may change at any time. Values that are not finite throw Error and
// change nothing.
class Collider : public Component {
    COMPONENT(Collider, Component)
public:
    // A trigger stops nothing and reports everything that overlaps it.
    bool Trigger() const { return m_Trigger; }
    void SetTrigger(bool trigger);
    float Friction() const { return m_Friction; }
    void SetFriction(float friction);
    float Bounce() const { return m_Bounce; } // 0 to 1
    void SetBounce(float bounce);

    Rect Bounds() const; // in the world; of size 0 at the object's place without an outline
    bool Contains(Vector2 worldPoint) const;
    Ref<RigidBody> Body() const; // the nearest at or above; may be empty

private:
    friend class physics::Simulation;

    bool m_Trigger = false;
    float m_Friction = 0.4f;
    float m_Bounce = 0;
};

} // namespace engine
