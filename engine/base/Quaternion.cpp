/*
 * Implements rotations as quaternions: making them from angles, axes and directions, combining
 * them, and blending between them. Turning vectors, comparing and measuring angles assume unit
 * length, so the functions that build or mix rotations normalise where needed. A quaternion and
 * its negative are the same rotation, which is why several functions look at the sign of a dot
 * product or drop it. Input without a direction, such as a zero axis, gives the identity.
 */
#include "engine/base/Quaternion.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Maths.h"

namespace engine {

Quaternion Quaternion::Euler(Vector3 degrees) {
    // The rightmost factor acts first: about z, then x, then y. EulerAngles undoes exactly this
    // order.
    return AngleAxis(degrees.y, Vector3::Up) * AngleAxis(degrees.x, Vector3::Right) *
           AngleAxis(degrees.z, Vector3::Forward);
}

Quaternion Quaternion::AngleAxis(float degrees, Vector3 axis) {
    const Vector3 unit = axis.Normalised();
    if (unit == Vector3::Zero) return {};
    const float half = degrees * kDegToRad * 0.5f;
    const Vector3 v = unit * std::sin(half);
    return {v.x, v.y, v.z, std::cos(half)};
}

Quaternion Quaternion::FromTo(Vector3 from, Vector3 to) {
    const Vector3 a = from.Normalised(), b = to.Normalised();
    if (a == Vector3::Zero || b == Vector3::Zero) return {};
    Vector3 axis = Cross(a, b).Normalised();
    if (axis == Vector3::Zero) { // the same way, or opposite: half a turn, in the plane about z
        if (Dot(a, b) > 0) return {};
        // A vector with z near 0 is turned about z. Otherwise the part of Up at right angles to a
        // serves as axis; it cannot vanish, as a is then not vertical.
        axis = std::abs(a.z) < 1e-5f ? Vector3::Forward : Vector3::Up - a * a.y;
        return AngleAxis(180, axis);
    }
    // Lengths stay exact where the cosine of a small or nearly straight angle does not.
    const Vector3 sine = axis * (a - b).Length();
    return Quaternion{sine.x, sine.y, sine.z, (a + b).Length()}.Normalised();
}

Quaternion Quaternion::LookRotation(Vector3 forward, Vector3 up) {
    const Vector3 z = forward.Normalised();
    if (z == Vector3::Zero) return {};
    Vector3 x = Cross(up, z).Normalised();
    // Here up is zero or parallel to forward and cannot fix the roll, so the direct turn from
    // Forward is used.
    if (x == Vector3::Zero) return FromTo(Vector3::Forward, z);
    const Vector3 y = Cross(z, x);
    // x, y and z are the columns of a rotation matrix. Each branch below makes s four times one
    // component of the result, chosen so that it is not near 0, since the others are divided by s.
    // Half a turn about y has trace -1 and takes the y branch with s = 4.
    const float trace = x.x + y.y + z.z;
    if (trace > 0) {
        const float s = std::sqrt(trace + 1) * 2;
        return {(y.z - z.y) / s, (z.x - x.z) / s, (x.y - y.x) / s, s / 4};
    }
    if (x.x > y.y && x.x > z.z) {
        const float s = std::sqrt(1 + x.x - y.y - z.z) * 2;
        return {s / 4, (x.y + y.x) / s, (z.x + x.z) / s, (y.z - z.y) / s};
    }
    if (y.y > z.z) {
        const float s = std::sqrt(1 + y.y - x.x - z.z) * 2;
        return {(x.y + y.x) / s, s / 4, (y.z + z.y) / s, (z.x - x.z) / s};
    }
    const float s = std::sqrt(1 + z.z - x.x - y.y) * 2;
    return {(z.x + x.z) / s, (y.z + z.y) / s, s / 4, (x.y - y.x) / s};
}

Vector3 Quaternion::EulerAngles() const {
    // Rounding may carry this beyond 1, where asin gives NaN.
    const float sinX = Clamp(2 * (w * x - y * z), -1, 1);
    Vector3 radians;
    if (std::abs(sinX) > 0.999999f) // straight up or down: z and y turn about the same axis
        radians = {std::copysign(kPi / 2, sinX), 2 * std::atan2(y, w), 0};
    else
        radians = {std::asin(sinX), std::atan2(2 * (x * z + w * y), 1 - 2 * (x * x + y * y)),
                   std::atan2(2 * (x * y + w * z), 1 - 2 * (x * x + z * z))};
    const auto degrees = [](float r) {
        const float d = r * kRadToDeg;
        // Brings angles into 0 to 360: -30 becomes 330, while a tiny negative rounding error
        // becomes 0 instead of almost 360.
        return d < -0.00001f ? d + 360 : std::max(d, 0.0f);
    };
    return {degrees(radians.x), degrees(radians.y), degrees(radians.z)};
}

Quaternion Quaternion::Inverse() const {
    // This is the squared length; dividing the conjugate by it also inverts quaternions that are
    // not of unit length.
    const float length = Dot(*this, *this);
    return length > 0 ? Quaternion{-x / length, -y / length, -z / length, w / length} : Quaternion();
}

Quaternion Quaternion::Normalised() const {
    const float length = std::sqrt(Dot(*this, *this));
    return length > 1e-5f ? Quaternion{x / length, y / length, z / length, w / length} : Quaternion();
}

Quaternion operator*(Quaternion a, Quaternion b) {
    return {a.w * b.x + a.x * b.w + a.y * b.z - a.z * b.y, a.w * b.y + a.y * b.w + a.z * b.x - a.x * b.z,
            a.w * b.z + a.z * b.w + a.x * b.y - a.y * b.x, a.w * b.w - a.x * b.x - a.y * b.y - a.z * b.z};
}

Vector3 operator*(Quaternion q, Vector3 v) {
    const Vector3 axis(q.x, q.y, q.z);
    // Gives the same as q * v * inverse of q for a unit q, with two cross products.
    const Vector3 t = Cross(axis, v) * 2;
    return v + t * q.w + Cross(axis, t);
}

bool operator==(Quaternion a, Quaternion b) { return std::abs(Dot(a, b)) > 0.999999f; }

float Dot(Quaternion a, Quaternion b) { return a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w; }

float Angle(Quaternion a, Quaternion b) {
    const float dot = std::min(std::abs(Dot(a, b)), 1.0f);
    return dot > 0.999999f ? 0 : std::acos(dot) * 2 * kRadToDeg;
}

static Quaternion Mix(Quaternion a, float partOfA, Quaternion b, float partOfB) {
    return Quaternion{a.x * partOfA + b.x * partOfB, a.y * partOfA + b.y * partOfB,
                      a.z * partOfA + b.z * partOfB, a.w * partOfA + b.w * partOfB}
        .Normalised();
}

Quaternion LerpUnclamped(Quaternion a, Quaternion b, float t) {
    // Negating b's share when the dot product is negative makes the blend take the shorter way.
    return Mix(a, 1 - t, b, Dot(a, b) < 0 ? -t : t);
}

Quaternion SlerpUnclamped(Quaternion a, Quaternion b, float t) {
    const float dot = Dot(a, b), side = dot < 0 ? -1.0f : 1.0f;
    const float angle = std::acos(std::min(std::abs(dot), 1.0f));
    // For nearly equal rotations both sines approach 0, and Mix would have almost nothing to
    // normalise.
    if (angle < 0.001f) return LerpUnclamped(a, b, t);
    // The usual division by sin(angle) is left out because Mix normalises the sum.
    return Mix(a, std::sin((1 - t) * angle), b, std::sin(t * angle) * side);
}

Quaternion Lerp(Quaternion a, Quaternion b, float t) { return LerpUnclamped(a, b, Clamp01(t)); }
Quaternion Slerp(Quaternion a, Quaternion b, float t) { return SlerpUnclamped(a, b, Clamp01(t)); }

Quaternion RotateTowards(Quaternion from, Quaternion to, float degrees) {
    const float angle = Angle(from, to);
    // Angle gives 0 for nearly equal rotations, so this both avoids dividing by 0 and lands
    // exactly on the goal. Negative degrees turn away from it.
    return angle == 0 ? to : SlerpUnclamped(from, to, std::min(1.0f, degrees / angle));
}

} // namespace engine
