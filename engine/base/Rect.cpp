/*
 * Tests and grows axis-aligned boxes through the corners that Min and Max derive from centre and
 * extents; faces that touch count as contained and overlapping.
 */
#include "engine/base/Rect.h"

#include <algorithm>

#include "engine/base/Maths.h"

namespace engine {

// Compares each coordinate exactly, because == on Vector3 would also accept points slightly
// outside.
bool Bounds::Contains(Vector3 p) const {
    return ClosestPoint(p).x == p.x && ClosestPoint(p).y == p.y && ClosestPoint(p).z == p.z;
}

bool Bounds::Overlaps(const Bounds& other) const {
    const Vector3 a = Min(), b = Max(), c = other.Min(), d = other.Max();
    return a.x <= d.x && b.x >= c.x && a.y <= d.y && b.y >= c.y && a.z <= d.z && b.z >= c.z;
}

// Starts from the present box, so a default Bounds keeps the origin inside.
void Bounds::Include(Vector3 p) {
    const Vector3 a = Min(), b = Max();
    *this = FromMinMax({std::min(a.x, p.x), std::min(a.y, p.y), std::min(a.z, p.z)},
                       {std::max(b.x, p.x), std::max(b.y, p.y), std::max(b.z, p.z)});
}

void Bounds::Include(const Bounds& other) {
    Include(other.Min());
    Include(other.Max());
}

Vector3 Bounds::ClosestPoint(Vector3 p) const {
    const Vector3 a = Min(), b = Max();
    return {Clamp(p.x, a.x, b.x), Clamp(p.y, a.y, b.y), Clamp(p.z, a.z, b.z)};
}

} // namespace engine
