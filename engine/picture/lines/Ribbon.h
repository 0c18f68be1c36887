#pragma once

#include <span>

#include "engine/base/Colour.h"
#include "engine/base/Vector.h"

namespace engine {

class Painter;

struct RibbonPoint {
    Vector3 position; // in the world
    float width = 0;  // units
    Colour colour;
};

// A line of any width through points, turned towards the viewer. The texture runs along it once.
void PaintRibbon(Painter& painter, std::span<const RibbonPoint> points);

} // namespace engine
