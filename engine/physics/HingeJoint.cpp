#include "engine/physics/HingeJoint.h"

#include "engine/physics/Setting.h"
#include "engine/type/Fields.h"

namespace engine {

COMPONENT_FIELDS(HingeJoint) {
    PROPERTY(Anchor);
    PROPERTY(AutoConnectedAnchor);
    PROPERTY(ConnectedAnchor);
    PROPERTY(UseLimits);
    PROPERTY(Limits);
}

void HingeJoint::SetAnchor(Vector2 value) {
    physics::RequireFinite(*this, value, "Anchor");
    m_Anchor = value;
}
void HingeJoint::SetConnectedAnchor(Vector2 value) {
    physics::RequireFinite(*this, value, "ConnectedAnchor");
    m_ConnectedAnchor = value;
}
void HingeJoint::SetAutoConnectedAnchor(bool value) { m_AutoConnectedAnchor = value; }
void HingeJoint::SetUseLimits(bool value) { m_UseLimits = value; }
void HingeJoint::SetLimits(Vector2 value) {
    physics::RequireFinite(*this, value, "Limits");
    physics::Require(*this, value.x <= value.y, "the lower limit is above the upper one");
    m_Limits = value;
}

} // namespace engine
