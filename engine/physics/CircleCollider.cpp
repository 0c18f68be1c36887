/*
 * Keeps a circle's radius and centre, refuses values that are not finite, reports accepted ones
 * through Changed, and traces the circle through the mapping it is given.
 */
#include "engine/physics/CircleCollider.h"

#include "engine/physics/Outline.h"
#include "engine/physics/Setting.h"
#include "engine/type/Fields.h"

namespace engine {

using namespace physics;

COMPONENT_FIELDS(CircleCollider) {
    PROPERTY(Radius);
    PROPERTY(Offset);
}

void CircleCollider::SetRadius(float value) {
    RequireFinite(*this, value, "Radius");
    m_Radius = value;
    Changed();
}
void CircleCollider::SetOffset(Vector2 value) {
    RequireFinite(*this, value, "Offset");
    m_Offset = value;
    Changed();
}

Outline CircleCollider::Trace(const Mapping& mapping) const {
    // A negative radius counts by its size: -0.5 at scale 2 gives 1.
    return Outline::Circle(mapping.Point(m_Offset), std::abs(m_Radius) * mapping.scale);
}

} // namespace engine
