/*
 * Packs small RGBA pictures into shared square textures. Add finds or makes a page and copies the
 * picture there with a border; the Place it returns is what Part and Remove work from. Pages are
 * not taken out of the list again, so a Place's page number stays valid.
 */
#include "engine/picture/Pages.h"

#include <algorithm>
#include <cstring>

namespace engine {

namespace {

constexpr int kPageSize = 2048, kLargest = 512, kBorder = 1; // pixels

// Filled in rows from the bottom; each row is as high as its highest picture.
struct Page {
    gpu::TextureId texture = 0;
    int x = 0, y = 0, rowHeight = 0;
    int pictures = 0;
};
std::vector<Page> pages;

std::vector<uint8_t> WithBorder(int width, int height, const uint8_t* rgba) {
    const int wide = width + 2 * kBorder, high = height + 2 * kBorder;
    std::vector<uint8_t> bytes(size_t(wide) * high * 4);
    // The border repeats the nearest edge pixel, so that filtering at the edge mixes in no
    // neighbour: at width 4 the columns read are 0, 0, 1, 2, 3, 3.
    for (int y = 0; y < high; ++y)
        for (int x = 0; x < wide; ++x) {
            const int fromX = std::clamp(x - kBorder, 0, width - 1);
            const int fromY = std::clamp(y - kBorder, 0, height - 1);
            std::memcpy(&bytes[(size_t(y) * wide + x) * 4], &rgba[(size_t(fromY) * width + fromX) * 4], 4);
        }
    return bytes;
}

// Moves the page's pen to where a picture of this size fits.
bool FindRoom(Page& page, int width, int height) {
    // The rest of the old row is given up, even if the page then proves too full.
    if (page.x + width > kPageSize) {
        page.y += page.rowHeight;
        page.x = page.rowHeight = 0;
    }
    return page.y + height <= kPageSize;
}

} // namespace

std::optional<Pages::Place> Pages::Add(int width, int height, const uint8_t* rgba) {
    if (width > kLargest || height > kLargest || width < 1 || height < 1) return {};
    const int wide = width + 2 * kBorder, high = height + 2 * kBorder;
    auto page = std::ranges::find_if(pages, [&](Page& p) { return FindRoom(p, wide, high); });
    if (page == pages.end()) {
        // A fresh page needs no FindRoom: even the largest picture is 514 pixels wide with its
        // border.
        page = pages.insert(page, Page());
        page->texture = gpu::MakeTexture(kPageSize, kPageSize, nullptr, false, true);
    }
    gpu::WriteTexture(page->texture, page->x, page->y, wide, high, WithBorder(width, height, rgba).data());
    const Place place{int(page - pages.begin()), page->x + kBorder, page->y + kBorder, width, height};
    page->x += wide;
    page->rowHeight = std::max(page->rowHeight, high);
    ++page->pictures;
    return place;
}

void Pages::Remove(const Place& place) {
    Page& page = pages[place.page];
    // Space comes back only when the page's last picture goes; then the pen starts again at the
    // lower left.
    if (--page.pictures == 0) page.x = page.y = page.rowHeight = 0;
}

gpu::TextureId Pages::Texture(int page) { return pages[page].texture; }

Rect Pages::Part(const Place& place) {
    const float pixel = 1.0f / kPageSize;
    return {Vector2(float(place.x), float(place.y)) * pixel,
            Vector2(float(place.width), float(place.height)) * pixel};
}

} // namespace engine
