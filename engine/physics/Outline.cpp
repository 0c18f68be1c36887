/*
 * Turns collider shapes between object, body and world coordinates and measures them. A transform
 * becomes a Mapping, which can be expressed in a Pose's own coordinates, and an outline in those
 * coordinates is set into the world with the same pose. Bounds, point test and mass sums then work
 * on an outline in whatever coordinates it has. The last two go through ForEachEdge for all but
 * circles, and the mass sums rely on solid lying left of each edge.
 */
#include "engine/physics/Outline.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Maths.h"
#include "engine/object/Transform.h"

namespace engine::physics {

Pose::Pose(Vector2 position, float angle)
    : position(position), angle(angle), cos(std::cos(angle)), sin(std::sin(angle)) {}

Mapping Mapping::ToWorld(const Transform& transform) {
    const Matrix4& matrix = transform.LocalToWorld();
    const auto column = [&](int i) { return Vector3(matrix.At(0, i), matrix.At(1, i), matrix.At(2, i)); };
    return {Vector2(column(0)), Vector2(column(1)), Vector2(column(3)),
            std::max(column(0).Length(), column(1).Length())};
}

// Turns by the negative angle, undoing Pose::Direction. Only the origin is also shifted, because x
// and y are directions; turning leaves scale as it was.
Mapping Mapping::SeenFrom(const Pose& pose) const {
    const auto turnBack = [&](Vector2 v) {
        return Vector2(pose.cos * v.x + pose.sin * v.y, pose.cos * v.y - pose.sin * v.x);
    };
    return {turnBack(x), turnBack(y), turnBack(origin - pose.position), scale};
}

Outline Outline::Placed(const Pose& pose) const {
    Outline placed = *this;
    placed.block = {pose.ToWorld(block.centre), pose.Direction(block.u), pose.Direction(block.v)};
    for (Path& path : placed.paths)
        for (Vector2& point : path) point = pose.ToWorld(point);
    return placed;
}

Rect Outline::Bounds() const {
    if (kind != Kind::Paths) {
        // A circle has zero half sides and a box zero radius, so one sum serves both. With u = (2,
        // 1) and v = (-1, 2) the reach is (3, 3) and the size (6, 6).
        const Vector2 reach(std::abs(block.u.x) + std::abs(block.v.x) + radius,
                            std::abs(block.u.y) + std::abs(block.v.y) + radius);
        return {block.centre - reach, reach * 2};
    }
    // Needs at least one path, and a corner in the first.
    Vector2 min = paths.front().front(), max = min;
    for (const Path& path : paths)
        for (Vector2 p : path) {
            min = {std::min(min.x, p.x), std::min(min.y, p.y)};
            max = {std::max(max.x, p.x), std::max(max.y, p.y)};
        }
    return {min, max - min};
}

bool Outline::Contains(Vector2 point) const {
    if (kind == Kind::Circle) return (point - block.centre).LengthSquared() <= radius * radius;
    bool inside = false;
    ForEachEdge([&](Vector2 a, Vector2 b) {
        // An end level with the point counts as below it, so a line through a shared corner is not
        // counted twice, and level edges drop out.
        if ((a.y > point.y) == (b.y > point.y)) return;
        // True when the edge crosses to the right of the point, whether it runs up or down.
        // Winding therefore does not matter, and a hole flips the result back.
        if ((Cross(b - a, point - a) > 0) == (b.y > a.y)) inside = !inside;
    });
    return inside;
}

Moments Outline::AreaMoments() const {
    if (kind == Kind::Circle) {
        const float area = kPi * radius * radius;
        return {area, block.centre, area * radius * radius / 2};
    }
    // Sums over the triangles between each edge and one of the corners.
    const Vector2 origin = kind == Kind::Paths ? paths.front().front() : block.centre;
    Moments sum;
    ForEachEdge([&](Vector2 a, Vector2 b) {
        a -= origin;
        b -= origin;
        // Signed: clockwise holes give negative triangles and so are subtracted.
        const float area = Cross(a, b) / 2;
        sum.area += area;
        sum.centre += (a + b) * (area / 3);
        sum.moment += area * (Dot(a, a) + Dot(a, b) + Dot(b, b)) / 6;
    });
    // Guards the division below against outlines without area.
    if (sum.area <= 0) return {0, origin, 0};
    sum.centre /= sum.area;
    // Moves the moment from origin to the centre of mass. A unit square path has 2/3 about its
    // first corner, less 1 * 1/2, which leaves 1/6.
    sum.moment -= sum.area * sum.centre.LengthSquared();
    sum.centre += origin;
    return sum;
}

} // namespace engine::physics
