/*
 * Measures a sprite in units around its pivot and as a share of its texture.
 */
#include "engine/picture/Sprite.h"

#include "engine/resource/MadeAssets.h"
#include "engine/type/Fields.h"

namespace engine {

ASSET_FIELDS(Sprite) {}

Sprite& Sprite::Make(Texture& texture) {
    return Make(texture, {{}, {float(texture.Width()), float(texture.Height())}}, {0.5f, 0.5f});
}

Sprite& Sprite::Make(Texture& texture, Rect pixels, Vector2 pivot, float scale) {
    return MadeAssets::Keep(std::make_unique<Sprite>(texture, pixels, pivot, scale));
}

// At scale 1, 64 x 64 pixels with a central pivot give a size of 0.64 and a lower left corner at
// -0.32.
Rect Sprite::Area() const {
    const Vector2 size = m_Pixels.size * PixelSize();
    return {-(size * m_Pivot), size};
}

// Without a texture there is no size to divide by, so the part is empty.
Rect Sprite::Part() const {
    if (!m_Texture) return {};
    const Vector2 pixel{1 / float(m_Texture->Width()), 1 / float(m_Texture->Height())};
    return {m_Pixels.min * pixel, m_Pixels.size * pixel};
}

} // namespace engine
