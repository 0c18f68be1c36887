/*
 * Draws a cone of light as two fans of triangles, its body and the disc of its mouth, and shifts
 * brightness from the first to the second as the beam turns towards the viewer. Paint asks Reach
 * how far each ray of the body gets before a collider ends it.
 */
#include "engine/picture/lights/LightBeam.h"

#include "engine/base/Maths.h"
#include "engine/object/Transform.h"
#include "engine/physics/Physics.h"
#include "engine/picture/drawing/Painter.h"
#include "engine/type/Fields.h"

namespace engine {

COMPONENT_FIELDS(LightBeam) {
    FIELD(m_Colour, "Colour");
    PROPERTY(Length);
    PROPERTY(Angle);
    PROPERTY(Intensity);
    FIELD(m_StoppedBy, "StoppedBy");
}

Bounds LightBeam::WorldBounds() const {
    // The distance from the apex to the mouth's rim, the farthest point: length 3 and angle 35
    // give a radius of 0.95 and a reach of 3.15.
    const float reach = std::hypot(m_Length, MouthRadius());
    return {GetTransform().Position(), Vector3::One * reach}; // whichever way it points
}

// At 180 degrees the tangent would have no bound; at 170 the radius is about 11.4 times the
// length.
float LightBeam::MouthRadius() const { return m_Length * std::tan(Clamp(m_Angle, 0, 170) / 2 * kDegToRad); }

float LightBeam::Reach(Vector3 from, Vector3 to) const {
    if (m_StoppedBy == LayerMask{}) return 1;
    const Vector2 way(to - from);
    const CastHit hit = Physics::RayCast(Vector2(from), way, way.Length(), {m_StoppedBy, false, false});
    return hit ? hit.fraction : 1;
}

// The cone's body seen from the side, and its mouth: a disc that gets rounder the more the beam points at the
// viewer.
void LightBeam::Paint(Painter& painter) {
    constexpr uint32_t kAround = 24, kRays = 32;
    const Vector3 apex = GetTransform().Position(), axis = GetTransform().Forward();
    const Vector3 view = painter.ViewerToWorld().Direction(Vector3::Forward).Normalised();
    const float facing = std::abs(Dot(axis, view));
    const float radius = MouthRadius();
    Vector3 across = Cross(axis, view).Normalised();
    // The cross product vanishes when the beam points straight along the view; any direction
    // across the axis will do then.
    if (across == Vector3::Zero) across = GetTransform().Right();
    const Vector3 other = Cross(axis, across), mouth = apex + axis * m_Length;
    const auto light = [&](float part) {
        return Colour32(m_Colour.WithAlpha(m_Colour.a * m_Intensity * part));
    };

    painter.Use(Shown(), nullptr);
    std::vector<Vertex> body{{apex, {}, light(1 - facing)}};
    std::vector<uint32_t> triangles;
    for (uint32_t i = 0; i <= kRays; ++i) {
        const Vector3 end = mouth + across * (radius * (2 * float(i) / kRays - 1));
        const float reach = Reach(apex, end);
        // A free ray fades to 0 at the mouth; one stopped at a quarter of the way still has three
        // quarters of the light there.
        body.push_back({Lerp(apex, end, reach), {}, light((1 - facing) * (1 - reach))});
        if (i > 0) triangles.insert(triangles.end(), {0, i, i + 1});
    }
    painter.Triangles(body, triangles);

    std::vector<Vertex> disc{{mouth, {}, light(facing)}};
    triangles.clear();
    for (uint32_t i = 0; i < kAround; ++i) {
        const float angle = float(i) / kAround * 2 * kPi;
        disc.push_back({mouth + (across * std::cos(angle) + other * std::sin(angle)) * radius, {}, light(0)});
        // Vertex 0 is the middle, so the rim starts at 1; the last triangle, i = 23, joins 24 to
        // 1.
        triangles.insert(triangles.end(), {0, i + 1, (i + 1) % kAround + 1});
    }
    painter.Triangles(disc, triangles);
}

} // namespace engine
