#pragma once

#include <cstdlib>
#include <string>

#include "engine/base/Vector.h"
#include "engine/type/Describe.h"
#include "game/foundation/Names.h"

namespace game::Puzzle {

// A cell of a grid, or a step on it: x to the right, y downwards.
struct Coxy {
    RECORD(Coxy)
    int x = 0, y = 0;

    constexpr Coxy() = default;
    constexpr Coxy(int x, int y) : x(x), y(y) {}
    explicit constexpr Coxy(Vector2 v) : x(int(v.x)), y(int(v.y)) {}
    explicit constexpr operator Vector2() const { return {float(x), float(y)}; }

    // In steps along the axes; signs do not count.
    int Dis(Coxy other) const {
        return std::abs(std::abs(x) - std::abs(other.x)) + std::abs(std::abs(y) - std::abs(other.y));
    }
    Coxy Dif(Coxy other) const { return *this - other; }
    std::string ToString() const;

    friend constexpr Coxy operator+(Coxy a, Coxy b) { return {a.x + b.x, a.y + b.y}; }
    friend constexpr Coxy operator+(Coxy a, Vector2 b) { return a + Coxy(b); }
    friend constexpr Coxy operator-(Coxy a, Coxy b) { return {a.x - b.x, a.y - b.y}; }
    friend constexpr Coxy operator*(Coxy a, int times) { return {a.x * times, a.y * times}; }
    friend constexpr bool operator==(Coxy a, Coxy b) { return a.x == b.x && a.y == b.y; }
};

} // namespace game::Puzzle
