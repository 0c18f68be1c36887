#include "engine/picture/SpriteRenderer.h"

#include "engine/object/Transform.h"
#include "engine/picture/Painter.h"
#include "engine/type/Fields.h"

namespace engine {

COMPONENT_FIELDS(SpriteRenderer) {
    FIELD(m_Sprite, "Sprite");
    FIELD(m_Colour, "Colour");
}

Bounds SpriteRenderer::WorldBounds() const {
    const Matrix4& world = GetTransform().LocalToWorld();
    if (!m_Sprite) return {world.Point({}), {}};
    const Rect area = m_Sprite->Area();
    Bounds bounds{world.Point(area.min), {}};
    for (const Vector2 corner :
         {Vector2(area.min.x, area.Max().y), Vector2(area.Max().x, area.min.y), area.Max()})
        bounds.Include(world.Point(corner));
    return bounds;
}

void SpriteRenderer::Paint(Painter&) {}

Ref<Material> SpriteRenderer::DefaultMaterial() const { return Renderer::DefaultMaterial(); }

} // namespace engine
