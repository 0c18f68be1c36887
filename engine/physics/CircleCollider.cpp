#include "engine/physics/CircleCollider.h"

#include "engine/physics/Setting.h"
#include "engine/type/Fields.h"

namespace engine {

COMPONENT_FIELDS(CircleCollider) {
    PROPERTY(Radius);
    PROPERTY(Offset);
}

void CircleCollider::SetRadius(float value) {
    physics::RequireFinite(*this, value, "Radius");
    m_Radius = value;
}
void CircleCollider::SetOffset(Vector2 value) {
    physics::RequireFinite(*this, value, "Offset");
    m_Offset = value;
}

} // namespace engine
