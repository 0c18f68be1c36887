#pragma once

#include "engine/physics/Joint.h"

namespace engine {

// Hangs the connected body, a wheel, on a spring at the joint's object: it turns freely or by a motor, and
// moves along the axis only.
class WheelJoint final : public Joint {
    COMPONENT(WheelJoint, Joint)
public:
    Vector2 Axis() const { return m_Axis; } // in the object's directions, of any length but 0
    void SetAxis(Vector2 axis);
    float Frequency() const { return m_Frequency; } // of the spring, per second; kept when masses change
    void SetFrequency(float frequency);
    float Damping() const { return m_Damping; } // 1 ends the swinging at once
    void SetDamping(float damping);

    bool UseMotor() const { return m_UseMotor; }
    void SetUseMotor(bool use);
    float MotorSpeed() const { return m_MotorSpeed; } // degrees a second; negative rolls towards +x
    void SetMotorSpeed(float speed);
    float MaxTorque() const { return m_MaxTorque; }
    void SetMaxTorque(float torque);

private:
    b2Joint* Connect(b2World& world, physics::LiveBody& own, physics::LiveBody& other) override;
    void Apply(physics::LiveBody& own, physics::LiveBody& other) override;

    Vector2 m_Axis{0, 1};
    float m_Frequency = 2;
    float m_Damping = 0.7f;
    bool m_UseMotor = false;
    float m_MotorSpeed = 0;
    float m_MaxTorque = 10000;
};

} // namespace engine
