#pragma once

#include "engine/base/Vector.h"

namespace engine {

struct Ray {
    Vector3 origin, direction; // direction: length 1

    Vector3 At(float distance) const { return origin + direction * distance; }
    // Where it meets the plane of this depth; the origin when it runs along it.
    Vector3 AtDepth(float z) const { return direction.z == 0 ? origin : At((z - origin.z) / direction.z); }
};

} // namespace engine
