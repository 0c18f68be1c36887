#pragma once

#include <string>

#include "engine/base/Colour.h"

namespace engine {

class Painter;

// Shapes in the world, over everything that the main camera shows, for some seconds of real time; 0: for one
// frame. Nothing until it is switched on.
class DebugDraw {
public:
    static void SwitchOn(bool on);
    static bool IsOn();

    static void Line(Vector3 from, Vector3 to, Colour colour = Colour::Red, float seconds = 0);
    static void Box(Vector2 centre, Vector2 size, float degrees = 0, Colour colour = Colour::Red,
                    float seconds = 0);
    static void Circle(Vector2 centre, float radius, Colour colour = Colour::Red, float seconds = 0);
    static void Text(Vector3 place, std::string text, Colour colour = Colour::Red, float seconds = 0);

    static void Paint(Painter& painter); // for the drawing code, once a frame
};

} // namespace engine
