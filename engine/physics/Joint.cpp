#include "engine/physics/Joint.h"

#include "engine/physics/RigidBody.h"
#include "engine/physics/Setting.h"
#include "engine/type/Fields.h"

namespace engine {

COMPONENT_FIELDS(Joint) { PROPERTY(ConnectedBody); }

Ref<RigidBody> Joint::Body() const { return GetAbove<RigidBody>(); }

void Joint::SetConnectedBody(Ref<RigidBody> body) {
    physics::Require(*this, !body || body != Body(), "cannot join a body to itself");
    m_ConnectedBody = body;
}

} // namespace engine
