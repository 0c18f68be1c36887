/*
 * Builds Delaunay triangles and Voronoi cells from loose points, in two separate ways. Delaunay
 * puts the points on a Grid, sorts them and drops doubles; Connect then sweeps over them to a
 * first mesh, which Mesh::Even improves, and the corners go back through the same grid.
 * VoronoiCells uses no mesh: for each point it cuts the rectangle down with KeepNearer, nearest
 * neighbours first, until Reach shows that no further one matters.
 */
#include <algorithm>
#include <cmath>
#include <numeric>

#include "engine/base/Error.h"
#include "engine/geometry/Mesh.h"

namespace engine::geometry {

// Triangles of points in ascending order: each new one sees a part of the hull of those before it.
static Mesh Connect(const std::vector<GridPoint>& points) {
    // Mesh holds on to this vector by reference, so it must outlive the mesh that is returned.
    Mesh mesh(points);
    const int count = int(points.size());
    int first = 2; // the first point beside the line of those before it
    while (first < count && Turn(points[0], points[1], points[first]) == 0) ++first;
    if (first >= count) return mesh;

    const bool left = Turn(points[0], points[1], points[first]) > 0;
    std::vector<int> next(count), previous(count); // around the hull, counter-clockwise
    // With 0, 1, 2 on a line and 3 to its left, this adds the triangles 0, 1, 3 and 1, 2, 3 and
    // the ring 0, 1, 2, 3.
    for (int i = 0; i <= first; ++i) {
        next[i] = (i + 1) % (first + 1);
        previous[next[i]] = i;
        if (i > 0 && i < first) left ? mesh.Add(i - 1, i, first) : mesh.Add(i, i - 1, first);
    }
    // The ring was laid as if the first turn were left; otherwise it runs clockwise and is turned
    // round.
    if (!left) std::swap(next, previous);

    for (int i = first + 1; i < count; ++i) {
        // The point before is the greatest so far and thus on the hull. From there both ways are
        // walked as long as the edges face the new point; corners passed over drop out of the
        // ring.
        int end = i - 1, start = i - 1;
        for (; Turn(points[end], points[next[end]], points[i]) < 0; end = next[end])
            mesh.Add(next[end], end, i);
        for (; Turn(points[previous[start]], points[start], points[i]) < 0; start = previous[start])
            mesh.Add(start, previous[start], i);
        next[start] = previous[end] = i;
        previous[i] = start;
        next[i] = end;
    }
    return mesh;
}

std::vector<Triangle> Delaunay(const std::vector<Vector2>& points) {
    const Grid grid({&points});
    std::vector<GridPoint> places;
    for (const Vector2 point : points) places.push_back(grid(point));
    std::ranges::sort(places);
    places.erase(std::unique(places.begin(), places.end()), places.end());
    if (places.size() < 3) return {};
    Mesh mesh = Connect(places);
    mesh.Even();
    std::vector<Triangle> triangles;
    for (const auto& [a, b, c] : mesh.Triangles())
        triangles.push_back({grid(places[a]), grid(places[b]), grid(places[c])});
    return triangles;
}

// Cuts off what is nearer to "other" than to "own".
static void KeepNearer(Outline& cell, Vector2 own, Vector2 other) {
    const Vector2 way = other - own, middle = (own + other) / 2;
    const auto beyond = [&](Vector2 p) { return Dot(p - middle, way); };
    Outline kept;
    for (size_t i = 0; i < cell.size(); ++i) {
        const Vector2 a = cell[i], b = cell[(i + 1) % cell.size()];
        const float atA = beyond(a), atB = beyond(b);
        if (atA <= 0) kept.push_back(a);
        // With -1 at a and 3 at b the cut lies at -1 / -4, a quarter of the way. A corner right on
        // the line is kept by the test above alone.
        if ((atA < 0 && atB > 0) || (atA > 0 && atB < 0)) kept.push_back(a + (b - a) * (atA / (atA - atB)));
    }
    cell = kept.size() < 3 ? Outline() : std::move(kept);
}

static float Reach(const Outline& cell, Vector2 from) {
    float longest = 0;
    for (const Vector2 corner : cell) longest = std::max(longest, (corner - from).Length());
    return longest;
}

std::vector<Outline> VoronoiCells(const std::vector<Vector2>& points, const Rect& rectangle) {
    const Vector2 low = rectangle.min, high = rectangle.Max();
    const Outline whole = {low, {high.x, low.y}, high, {low.x, high.y}};
    Grid({&points, &whole}); // throws for points that are not finite
    std::vector<Outline> cells;
    std::vector<std::pair<float, size_t>> others(points.size());
    for (size_t own = 0; own < points.size(); ++own) {
        for (size_t i = 0; i < points.size(); ++i) others[i] = {(points[i] - points[own]).Length(), i};
        std::ranges::sort(others);
        Outline cell = whole;
        for (const auto& [distance, other] : others) {
            // The middle line to a point at distance d is d / 2 away: with all corners within 5,
            // one at 11 can't cut anything, nor can those after it.
            if (cell.empty() || distance > 2 * Reach(cell, points[own])) break;
            // Doubles lie at distance 0; the cell goes to the one that came first, and the point
            // itself falls through both tests.
            if (distance > 0)
                KeepNearer(cell, points[own], points[other]);
            else if (other < own)
                cell.clear();
        }
        cells.push_back(std::move(cell));
    }
    return cells;
}

} // namespace engine::geometry
