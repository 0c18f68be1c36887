#pragma once

#include <optional>

#include "engine/picture/drawing/Gpu.h"
#include "engine/picture/images/Pixels.h"

namespace engine {

// Large textures that hold many small pictures, each with a border of its own edge pixels. A page is used
// anew once all its pictures are gone.
class Pages {
public:
    struct Place {
        int page, x, y, width, height;
    };
    static constexpr int kSize = 1028; // pixels: two of the largest pictures side by side, with their borders
    static bool Takes(int width, int height);
    static bool HasRoom(int width, int height);  // without a new page
    static void AddPage(gpu::TextureId texture); // an empty one, of that size
    // Empty when the picture is too large to share a page.
    static std::optional<Place> Add(const Image& picture);
    static void Remove(const Place& place);
    static gpu::TextureId Texture(int page);
    static Rect Part(const Place& place); // of the page, 0..1
};

} // namespace engine
