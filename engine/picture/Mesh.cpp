/*
 * Checks and stores triangles together with their bounds. Make and SetRectangle both go through
 * Set, so its rules hold for every shape stored here.
 */
#include "engine/picture/Mesh.h"

#include <algorithm>

#include "engine/base/Error.h"
#include "engine/resource/MadeAssets.h"
#include "engine/type/Fields.h"

namespace engine {

ASSET_FIELDS(Mesh) { PROPERTY(Rectangle); }

Mesh& Mesh::Make(Shape shape) {
    auto mesh = std::make_unique<Mesh>();
    mesh->Set(std::move(shape));
    return MadeAssets::Keep(std::move(mesh));
}

void Mesh::Set(Shape shape) {
    const auto outside = [&](uint32_t index) { return index >= shape.vertices.size(); };
    // Has to come before any member changes, as the throw must leave the old mesh whole.
    if (shape.triangles.size() % 3 || std::ranges::any_of(shape.triangles, outside))
        throw Error("a mesh of " + std::to_string(shape.vertices.size()) +
                    " vertices has a triangle with others");
    // From here on each vertex has a place, which MeshRenderer::Paint relies on when it reads both
    // by one index. Surplus places are cut off.
    shape.places.resize(shape.vertices.size());
    // Starting at the first vertex keeps the origin out of the bounds of a mesh that lies
    // elsewhere.
    m_Bounds = shape.vertices.empty() ? Bounds() : Bounds{shape.vertices[0], {}};
    for (const Vector3& vertex : shape.vertices) m_Bounds.Include(vertex);
    m_Shape = std::move(shape);
}

void Mesh::SetRectangle(Vector2 size) {
    const float x = size.x / 2, y = size.y / 2;
    // Size [2, 1] gives corners at ±1 and ±0.5, from the lower left anticlockwise; the two
    // triangles share the diagonal from corner 0 to 2.
    Set({{{-x, -y}, {x, -y}, {x, y}, {-x, y}}, {{0, 0}, {1, 0}, {1, 1}, {0, 1}}, {0, 1, 2, 0, 2, 3}});
}

} // namespace engine
