#pragma once

#include <vector>

#include "game/foundation/maths/Bezier.h"

namespace game {

constexpr float kEnemyHop = 2;

// The four points of a cubic curve from one place to another. To a higher one it leads up and then across;
// else it begins with a hop, which pulls this many units upwards.
inline std::vector<Vector3> JumpCurve(Vector3 from, Vector3 to, float hop) {
    const Vector3 way = to - from;
    if (way.y > 0)
        return {from, from + Vector3(0, 0.33f * way.y, 0), {from.x + 0.66f * way.x, to.y, from.z}, to};
    return {from, from + Vector3(0.5f * way.x, hop, 0), {to.x, from.y + 0.66f * way.y, from.z}, to};
}

inline Vector3 PointOnCurve(const std::vector<Vector3>& points, float t) {
    return Util::Bezier::GetPoint(points.at(0), points.at(1), points.at(2), points.at(3), t);
}

} // namespace game
