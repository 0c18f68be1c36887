#include "engine/picture/lights/LightBeam.h"

#include "engine/base/Maths.h"
#include "engine/object/Transform.h"
#include "engine/picture/drawing/Painter.h"
#include "engine/type/Fields.h"

namespace engine {

COMPONENT_FIELDS(LightBeam) {
    FIELD(m_Colour, "Colour");
    PROPERTY(Length);
    PROPERTY(Angle);
    PROPERTY(Intensity);
}

Bounds LightBeam::WorldBounds() const {
    return {GetTransform().Position(), Vector3::One * m_Length}; // whichever way it points
}

// The cone's body seen from the side, and its mouth: a disc that gets rounder the more the beam points at the
// viewer.
void LightBeam::Paint(Painter& painter) {
    constexpr int kAround = 24;
    const Vector3 apex = GetTransform().Position(), axis = GetTransform().Forward();
    const Vector3 view = painter.ViewerToWorld().Direction(Vector3::Forward).Normalised();
    const float facing = std::abs(Dot(axis, view));
    const float radius = m_Length * std::tan(Clamp(m_Angle, 0, 170) / 2 * kDegToRad);
    Vector3 across = Cross(axis, view).Normalised();
    if (across == Vector3::Zero) across = GetTransform().Right();
    const Vector3 other = Cross(axis, across), mouth = apex + axis * m_Length;
    const auto light = [&](float part) {
        return Colour32(m_Colour.WithAlpha(m_Colour.a * m_Intensity * part));
    };

    painter.Use(Shown(), nullptr);
    const Vertex body[] = {{apex, {}, light(1 - facing)},
                           {mouth + across * radius, {}, light(0)},
                           {mouth, {}, light(0)},
                           {mouth - across * radius, {}, light(0)}};
    static constexpr uint32_t kBody[] = {0, 1, 2, 0, 2, 3};
    painter.Triangles(body, kBody);

    std::vector<Vertex> disc{{mouth, {}, light(facing)}};
    std::vector<uint32_t> triangles;
    for (uint32_t i = 0; i < kAround; ++i) {
        const float angle = float(i) / kAround * 2 * kPi;
        disc.push_back({mouth + (across * std::cos(angle) + other * std::sin(angle)) * radius, {}, light(0)});
        triangles.insert(triangles.end(), {0, i + 1, (i + 1) % kAround + 1});
    }
    painter.Triangles(disc, triangles);
}

} // namespace engine
