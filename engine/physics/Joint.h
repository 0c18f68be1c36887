#pragma once

#include "engine/base/Vector.h"
#include "engine/object/Component.h"

namespace engine {

class RigidBody;

namespace physics {
class Simulation;
}

// Joins the own body, the nearest at or above, to a connected one. Works while it is enabled and both bodies
// are simulated; otherwise, and without a connected body, it does nothing and keeps its settings. Joined
// bodies do not collide. Values that are not finite throw Error and change nothing.
class Joint : public Component {
    COMPONENT(Joint, Component)
public:
    Ref<RigidBody> Body() const; // the own one; may be empty
    Ref<RigidBody> ConnectedBody() const { return m_ConnectedBody; }
    void SetConnectedBody(Ref<RigidBody> body); // empty lets go; the own one throws Error

private:
    friend class physics::Simulation;

    Ref<RigidBody> m_ConnectedBody;
    bool m_IsStale = false;
};

} // namespace engine
