/*
 * Holds a body's settings and passes changes, forces and moves on to the simulation. The settings
 * live here, while m_Live exists only as long as the body is in the world. Setters check their
 * value, store it and report the body as touched. Calls that need the live part get it through
 * Live(), which settles the simulation first.
 */
#include "engine/physics/RigidBody.h"

#include "engine/base/Maths.h"
#include "engine/object/Transform.h"
#include "engine/physics/Setting.h"
#include "engine/physics/Simulation.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"

ENUM_NAMES(engine::BodyType, 0, 2);
ENUM_NAMES(engine::BodyFreeze, 0, 2);

namespace engine {

using namespace physics;

COMPONENT_FIELDS(RigidBody) {
    PROPERTY(Type);
    PROPERTY(Simulated);
    PROPERTY(Freeze);
    PROPERTY(Velocity);
    PROPERTY(AngularVelocity);
    PROPERTY(Mass);
    // Exposes the optional itself: CentreOfMass() always returns a value and would hide that none
    // was set.
    FIELD(m_CentreOfMass, "CentreOfMass");
    PROPERTY(GravityScale);
    PROPERTY(LinearDrag);
    PROPERTY(AngularDrag);
    PROPERTY(Continuous);
    PROPERTY(Interpolate);
}

// Defined here because LiveBody is only declared in the header, and the unique_ptr needs its full
// type to delete it.
RigidBody::RigidBody() = default;
RigidBody::~RigidBody() = default;

void RigidBody::OnEnabled() { Simulation::Current().Enter(*this); }
void RigidBody::OnDisabled() { Simulation::Current().Leave(*this); }
void RigidBody::OnDoomed() { Simulation::Current().Leave(*this); }
void RigidBody::OnDestroyed() { Simulation::Current().Leave(*this); } // its colliders are free only now

// Settings

template <class T>
void RigidBody::Change(T& field, T value) {
    field = value;
    // Outside the world there is nothing to bring up to date, and only the field changes.
    if (m_Live) Simulation::Current().Touch(*this);
}

void RigidBody::SetType(BodyType type) {
    // Both speeds are cleared before Change reports the body. Going from Kinematic to Static keeps
    // them.
    if (m_Type == BodyType::Dynamic && type != BodyType::Dynamic) {
        m_Velocity = {};
        m_AngularVelocity = 0;
    }
    Change(m_Type, type);
}

void RigidBody::SetSimulated(bool simulated) {
    // Setting the same value again stops here and disturbs nothing.
    if (std::exchange(m_Simulated, simulated) == simulated) return;
    if (!simulated && m_Live) Simulation::Current().TakeOut(*this);
    // Not through Change, which reports live bodies only: one that is switched on again has no
    // m_Live yet.
    if (simulated) Simulation::Current().Touch(*this);
}

void RigidBody::SetFreeze(BodyFreeze freeze) { Change(m_Freeze, freeze); }
void RigidBody::SetContinuous(bool continuous) { Change(m_Continuous, continuous); }
void RigidBody::SetInterpolate(bool interpolate) { Change(m_Interpolate, interpolate); }

void RigidBody::SetVelocity(Vector2 velocity) {
    RequireFinite(*this, velocity, "Velocity");
    Change(m_Velocity, velocity);
}
void RigidBody::SetAngularVelocity(float velocity) {
    RequireFinite(*this, velocity, "AngularVelocity");
    Change(m_AngularVelocity, velocity);
}
void RigidBody::SetMass(float mass) {
    RequireFinite(*this, mass, "Mass");
    Require(*this, mass > 0, "Mass must be above 0");
    Change(m_Mass, mass);
}
void RigidBody::SetCentreOfMass(std::optional<Vector2> centre) {
    // An unset centre is checked as zero and so passes.
    RequireFinite(*this, centre.value_or(Vector2()), "CentreOfMass");
    Change(m_CentreOfMass, centre);
}
void RigidBody::SetGravityScale(float scale) {
    RequireFinite(*this, scale, "GravityScale");
    Change(m_GravityScale, scale);
}
void RigidBody::SetLinearDrag(float drag) {
    RequireFinite(*this, drag, "LinearDrag");
    Change(m_LinearDrag, drag);
}
void RigidBody::SetAngularDrag(float drag) {
    RequireFinite(*this, drag, "AngularDrag");
    Change(m_AngularDrag, drag);
}

// Pushing and sending

physics::LiveBody* RigidBody::Live() const {
    // Settling may create or remove m_Live, so the pointer is read only afterwards.
    Simulation::Current().Settle();
    return m_Live.get();
}

Vector2 RigidBody::CentreOfMass() const {
    if (m_CentreOfMass) return *m_CentreOfMass;
    physics::LiveBody* live = Live();
    // The live centre is in world coordinates and is turned into the object's. Outside the world
    // the answer is zero.
    return live ? Vector2(GetTransform().ToLocal(live->CentreOfMass())) : Vector2();
}

void RigidBody::AddForce(Vector2 force) {
    RequireFinite(*this, force, "a force");
    // Live() stands last, so nothing is settled for a force that is dropped anyway. Once it
    // returns a body, m_Live can be used below.
    if (Clock::TimeScale() == 0 || m_Type != BodyType::Dynamic || !Live()) return;
    m_Force += force;
    Simulation::Current().Drive(*m_Live);
}
void RigidBody::AddForceAt(Vector2 force, Vector2 worldPoint) {
    // Checked before AddForce, so a bad point does not leave the force half applied.
    RequireFinite(*this, worldPoint, "a force's point");
    AddForce(force);
    // Lever arm times force: (0, 3) applied 2 to the right of the centre adds 2 * 3 = 6,
    // counter-clockwise.
    if (m_Live && Clock::TimeScale() > 0) m_Torque += Cross(worldPoint - m_Live->CentreOfMass(), force);
}
void RigidBody::AddLocalForce(Vector2 force) { AddForce(Vector2(GetTransform().DirectionToWorld(force))); }

void RigidBody::MoveTo(Vector2 position) {
    RequireFinite(*this, position, "a place");
    if (physics::LiveBody* live = Live()) return live->MoveTo(position);
    // Outside the world the object jumps there at once and keeps its z.
    GetTransform().SetPosition(Vector3(position, GetTransform().Position().z));
}
void RigidBody::TurnTo(float angle) {
    RequireFinite(*this, angle, "an angle");
    if (physics::LiveBody* live = Live()) return live->TurnTo(angle);
    GetTransform().SetRotation(Quaternion::AngleAxis(angle, Vector3::Forward));
}

float RigidBody::Rotation() const {
    physics::Pose pose;
    if (const physics::LiveBody* live = Live())
        pose = live->GetPose();
    else
        ReadPose(GetTransform(), pose);
    // The pose counts on over full turns, so 270 degrees comes out as -90 and 450 as 90.
    return DeltaAngle(0, pose.angle * kRadToDeg);
}

bool RigidBody::Touches(LayerMask layers) const {
    if (!m_Live) return false;
    for (physics::LiveCollider* collider : m_Live->Colliders())
        for (const physics::MeetingLink& link : collider->Meetings())
            if (link.isContact && layers.Has(link.other->Object().Layer())) return true;
    return false;
}

} // namespace engine
