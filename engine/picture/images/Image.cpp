/*
 * Holds pixels as rows of bytes from the bottom and converts them to and from SDL surfaces, whose
 * rows run the other way. Decode hands a file to Take, which converts the surface to RGBA before
 * it turns the rows over. Png goes the opposite way: it widens a single channel, turns the rows
 * and lets SDL_image write into memory.
 */
#include "engine/picture/images/Image.h"

#include <SDL_image.h>

#include <algorithm>
#include <cstring>
#include <memory>

#include "engine/base/Error.h"

namespace engine {

Image::Image(int width, int height, Kind kind) : m_Width(width), m_Height(height), m_Kind(kind) {
    if (width < 0 || height < 0)
        throw Error("a picture cannot be " + std::to_string(width) + " x " + std::to_string(height));
    // Widening before the product keeps a large picture from overflowing int.
    m_Bytes.resize(size_t(width) * height * Channels());
}

// SDL counts rows from the top.
static void CopyRows(const uint8_t* from, int fromPitch, uint8_t* to, int toPitch, int rows) {
    // Row 0 of 3 goes to row 2 and row 2 to row 0, so the same copy serves both directions.
    // Surfaces can pad their rows, so the pitches may differ; the shorter one is copied.
    for (int row = 0; row < rows; ++row)
        std::memcpy(to + size_t(rows - 1 - row) * toPitch, from + size_t(row) * fromPitch,
                    std::min(fromPitch, toPitch));
}

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

Image Image::Take(SDL_Surface* taken) {
    const Surface read(taken, SDL_FreeSurface);
    // A failed load leaves read null and so surface too, and the one check below covers both
    // steps.
    const Surface surface(read ? SDL_ConvertSurfaceFormat(read.get(), SDL_PIXELFORMAT_RGBA32, 0) : nullptr,
                          SDL_FreeSurface);
    if (!surface) throw Error(std::string("the picture is damaged: ") + SDL_GetError());
    Image image(surface->w, surface->h);
    CopyRows(static_cast<uint8_t*>(surface->pixels), surface->pitch, image.m_Bytes.data(), surface->w * 4,
             surface->h);
    return image;
}

Image Image::Decode(std::string_view file) {
    return Take(IMG_Load_RW(SDL_RWFromConstMem(file.data(), int(file.size())), 1));
}

Colour Image::Get(int x, int y) const {
    if (x < 0 || y < 0 || x >= m_Width || y >= m_Height) return Colour::Clear;
    const uint8_t* p = &m_Bytes[(size_t(y) * m_Width + x) * Channels()];
    if (m_Kind == Kind::Single) return Colour32(p[0], p[0], p[0], p[0]);
    return Colour32(p[0], p[1], p[2], m_Kind == Kind::Rgba ? p[3] : 255);
}

void Image::Set(int x, int y, Colour colour) {
    if (x < 0 || y < 0 || x >= m_Width || y >= m_Height) return;
    const Colour32 bytes = colour;
    const uint8_t channels[] = {bytes.r, bytes.g, bytes.b, bytes.a};
    std::copy_n(channels, Channels(), &m_Bytes[(size_t(y) * m_Width + x) * Channels()]);
}

std::string Image::Png() const {
    if (m_Bytes.empty()) throw Error("a picture without pixels makes no PNG");
    const Image* source = this;
    Image wide;
    if (m_Kind == Kind::Single) { // all four channels alike
        wide = Image(m_Width, m_Height);
        for (size_t i = 0; i < m_Bytes.size(); ++i) std::fill_n(&wide.m_Bytes[i * 4], 4, m_Bytes[i]);
        source = &wide;
    }
    const int pitch = m_Width * source->Channels();
    // The surface borrows these rows instead of copying them, so they have to outlive it.
    std::vector<uint8_t> rows(source->m_Bytes.size());
    CopyRows(source->m_Bytes.data(), pitch, rows.data(), pitch, m_Height);
    const Surface surface(SDL_CreateRGBSurfaceWithFormatFrom(
                              rows.data(), m_Width, m_Height, source->Channels() * 8, pitch,
                              m_Kind == Kind::Rgb ? SDL_PIXELFORMAT_RGB24 : SDL_PIXELFORMAT_RGBA32),
                          SDL_FreeSurface);
    std::string file(rows.size() * 2 + 100'000, '\0'); // more than a PNG can take
    SDL_RWops* stream = SDL_RWFromMem(file.data(), int(file.size()));
    const bool written = IMG_SavePNG_RW(surface.get(), stream, 0) == 0;
    // The stream's position is the length of the PNG, and has to be asked before the stream
    // closes.
    file.resize(written ? size_t(SDL_RWtell(stream)) : 0);
    SDL_RWclose(stream);
    if (!written) throw Error(std::string("the picture makes no PNG: ") + SDL_GetError());
    return file;
}

} // namespace engine
