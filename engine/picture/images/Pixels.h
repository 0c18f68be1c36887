#pragma once

#include <cstdint>
#include <vector>

#include "engine/picture/images/Image.h"

namespace engine {

// A picture as the graphics card has it: RGBA, multiplied with alpha, as smoothing would darken the edges
// otherwise. One channel is white times alpha.
struct Pixels {
    int width = 0, height = 0;
    std::vector<uint8_t> rgba;

    static Pixels Of(const Image& image);
    static Pixels Of(const Image& image, int firstRow, int rows);
    Image ToImage(Image::Kind kind) const;
    Pixels Resized(int newWidth, int newHeight) const; // each new pixel is the mean of what it covers
};

} // namespace engine
