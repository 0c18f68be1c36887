#include "engine/picture/Sprite.h"

#include "engine/resource/MadeAssets.h"
#include "engine/type/Fields.h"

namespace engine {

ASSET_FIELDS(Sprite) {}

Sprite& Sprite::Make(Texture& texture) {
    return Make(texture, {{}, {float(texture.Width()), float(texture.Height())}}, {0.5f, 0.5f});
}

Sprite& Sprite::Make(Texture& texture, Rect pixels, Vector2 pivot, std::string name) {
    Sprite& sprite = MadeAssets::Keep(std::make_unique<Sprite>());
    sprite.m_Texture = texture;
    sprite.m_Pixels = pixels;
    sprite.m_Pivot = pivot;
    sprite.m_SpriteName = name.empty() ? texture.Name() : std::move(name);
    return sprite;
}

Rect Sprite::Area() const {
    const Vector2 size = m_Pixels.size * (m_Scale / kPixelsPerUnit);
    return {-(size * m_Pivot), size};
}

} // namespace engine
