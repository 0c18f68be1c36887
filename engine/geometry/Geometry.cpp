#include "engine/geometry/Geometry.h"

#include <algorithm>
#include <cmath>

namespace engine::geometry {

constexpr float kSamePlace = 0.005f; // units; physics welds corners at half of it
constexpr float kStraight = 0.001f;  // radians
constexpr float kSmallestArea = 1e-6f;

float Area(const Outline& outline) {
    float doubled = 0;
    for (size_t i = 2; i < outline.size(); ++i)
        doubled += Cross(outline[i - 1] - outline[0], outline[i] - outline[0]);
    return doubled / 2;
}

static bool IsNeeded(Vector2 before, Vector2 corner, Vector2 after) {
    const Vector2 in = corner - before, out = after - corner;
    return in.Length() >= kSamePlace && std::abs(Cross(in, out)) > kStraight * in.Length() * out.Length();
}

Outline Clean(const Outline& outline) {
    Outline clean = outline;
    // A corner that goes can make its neighbours needless: stop after one round without a change.
    for (size_t i = 0, kept = 0; kept < clean.size() && clean.size() >= 3;) {
        const size_t count = clean.size();
        i %= count;
        if (IsNeeded(clean[(i + count - 1) % count], clean[i], clean[(i + 1) % count])) {
            ++i, ++kept;
        } else {
            clean.erase(clean.begin() + i);
            kept = 0;
        }
    }
    if (clean.size() < 3 || std::abs(Area(clean)) < kSmallestArea) clean.clear();
    return clean;
}

} // namespace engine::geometry
