/*
 * Runs a hinge on a Box2D revolute joint. Connect creates the joint and fixes its zero angle;
 * Apply needs that joint and carries anchors and limits into it. Anchors are kept in the
 * coordinates of the two objects and limits in degrees, so both are converted on the way. The zero
 * is remembered together with the connected body's id, so that limits keep their meaning when the
 * same two connect again.
 */
#include "engine/physics/HingeJoint.h"

#include <box2d/b2_revolute_joint.h>
#include <box2d/b2_world.h>

#include <cmath>

#include "engine/base/Maths.h"
#include "engine/object/Transform.h"
#include "engine/physics/Convert.h"
#include "engine/physics/JointSupport.h"
#include "engine/physics/LiveBody.h"
#include "engine/physics/Setting.h"
#include "engine/type/Fields.h"

namespace engine {

using namespace physics;

COMPONENT_FIELDS(HingeJoint) {
    PROPERTY(Anchor);
    PROPERTY(AutoConnectedAnchor);
    PROPERTY(ConnectedAnchor);
    PROPERTY(UseLimits);
    PROPERTY(Limits);
}

void HingeJoint::SetAnchor(Vector2 value) {
    RequireFinite(*this, value, "Anchor");
    Change(m_Anchor, value);
}
void HingeJoint::SetConnectedAnchor(Vector2 value) {
    RequireFinite(*this, value, "ConnectedAnchor");
    Change(m_ConnectedAnchor, value);
}
// Read only in Connect, so a joint that already works is not affected.
void HingeJoint::SetAutoConnectedAnchor(bool value) { m_AutoConnectedAnchor = value; }
void HingeJoint::SetUseLimits(bool value) { m_UseLimits = value; }
void HingeJoint::SetLimits(Vector2 value) {
    RequireFinite(*this, value, "Limits");
    // Box2D asserts the same order. The check comes before the change, so a refused pair leaves
    // the old limits standing.
    Require(*this, value.x <= value.y, "the lower limit is above the upper one");
    Change(m_Limits, value);
}

// The turn that is nearest to the limits: a body that comes back may have lost count of its full turns.
static float Nearest(float angle, Vector2 limits) {
    const float middle = (limits.x + limits.y) / 2 * kDegToRad;
    // Takes off whole turns until the angle is within half a turn of the middle: with limits -30
    // and 30, 350 degrees become -10.
    return angle - 2 * kPi * std::round((angle - middle) / (2 * kPi));
}

b2Joint* HingeJoint::Connect(b2World& world, LiveBody& own, LiveBody& other) {
    if (m_AutoConnectedAnchor) {
        const Vector2 meeting = own.GetPose().ToWorld(AnchorOn(own, GetTransform(), m_Anchor));
        m_ConnectedAnchor = Vector2(other.Component().GetTransform().ToLocal(meeting));
    }
    const float turn = other.GetPose().angle - own.GetPose().angle;
    // Only the latest partner is remembered. Connecting to another body and back again sets a new
    // zero.
    const bool isFirst = m_FirstBody != other.Component().Id();
    if (isFirst) m_Zero = turn;
    m_FirstBody = other.Component().Id();
    b2RevoluteJointDef definition;
    definition.bodyA = &own.Box();
    definition.bodyB = &other.Box();
    // Box2D measures the joint's angle from this reference. If the zero was 10 degrees and the
    // turn is now 380, Nearest makes 10 of the 370 between them without limits; the reference
    // becomes 370, and the joint starts at 10.
    definition.referenceAngle =
        isFirst ? turn : turn - Nearest(turn - m_Zero, m_UseLimits ? m_Limits : Vector2());
    return world.CreateJoint(&definition);
}

void HingeJoint::Apply(LiveBody& own, LiveBody& other) {
    auto& joint = static_cast<b2RevoluteJoint&>(*Box());
    // Box2D has no setters for the anchors of a joint. The using-declarations make the protected
    // members nameable, and as the pointers formed from them belong to b2RevoluteJoint, they work
    // on the real joint without a cast.
    struct Open : b2RevoluteJoint {
        using b2RevoluteJoint::m_localAnchorA;
        using b2RevoluteJoint::m_localAnchorB;
    };
    MoveAnchor(joint, joint.*(&Open::m_localAnchorA), AnchorOn(own, GetTransform(), m_Anchor));
    MoveAnchor(joint, joint.*(&Open::m_localAnchorB),
               AnchorOn(other, other.Component().GetTransform(), m_ConnectedAnchor));
    joint.SetLimits(m_Limits.x * kDegToRad, m_Limits.y * kDegToRad);
    joint.EnableLimit(m_UseLimits);
}

} // namespace engine
