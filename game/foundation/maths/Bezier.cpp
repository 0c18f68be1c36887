/*
 * Weighs four control points into a place or a direction on a cubic curve; the components supply
 * the points, from a stored list or from the positions of objects.
 */
#include "game/foundation/maths/Bezier.h"

#include <algorithm>

#include "engine/base/Maths.h"
#include "engine/type/Fields.h"

namespace game::Util {

Vector3 Bezier::GetPoint(Vector3 p0, Vector3 p1, Vector3 p2, Vector3 p3, float t) {
    // At 0.5 the weights below are 1/8, 3/8, 3/8 and 1/8; they add up to 1 for each t.
    t = Clamp01(t);
    const float s = 1 - t;
    return p0 * (s * s * s) + p1 * (3 * s * s * t) + p2 * (3 * s * t * t) + p3 * (t * t * t);
}

// The normalised derivative of the curve; t is not clamped here.
Vector3 Bezier::GetTangent(Vector3 p0, Vector3 p1, Vector3 p2, Vector3 p3, float t) {
    const float s = 1 - t;
    return ((p1 - p0) * (3 * s * s) + (p2 - p1) * (6 * s * t) + (p3 - p2) * (3 * t * t)).Normalised();
}

COMPONENT_FIELDS(BezierCurve) { FIELD(points, "points"); }

Vector3 BezierCurve::GetPoint(float t) const {
    return Bezier::GetPoint(points.at(0), points.at(1), points.at(2), points.at(3), t);
}

COMPONENT_FIELDS(BezierTransCurve) { FIELD(trans, "trans"); }

Vector3 BezierTransCurve::Ask(decltype(Bezier::GetPoint) curve, float t) const {
    const auto isSet = [](const Ref<Transform>& point) { return bool(point); };
    // The size is tested first, since begin() + 4 must not pass the end.
    if (trans.size() < 4 || !std::all_of(trans.begin(), trans.begin() + 4, isSet)) return {};
    return curve(trans[0]->Position(), trans[1]->Position(), trans[2]->Position(), trans[3]->Position(), t);
}

} // namespace game::Util
