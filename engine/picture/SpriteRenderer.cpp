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

void SpriteRenderer::Paint(Painter& painter) {
    const Texture* texture = m_Sprite ? m_Sprite->GetTexture().Get() : nullptr;
    if (!texture) return;
    const Matrix4& world = GetTransform().LocalToWorld();
    const Rect area = m_Sprite->Area(), part = m_Sprite->Part();
    const Vector2 max = area.Max(), end = part.Max();
    painter.Use(Shown(), texture);
    painter.Quad({{world.Point(area.min), part.min, m_Colour},
                  {world.Point({max.x, area.min.y}), {end.x, part.min.y}, m_Colour},
                  {world.Point(max), end, m_Colour},
                  {world.Point({area.min.x, max.y}), {part.min.x, end.y}, m_Colour}});
}

} // namespace engine
