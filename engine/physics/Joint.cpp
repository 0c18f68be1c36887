/*
 * Enters a joint into the simulation when it is enabled, takes it out when it is disabled or
 * doomed, and passes changed settings on to it.
 */
#include "engine/physics/Joint.h"

#include "engine/physics/RigidBody.h"
#include "engine/physics/Setting.h"
#include "engine/physics/Simulation.h"
#include "engine/type/Fields.h"

namespace engine {

using namespace physics;

COMPONENT_FIELDS(Joint) { PROPERTY(ConnectedBody); }

void Joint::OnEnabled() {
    m_IsKnown = true;
    Simulation::Current().Enter(*this);
}
void Joint::OnDisabled() { Simulation::Current().Leave(*this); }
void Joint::OnDoomed() { Simulation::Current().Leave(*this); }

void Joint::Changed() {
    // OnDisabled does not clear m_IsKnown, so a joint that is switched off still reports its
    // changes.
    if (m_IsKnown) Simulation::Current().Touch(*this);
}

Ref<RigidBody> Joint::Body() const { return GetAbove<RigidBody>(); }

void Joint::SetConnectedBody(Ref<RigidBody> body) {
    // Compares with the own body of this moment; a later change of parent is not checked here.
    Require(*this, !body || body != Body(), "cannot join a body to itself");
    Change(m_ConnectedBody, body);
}

} // namespace engine
