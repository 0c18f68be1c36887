#pragma once

#include "engine/base/Quaternion.h"
#include "engine/base/Vector.h"

// Single precision; angles in degrees. Interpolations clamp t to 0..1 unless they say otherwise.
namespace engine {

constexpr float kPi = 3.14159265f;
constexpr float kDegToRad = kPi / 180;
constexpr float kRadToDeg = 180 / kPi;

constexpr float Clamp(float v, float low, float high) { return v < low ? low : v > high ? high : v; }
constexpr float Clamp01(float v) { return Clamp(v, 0, 1); }
constexpr float Sign(float v) { return v < 0 ? -1.0f : 1.0f; } // 1 for 0
bool Approximately(float a, float b);                          // equal but for rounding

constexpr float LerpUnclamped(float a, float b, float t) { return a + (b - a) * t; }
constexpr Vector2 LerpUnclamped(Vector2 a, Vector2 b, float t) { return a + (b - a) * t; }
constexpr Vector3 LerpUnclamped(Vector3 a, Vector3 b, float t) { return a + (b - a) * t; }
constexpr float Lerp(float a, float b, float t) { return LerpUnclamped(a, b, Clamp01(t)); }
constexpr Vector2 Lerp(Vector2 a, Vector2 b, float t) { return LerpUnclamped(a, b, Clamp01(t)); }
constexpr Vector3 Lerp(Vector3 a, Vector3 b, float t) { return LerpUnclamped(a, b, Clamp01(t)); }
float InverseLerp(float a, float b, float value); // 0 when a equals b

float Repeat(float t, float length); // 0 up to length
float PingPong(float t, float length);
float DeltaAngle(float from, float to); // the shortest way, -180 to 180
float LerpAngle(float from, float to, float t);
float MoveTowardsAngle(float from, float to, float step);
float MoveTowards(float from, float to, float step);
Vector2 MoveTowards(Vector2 from, Vector2 to, float step);
Vector3 MoveTowards(Vector3 from, Vector3 to, float step);

// Critically damped; "velocity" is kept between calls. A time step of 0 changes nothing.
float SmoothDamp(float from, float to, float& velocity, float smoothTime, float maxSpeed, float dt);
Vector2 SmoothDamp(Vector2 from, Vector2 to, Vector2& velocity, float smoothTime, float maxSpeed, float dt);

float Angle(Vector2 a, Vector2 b); // 0 to 180; 0 when one is zero
float Angle(Vector3 a, Vector3 b);
float SignedAngle(Vector2 a, Vector2 b); // counter-clockwise is positive
float SignedAngle(Vector3 a, Vector3 b, Vector3 axis);
Vector2 Rotate(Vector2 v, float degrees); // counter-clockwise

} // namespace engine
