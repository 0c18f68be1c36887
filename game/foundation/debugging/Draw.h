#pragma once

#include "game/foundation/Names.h"

namespace game::Util {

// Code asks here for shapes that help whoever builds a level. The engine has no editor to show them in, so
// the requests take any arguments and do nothing. To see a shape in the game, take engine::DebugDraw.
class Draw {
public:
    static Draw& Ins();

    void Line(const auto&...) {}
    void Ray(const auto&...) {}
    void Rays(const auto&...) {}
    void Path(const auto&...) {}
    void Box(const auto&...) {}
    void Fork(const auto&...) {}
    void Circle(const auto&...) {}
    void Ball(const auto&...) {}
    void Capsule(const auto&...) {}
    void Cone(const auto&...) {}
    void Text(const auto&...) {}
    void DrawWireSemicircle(const auto&...) {}
};

} // namespace game::Util
