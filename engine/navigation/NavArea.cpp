/*
 * Keeps a list of the switched-on areas, and lets each scan its rectangle for walls when a way is
 * first asked of it. The grid made then also answers later requests, with the place, sizes and
 * walls of that moment, until it is reset.
 */
#include "engine/navigation/NavArea.h"

#include "engine/base/Log.h"
#include "engine/object/Transform.h"
#include "engine/physics/Physics.h"
#include "engine/type/Fields.h"

namespace engine {

constexpr float kMostCells = 1e6f; // more would stop the game for seconds

COMPONENT_FIELDS(NavArea) {
    FIELD(m_Size, "Size");
    FIELD(m_CellSize, "CellSize");
    FIELD(m_Radius, "Radius");
    FIELD(m_Blocking, "Blocking");
}

static std::vector<Ref<NavArea>> active;

void NavArea::OnEnabled() { active.push_back(*this); }
void NavArea::OnDisabled() { std::erase(active, Ref(*this)); }

std::vector<Ref<NavArea>> NavArea::Around(Vector2 point) {
    std::vector<Ref<NavArea>> around;
    for (const Ref<NavArea>& area : active)
        if (area && area->Bounds().Contains(point)) around.push_back(area);
    return around;
}

Rect NavArea::Bounds() const { return {Vector2(GetTransform().Position()) - m_Size * 0.5f, m_Size}; }

std::vector<Vector2> NavArea::FindWay(Vector2 from, Vector2 to) {
    // Written as !(x > 0), so that a NaN is refused too. An area of 10 by 10 with cells of 0.5 has
    // 20 * 20 = 400 cells.
    if (!(m_CellSize > 0) || m_Size.x / m_CellSize * (m_Size.y / m_CellSize) > kMostCells)
        return Log::Error(Object(), "a NavArea cannot have cells of the size " + std::to_string(m_CellSize)),
               std::vector<Vector2>();
    if (!m_Grid) {
        // The probe takes the filter by value, because the grid keeps it beyond this call.
        const QueryFilter walls(m_Blocking, false);
        m_Grid = std::make_unique<NavGrid>(
            Bounds(), m_CellSize, m_Radius, [walls](Vector2 start, Vector2 end, float radius) {
                return !Physics::CircleCast(start, radius, end - start, Distance(start, end), walls);
            });
    }
    return m_Grid->FindWay(from, to);
}

} // namespace engine
