#pragma once

#include "engine/base/Vector.h"
#include "engine/object/Component.h"

class b2Joint;
class b2World;

namespace engine {

class RigidBody;

namespace physics {
class LiveBody;
class Simulation;
} // namespace physics

// Joins the own body, the nearest at or above, to a connected one. Works while it is enabled and both bodies
// are simulated; otherwise, and without a connected body, it does nothing and keeps its settings. Joined
// bodies do not collide. Values that are not finite throw Error and change nothing.
class Joint : public Component {
    COMPONENT(Joint, Component)
public:
    Ref<RigidBody> Body() const; // the own one; may be empty
    Ref<RigidBody> ConnectedBody() const { return m_ConnectedBody; }
    void SetConnectedBody(Ref<RigidBody> body); // empty lets go; the own one throws Error

protected:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnDoomed() override;

    template <class T>
    void Change(T& field, T value);
    void Changed();                        // the world takes it over before it is next asked
    b2Joint* Box() const { return m_Box; } // while it works

private:
    friend class physics::Simulation;

    virtual b2Joint* Connect(b2World& world, physics::LiveBody& own, physics::LiveBody& other) = 0;
    virtual void Apply(physics::LiveBody& own, physics::LiveBody& other) = 0; // takes the settings over

    Ref<RigidBody> m_ConnectedBody;
    b2Joint* m_Box = nullptr;
    bool m_IsStale = false;
    bool m_IsKnown = false; // it was switched on at some time
};

template <class T>
void Joint::Change(T& field, T value) {
    field = value;
    Changed();
}

} // namespace engine
