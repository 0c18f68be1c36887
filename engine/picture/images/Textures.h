#pragma once

#include <functional>
#include <memory>

#include "engine/base/Rect.h"
#include "engine/picture/drawing/Gpu.h"
#include "engine/picture/images/Image.h"
#include "engine/picture/images/Texture.h"

namespace engine {

class Opacity;

// The side of textures that the drawing code sees.
class Textures {
public:
    // A loaded picture of this size, with finer or coarser pixels; without any while drawing is off.
    static std::unique_ptr<Texture> Make(int width, int height, Image pixels,
                                         Texture::Edge edge = Texture::Edge::Clamp, bool smooth = true);
    // The same with pixels that are slow to make: the worker makes them, and they are uploaded over several
    // frames. Whoever draws the texture earlier does the rest at once; with exact loads all of it.
    static std::unique_ptr<Texture> MakeLate(int width, int height, std::function<Image()> pixels,
                                             Texture::Edge edge);

    // On the graphics card, uploaded at the first question. "Shared" lets small pictures lie together on a
    // page, so that sprites of many pictures are drawn by one call; "place" is then the part of the page.
    struct Uploaded {
        gpu::TextureId id = 0;
        const Opacity* opacity = nullptr; // lives as long as the texture
        Rect place{{0, 0}, {1, 1}};
    };
    static Uploaded Own(const Texture& texture);
    static Uploaded Shared(const Texture& texture);
    static Uploaded White(); // one pixel

private:
    class Upload;
};

} // namespace engine
