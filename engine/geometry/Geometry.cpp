#include "engine/geometry/Geometry.h"

#include "engine/base/Log.h"

namespace engine::geometry {

std::vector<Triangle> Delaunay(const std::vector<Vector2>&) {
    NotBuilt("geometry::Delaunay");
    return {};
}
std::vector<Outline> VoronoiCells(const std::vector<Vector2>& points, const Rect&) {
    NotBuilt("geometry::VoronoiCells");
    return std::vector<Outline>(points.size());
}
std::vector<Shape> Intersect(const Outline&, const Outline&) {
    NotBuilt("geometry::Intersect");
    return {};
}
std::vector<Triangle> Triangulate(const Outline&, const std::vector<Outline>&) {
    NotBuilt("geometry::Triangulate");
    return {};
}
Outline Clean(const Outline&) {
    NotBuilt("geometry::Clean");
    return {};
}

float Area(const Outline& outline) {
    float doubled = 0;
    for (size_t i = 0; i < outline.size(); ++i) {
        const Vector2 a = outline[i], b = outline[(i + 1) % outline.size()];
        doubled += a.x * b.y - b.x * a.y;
    }
    return doubled / 2;
}

} // namespace engine::geometry
