/*
 * Implements the number, screen, area, step and path helpers, as free functions that keep no state
 * of their own. Conversions to whole numbers go through Cut, which bounds them, and the screen
 * helpers build on two basic ones, a test and a clamp against the screen. Paths come in two kinds:
 * GetPathPoints samples a curve that is only pulled by its inner points, while PathSmooth adds two
 * outer points and lets Interp run through all the given ones.
 */
#include "game/foundation/maths/MathTool.h"

#include <algorithm>
#include <cmath>

#include "engine/geometry/Geometry.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/PolygonCollider.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Screen.h"

namespace game::Util {

template <class T>
static T Cut(float s) {
    // The largest int has no exact float: 2147483647 would round to 2147483648. The negated
    // minimum is a power of two and exact, so comparing with it keeps the cast below in range.
    constexpr float kEnd = -float(std::numeric_limits<T>::min()); // one past the largest
    if (std::isnan(s)) return 0;
    if (s >= kEnd) return std::numeric_limits<T>::max();
    return s < -kEnd ? std::numeric_limits<T>::min() : T(s);
}
int MathTool::toInt(float s) { return Cut<int>(s); }
int64_t MathTool::toLong(float s) { return Cut<int64_t>(s); }

Mlist<Vector2> MathTool::toVector2(const Mlist<Vector3>& s) {
    return s.toList<Vector2>([](Vector3 v) { return Vector2(v); });
}

// Bounds and picks

int MathTool::toExtent(float cpos, const std::vector<float>& vs) {
    // With borders 10, 20, 30: 5 gives 0, 10 gives 1, 25 gives 2, 30 still gives 2 and 31 gives 3.
    // Without borders the answer is 0.
    if (vs.empty() || cpos > vs.back()) return int(vs.size());
    const int above = int(std::ranges::upper_bound(vs, cpos) - vs.begin());
    return std::min(above, int(vs.size()) - 1); // the last border belongs to the interval before it
}

float MathTool::toExtent(const std::vector<float>& v) {
    return v.size() == 2 ? Random::Float(v[0], v[1]) : v.size() == 1 ? v[0] : -1;
}

Vector3 MathTool::toRandRange(Vector3 v) {
    const float x = Random::Float(-v.x, v.x), y = Random::Float(-v.y, v.y);
    return {x, y, Random::Float(-v.z, v.z)};
}

Vector2 MathTool::toRandom(Vector2 vector) {
    const float x = Random::Float(0, vector.x);
    return {x, Random::Float(0, vector.y)};
}

Vector3 MathTool::toRandomInPos(const BoxCollider& box) {
    return Vector3(toRandom(box.Size()) + box.Offset()) + box.GetTransform().Position();
}

// Rounding and digits

float MathTool::toRound(float s, int num) {
    if (num < 1) return s;
    const float power = std::pow(10.0f, float(num));
    // Cuts towards zero, so 1.239 with two decimals becomes 1.23 and -1.239 becomes -1.23.
    return std::trunc(power * s) / power;
}

float MathTool::toRounds(float s, int num) {
    if (num < 0 || num > 15) throw Error("toRounds: decimals outside 0 to 15");
    // Worked out in double, so that scaling by up to 15 decimals does not lose the digits of the
    // float. 0.125 with two decimals is scaled to 12.5, goes to the even 12 and gives 0.12.
    const double power = std::pow(10.0, num);
    return float(std::nearbyint(double(s) * power) / power);
}

Vector3 MathTool::toRounds(Vector3 s, int num) {
    if (s == Vector3::Zero) return {};
    return {toRounds(s.x, num), toRounds(s.y, num), toRounds(s.z, num)};
}

Vector3 MathTool::toRemoveAccuracy(Vector3 s) { return {toRound(s.x, 2), toRound(s.y, 2), toRound(s.z, 2)}; }

static int64_t PowerOfTen(int exponent) {
    int64_t power = 1;
    // Stops at 18, as ten to the 19th no longer fits in 64 bits; an exponent below 1 gives 1.
    for (int i = 0; i < std::min(exponent, 18); ++i) power *= 10;
    return power;
}

int MathTool::Length(int num) {
    int digits = 0;
    for (; num >= 1; num /= 10) ++digits;
    return digits;
}

int MathTool::sub(int num, int str, int len) {
    // The digits to drop on the right. sub(12345, 1, 2) drops 5 - 1 - 2 = 2, which leaves 123, and
    // the remainder by 100 is 23. The second test below catches a negative str.
    const int after = std::max(0, Length(num) - str - len);
    if (len <= 0 || after > Length(num)) return 0;
    return int(num / PowerOfTen(after) % PowerOfTen(len));
}

int MathTool::setSub(int num, int str, int news) {
    const int len = Length(news), after = std::max(0, Length(num) - str - len);
    // Adds the difference at the right decimal place: setSub(12345, 1, 99) adds (99 - 23) * 100 =
    // 7600 and gives 19945. As many digits are replaced as news has, so a news of 0 changes
    // nothing.
    return int(num + (news - sub(num, str, len)) * PowerOfTen(after));
}

// The screen

bool MathTool::toScreenPosIsInScreen(Vector3 v) {
    // With v.z as its own upper bound, the depth test only asks that z is not negative, so a place
    // behind the camera is not on the screen.
    return toIsIn(v, Vector3::Zero, Vector3(Screen::Size(), v.z));
}
bool MathTool::toWorldPosIsInScreen(Vector3 v) {
    const Ref<Camera> camera = Camera::Main();
    return camera && toScreenPosIsInScreen(camera->WorldToScreen(v));
}
// A negative depth is raised to 0 by the same bounds; other depths stay as they are.
Vector3 MathTool::toScreenInPos(Vector3 v) { return toClamp(v, Vector3::Zero, Vector3(Screen::Size(), v.z)); }
Vector3 MathTool::toScreenInWorldPos(Vector3 v) { return Camera::Main()->ScreenToWorld(toScreenInPos(v)); }
Vector3 MathTool::toWorlPosToScreenInPos(Vector3 v) {
    return toScreenInPos(Camera::Main()->WorldToScreen(v));
}
Vector3 MathTool::toWorlPosToScreenInToWorldPos(Vector3 v) {
    return toScreenInWorldPos(Camera::Main()->WorldToScreen(v));
}
Vector3 MathTool::toZPlanePos(const Ray& ray, float z) { return {Vector2(ray.AtDepth(z)), z}; }

// Areas

float MathTool::PolygonArea(const std::vector<Vector2>& vectorPoints) {
    return std::abs(geometry::Area(vectorPoints));
}
float MathTool::toArea(const PolygonCollider& polygon) {
    float area = 0;
    for (const PolygonCollider::Corners& path : polygon.Paths()) area += PolygonArea(path);
    return area;
}
float MathTool::toArea(const BoxCollider& box) { return box.Size().x * box.Size().y; }
float MathTool::CircleArea(float R) { return float(R * 3.141592653589793 * R); }
int MathTool::toMaxInCircle(const BoxCollider& box, float R) {
    // Whole squares are counted along each side: a box of 5 by 3 with R 2 holds 2 * 1.
    return R == 0 ? 0 : toInt(box.Size().x / R) * toInt(box.Size().y / R);
}
int MathTool::toMaxInCircle(const PolygonCollider& polygon, float R) {
    const int count = R == 0 ? 0 : toInt(toArea(polygon) / CircleArea(R));
    // One is taken off as a margin for shapes that circles cannot fill: an area of 10 with R 1
    // gives 3, then 2. A count of 1 is kept.
    return count > 1 ? count - 1 : count;
}

// Steps

float MathTool::toLine(float a, float b, float speed) { return MoveTowards(a, b, std::abs(speed)); }
Vector2 MathTool::toLine(Vector2 m, Vector2 v, float speed) {
    // The speed is split by direction, so the axes move in proportion and the path stays straight:
    // from (0, 0) towards (3, 4), speed 1 moves by (0.6, 0.8). The one-axis form takes the
    // absolute step and stops at the goal.
    const Vector2 step = (v - m).Normalised() * speed;
    return {toLine(m.x, v.x, step.x), toLine(m.y, v.y, step.y)};
}
Vector3 MathTool::toLine(Vector3 m, Vector3 v, float speed, const Callback<void()>& cb) {
    // Already there: returns without the callback, so it is called by the step that arrives and
    // not by later ones.
    if (m == v) return m;
    const Vector3 step = (v - m).Normalised() * speed;
    const Vector3 moved = {toLine(m.x, v.x, step.x), toLine(m.y, v.y, step.y), toLine(m.z, v.z, step.z)};
    if (moved == v) cb();
    return moved;
}

// Paths

// Between neighbours, then between the results, until one place is left.
static Vector3 CurvePoint(std::vector<Vector3> points, float t) {
    for (; points.size() > 1; points.pop_back())
        for (size_t i = 0; i + 1 < points.size(); ++i) points[i] = Lerp(points[i], points[i + 1], t);
    return points[0];
}

static std::vector<Vector3> CurvePoints(const std::vector<Vector3>& controls, int count) {
    if (count < 1) throw Error("GetPathPoints: at least one step is needed");
    std::vector<Vector3> points;
    // Both ends are included: a count of 4 gives t = 0, 0.25, 0.5, 0.75 and 1, five places.
    for (int i = 0; i <= count; ++i) points.push_back(CurvePoint(controls, float(i) / float(count)));
    return points;
}

std::vector<Vector3> MathTool::GetPathPoints(Vector3 startPos, Vector3 endPos, Vector3 centerPos,
                                             int needPointNumber) {
    return CurvePoints({startPos, centerPos, endPos}, needPointNumber);
}

std::vector<Vector3> MathTool::GetPathPoints(Vector3 startPos, Vector3 endPos,
                                             const std::vector<Vector3>& threeCenterPosArr,
                                             int needPointNumber) {
    if (threeCenterPosArr.size() < 3) throw Error("GetPathPoints: three inner points are needed");
    const std::vector<Vector3>& inner = threeCenterPosArr;
    return CurvePoints({startPos, inner[0], inner[1], inner[2], endPos}, needPointNumber);
}

std::vector<Vector3> MathTool::GetPathPoints(const Transform& start, const Transform& end,
                                             const std::vector<Ref<Transform>>& threeCenterPosArr,
                                             int needPointNumber) {
    std::vector<Vector3> inner;
    // Each entry is read, also those after the third, so none of them may be unset.
    for (const Ref<Transform>& transform : threeCenterPosArr) inner.push_back(transform->Position());
    return GetPathPoints(start.Position(), end.Position(), inner, needPointNumber);
}

std::vector<Vector3> MathTool::PathSmooth(const std::vector<Vector3>& path, int SmoothSens) {
    if (path.size() <= 3) return path;
    const std::vector<Vector3> controls = PathControlPointGenerator(path);
    const int count = SmoothSens * int(path.size());
    std::vector<Vector3> smooth;
    // Starts at 1, so the first point itself is not in the result, while the last one is. Four
    // points with SmoothSens 5 give 20 places, at t = 0.05 to 1.
    for (int i = 1; i <= count; ++i) smooth.push_back(Interp(controls, float(i) / float(count)));
    return smooth;
}

std::vector<Vector3> MathTool::PathControlPointGenerator(const std::vector<Vector3>& suppliedPath) {
    const std::vector<Vector3>& path = suppliedPath;
    const size_t count = path.size();
    if (count < 2) throw Error("PathControlPointGenerator: two points are needed");
    // A path whose ends coincide is treated as a loop: the outer points are then the neighbours
    // across the seam, which keeps the bend smooth there. Otherwise the second point is mirrored
    // at the end: 1 and 3 give -1 in front.
    const bool closed = path[0] == path[count - 1];
    std::vector<Vector3> controls = {closed ? path[count - 2] : path[0] * 2 - path[1]};
    controls.insert(controls.end(), path.begin(), path.end());
    controls.push_back(closed ? path[1] : path[count - 1] * 2 - path[count - 2]);
    return controls;
}

Vector3 MathTool::Interp(const std::vector<Vector3>& pts, float t) {
    // Each section lies between the middle two of four successive points, so six points make three
    // sections. The negated comparison also refuses a t that is not a number.
    const int sections = int(pts.size()) - 3;
    if (sections < 1 || !(t >= 0)) throw Error("Interp: too few points, or a place before the first");
    // For six points, t = 0.5 gives 1.5: section 1, halfway. At t = 1 the bound keeps the last
    // section with u = 1, which yields its end point c instead of reading past the list.
    const int k = std::min(toInt(t * float(sections)), sections - 1);
    const float u = t * float(sections) - float(k);
    const Vector3 a = pts[size_t(k)], b = pts[size_t(k) + 1], c = pts[size_t(k) + 2], d = pts[size_t(k) + 3];
    return 0.5f * ((-a + 3 * b - 3 * c + d) * (u * u * u) + (2 * a - 5 * b + 4 * c - d) * (u * u) +
                   (c - a) * u + 2 * b);
}

// Counts the edges to the right of the point. Each one is without its upper end, so a corner counts once.
bool MathTool::IsInPolygon(Vector2 checkPoint, const std::vector<Vector2>& polygonPoints) {
    bool inside = false;
    for (size_t i = 0; i < polygonPoints.size(); ++i) {
        // The first corner is paired with the last one, which closes the outline.
        const Vector2 a = polygonPoints[i], b = polygonPoints[i == 0 ? polygonPoints.size() - 1 : i - 1];
        const Vector2 p = checkPoint - a, edge = b - a;
        const bool rises = a.y <= checkPoint.y && checkPoint.y < b.y;
        const bool falls = b.y <= checkPoint.y && checkPoint.y < a.y;
        // Compares the point with the crossing of the edge at its height, multiplied out to avoid
        // a division. A falling edge has a negative edge.y, which turns the comparison round. A
        // level edge neither rises nor falls and is not counted.
        if ((rises && p.y * edge.x > p.x * edge.y) || (falls && p.y * edge.x < p.x * edge.y))
            inside = !inside;
    }
    return inside;
}

} // namespace game::Util
