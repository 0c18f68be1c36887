#include "engine/picture/SpriteRenderer.h"

#include "engine/object/Transform.h"
#include "engine/type/Fields.h"

namespace engine {

COMPONENT_FIELDS(SpriteRenderer) {
    type.AddProperty<&Self::GetSprite, &Self::SetSprite>("Sprite");
    FIELD(m_Colour, "Colour");
}

void SpriteRenderer::SetSprite(Ref<Sprite> sprite) {
    m_Sprite = std::move(sprite);
    m_Version = kUnknown;
}

const Vertex* SpriteRenderer::Corners() const {
    const Transform& transform = Object().GetTransform();
    if (m_Version == transform.Version()) return m_Corners;
    m_Version = transform.Version();
    const Matrix4& world = transform.LocalToWorld();
    const Rect area = m_Sprite->Area(), part = m_Sprite->Part();
    constexpr Vector2 kAround[] = {{0, 0}, {1, 0}, {1, 1}, {0, 1}};
    for (int i = 0; i < 4; ++i) {
        m_Corners[i].position = world.Point(area.min + area.size * kAround[i]);
        m_Corners[i].place = part.min + part.size * kAround[i];
    }
    return m_Corners;
}

Bounds SpriteRenderer::WorldBounds() const {
    if (!m_Sprite) return {GetTransform().Position(), {}};
    const Vertex* corners = Corners();
    Bounds bounds{corners[0].position, {}};
    for (int i = 1; i < 4; ++i) bounds.Include(corners[i].position);
    return bounds;
}

void SpriteRenderer::Paint(Painter& painter) {
    const Sprite* sprite = m_Sprite.Get();
    const Texture* texture = sprite ? sprite->GetTexture().Get() : nullptr;
    if (!texture) return;
    Corners();
    const Colour32 colour = m_Colour;
    for (Vertex& corner : m_Corners) corner.colour = colour;
    painter.Use(Shown(), texture);
    painter.Quad(m_Corners);
}

} // namespace engine
