#include "engine/picture/images/Texture.h"

#include <algorithm>
#include <optional>

#include "engine/base/Error.h"
#include "engine/picture/Screen.h"
#include "engine/picture/images/Pages.h"
#include "engine/picture/images/Pixels.h"
#include "engine/picture/images/Textures.h"
#include "engine/resource/MadeAssets.h"
#include "engine/type/Fields.h"

namespace engine {

ASSET_FIELDS(Texture) {}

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

static Pixels Read(const TextureData& data) {
    const Pages::Place place = data.own ? Pages::Place{0, 0, 0, data.width, data.height} : *data.shared;
    const gpu::TextureId texture = data.own ? data.own : Pages::Texture(place.page);
    return {data.width, data.height, gpu::ReadTexture(texture, place.x, place.y, place.width, place.height)};
}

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
    data.width = pixels.Width();
    data.height = pixels.Height();
    data.kind = pixels.GetKind();
    data.edge = edge;
    data.smooth = smooth;
    data.pixels = std::move(pixels);
    return texture;
}

Image Texture::ToImage() const {
    if (!m_Data->width) return Image(m_Width, m_Height); // loaded while drawing was off
    const bool exact = m_Data->width == m_Width && m_Data->height == m_Height;
    const bool uploaded = m_Data->own || m_Data->shared;
    if (!uploaded && exact) return m_Data->pixels;
    const Pixels pixels = uploaded ? Read(*m_Data) : Pixels::Of(m_Data->pixels);
    return (exact ? pixels : pixels.Resized(m_Width, m_Height)).ToImage(m_Data->kind);
}

static void LeavePage(const Texture& texture, TextureData& data) {
    if (!data.shared) return;
    Textures::Own(texture);
    Pages::Remove(*std::exchange(data.shared, std::nullopt));
}

static void TellEdge(const TextureData& data) {
    gpu::SetRepeat(data.own, data.edge != Texture::Edge::Clamp, data.edge == Texture::Edge::Repeat);
}

void Texture::SetEdge(Edge edge) {
    if (std::exchange(m_Data->edge, edge) == edge) return;
    LeavePage(*this, *m_Data);
    if (m_Data->own) TellEdge(*m_Data);
}

void Texture::Write(int x, int y, const Image& part) {
    if (x < 0 || y < 0 || x + part.Width() > m_Data->width || y + part.Height() > m_Data->height)
        throw Error("a part of " + std::to_string(part.Width()) + " x " + std::to_string(part.Height()) +
                    " does not fit into the texture at " + std::to_string(x) + ", " + std::to_string(y));
    LeavePage(*this, *m_Data); // its place there has no room for changes
    if (m_Data->own)
        return gpu::WriteTexture(m_Data->own, x, y, part.Width(), part.Height(),
                                 Pixels::Of(part).rgba.data());
    for (int row = 0; row < part.Height(); ++row)
        for (int column = 0; column < part.Width(); ++column)
            m_Data->pixels.Set(x + column, y + row, part.Get(column, row));
}

Textures::Uploaded Textures::Own(const Texture& texture) {
    TextureData& data = *texture.m_Data;
    if (data.own) return {data.own};
    if (!data.width) return {White()}; // loaded while drawing was off
    const Pixels pixels = data.shared ? Read(data) : Pixels::Of(data.pixels);
    data.own = gpu::MakeTexture(data.width, data.height, pixels.rgba.data(), data.smooth);
    TellEdge(data);
    data.pixels = {};
    return {data.own};
}

Textures::Uploaded Textures::Shared(const Texture& texture) {
    TextureData& data = *texture.m_Data;
    if (!data.shared && !data.own && data.width && data.smooth && data.edge == Texture::Edge::Clamp) {
        data.shared = Pages::Add(Pixels::Of(data.pixels));
        if (data.shared) data.pixels = {};
    }
    if (!data.shared) return Own(texture);
    return {Pages::Texture(data.shared->page), Pages::Part(*data.shared)};
}

gpu::TextureId Textures::White() {
    static const gpu::TextureId white = gpu::MakeTexture(1, 1, "\xff\xff\xff\xff", true);
    return white;
}

} // namespace engine
