/*
 * Supplies the scalar, angle and vector helpers that are too long for the header. The angle
 * functions build on Repeat, which wraps a value into a range, and DeltaAngle, which picks the
 * shorter way round. The float and Vector2 forms of SmoothDamp share one template, and the angle
 * measurements share another.
 */
#include "engine/base/Maths.h"

#include <algorithm>
#include <cmath>

namespace engine {

bool Approximately(float a, float b) {
    // The tolerance grows with the larger number: about 0.001 at 1000. The tiny lower bound lets 0
    // equal 0, since the comparison is strict.
    return std::abs(a - b) < std::max(1e-6f * std::max(std::abs(a), std::abs(b)), 1e-44f * 8);
}

float InverseLerp(float a, float b, float value) { return a == b ? 0 : Clamp01((value - a) / (b - a)); }

float Repeat(float t, float length) {
    // Rounding down wraps negative values too: Repeat(-30, 360) is 330. The clamp catches results
    // that rounding pushes just outside the range.
    return length > 0 ? Clamp(t - std::floor(t / length) * length, 0, length) : 0;
}

// With length 3, t = 5 is on the way back: 3 - |5 - 3| = 1.
float PingPong(float t, float length) { return length - std::abs(Repeat(t, length * 2) - length); }

float DeltaAngle(float from, float to) {
    // From 350 to 10 gives 20; from 10 to 350 gives 340, which becomes -20. Exactly half a turn
    // stays +180.
    const float delta = Repeat(to - from, 360);
    return delta > 180 ? delta - 360 : delta;
}

float LerpAngle(float from, float to, float t) { return from + DeltaAngle(from, to) * Clamp01(t); }

float MoveTowardsAngle(float from, float to, float step) {
    const float delta = DeltaAngle(from, to);
    // Returns "to" itself on arrival, not the equivalent from + delta. A negative step never
    // arrives and moves away from the goal.
    return -step < delta && delta < step ? to : MoveTowards(from, from + delta, step);
}

float MoveTowards(float from, float to, float step) {
    return std::abs(to - from) <= step ? to : from + Sign(to - from) * step;
}

template <class V>
static V MoveVector(V from, V to, float step) {
    const V way = to - from;
    const float length = way.Length();
    // The test for length 0 comes first because the step divides by it.
    return length == 0 || (step >= 0 && length <= step) ? to : from + way / length * step;
}
Vector2 MoveTowards(Vector2 from, Vector2 to, float step) { return MoveVector(from, to, step); }
Vector3 MoveTowards(Vector3 from, Vector3 to, float step) { return MoveVector(from, to, step); }

namespace {

float Size(float v) { return std::abs(v); }
float Size(Vector2 v) { return v.Length(); }
float Dot(float a, float b) { return a * b; }

template <class V>
V Damp(V from, V to, V& velocity, float smoothTime, float maxSpeed, float dt) {
    if (dt <= 0) return from;
    smoothTime = std::max(0.0001f, smoothTime);
    const float omega = 2 / smoothTime;
    const float x = omega * dt;
    // Approximates e^-x without calling exp; at x = 1 the divisor is 2.715 against 2.718.
    const float decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
    V change = from - to;
    // Limits the speed by pulling the goal closer: the spring sees at most this distance.
    const float most = maxSpeed * smoothTime;
    if (Size(change) > most) change = change * (most / Size(change));
    const V target = from - change;
    const V drive = (velocity + change * omega) * dt;
    velocity = (velocity - drive * omega) * decay;
    V result = target + (change + drive) * decay;
    // Measured against the real goal, not the shortened target. Clearing the velocity keeps the
    // next call from carrying on past it.
    if (Dot(to - from, result - to) > 0) { // no overshoot
        result = to;
        velocity = V();
    }
    return result;
}

} // namespace

float SmoothDamp(float from, float to, float& velocity, float smoothTime, float maxSpeed, float dt) {
    return Damp(from, to, velocity, smoothTime, maxSpeed, dt);
}
Vector2 SmoothDamp(Vector2 from, Vector2 to, Vector2& velocity, float smoothTime, float maxSpeed, float dt) {
    return Damp(from, to, velocity, smoothTime, maxSpeed, dt);
}

template <class V>
static float Between(V a, V b) {
    const float lengths = std::sqrt(a.LengthSquared() * b.LengthSquared());
    // Rounding can take the cosine slightly beyond 1, where acos gives NaN.
    return lengths < 1e-15f ? 0 : std::acos(Clamp(engine::Dot(a, b) / lengths, -1, 1)) * kRadToDeg;
}
float Angle(Vector2 a, Vector2 b) { return Between(a, b); }
float Angle(Vector3 a, Vector3 b) { return Between(a, b); }
float SignedAngle(Vector2 a, Vector2 b) { return Between(a, b) * Sign(Cross(a, b)); }
float SignedAngle(Vector3 a, Vector3 b, Vector3 axis) {
    // The axis only decides the sign; the angle is not projected onto the plane across it.
    return Between(a, b) * Sign(engine::Dot(axis, Cross(a, b)));
}

Vector2 Rotate(Vector2 v, float degrees) {
    const float s = std::sin(degrees * kDegToRad), c = std::cos(degrees * kDegToRad);
    return {v.x * c - v.y * s, v.x * s + v.y * c};
}

} // namespace engine
