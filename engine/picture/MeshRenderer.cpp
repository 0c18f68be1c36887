/*
 * Draws a mesh at its object's place. Paint moves the vertices into the world and hands them to
 * the painter with the mesh's own indices, while WorldBounds moves just the corners of the mesh's
 * bounds. Without a mesh nothing is painted, and the bounds are a point at the object.
 */
#include "engine/picture/MeshRenderer.h"

#include "engine/object/Transform.h"
#include "engine/picture/drawing/Painter.h"
#include "engine/type/Fields.h"

namespace engine {

COMPONENT_FIELDS(MeshRenderer) { FIELD(m_Mesh, "Mesh"); }

Bounds MeshRenderer::WorldBounds() const {
    const Matrix4& world = GetTransform().LocalToWorld();
    if (!m_Mesh) return {world.Point({}), {}};
    const Vector3 min = m_Mesh->LocalBounds().Min(), max = m_Mesh->LocalBounds().Max();
    Bounds bounds{world.Point(min), {}};
    // The bits of corner choose max or min for x, y and z: 5 is binary 101, so max.x, min.y,
    // max.z. Corner 0 is min, where the bounds began. All eight are needed, since after a turn any
    // of them can be the outermost.
    for (int corner = 1; corner < 8; ++corner)
        bounds.Include(world.Point(
            {corner & 1 ? max.x : min.x, corner & 2 ? max.y : min.y, corner & 4 ? max.z : min.z}));
    return bounds;
}

void MeshRenderer::Paint(Painter& painter) {
    if (!m_Mesh) return;
    const Mesh::Shape& shape = m_Mesh->Get();
    const Matrix4& world = GetTransform().LocalToWorld();
    std::vector<Vertex> vertices(shape.vertices.size());
    for (size_t i = 0; i < vertices.size(); ++i)
        vertices[i] = {world.Point(shape.vertices[i]), shape.places[i], {}};
    painter.Use(Shown(), nullptr);
    painter.Triangles(vertices, shape.triangles);
}

} // namespace engine
