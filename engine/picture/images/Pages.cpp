/*
 * Packs small pictures into shared textures. Add finds a page with room at its pen, or makes one,
 * writes the picture with its border and moves the pen to the right. A Place holds the page's
 * index and the picture's area without the border. Pages are appended and not taken out here, so
 * an index stays good. Remove does not reuse a single gap: it counts down, and at zero the page
 * starts over.
 */
#include "engine/picture/images/Pages.h"

#include <algorithm>
#include <cstring>

namespace engine {

namespace {

// 1028 / 2 - 2 = 512, so two of the largest take 514 each with their borders and fill a row.
constexpr int kPageSize = Pages::kSize, kBorder = 1, kLargest = kPageSize / 2 - 2 * kBorder; // pixels

// Filled in rows from the bottom; each row is as high as its highest picture.
struct Page {
    gpu::TextureId texture = 0;
    int x = 0, y = 0, rowHeight = 0;
    int pictures = 0;
};
std::vector<Page> pages;

Pixels WithBorder(const Pixels& picture) {
    Pixels wide{picture.width + 2 * kBorder, picture.height + 2 * kBorder, {}};
    wide.rgba.resize(size_t(wide.width) * wide.height * 4);
    for (int y = 0; y < wide.height; ++y)
        for (int x = 0; x < wide.width; ++x) {
            // Border pixels lie outside the picture, and the clamp gives them the nearest edge
            // pixel.
            const int fromX = std::clamp(x - kBorder, 0, picture.width - 1);
            const int fromY = std::clamp(y - kBorder, 0, picture.height - 1);
            std::memcpy(&wide.rgba[(size_t(y) * wide.width + x) * 4],
                        &picture.rgba[(size_t(fromY) * picture.width + fromX) * 4], 4);
        }
    return wide;
}

// A few rows at a time, as large buffers are slow to get. Each band covers the upper border of the one
// before.
void WriteAtPen(const Page& page, const Image& picture) {
    constexpr int kBand = 32; // rows
    for (int row = 0; row < picture.Height(); row += kBand) {
        const Pixels wide = WithBorder(Pixels::Of(picture, row, std::min(kBand, picture.Height() - row)));
        // For a picture 40 high at y 0, the first band fills rows 0 to 33, the last being a copy
        // of picture row 31. The second leaves out its lower border and starts at 33, so picture
        // row 32 replaces that copy.
        const int skipped = row == 0 ? 0 : kBorder;
        gpu::WriteTexture(page.texture, page.x, page.y + row + skipped, wide.width, wide.height - skipped,
                          &wide.rgba[size_t(skipped) * wide.width * 4]);
    }
}

// Moves the page's pen to where a picture of this size fits.
bool FindRoom(Page& page, int width, int height) {
    if (page.x + width > kPageSize) {
        page.y += page.rowHeight;
        page.x = page.rowHeight = 0;
    }
    return page.y + height <= kPageSize;
}

} // namespace

bool Pages::Takes(int width, int height) {
    return width > 0 && height > 0 && std::max(width, height) <= kLargest;
}

bool Pages::HasRoom(int width, int height) {
    // Takes each page by value, so that asking moves no pen.
    return std::ranges::any_of(
        pages, [&](Page page) { return FindRoom(page, width + 2 * kBorder, height + 2 * kBorder); });
}

void Pages::AddPage(gpu::TextureId texture) { pages.push_back({texture}); }

std::optional<Pages::Place> Pages::Add(const Image& picture) {
    if (!Takes(picture.Width(), picture.Height())) return {};
    if (!HasRoom(picture.Width(), picture.Height()))
        AddPage(gpu::MakeTexture(kPageSize, kPageSize, nullptr, true));
    const int width = picture.Width() + 2 * kBorder, height = picture.Height() + 2 * kBorder;
    // By reference this time, as the pen has to move. One page is sure to fit: either HasRoom
    // found it or an empty one was just added.
    const auto page = std::ranges::find_if(pages, [&](Page& p) { return FindRoom(p, width, height); });
    WriteAtPen(*page, picture);
    const Place place{int(page - pages.begin()), page->x + kBorder, page->y + kBorder, picture.Width(),
                      picture.Height()};
    page->x += width;
    page->rowHeight = std::max(page->rowHeight, height);
    ++page->pictures;
    return place;
}

void Pages::Remove(const Place& place) {
    Page& page = pages[place.page];
    if (--page.pictures == 0) page.x = page.y = page.rowHeight = 0;
}

gpu::TextureId Pages::Texture(int page) { return pages[page].texture; }

Rect Pages::Part(const Place& place) {
    const float pixel = 1.0f / kPageSize;
    return {Vector2(float(place.x), float(place.y)) * pixel,
            Vector2(float(place.width), float(place.height)) * pixel};
}

} // namespace engine
