#pragma once

#include "engine/base/Vector.h"

namespace engine {

// A rotation. Euler angles are degrees; they turn about z, then x, then y, and read back as 0 to 360.
struct Quaternion {
    float x = 0, y = 0, z = 0, w = 1;

    static const Quaternion Identity;
    static Quaternion Euler(Vector3 degrees);
    static Quaternion Euler(float x, float y, float z) { return Euler({x, y, z}); }
    static Quaternion AngleAxis(float degrees, Vector3 axis);
    static Quaternion FromTo(Vector3 from, Vector3 to);
    static Quaternion LookRotation(Vector3 forward,
                                   Vector3 up = Vector3::Up); // identity for a zero direction

    Vector3 EulerAngles() const;
    Quaternion Inverse() const; // identity for a zero quaternion
    Quaternion Normalised() const;

    friend Quaternion operator*(Quaternion a, Quaternion b); // turns by b, then by a
    friend Vector3 operator*(Quaternion q, Vector3 v);
    friend bool operator==(Quaternion a, Quaternion b); // the same rotation
};

inline constexpr Quaternion Quaternion::Identity{};

float Dot(Quaternion a, Quaternion b);
float Angle(Quaternion a, Quaternion b);              // degrees, 0 to 180
Quaternion Lerp(Quaternion a, Quaternion b, float t); // normalised; t is clamped to 0..1
Quaternion Slerp(Quaternion a, Quaternion b, float t);
Quaternion LerpUnclamped(Quaternion a, Quaternion b, float t);
Quaternion SlerpUnclamped(Quaternion a, Quaternion b, float t);
Quaternion RotateTowards(Quaternion from, Quaternion to, float degrees);

} // namespace engine
