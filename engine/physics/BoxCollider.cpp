#include "engine/physics/BoxCollider.h"

#include "engine/physics/Outline.h"
#include "engine/physics/Setting.h"
#include "engine/type/Fields.h"

namespace engine {

using namespace physics;

COMPONENT_FIELDS(BoxCollider) {
    PROPERTY(Size);
    PROPERTY(Offset);
}

void BoxCollider::SetSize(Vector2 value) {
    RequireFinite(*this, value, "Size");
    m_Size = value;
    Changed();
}
void BoxCollider::SetOffset(Vector2 value) {
    RequireFinite(*this, value, "Offset");
    m_Offset = value;
    Changed();
}

Outline BoxCollider::Trace(const Mapping& mapping) const {
    return Outline::Box({mapping.Point(m_Offset), mapping.x * (m_Size.x / 2), mapping.y * (m_Size.y / 2)});
}

} // namespace engine
