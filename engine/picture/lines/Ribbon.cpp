/*
 * Builds a strip with two vertices per point, set off at right angles to both the line and the
 * viewing direction, and sends it to the painter in one call. It chooses no material, so callers
 * call Painter::Use first.
 */
#include "engine/picture/lines/Ribbon.h"

#include <algorithm>
#include <vector>

#include "engine/picture/drawing/Painter.h"

namespace engine {

void PaintRibbon(Painter& painter, std::span<const RibbonPoint> points) {
    if (points.size() < 2) return;
    const Vector3 view = painter.ViewerToWorld().Direction(Vector3::Forward);
    std::vector<Vertex> vertices;
    std::vector<uint32_t> triangles;
    Vector3 across; // of the last piece with a length: points may lie on one another
    for (size_t i = 0; i < points.size(); ++i) {
        // An inner point takes its direction from the neighbours on both sides, which evens out
        // corners; the first and last use themselves as the missing neighbour.
        const Vector3 before = points[i > 0 ? i - 1 : 0].position;
        const Vector3 after = points[std::min(i + 1, points.size() - 1)].position;
        if (const Vector3 turned = Cross(view, after - before).Normalised(); turned != Vector3::Zero)
            across = turned;
        const Vector3 side = across * (points[i].width / 2);
        const float along = float(i) / float(points.size() - 1);
        vertices.push_back({points[i].position + side, {along, 1}, points[i].colour});
        vertices.push_back({points[i].position - side, {along, 0}, points[i].colour});
        if (i == 0) continue;
        const uint32_t last = uint32_t(i) * 2;
        // Two triangles join this pair of vertices to the one before: point 1 has last = 2 and
        // adds 0, 1, 2 and 1, 2, 3.
        triangles.insert(triangles.end(), {last - 2, last - 1, last, last - 1, last, last + 1});
    }
    painter.Triangles(vertices, triangles);
}

} // namespace engine
