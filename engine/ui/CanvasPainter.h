#pragma once

#include <optional>

#include "engine/base/Rect.h"

namespace engine {

class Camera;
class Canvas;
class Painter;
class UiRect;

// What holds for a rectangle because of all that is above it.
struct UiScope {
    float alpha = 1;
    bool catchesPointer = true;
    std::optional<Rect> clip; // in screen pixels

    UiScope Inside(const UiRect& rect) const; // with the rectangle's own group
    UiScope Below(const UiRect& rect) const;  // for its children
};

class CanvasPainter {
public:
    static void Paint(const Camera* camera, Painter& painter); // null: the canvases over everything
};

} // namespace engine
