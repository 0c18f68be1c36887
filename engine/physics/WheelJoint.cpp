/*
 * Keeps the settings of a sprung wheel and writes them to a Box2D wheel joint. The setters check
 * and store values; Connect makes a joint that knows only its two bodies, and Apply gives it the
 * anchor, axis, spring and motor. Apply reads the joint from Box(), so the joint has to exist by
 * then.
 */
#include "engine/physics/WheelJoint.h"

#include <box2d/b2_wheel_joint.h>
#include <box2d/b2_world.h>

#include "engine/base/Maths.h"
#include "engine/object/Transform.h"
#include "engine/physics/Convert.h"
#include "engine/physics/JointSupport.h"
#include "engine/physics/LiveBody.h"
#include "engine/physics/Setting.h"
#include "engine/type/Fields.h"

namespace engine {

using namespace physics;

COMPONENT_FIELDS(WheelJoint) {
    PROPERTY(Axis);
    PROPERTY(Frequency);
    PROPERTY(Damping);
    PROPERTY(UseMotor);
    PROPERTY(MotorSpeed);
    PROPERTY(MaxTorque);
}

void WheelJoint::SetAxis(Vector2 value) {
    RequireFinite(*this, value, "Axis");
    // Apply normalises the axis, and a zero vector has no direction to keep.
    Require(*this, value != Vector2::Zero, "Axis has no length");
    Change(m_Axis, value);
}
void WheelJoint::SetFrequency(float value) {
    RequireFinite(*this, value, "Frequency");
    Change(m_Frequency, value);
}
void WheelJoint::SetDamping(float value) {
    RequireFinite(*this, value, "Damping");
    Change(m_Damping, value);
}
void WheelJoint::SetUseMotor(bool value) { m_UseMotor = value; }
void WheelJoint::SetMotorSpeed(float value) {
    RequireFinite(*this, value, "MotorSpeed");
    Change(m_MotorSpeed, value);
}
void WheelJoint::SetMaxTorque(float value) {
    RequireFinite(*this, value, "MaxTorque");
    Change(m_MaxTorque, value);
}

b2Joint* WheelJoint::Connect(b2World& world, LiveBody& own, LiveBody& other) {
    b2WheelJointDef definition;
    definition.bodyA = &own.Box();
    definition.bodyB = &other.Box();
    return world.CreateJoint(&definition);
}

void WheelJoint::Apply(LiveBody& own, LiveBody& other) {
    auto& joint = static_cast<b2WheelJoint&>(*Box());
    // Box2D keeps these members protected. The using lines make them nameable here, and a pointer
    // to member taken through Open still belongs to b2WheelJoint, so it works on the plain joint.
    struct Open : b2WheelJoint {
        using b2WheelJoint::m_localAnchorA;
        using b2WheelJoint::m_localXAxisA;
        using b2WheelJoint::m_localYAxisA;
    };
    MoveAnchor(joint, joint.*(&Open::m_localAnchorA), AnchorOn(own, GetTransform(), {}));
    const Vector2 axis = DirectionOn(own, GetTransform(), m_Axis).Normalised();
    joint.*(&Open::m_localXAxisA) = ToBox(axis);
    // The second axis is the first turned by 90 degrees: (0, 1) gives (-1, 0). Set both together,
    // as the spring works along the first and the joint holds the wheel in place along the second.
    joint.*(&Open::m_localYAxisA) = ToBox({-axis.y, axis.x});

    // With a mass of 1 and the default settings, pace is 2π · 2 ≈ 12.57, the stiffness about 158
    // and the damping about 17.6. The mass is a factor of both, so the stored frequency means the
    // same for light and heavy bodies.
    const float mass = SpringMass(own, other), pace = 2 * kPi * m_Frequency;
    joint.SetStiffness(mass * pace * pace);
    joint.SetDamping(2 * mass * m_Damping * pace);
    joint.SetMaxMotorTorque(m_MaxTorque);
    // Box2D counts in radians a second.
    joint.SetMotorSpeed(m_MotorSpeed * kDegToRad);
    joint.EnableMotor(m_UseMotor);
}

} // namespace engine
