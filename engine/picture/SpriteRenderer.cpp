/*
 * Draws a sprite as one quad, or as several patches once a size is set. The quad's corners and
 * bounds in the world are cached under the transform's version; setting the sprite or size makes
 * that version unknown, so that FindCorners works them out again.
 */
#include "engine/picture/SpriteRenderer.h"

#include "engine/base/Error.h"
#include "engine/object/Transform.h"
#include "engine/picture/Patches.h"
#include "engine/type/Fields.h"

namespace engine {

COMPONENT_FIELDS(SpriteRenderer) {
    type.AddProperty<&Self::GetSprite, &Self::SetSprite>("Sprite");
    FIELD(m_Colour, "Colour");
    PROPERTY(Size);
    PROPERTY(Tiled);
}

static void PlaceQuad(Vertex* corners, const Matrix4& world, const Patch& patch) {
    constexpr Vector2 kAround[] = {{0, 0}, {1, 0}, {1, 1}, {0, 1}};
    for (int i = 0; i < 4; ++i) {
        corners[i].position = world.Point(patch.area.min + patch.area.size * kAround[i]);
        corners[i].place = patch.part.min + patch.part.size * kAround[i];
    }
}

void SpriteRenderer::SetSprite(Ref<Sprite> sprite) {
    m_Sprite = std::move(sprite);
    m_Version = kUnknown;
}

void SpriteRenderer::SetSize(Vector2 size) {
    // Written as a negated condition so that NaN, for which comparisons are false, is refused too.
    if (!(size.x >= 0 && size.y >= 0 && std::isfinite(size.x + size.y)))
        throw Error(Path() + ": a size is finite and not negative");
    m_Size = size;
    m_Version = kUnknown;
}

// Width and height fall back separately: size (2, 0) on a sprite of 0.64 x 0.64 gives 2 x 0.64.
Rect SpriteRenderer::Area() const {
    const Vector2 own = m_Sprite->Area().size;
    const Vector2 size{m_Size.x > 0 ? m_Size.x : own.x, m_Size.y > 0 ? m_Size.y : own.y};
    return {-(size * m_Sprite->Pivot()), size};
}

void SpriteRenderer::FindCorners() const {
    const Transform& transform = Object().GetTransform();
    if (m_Version == transform.Version()) return;
    m_Version = transform.Version();
    PlaceQuad(m_Corners, transform.LocalToWorld(), {Area(), m_Sprite->Part()});
    // The bounds start at a corner, not at the origin, which would otherwise be included.
    m_Bounds = {m_Corners[0].position, {}};
    for (int i = 1; i < 4; ++i) m_Bounds.Include(m_Corners[i].position);
}

Bounds SpriteRenderer::WorldBounds() const {
    if (!m_Sprite) return {GetTransform().Position(), {}};
    FindCorners();
    return m_Bounds;
}

void SpriteRenderer::Paint(Painter& painter) {
    const Sprite* sprite = m_Sprite.Get();
    const Texture* texture = sprite ? sprite->GetTexture().Get() : nullptr;
    if (!texture) return;
    painter.Use(Shown(), texture);
    if (m_Size.x > 0 || m_Size.y > 0) return PaintPatches(painter);
    FindCorners();
    // The colour is not part of the cached state, so it is written at each painting and SetColour
    // need not reset the version.
    const Colour32 colour = m_Colour;
    for (Vertex& corner : m_Corners) corner.colour = colour;
    painter.Quad(m_Corners);
}

// Nothing is cached here: the patches are placed anew each time, sharing one set of four corners.
void SpriteRenderer::PaintPatches(Painter& painter) const {
    const Matrix4& world = GetTransform().LocalToWorld();
    Vertex corners[4];
    for (Vertex& corner : corners) corner.colour = m_Colour;
    for (const Patch& patch : PatchesOf(*m_Sprite, Area(), m_Sprite->PixelSize(), m_Tiled)) {
        PlaceQuad(corners, world, patch);
        painter.Quad(corners);
    }
}

} // namespace engine
