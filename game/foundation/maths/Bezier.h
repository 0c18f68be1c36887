#pragma once

#include "engine/object/Transform.h"
#include "game/foundation/Names.h"

namespace game::Util {

// The cubic curve from p0 to p3; p1 and p2 pull it.
namespace Bezier {

Vector3 GetPoint(Vector3 p0, Vector3 p1, Vector3 p2, Vector3 p3, float t);   // t is clamped to 0..1
Vector3 GetTangent(Vector3 p0, Vector3 p1, Vector3 p2, Vector3 p3, float t); // length 1, or zero

} // namespace Bezier

// A curve of a room, in the world.
class BezierCurve final : public Component {
    COMPONENT(BezierCurve, Component)
public:
    std::vector<Vector3> points; // the first four count

    Vector3 GetPoint(float t) const; // throws with fewer points
};

// A curve that bends with four objects; zero while one of them is missing.
class BezierTransCurve final : public Component {
    COMPONENT(BezierTransCurve, Component)
public:
    std::vector<Ref<Transform>> trans = std::vector<Ref<Transform>>(4);

    Vector3 GetPoint(float t) const { return Ask(Bezier::GetPoint, t); }
    Vector3 GetTangent(float t) const { return Ask(Bezier::GetTangent, t); }

private:
    Vector3 Ask(decltype(Bezier::GetPoint) curve, float t) const;
};

} // namespace game::Util
