#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Colour.h"

struct SDL_Surface;

namespace engine {

// Pixels in memory; y counts from the bottom.
class Image {
public:
    enum class Kind { Rgb, Rgba, Single }; // Single: one channel, which reads alike in all four

    Image() = default;
    Image(int width, int height, Kind kind = Kind::Rgba); // black; with alpha: clear
    // From a PNG or JPEG file's bytes. Throws Error.
    static Image Decode(std::string_view file);
    static Image Take(SDL_Surface* surface); // frees it; null: throws Error with the library's reason

    int Width() const { return m_Width; }
    int Height() const { return m_Height; }
    Kind GetKind() const { return m_Kind; }
    int Channels() const { return m_Kind == Kind::Single ? 1 : m_Kind == Kind::Rgb ? 3 : 4; }

    // Outside the picture: reads as clear, writing does nothing.
    Colour Get(int x, int y) const;
    void Set(int x, int y, Colour colour);

    std::string Png() const; // the bytes of a PNG file

    // Row by row from the bottom, without gaps.
    const std::vector<uint8_t>& Bytes() const { return m_Bytes; }
    std::vector<uint8_t>& Bytes() { return m_Bytes; }

private:
    int m_Width = 0, m_Height = 0;
    Kind m_Kind = Kind::Rgba;
    std::vector<uint8_t> m_Bytes;
};

} // namespace engine
