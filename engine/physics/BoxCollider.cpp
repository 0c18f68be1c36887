/*
 * Keeps the size, offset and bevel of a box and traces its outline under a mapping; setters check
 * a value before they store it and report the change.
 */
#include "engine/physics/BoxCollider.h"

#include <algorithm>

#include "engine/physics/Outline.h"
#include "engine/physics/Setting.h"
#include "engine/type/Fields.h"

namespace engine {

using namespace physics;

COMPONENT_FIELDS(BoxCollider) {
    PROPERTY(Size);
    PROPERTY(Offset);
    PROPERTY(Bevel);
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

void BoxCollider::SetBevel(Vector2 value) {
    RequireFinite(*this, value, "Bevel");
    m_Bevel = value;
    Changed();
}

Outline BoxCollider::Trace(const Mapping& mapping) const {
    if (m_Bevel == Vector2())
        return Outline::Box(
            {mapping.Point(m_Offset), mapping.x * (m_Size.x / 2), mapping.y * (m_Size.y / 2)});
    // Size 4 by 2 with bevel 0.5, 0.5 gives half 2, 1 and cut 1.5, 0.5: the upper right corner
    // becomes 2, 0.5 and 1.5, 1.
    const Vector2 half = m_Size / 2, cut = half - m_Bevel;
    Outline::Path path{{-half.x, -half.y}, {half.x, -half.y}, {half.x, cut.y},
                       {cut.x, half.y},    {-cut.x, half.y},  {-half.x, cut.y}};
    for (Vector2& corner : path) corner = mapping.Point(m_Offset + corner);
    // Mirroring turns the direction of the path round; reversing it restores counterclockwise
    // order.
    if (Cross(mapping.x, mapping.y) < 0) std::ranges::reverse(path); // mirrored
    return Outline::Polygon({std::move(path)});
}

} // namespace engine
