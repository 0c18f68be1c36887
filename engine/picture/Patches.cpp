/*
 * Cuts a sprite and the area it covers into matching rectangles. BandsOf splits one axis into
 * border and middle bands; PatchesOf does so for columns and rows and pairs each row with each
 * column. Bands count from the upper left corner, and CutOut turns them into rectangles whose y
 * goes up.
 */
#include "engine/picture/Patches.h"

#include <algorithm>

#include "engine/base/Error.h"
#include "engine/picture/Sprite.h"

namespace engine {

namespace {

constexpr size_t kMostTiles = 40'000;

// Along one axis: a length of the area, and which of the sprite's pixels it shows.
struct Band {
    float start, length, firstPixel, pixels;
};

void RequireFewTiles(float count) {
    // Negated so that a NaN count is refused too. A tiled middle of no pixels has a tile of 0 and
    // so an infinite count.
    if (!(count <= kMostTiles)) throw Error("its picture is far too small to tile this size");
}

std::vector<Band> BandsOf(float length, float pixels, float before, float after, float pixel, bool tiled) {
    const float border = (before + after) * pixel, inner = pixels - before - after;
    // Borders that don't fit shrink together: two of 10 pixels at size 0.01 need 0.2, so in a
    // length of 0.1 each pixel becomes 0.005.
    const float thickness = border > length ? pixel * length / border : pixel;
    const float start = before * thickness, middle = length - border;
    std::vector<Band> bands;
    if (before > 0) bands.push_back({0, start, 0, before});
    if (after > 0) bands.push_back({length - after * thickness, after * thickness, pixels - after, after});
    if (middle <= 0) return bands;
    const float tile = tiled ? inner * pixel : middle;
    RequireFewTiles(middle / tile);
    // The last tile is cut, not squeezed: a middle of 92 with tiles of 24 gives 24, 24, 24 and 20,
    // and the last shows 20/24 of the inner pixels.
    for (float i = 0; i * tile < middle; ++i) {
        const float shown = std::min(tile, middle - i * tile);
        bands.push_back({start + i * tile, shown, before, inner * shown / tile});
    }
    return bands;
}

// The rectangle that a column and a row, counted from above, cut out of another.
Rect CutOut(const Rect& whole, Vector2 fromUpperLeft, Vector2 size) {
    return {{whole.min.x + fromUpperLeft.x, whole.Max().y - fromUpperLeft.y - size.y}, size};
}

} // namespace

std::vector<Patch> PatchesOf(const Sprite& sprite, const Rect& area, float pixel, bool tiled) {
    const auto [left, bottom, right, top] = sprite.Border();
    const Vector2 pixels = sprite.Pixels().size;
    const Rect part = sprite.Part();
    const Vector2 texel{part.size.x / pixels.x, part.size.y / pixels.y};
    const std::vector<Band> columns = BandsOf(area.size.x, pixels.x, left, right, pixel, tiled);
    const std::vector<Band> rows = BandsOf(area.size.y, pixels.y, top, bottom, pixel, tiled);
    // Each axis may pass alone, but 300 by 300 bands make 90,000 patches and are refused before
    // any is built.
    RequireFewTiles(float(columns.size() * rows.size()));
    std::vector<Patch> patches;
    for (const Band& y : rows)
        for (const Band& x : columns)
            patches.push_back({CutOut(area, {x.start, y.start}, {x.length, y.length}),
                               CutOut(part, Vector2(x.firstPixel, y.firstPixel) * texel,
                                      Vector2(x.pixels, y.pixels) * texel)});
    return patches;
}

} // namespace engine
