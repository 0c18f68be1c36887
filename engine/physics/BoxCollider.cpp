#include "engine/physics/BoxCollider.h"

#include "engine/physics/Setting.h"
#include "engine/type/Fields.h"

namespace engine {

COMPONENT_FIELDS(BoxCollider) {
    PROPERTY(Size);
    PROPERTY(Offset);
}

void BoxCollider::SetSize(Vector2 value) {
    physics::RequireFinite(*this, value, "Size");
    m_Size = value;
}
void BoxCollider::SetOffset(Vector2 value) {
    physics::RequireFinite(*this, value, "Offset");
    m_Offset = value;
}

} // namespace engine
