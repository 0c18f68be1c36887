#pragma once

#include <cstdint>
#include <span>
#include <type_traits>
#include <vector>

#include "engine/base/Error.h"
#include "engine/base/Maths.h"
#include "engine/base/Random.h"
#include "engine/base/Ray.h"
#include "engine/object/Callback.h"
#include "engine/object/Transform.h"
#include "game/foundation/containers/Mlist.h"

namespace engine {
class BoxCollider;
class PolygonCollider;
} // namespace engine

// Small operations on numbers, vectors, places and paths. Where a 2D vector becomes a 3D one its z is 0.
namespace game::Util::MathTool {

template <class T>
concept Number = std::is_arithmetic_v<T>;
template <class T>
concept Enumerator = std::is_enum_v<T>;

// Conversions

// Fractions are cut; what does not fit becomes the nearest that does, and no number becomes 0.
int64_t toLong(float s);
int toInt(float s);
constexpr int toInt(int s) { return s; }
template <Enumerator E>
constexpr int toInt(E e) {
    return int(e);
}
template <Enumerator E>
requires(sizeof(E) == 8) constexpr int64_t toLong(E e) { return int64_t(e); }
constexpr uint32_t toUint(int s) { return uint32_t(s); }
constexpr float toFloat(int s) { return float(s); }
template <Enumerator T>
constexpr T toEnum(int eunm) {
    return T(eunm);
}
template <Number T>
constexpr T toAbs(T s) {
    return s < 0 ? -s : s;
}

constexpr Vector3 toVector3(Vector2 vector) { return vector; }
constexpr Vector2 toVector2(Vector3 s) { return Vector2(s); }
Mlist<Vector2> toVector2(const Mlist<Vector3>& s);

constexpr Vector2 toAddX(Vector2 vector, float x) { return {vector.x + x, vector.y}; }
constexpr Vector2 toAddY(Vector2 vector, float y) { return {vector.x, vector.y + y}; }
constexpr Vector2 toSetX(Vector2 vector, float x) { return {x, vector.y}; }
constexpr Vector2 toSetY(Vector2 vector, float y) { return {vector.x, y}; }
constexpr Vector2 toMulX(Vector2 vector, float x) { return {vector.x * x, vector.y}; }
constexpr Vector2 toMulY(Vector2 vector, float y) { return {vector.x, vector.y * y}; }
constexpr Vector2 Add(Vector3 s, Vector2 add) { return {s.x + add.x, s.y + add.y}; }
constexpr Vector3 Add(Vector3 s, Vector3 add) { return {s.x + add.x, s.y + add.y, s.z}; } // z stays

// Bounds and picks

constexpr bool to2TagIn(int a, int b) { return (a & b) == b; } // all bits of b
template <Number T>
constexpr T toClamp(T v, std::type_identity_t<T> min, std::type_identity_t<T> max) {
    return v < min ? min : v > max ? max : v;
}
constexpr Vector2 toClamp(Vector2 v, Vector2 min, Vector2 max) {
    return {toClamp(v.x, min.x, max.x), toClamp(v.y, min.y, max.y)};
}
constexpr Vector3 toClamp(Vector3 v, Vector3 min, Vector3 max) {
    return {toClamp(v.x, min.x, max.x), toClamp(v.y, min.y, max.y), toClamp(v.z, min.z, max.z)};
}
template <Number T>
constexpr bool toIsIn(T v, std::type_identity_t<T> min, std::type_identity_t<T> max) { // without the ends
    return min < v && v < max;
}
constexpr bool toIsIn(Vector3 v, Vector3 min, Vector3 max) { // with the ends
    return min.x <= v.x && v.x <= max.x && min.y <= v.y && v.y <= max.y && min.z <= v.z && v.z <= max.z;
}
// In which interval of ascending borders: 0 lies before the first one, their count behind the last one.
int toExtent(float cpos, const std::vector<float>& vs);
// Between two entries at random, or the only one; -1 for any other count.
float toExtent(const std::vector<float>& v);
constexpr float toRemoveAccuracy(float s, float acc) { return -acc < s && s < acc ? 0 : s; }

Vector3 toRandRange(Vector3 v); // each between minus and plus its component
Vector2 toRandom(Vector2 vector);
inline float toRand(Vector2 v) { return Random::Float(v.x, v.y); }
Vector3 toRandomInPos(
    const BoxCollider& box); // from the middle of the box up to one size to the right and up
template <class T>
T toLucky(const std::vector<T>& v) { // the default of T when there is nothing to pick
    return v.empty() ? T() : v[size_t(Random::Int(0, int(v.size())))];
}
template <class T>
T toLastOneData(const std::vector<T>& v) {
    return v.empty() ? T() : v.back();
}

// Distances: squared, and without z unless said otherwise

constexpr float to2dDis(Vector2 v) { return v.LengthSquared(); }
constexpr float to2dDis(Vector3 v) { return to2dDis(Vector2(v)); }
constexpr float to2dDis(Vector2 v, Vector2 endpos) { return to2dDis(v - endpos); }
constexpr float to2dDis(Vector3 v, Vector3 endpos) { return to2dDis(v - endpos); }
constexpr float to2dDistanceSquare(Vector3 v, Vector3 endpos) { return to2dDis(v, endpos); }
constexpr bool toPosLTDic(Vector2 pos1, Vector2 pos2, float dic) {
    return (pos1 - pos2).LengthSquared() < dic * dic;
}
constexpr bool toPosLTDic(Vector3 pos1, Vector3 pos2, float dic) { // with z
    return (pos1 - pos2).LengthSquared() < dic * dic;
}
// The place nearest to v, z included, of transforms or other components; v itself when there is no other.
template <class T>
Ref<Transform> toPosMinDis(const Ref<Transform>& v, const std::vector<Ref<T>>& list) {
    Ref<Transform> best = v;
    float least = 2147483648.0f;
    for (const Ref<T>& entry : list) {
        if (!entry || &entry->GetTransform() == v.Get()) continue;
        const float distance = (entry->GetTransform().Position() - v->Position()).LengthSquared();
        if (distance >= least) continue;
        least = distance;
        best = entry->GetTransform();
    }
    return best;
}

// Rounding and digits

float toRound(float s, int num);  // cuts off all but so many decimals; below 1 nothing
float toRounds(float s, int num); // rounds, halves to the even neighbour; 0 to 15 decimals, else an error
Vector3 toRounds(Vector3 s, int num);
Vector3 toRemoveAccuracy(Vector3 s);    // to two decimals
int Length(int num);                    // decimal digits; 0 below 1
int sub(int num, int str, int len);     // sub(12345, 1, 2) is 23
int setSub(int num, int str, int news); // setSub(12345, 1, 99) is 19945

// The main camera's screen: pixels, and z the distance in front of it. All but toWorldPosIsInScreen need one.

bool toScreenPosIsInScreen(Vector3 v);
bool toWorldPosIsInScreen(Vector3 v); // false without a main camera
Vector3 toScreenInPos(Vector3 v);     // pulled onto the screen
Vector3 toScreenInWorldPos(Vector3 v);
Vector3 toWorlPosToScreenInPos(Vector3 v);
Vector3 toWorlPosToScreenInToWorldPos(Vector3 v);
Vector3 toZPlanePos(const Ray& ray, float z); // below or above the ray's origin when it never meets the plane

// Areas

float PolygonArea(const std::vector<Vector2>& vectorPoints);
float toArea(const PolygonCollider& polygon); // holes add to it
float toArea(const BoxCollider& box);
float CircleArea(float R);
int toMaxInCircle(const BoxCollider& box, float R);         // squares of this size
int toMaxInCircle(const PolygonCollider& polygon, float R); // fewer than its area would hold

// Steps towards a goal, never past it, whatever the sign of the speed

float toLine(float a, float b, float speed);
Vector2 toLine(Vector2 m, Vector2 v, float speed);
Vector3 toLine(Vector3 m, Vector3 v, float speed, const Callback<void()>& cb = {}); // called on arrival

// Paths

// needPointNumber + 1 places of the curve that begins at the start, ends at the end and bends to the others:
// one, or the first three of several.
std::vector<Vector3> GetPathPoints(Vector3 startPos, Vector3 endPos, Vector3 centerPos, int needPointNumber);
std::vector<Vector3> GetPathPoints(Vector3 startPos, Vector3 endPos,
                                   const std::vector<Vector3>& threeCenterPosArr, int needPointNumber);
std::vector<Vector3> GetPathPoints(const Transform& start, const Transform& end,
                                   const std::vector<Ref<Transform>>& threeCenterPosArr, int needPointNumber);

// A smooth path through all points, SmoothSens times as many; up to three points come back as they are.
std::vector<Vector3> PathSmooth(const std::vector<Vector3>& path, int SmoothSens);
std::vector<Vector3> PathControlPointGenerator(const std::vector<Vector3>& suppliedPath); // for Interp
Vector3 Interp(const std::vector<Vector3>& pts, float t); // 0: the first supplied point, 1: the last

bool IsInPolygon(Vector2 checkPoint, const std::vector<Vector2>& polygonPoints);

} // namespace game::Util::MathTool
