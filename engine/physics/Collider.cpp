/*
 * Brings a shape into the simulation and takes it out again as the component is enabled, disabled
 * or doomed. Setters store their value and call Changed, which tells the simulation about a live
 * collider, or else has the live body above it weighed anew. Bounds and Contains trace the outline
 * from the transform at the moment of asking, so they do not need the collider to be live.
 */
#include "engine/physics/Collider.h"

#include "engine/object/Transform.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/Setting.h"
#include "engine/physics/Simulation.h"
#include "engine/type/Fields.h"

namespace engine {

using namespace physics;

COMPONENT_FIELDS(Collider) {
    PROPERTY(Trigger);
    PROPERTY(Friction);
    PROPERTY(Bounce);
}

Collider::Collider() = default;
Collider::~Collider() = default;

void Collider::OnCreated() { m_IsCreated = true; }
void Collider::OnEnabled() { Simulation::Current().Enter(*this); }

void Collider::OnDisabled() {
    Simulation::Current().Leave(*this);
    // Destroyed at once: whoever it met has to hear of the end while it can still be asked.
    if (m_IsDoomed) Simulation::Current().DeliverEndsOf(*this);
}

void Collider::OnDoomed() {
    // From here on OnDisabled also delivers the ends itself.
    m_IsDoomed = true;
    Simulation::Current().Leave(*this);
}

void Collider::OnDestroyed() { Simulation::Current().DeliverEndsOf(*this); }

// Before OnCreated has run, a setter changes just the field: no body is looked up.
void Collider::Changed() {
    if (m_Live) return Simulation::Current().Touch(*this);
    // The mass of its body follows its shape, also while it is switched off.
    const Ref<RigidBody> body = m_IsCreated ? Body() : nullptr;
    if (body && body->m_Live) Simulation::Current().WeighLater(*body->m_Live, true);
}

void Collider::SetTrigger(bool trigger) {
    m_Trigger = trigger;
    Changed();
}
void Collider::SetFriction(float friction) {
    RequireFinite(*this, friction, "Friction");
    m_Friction = friction;
    Changed();
}
void Collider::SetBounce(float bounce) {
    RequireFinite(*this, bounce, "Bounce");
    m_Bounce = bounce;
    Changed();
}

Rect Collider::Bounds() const {
    const Outline outline = Trace(Mapping::ToWorld(GetTransform()));
    if (outline.kind == Outline::Kind::Nothing) return {Vector2(GetTransform().Position()), {}};
    return outline.Bounds();
}

bool Collider::Contains(Vector2 worldPoint) const {
    return Trace(Mapping::ToWorld(GetTransform())).Contains(worldPoint);
}

Ref<RigidBody> Collider::Body() const { return GetAbove<RigidBody>(); }

// Looks in this collider's own set alone, so the answer can differ when the two colliders swap
// places.
bool Collider::Ignores(const Collider& other) const { return m_Ignored.contains(other.Id()); }

} // namespace engine
