/*
 * Small float vectors passed by value, usable in constant expressions except where a square root
 * is needed. The binary operators of Vector2 and Vector3 mostly take the left side as a copy and
 * apply the compound operator to it. A Vector2 turns into a Vector3 implicitly, while the way back
 * has to be written out because it loses z.
 */
#pragma once

#include <cmath>

namespace engine {

// x right, y up, z away from the viewer. Vectors are equal when they are closer than about 0.00001.
struct Vector2 {
    float x = 0, y = 0;

    constexpr Vector2() = default;
    constexpr Vector2(float x, float y) : x(x), y(y) {}
    // Only declared here, as Vector3 is still incomplete; the body follows below both types.
    explicit constexpr Vector2(const struct Vector3& v); // drops z

    // A class cannot hold constexpr members of its own type before it is complete, so the values
    // follow further down.
    static const Vector2 Zero, One, Right, Left, Up, Down;

    float Length() const { return std::sqrt(LengthSquared()); }
    // Enough for comparing lengths, and saves the root.
    constexpr float LengthSquared() const { return x * x + y * y; }
    Vector2 Normalised() const; // zero for lengths up to 0.00001

    constexpr Vector2 operator-() const { return {-x, -y}; }
    constexpr Vector2& operator+=(Vector2 v) { return *this = {x + v.x, y + v.y}; }
    constexpr Vector2& operator-=(Vector2 v) { return *this = {x - v.x, y - v.y}; }
    constexpr Vector2& operator*=(float f) { return *this = {x * f, y * f}; }
    // The divisor is a copy, so v /= v.x divides both coordinates by the old x.
    constexpr Vector2& operator/=(float f) { return *this = {x / f, y / f}; }
    friend constexpr Vector2 operator+(Vector2 a, Vector2 b) { return a += b; }
    friend constexpr Vector2 operator-(Vector2 a, Vector2 b) { return a -= b; }
    // Works axis by axis, for instance to weight x and y differently; the scalar product is Dot.
    friend constexpr Vector2 operator*(Vector2 a, Vector2 b) { return {a.x * b.x, a.y * b.y}; }
    friend constexpr Vector2 operator*(Vector2 a, float f) { return a *= f; }
    friend constexpr Vector2 operator*(float f, Vector2 a) { return a *= f; }
    friend constexpr Vector2 operator/(Vector2 a, float f) { return a /= f; }
    // Compares squares to avoid the root. The tolerance makes this not transitive: x values of 0,
    // 0.000008 and 0.000016 equal their neighbours, but the first does not equal the last. A
    // vector with NaN does not even equal itself.
    friend constexpr bool operator==(Vector2 a, Vector2 b) {
        return (a - b).LengthSquared() < 9.99999944e-11f;
    }
};

struct Vector3 {
    float x = 0, y = 0, z = 0;

    constexpr Vector3() = default;
    constexpr Vector3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
    // Not explicit, so a Vector2 can be passed where a Vector3 is expected and lies at depth 0.
    constexpr Vector3(Vector2 v, float z = 0)
        : x(v.x), y(v.y), z(z) {} // a place in the plane is one in space

    static const Vector3 Zero, One, Right, Left, Up, Down, Forward, Back;

    float Length() const { return std::sqrt(LengthSquared()); }
    constexpr float LengthSquared() const { return x * x + y * y + z * z; }
    Vector3 Normalised() const; // zero for lengths up to 0.00001

    constexpr Vector3 operator-() const { return {-x, -y, -z}; }
    constexpr Vector3& operator+=(Vector3 v) { return *this = {x + v.x, y + v.y, z + v.z}; }
    constexpr Vector3& operator-=(Vector3 v) { return *this = {x - v.x, y - v.y, z - v.z}; }
    constexpr Vector3& operator*=(float f) { return *this = {x * f, y * f, z * f}; }
    constexpr Vector3& operator/=(float f) { return *this = {x / f, y / f, z / f}; }
    friend constexpr Vector3 operator+(Vector3 a, Vector3 b) { return a += b; }
    friend constexpr Vector3 operator-(Vector3 a, Vector3 b) { return a -= b; }
    friend constexpr Vector3 operator*(Vector3 a, float f) { return a *= f; }
    friend constexpr Vector3 operator*(float f, Vector3 a) { return a *= f; }
    friend constexpr Vector3 operator/(Vector3 a, float f) { return a /= f; }
    friend constexpr bool operator==(Vector3 a, Vector3 b) {
        return (a - b).LengthSquared() < 9.99999944e-11f;
    }
};

// An aggregate without constructors: braces fill it in order, and what they leave out is 0.
struct Vector4 {
    float x = 0, y = 0, z = 0, w = 0;

    friend constexpr Vector4 operator+(Vector4 a, Vector4 b) {
        return {a.x + b.x, a.y + b.y, a.z + b.z, a.w + b.w};
    }
    friend constexpr Vector4 operator-(Vector4 a, Vector4 b) {
        return {a.x - b.x, a.y - b.y, a.z - b.z, a.w - b.w};
    }
    friend constexpr Vector4 operator*(Vector4 a, float f) { return {a.x * f, a.y * f, a.z * f, a.w * f}; }
    friend constexpr bool operator==(Vector4 a, Vector4 b) {
        const Vector4 d = a - b;
        return d.x * d.x + d.y * d.y + d.z * d.z + d.w * d.w < 9.99999944e-11f;
    }
};

constexpr Vector2::Vector2(const Vector3& v) : x(v.x), y(v.y) {}

// Inline, so that all files including this header share one object for each constant.
inline constexpr Vector2 Vector2::Zero{0, 0}, Vector2::One{1, 1}, Vector2::Right{1, 0}, Vector2::Left{-1, 0},
    Vector2::Up{0, 1}, Vector2::Down{0, -1};
inline constexpr Vector3 Vector3::Zero{0, 0, 0}, Vector3::One{1, 1, 1}, Vector3::Right{1, 0, 0},
    Vector3::Left{-1, 0, 0}, Vector3::Up{0, 1, 0}, Vector3::Down{0, -1, 0}, Vector3::Forward{0, 0, 1},
    Vector3::Back{0, 0, -1};

constexpr float Dot(Vector2 a, Vector2 b) { return a.x * b.x + a.y * b.y; }
constexpr float Dot(Vector3 a, Vector3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
// The z of the product in space: positive when b lies counterclockwise from a, with Cross(Right,
// Up) = 1, and 0 when they are parallel.
constexpr float Cross(Vector2 a, Vector2 b) { return a.x * b.y - a.y * b.x; }
// The order matters: Cross(Right, Up) is Forward, Cross(Up, Right) is Back.
constexpr Vector3 Cross(Vector3 a, Vector3 b) {
    return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
}
inline float Distance(Vector2 a, Vector2 b) { return (a - b).Length(); }
inline float Distance(Vector3 a, Vector3 b) { return (a - b).Length(); }

// {3, 4} has length 5 and gives {0.6, 0.8}. The limit keeps a zero vector from becoming NaN, so
// callers have to expect Zero as well as length 1.
inline Vector2 Vector2::Normalised() const {
    const float length = Length();
    return length > 1e-5f ? *this / length : Zero;
}
inline Vector3 Vector3::Normalised() const {
    const float length = Length();
    return length > 1e-5f ? *this / length : Zero;
}

} // namespace engine
