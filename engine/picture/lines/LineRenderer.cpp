/*
 * Turns a list of points into a ribbon whose width and colour run from a start value to an end
 * value. WorldBounds and Paint place the points by the same rule, as they are or through the
 * object's transform, so a change to one must be made in the other.
 */
#include "engine/picture/lines/LineRenderer.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/Maths.h"
#include "engine/object/Transform.h"
#include "engine/picture/drawing/Painter.h"
#include "engine/picture/lines/Ribbon.h"
#include "engine/type/Fields.h"

namespace engine {

COMPONENT_FIELDS(LineRenderer) {
    FIELD(m_Points, "Points");
    FIELD(m_StartWidth, "StartWidth");
    FIELD(m_EndWidth, "EndWidth");
    FIELD(m_StartColour, "StartColour");
    FIELD(m_EndColour, "EndColour");
    FIELD(m_InWorld, "InWorld");
}

void LineRenderer::SetPointCount(int count) {
    // A negative count clears like 0. When an empty list grows, the new points lie at the origin.
    m_Points.resize(std::max(count, 0), m_Points.empty() ? Vector3() : m_Points.back());
}

void LineRenderer::SetPoint(int index, Vector3 point) {
    if (index >= 0 && index < PointCount()) return void(m_Points[index] = point);
    Log::Once(LogKind::Error, Path() + ": there is no line point " + std::to_string(index));
}

Bounds LineRenderer::WorldBounds() const {
    const auto place = [&](Vector3 point) { return m_InWorld ? point : GetTransform().ToWorld(point); };
    if (m_Points.empty()) return {GetTransform().Position(), {}};
    Bounds bounds{place(m_Points[0]), {}};
    for (const Vector3& point : m_Points) bounds.Include(place(point));
    // The ribbon reaches half its width to either side of a point: widths of 0.1 and 0.4 add 0.2.
    const float half = std::max(m_StartWidth, m_EndWidth) / 2;
    bounds.extents += Vector3(half, half, 0);
    return bounds;
}

void LineRenderer::Paint(Painter& painter) {
    std::vector<RibbonPoint> ribbon;
    for (const Vector3& point : m_Points) {
        // The ribbon's size is the index of the point being added: the third of 5 points gets 2 /
        // 4 = 0.5. It counts points, not length. A single point divides by 1 instead of 0.
        const float part = float(ribbon.size()) / float(std::max<size_t>(m_Points.size() - 1, 1));
        ribbon.push_back({m_InWorld ? point : GetTransform().ToWorld(point),
                          Lerp(m_StartWidth, m_EndWidth, part), Lerp(m_StartColour, m_EndColour, part)});
    }
    painter.Use(Shown(), nullptr);
    PaintRibbon(painter, ribbon);
}

} // namespace engine
