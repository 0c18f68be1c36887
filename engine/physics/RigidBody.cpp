#include "engine/physics/RigidBody.h"

#include "engine/base/Log.h"
#include "engine/base/Maths.h"
#include "engine/object/Transform.h"
#include "engine/physics/Setting.h"
#include "engine/type/Fields.h"

namespace engine {

ENUM_NAMES(BodyType, 0, 2);
ENUM_NAMES(BodyFreeze, 0, 2);

COMPONENT_FIELDS(RigidBody) {
    PROPERTY(Type);
    PROPERTY(Simulated);
    PROPERTY(Freeze);
    PROPERTY(Velocity);
    PROPERTY(AngularVelocity);
    PROPERTY(Mass);
    FIELD(m_CentreOfMass, "CentreOfMass");
    PROPERTY(GravityScale);
    PROPERTY(LinearDrag);
    PROPERTY(AngularDrag);
    PROPERTY(Continuous);
    PROPERTY(Interpolate);
}

void RigidBody::SetType(BodyType value) { m_Type = value; }
void RigidBody::SetSimulated(bool value) { m_Simulated = value; }
void RigidBody::SetFreeze(BodyFreeze value) { m_Freeze = value; }
void RigidBody::SetVelocity(Vector2 value) {
    physics::RequireFinite(*this, value, "Velocity");
    m_Velocity = value;
}
void RigidBody::SetAngularVelocity(float value) {
    physics::RequireFinite(*this, value, "AngularVelocity");
    m_AngularVelocity = value;
}
void RigidBody::SetMass(float value) {
    physics::RequireFinite(*this, value, "Mass");
    m_Mass = value;
}
void RigidBody::SetGravityScale(float value) {
    physics::RequireFinite(*this, value, "GravityScale");
    m_GravityScale = value;
}
void RigidBody::SetLinearDrag(float value) {
    physics::RequireFinite(*this, value, "LinearDrag");
    m_LinearDrag = value;
}
void RigidBody::SetAngularDrag(float value) {
    physics::RequireFinite(*this, value, "AngularDrag");
    m_AngularDrag = value;
}
void RigidBody::SetContinuous(bool value) { m_Continuous = value; }
void RigidBody::SetInterpolate(bool value) { m_Interpolate = value; }

Vector2 RigidBody::Velocity() const { return m_Velocity; }
float RigidBody::AngularVelocity() const { return m_AngularVelocity; }
Vector2 RigidBody::CentreOfMass() const { return m_CentreOfMass.value_or(Vector2()); }
void RigidBody::SetCentreOfMass(std::optional<Vector2> centre) { m_CentreOfMass = centre; }
void RigidBody::AddForce(Vector2) { NotBuilt("RigidBody::AddForce"); }
void RigidBody::AddForceAt(Vector2, Vector2) { NotBuilt("RigidBody::AddForceAt"); }
void RigidBody::AddLocalForce(Vector2) { NotBuilt("RigidBody::AddLocalForce"); }
void RigidBody::MoveTo(Vector2) { NotBuilt("RigidBody::MoveTo"); }
void RigidBody::TurnTo(float) { NotBuilt("RigidBody::TurnTo"); }
float RigidBody::Rotation() const { return DeltaAngle(0, GetTransform().EulerAngles().z); }
bool RigidBody::Touches(LayerMask) const { return false; }

} // namespace engine
