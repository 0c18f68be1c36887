#pragma once

#include <array>
#include <vector>

#include "engine/base/Rect.h"

// Cutting shapes into pieces. A point that is no finite number throws Error; shapes without area give
// nothing.
namespace engine::geometry {

using Outline = std::vector<Vector2>;    // closed: the last corner is joined to the first
using Triangle = std::array<Vector2, 3>; // counter-clockwise

struct Shape {
    Outline outline;            // counter-clockwise
    std::vector<Outline> holes; // clockwise
};

// Of the whole convex hull of the points. Doubles are left out; none when all lie on one line.
std::vector<Triangle> Delaunay(const std::vector<Vector2>& points);

// For each point, in order, the part of the rectangle that is nearest to it. Empty for the double of an
// earlier point and for a point whose cell lies outside.
std::vector<Outline> VoronoiCells(const std::vector<Vector2>& points, const Rect& rectangle);

// What lies in both. Outlines may run either way and cross themselves: what they wind around counts.
std::vector<Shape> Intersect(const Outline& a, const Outline& b);

// Any outline, also one that crosses itself, without its holes.
std::vector<Triangle> Triangulate(const Outline& outline, const std::vector<Outline>& holes = {});

// The outline as physics takes it: without corners that lie nearer than 0.005 to the one before or on a
// straight line. Empty when fewer than three stay.
Outline Clean(const Outline& outline);

float Area(const Outline& outline); // negative when it runs clockwise

} // namespace engine::geometry
