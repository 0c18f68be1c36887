#include "engine/picture/MeshRenderer.h"

#include "engine/object/Transform.h"
#include "engine/picture/Painter.h"
#include "engine/type/Fields.h"

namespace engine {

COMPONENT_FIELDS(MeshRenderer) { FIELD(m_Mesh, "Mesh"); }

Bounds MeshRenderer::WorldBounds() const {
    const Matrix4& world = GetTransform().LocalToWorld();
    if (!m_Mesh) return {world.Point({}), {}};
    const Vector3 min = m_Mesh->LocalBounds().Min(), max = m_Mesh->LocalBounds().Max();
    Bounds bounds{world.Point(min), {}};
    for (int corner = 1; corner < 8; ++corner)
        bounds.Include(world.Point(
            {corner & 1 ? max.x : min.x, corner & 2 ? max.y : min.y, corner & 4 ? max.z : min.z}));
    return bounds;
}

void MeshRenderer::Paint(Painter&) {}

Ref<Material> MeshRenderer::DefaultMaterial() const { return Renderer::DefaultMaterial(); }

} // namespace engine
