/*
 * Converts between an Image, whose colours stand apart from alpha, and RGBA that is multiplied
 * with it, and resizes the latter. The way there and back loses a little: 200 at alpha 128 becomes
 * 100 and returns as 199. Resized averages the multiplied values, so clear pixels add no colour.
 */
#include "engine/picture/images/Pixels.h"

#include <algorithm>

namespace engine {

Pixels Pixels::Of(const Image& image) { return Of(image, 0, image.Height()); }

Pixels Pixels::Of(const Image& image, int firstRow, int rows) {
    const int channels = image.Channels();
    const uint8_t* from = image.Bytes().data() + size_t(firstRow) * image.Width() * channels;
    Pixels pixels{image.Width(), rows, std::vector<uint8_t>(size_t(image.Width()) * rows * 4)};
    for (size_t i = 0; i < pixels.rgba.size() / 4; ++i) {
        const uint8_t* p = &from[i * channels];
        uint8_t* to = &pixels.rgba[i * 4];
        // The last channel serves as alpha for four channels and for one; three have none and
        // count as solid.
        const int alpha = channels == 3 ? 255 : p[channels - 1];
        for (int c = 0; c < 3; ++c) to[c] = channels == 1 ? p[0] : uint8_t((p[c] * alpha + 127) / 255);
        to[3] = uint8_t(alpha);
    }
    return pixels;
}

Image Pixels::ToImage(Image::Kind kind) const {
    Image image(width, height, kind);
    const int channels = image.Channels();
    for (size_t i = 0; i < rgba.size() / 4; ++i) {
        const uint8_t* p = &rgba[i * 4];
        uint8_t* to = &image.Bytes()[i * channels];
        const int alpha = channels == 1 ? 255 : p[3]; // one channel stands as it is
        // Alpha 0 gives black instead of a division by zero. The limit of 255 catches colours that
        // are larger than their alpha.
        for (int c = 0; c < std::min(channels, 3); ++c)
            to[c] = uint8_t(alpha ? std::min(255, (p[c] * 255 + alpha / 2) / alpha) : 0);
        if (channels == 4) to[3] = p[3];
    }
    return image;
}

Pixels Pixels::Resized(int newWidth, int newHeight) const {
    Pixels to{newWidth, newHeight, std::vector<uint8_t>(size_t(newWidth) * newHeight * 4)};
    for (int y = 0; y < newHeight; ++y)
        for (int x = 0; x < newWidth; ++x) {
            // From 10 to 4 wide, new pixel 1 takes columns 2 to 4. When enlarging, both ends can
            // meet, as for 2 to 4 at pixel 0; max then keeps one column, and count above zero.
            const int left = x * width / newWidth, right = std::max(left + 1, (x + 1) * width / newWidth);
            const int low = y * height / newHeight, high = std::max(low + 1, (y + 1) * height / newHeight);
            const int count = (right - left) * (high - low);
            int sums[4] = {};
            for (int row = low; row < high; ++row)
                for (int column = left; column < right; ++column)
                    for (int c = 0; c < 4; ++c) sums[c] += rgba[(size_t(row) * width + column) * 4 + c];
            for (int c = 0; c < 4; ++c)
                to.rgba[(size_t(y) * newWidth + x) * 4 + c] = uint8_t((sums[c] + count / 2) / count);
        }
    return to;
}

} // namespace engine
