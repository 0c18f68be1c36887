#pragma once

#include <vector>

#include "engine/base/Rect.h"

namespace engine {

class Sprite;

// A part of a sprite's texture, 0..1, and the area that it covers.
struct Patch {
    Rect area, part;
};

// How a sprite covers an area of any size. Its border keeps its thickness, unless there is no room for it;
// what lies between is stretched, or tiled from the upper left corner on. "pixel" is the size of one of its
// pixels there. Throws Error for more tiles than can be meant.
std::vector<Patch> PatchesOf(const Sprite& sprite, const Rect& area, float pixel, bool tiled);

} // namespace engine
