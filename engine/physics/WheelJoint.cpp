#include "engine/physics/WheelJoint.h"

#include "engine/physics/Setting.h"
#include "engine/type/Fields.h"

namespace engine {

COMPONENT_FIELDS(WheelJoint) {
    PROPERTY(Axis);
    PROPERTY(Frequency);
    PROPERTY(Damping);
    PROPERTY(UseMotor);
    PROPERTY(MotorSpeed);
    PROPERTY(MaxTorque);
}

void WheelJoint::SetAxis(Vector2 value) {
    physics::RequireFinite(*this, value, "Axis");
    m_Axis = value;
}
void WheelJoint::SetFrequency(float value) {
    physics::RequireFinite(*this, value, "Frequency");
    m_Frequency = value;
}
void WheelJoint::SetDamping(float value) {
    physics::RequireFinite(*this, value, "Damping");
    m_Damping = value;
}
void WheelJoint::SetUseMotor(bool value) { m_UseMotor = value; }
void WheelJoint::SetMotorSpeed(float value) {
    physics::RequireFinite(*this, value, "MotorSpeed");
    m_MotorSpeed = value;
}
void WheelJoint::SetMaxTorque(float value) {
    physics::RequireFinite(*this, value, "MaxTorque");
    m_MaxTorque = value;
}

} // namespace engine
