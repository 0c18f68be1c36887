#include "engine/picture/Texture.h"

#include "engine/picture/Image.h"
#include "engine/resource/MadeAssets.h"
#include "engine/type/Fields.h"

namespace engine {

ASSET_FIELDS(Texture) {}

struct TextureData {};

Texture::Texture() = default;
Texture::~Texture() = default;

Texture& Texture::Make(const Image& image, Edge, bool) {
    Texture& texture = MadeAssets::Keep(std::make_unique<Texture>());
    texture.m_Width = image.Width();
    texture.m_Height = image.Height();
    return texture;
}

Image Texture::ToImage() const { return Image(m_Width, m_Height); }

} // namespace engine
