/*
 * Holds a picture as one run of bytes, row after row, which Get and Set index in the same way.
 * Decode and Png only call NotBuilt and return something empty.
 */
#include "engine/picture/Image.h"

#include "engine/base/Error.h"
#include "engine/base/Log.h"

namespace engine {

Image::Image(int width, int height, Kind kind) : m_Width(width), m_Height(height), m_Kind(kind) {
    if (width < 0 || height < 0)
        throw Error("a picture cannot be " + std::to_string(width) + " x " + std::to_string(height));
    // Widened before multiplying, so that large sizes do not overflow an int. The new bytes are 0.
    m_Bytes.resize(size_t(width) * height * Channels());
}

Image Image::Decode(std::string_view) {
    NotBuilt("Image::Decode");
    return {};
}

Colour Image::Get(int x, int y) const {
    if (x < 0 || y < 0 || x >= m_Width || y >= m_Height) return Colour::Clear;
    // For a width of 10 and 3 channels, pixel (3, 2) starts at byte (2 · 10 + 3) · 3 = 69.
    const uint8_t* p = &m_Bytes[(size_t(y) * m_Width + x) * Channels()];
    // The one channel serves as alpha too.
    if (m_Kind == Kind::Single) return Colour32(p[0], p[0], p[0], p[0]);
    return Colour32(p[0], p[1], p[2], m_Kind == Kind::Rgba ? p[3] : 255);
}

void Image::Set(int x, int y, Colour colour) {
    if (x < 0 || y < 0 || x >= m_Width || y >= m_Height) return;
    const Colour32 bytes = colour;
    const uint8_t channels[] = {bytes.r, bytes.g, bytes.b, bytes.a};
    // Copies just the channels that the picture has, from red on; the rest of the colour is
    // dropped.
    std::copy_n(channels, Channels(), &m_Bytes[(size_t(y) * m_Width + x) * Channels()]);
}

std::string Image::Png() const {
    NotBuilt("Image::Png");
    return {};
}

} // namespace engine
