/*
 * Holds colours as floats for arithmetic and as four bytes for compact storage. Both convert into
 * each other without a cast, but the way to bytes clamps and rounds, so light above 1 is lost
 * there.
 */
#pragma once

#include <cstdint>

#include "engine/base/Vector.h"

namespace engine {

// Red, green, blue and alpha, 0 to 1 each; more is allowed where light adds up.
struct Colour {
    float r = 1, g = 1, b = 1, a = 1;

    // Only declared here, because Colour is not yet complete inside its own body.
    static const Colour White, Black, Clear, Red, Green, Blue, Yellow;

    constexpr Colour WithAlpha(float alpha) const { return {r, g, b, alpha}; }
    friend constexpr Colour operator+(Colour x, Colour y) {
        return {x.r + y.r, x.g + y.g, x.b + y.b, x.a + y.a};
    }
    friend constexpr Colour operator-(Colour x, Colour y) {
        return {x.r - y.r, x.g - y.g, x.b - y.b, x.a - y.a};
    }
    friend constexpr Colour operator*(Colour x, Colour y) {
        return {x.r * y.r, x.g * y.g, x.b * y.b, x.a * y.a};
    }
    // Alpha is scaled too: half of an opaque colour has alpha 0.5.
    friend constexpr Colour operator*(Colour x, float f) { return {x.r * f, x.g * f, x.b * f, x.a * f}; }
    friend constexpr bool operator==(Colour x, Colour y) {
        return Vector4{x.r, x.g, x.b, x.a} == Vector4{y.r, y.g, y.b, y.a};
    }
};

// Inline, so that every source file that includes this shares one definition.
inline constexpr Colour Colour::White{1, 1, 1, 1}, Colour::Black{0, 0, 0, 1}, Colour::Clear{0, 0, 0, 0},
    Colour::Red{1, 0, 0, 1}, Colour::Green{0, 1, 0, 1}, Colour::Blue{0, 0, 1, 1},
    Colour::Yellow{1, 0.92f, 0.016f, 1};

struct Colour32 {
    uint8_t r = 255, g = 255, b = 255, a = 255;

    constexpr Colour32() = default;
    constexpr Colour32(uint8_t r, uint8_t g, uint8_t b, uint8_t a = 255) : r(r), g(g), b(b), a(a) {}
    Colour32(Colour c); // rounds, clamps
    operator Colour() const { return {r / 255.0f, g / 255.0f, b / 255.0f, a / 255.0f}; }
    friend bool operator==(Colour32, Colour32) = default;
};

// A t outside 0 to 1 goes past the ends: from 0 to 1 with t = 1.5 gives 1.5.
constexpr Colour LerpUnclamped(Colour a, Colour b, float t) { return a + (b - a) * t; }
Colour Lerp(Colour a, Colour b, float t);

} // namespace engine
