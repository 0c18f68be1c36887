/*
 * Keeps a texture's pixels in memory until drawing first needs them, then moves them to the
 * graphics side. From there they live in a texture of their own, at a place on a shared page, or
 * in both. Own and Shared do the upload and release the pixels in memory, so ToImage afterwards
 * reads them back. Uploaded colours are multiplied with alpha, and reading divides them again.
 */
#include "engine/picture/Texture.h"

#include <algorithm>
#include <optional>

#include "engine/base/Error.h"
#include "engine/picture/Pages.h"
#include "engine/picture/Screen.h"
#include "engine/picture/Textures.h"
#include "engine/resource/MadeAssets.h"
#include "engine/type/Fields.h"

namespace engine {

ASSET_FIELDS(Texture) {}

// The width and height stay valid after the pixels are released; a width of 0 means that there
// never were any. Both own and shared are given back at the end.
struct TextureData {
    Image pixels;              // until they are uploaded
    int width = 0, height = 0; // of the pixels
    Image::Kind kind = Image::Kind::Rgba;
    Texture::Edge edge = Texture::Edge::Clamp;
    bool smooth = true;
    gpu::TextureId own = 0;
    std::optional<Pages::Place> shared;

    ~TextureData() {
        if (own) gpu::FreeTexture(own);
        if (shared) Pages::Remove(*shared);
    }
};

namespace {

// RGBA, multiplied with alpha: smoothing would darken the edges otherwise. One channel is white times alpha.
std::vector<uint8_t> Multiplied(const Image& image) {
    // One channel is copied to all four values. Three channels count as opaque. Otherwise the
    // division rounds to the nearest: 200 at alpha 128 gives (25600 + 127) / 255 = 100.
    const int channels = image.Channels();
    const std::vector<uint8_t>& from = image.Bytes();
    std::vector<uint8_t> rgba(from.size() / channels * 4);
    for (size_t pixel = 0; pixel < rgba.size() / 4; ++pixel) {
        const uint8_t* p = &from[pixel * channels];
        const int alpha = channels == 3 ? 255 : p[channels - 1];
        for (int i = 0; i < 3; ++i)
            rgba[pixel * 4 + i] = channels == 1 ? p[0] : uint8_t((p[i] * alpha + 127) / 255);
        rgba[pixel * 4 + 3] = uint8_t(alpha);
    }
    return rgba;
}

Image Divided(int width, int height, Image::Kind kind, std::vector<uint8_t> rgba) {
    Image image(width, height, kind);
    // All four values are equal for this kind, so the first is enough.
    if (kind == Image::Kind::Single) {
        for (size_t i = 0; i < image.Bytes().size(); ++i) image.Bytes()[i] = rgba[i * 4];
        return image;
    }
    // Alpha 0 is skipped, as nothing can be divided by it. The way back is not exact: 100 at alpha
    // 128 gives (25500 + 64) / 128 = 199, where 200 went in. The limit of 255 matters for a colour
    // above its alpha, which Multiplied does not produce.
    for (size_t i = 0; i < rgba.size(); i += 4)
        if (const int alpha = rgba[i + 3])
            for (size_t c = i; c < i + 3; ++c)
                rgba[c] = uint8_t(std::min(255, (rgba[c] * 255 + alpha / 2) / alpha));
    for (size_t i = 0; i < rgba.size() / 4; ++i)
        std::copy_n(&rgba[i * 4], image.Channels(), &image.Bytes()[i * image.Channels()]);
    return image;
}

// Needs own or shared to be set. The texture's own copy comes first when there are both.
std::vector<uint8_t> Read(const TextureData& data) {
    if (data.own) return gpu::ReadTexture(data.own, 0, 0, data.width, data.height);
    const Pages::Place& place = *data.shared;
    return gpu::ReadTexture(Pages::Texture(place.page), place.x, place.y, place.width, place.height);
}

} // namespace

Texture::Texture() : m_Data(std::make_unique<TextureData>()) {}
Texture::~Texture() = default;

Texture& Texture::Make(const Image& image, Edge edge, bool smooth) {
    return MadeAssets::Keep(Textures::Make(image.Width(), image.Height(), image, edge, smooth));
}

std::unique_ptr<Texture> Textures::Make(int width, int height, Image pixels, Texture::Edge edge,
                                        bool smooth) {
    auto texture = std::make_unique<Texture>();
    texture->m_Width = width;
    texture->m_Height = height;
    TextureData& data = *texture->m_Data;
    // The size of the pixels is noted apart from the texture's nominal size, as there may be no
    // pixels, and before they are moved away.
    data.width = pixels.Width();
    data.height = pixels.Height();
    data.kind = pixels.GetKind();
    data.edge = edge;
    data.smooth = smooth;
    data.pixels = std::move(pixels);
    return texture;
}

Image Texture::ToImage() const {
    if (m_Data->own || m_Data->shared)
        return Divided(m_Data->width, m_Data->height, m_Data->kind, Read(*m_Data));
    // Without pixels the result is a new image of the nominal size.
    return m_Data->width ? m_Data->pixels : Image(m_Width, m_Height);
}

void Texture::Write(int x, int y, const Image& part) {
    if (x < 0 || y < 0 || x + part.Width() > m_Data->width || y + part.Height() > m_Data->height)
        throw Error("a part of " + std::to_string(part.Width()) + " x " + std::to_string(part.Height()) +
                    " does not fit into the texture at " + std::to_string(x) + ", " + std::to_string(y));
    if (m_Data->shared) { // its place on the page has no room for changes
        // Own has to come before Remove, because it reads the pixels from the page. The exchange
        // empties shared, so that the destructor does not remove the place a second time.
        Textures::Own(*this);
        Pages::Remove(*std::exchange(m_Data->shared, std::nullopt));
    }
    if (m_Data->own)
        return gpu::WriteTexture(m_Data->own, x, y, part.Width(), part.Height(), Multiplied(part).data());
    // Not uploaded yet: the change goes into memory and reaches the graphics side with the first
    // upload.
    for (int row = 0; row < part.Height(); ++row)
        for (int column = 0; column < part.Width(); ++column)
            m_Data->pixels.Set(x + column, y + row, part.Get(column, row));
}

Textures::Uploaded Textures::Own(const Texture& texture) {
    TextureData& data = *texture.m_Data;
    if (data.own) return {data.own};
    if (!data.width) return {White()}; // loaded while drawing was off
    // After Shared the pixels in memory are gone, so they are fetched from the page; those are
    // multiplied already.
    const std::vector<uint8_t> rgba = data.shared ? Read(data) : Multiplied(data.pixels);
    data.own = gpu::MakeTexture(data.width, data.height, rgba.data(), data.edge == Texture::Edge::Repeat,
                                data.smooth);
    data.pixels = {};
    return {data.own};
}

Textures::Uploaded Textures::Shared(const Texture& texture) {
    TextureData& data = *texture.m_Data;
    // A texture that repeats or is not smooth stays off the pages, and so does one with its own
    // copy, whose pixels in memory are released.
    if (!data.shared && !data.own && data.width && data.smooth && data.edge == Texture::Edge::Clamp) {
        data.shared = Pages::Add(data.width, data.height, Multiplied(data.pixels).data());
        if (data.shared) data.pixels = {};
    }
    // Also the way out when Pages::Add found no place; the pixels are still in memory then.
    if (!data.shared) return Own(texture);
    return {Pages::Texture(data.shared->page), Pages::Part(*data.shared)};
}

gpu::TextureId Textures::White() {
    static const gpu::TextureId white = gpu::MakeTexture(1, 1, "\xff\xff\xff\xff", true, true);
    return white;
}

} // namespace engine
