#pragma once

#include <optional>

#include "engine/physics/Outline.h"

namespace engine::physics {

// Surfaces that are nearer than this touch, and do not overlap: rounding far from the origin is as large.
constexpr float kTouch = 0.0002f;

// A circle (a ray when its radius is 0) or a box on its way through the world.
struct Sweep {
    bool isRound = true;
    Block block; // a circle uses its centre
    float radius = 0;
    Vector2 direction; // length 1, or zero: then only what overlaps the start is hit
    float length = 0;

    Rect Bounds() const; // of the whole way
    // Whether something in these bounds may lie in the way; quick, and sometimes too hopeful.
    bool MayMeet(const Rect& bounds) const;
};

struct SweepHit {
    float distance = 0;
    Vector2 normal; // zero when it began inside
    Vector2 point;
    bool inside = false; // the outline overlapped the start
};

// What lies around an outline. Where colliders join they hide each other's end faces, and are met as one.
class Neighbours {
public:
    virtual bool Cover(Vector2 point) const = 0;

protected:
    ~Neighbours() = default;
};

// The first place at which the sweep meets the outline. What it merely touches counts when it moves into it.
std::optional<SweepHit> Meet(const Sweep& sweep, const Outline& outline, const Neighbours& neighbours);

// Whether two outlines come nearer than the gap; a negative one asks for an overlap of that depth.
bool Overlap(const Outline& a, const Outline& b, float gap = -kTouch);

} // namespace engine::physics
