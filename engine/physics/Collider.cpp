#include "engine/physics/Collider.h"

#include "engine/base/Log.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/Setting.h"
#include "engine/type/Fields.h"

namespace engine {

COMPONENT_FIELDS(Collider) {
    PROPERTY(Trigger);
    PROPERTY(Friction);
    PROPERTY(Bounce);
}

void Collider::SetTrigger(bool value) { m_Trigger = value; }
void Collider::SetFriction(float value) {
    physics::RequireFinite(*this, value, "Friction");
    m_Friction = value;
}
void Collider::SetBounce(float value) {
    physics::RequireFinite(*this, value, "Bounce");
    m_Bounce = value;
}

Rect Collider::Bounds() const {
    NotBuilt("Collider::Bounds");
    return {};
}
bool Collider::Contains(Vector2) const {
    NotBuilt("Collider::Contains");
    return false;
}
Ref<RigidBody> Collider::Body() const { return GetAbove<RigidBody>(); }

} // namespace engine
