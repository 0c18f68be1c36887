/*
 * Records the object's places and draws them as a ribbon. OnLateFrame alone ages, drops and adds
 * them; WorldBounds and Paint read the same list, and Clear empties it, so that the next late
 * frame starts a new trail.
 */
#include "engine/picture/lines/TrailRenderer.h"

#include "engine/object/Transform.h"
#include "engine/picture/drawing/Painter.h"
#include "engine/picture/lines/Ribbon.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"

namespace engine {

COMPONENT_FIELDS(TrailRenderer) {
    FIELD(m_Time, "Time");
    FIELD(m_Width, "Width");
    FIELD(m_Colour, "Colour");
    CALL(Clear);
}

void TrailRenderer::Clear() { m_Way.clear(); }

Bounds TrailRenderer::WorldBounds() const {
    Bounds bounds{GetTransform().Position(), {}};
    for (const Place& place : m_Way) bounds.Include(place.position);
    bounds.extents += Vector3(m_Width / 2, m_Width / 2, 0);
    return bounds;
}

void TrailRenderer::OnLateFrame() {
    for (Place& place : m_Way) place.age += Clock::FrameTime();
    std::erase_if(m_Way, [&](const Place& place) { return place.age > m_Time; });
    const Vector3 now = GetTransform().Position();
    // A resting object adds nothing, so its trail runs out. Once the last place expires, the
    // current one takes its place, and a single point draws no ribbon.
    if (m_Way.empty() || m_Way.back().position != now) m_Way.push_back({now, 0});
}

// It gets thinner and fades towards its end.
void TrailRenderer::Paint(Painter& painter) {
    std::vector<RibbonPoint> ribbon;
    for (const Place& place : m_Way) {
        // With a time of 1 s, a place 0.25 s old keeps 0.75 of width and alpha. A time of 0 gives
        // 0 instead of a division by zero.
        const float left = m_Time > 0 ? 1 - place.age / m_Time : 0;
        ribbon.push_back({place.position, m_Width * left, m_Colour.WithAlpha(m_Colour.a * left)});
    }
    painter.Use(Shown(), nullptr);
    PaintRibbon(painter, ribbon);
}

} // namespace engine
