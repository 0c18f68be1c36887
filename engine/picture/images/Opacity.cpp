/*
 * Notes which blocks of 8 by 8 pixels are not wholly solid and which are not wholly clear, then
 * sums these marks into a table. Each entry covers the blocks below and to the left, so Count
 * needs four entries for a rectangle of any size. An empty image keeps the default table, which is
 * neither solid nor clear.
 */
#include "engine/picture/images/Opacity.h"

#include <algorithm>
#include <cmath>

#include "engine/picture/images/Image.h"

namespace engine {

constexpr int kBlock = 8; // pixels

Opacity::Opacity(const Image& image) {
    if (image.Bytes().empty()) return;
    m_Width = image.Width();
    m_Height = image.Height();
    // 20 pixels make (20 + 7) / 8 = 3 blocks and so a line of 4 sums.
    m_Line = size_t((m_Width + kBlock - 1) / kBlock) + 1;
    m_Sums.assign(m_Line * (size_t((m_Height + kBlock - 1) / kBlock) + 1), {});
    const int channels = image.Channels();
    const uint8_t* alpha = &image.Bytes()[size_t(channels) - 1];
    for (int y = 0; y < m_Height; ++y) {
        Sum* row = &m_Sums[(size_t(y / kBlock) + 1) * m_Line + 1];
        for (int x = 0; x < m_Width; ++x, alpha += channels) {
            row[x / kBlock].notSolid |= channels != 3 && *alpha != 255;
            row[x / kBlock].notClear |= channels == 3 || *alpha != 0;
        }
    }
    for (size_t i = m_Line + 1; i < m_Sums.size(); ++i) {
        if (i % m_Line == 0) continue;
        // Left and below both contain what both holds, so it is taken off once.
        const Sum &left = m_Sums[i - 1], &below = m_Sums[i - m_Line], &both = m_Sums[i - m_Line - 1];
        m_Sums[i].notSolid += left.notSolid + below.notSolid - both.notSolid;
        m_Sums[i].notClear += left.notClear + below.notClear - both.notClear;
    }
}

Opacity::Blocks Opacity::Touched(float from, float to, int pixels) {
    const auto [low, high] = std::minmax(from, to);
    // Half a pixel is added at either end: 0.5 to 1 of 16 pixels gives 7 and 16, clamped to 15, so
    // first is 0 and end is 2.
    const int first = int(std::floor(low * float(pixels) - 0.5f));
    const int last = int(std::floor(high * float(pixels) + 0.5f));
    return {std::clamp(first, 0, pixels - 1) / kBlock, std::clamp(last, 0, pixels - 1) / kBlock + 1};
}

} // namespace engine
