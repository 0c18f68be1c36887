/*
 * Axis-aligned areas in two forms: Rect stores its lowest corner and size, Bounds its centre and
 * half size.
 */
#pragma once

#include "engine/base/Vector.h"

namespace engine {

struct Rect {
    Vector2 min, size;

    Vector2 Max() const { return min + size; }
    Vector2 Centre() const { return min + size * 0.5f; }
    // Half open: with min 0 and size 2, x = 0 is inside and x = 2 is not, so neighbours share no
    // point.
    bool Contains(Vector2 p) const {
        return p.x >= min.x && p.y >= min.y && p.x < min.x + size.x && p.y < min.y + size.y;
    }
    // Rects that merely touch at an edge do not overlap, unlike Bounds.
    bool Overlaps(const Rect& r) const {
        return r.min.x < Max().x && r.Max().x > min.x && r.min.y < Max().y && r.Max().y > min.y;
    }
    friend bool operator==(const Rect&, const Rect&) = default;
};

struct Bounds {
    Vector3 centre, extents; // extents: half the size

    static Bounds FromMinMax(Vector3 min, Vector3 max) { return {(min + max) * 0.5f, (max - min) * 0.5f}; }
    Vector3 Min() const { return centre - extents; }
    Vector3 Max() const { return centre + extents; }
    Vector3 Size() const { return extents * 2; }
    bool Contains(Vector3 p) const;
    bool Overlaps(const Bounds& other) const;
    void Include(Vector3 p);
    void Include(const Bounds& other);
    Vector3 ClosestPoint(Vector3 p) const;
};

} // namespace engine
