/*
 * Cuts outlines into cells and triangles and checks by area that nothing is lost, doubled or
 * turned over. Intersect clips cells to an outline, Triangulate fills the pieces, and Clean
 * decides which of them are fit to become colliders. Area is signed, positive for counterclockwise
 * outlines, and the helper functions build on that sign.
 */
#include <doctest/doctest.h>

#include <cmath>
#include <random>

#include "engine/base/Error.h"
#include "engine/geometry/Geometry.h"
#include "engine/loop/TestWorld.h"
#include "engine/physics/PolygonCollider.h"
#include "engine/physics/RigidBody.h"

using namespace engine;
using namespace engine::geometry;

namespace {

struct Sample {
    const char* name;
    Outline outline;
    float area;
};
// An area of -1 means that no fixed number is compared. The star's pieces are still measured
// against its own triangles.
const Sample kSamples[] = {
    {"square", {{0, 0}, {4, 0}, {4, 4}, {0, 4}}, 16},
    {"clockwise, far out", {{700, 704}, {704, 704}, {704, 700}, {700, 700}}, 16},
    {"U", {{0, 0}, {6, 0}, {6, 5}, {4, 5}, {4, 2}, {2, 2}, {2, 5}, {0, 5}}, 24},
    {"star that crosses itself", {{0, 3}, {1.8f, -2.4f}, {-2.9f, 0.9f}, {2.9f, 0.9f}, {-1.8f, -2.4f}}, -1},
};

// Reads the first point unasked, so the outline may not be empty. The second part of the Rect is
// its size, not its far corner.
Rect BoundsOf(const Outline& outline) {
    Vector2 low = outline[0], high = outline[0];
    for (const Vector2 p : outline) {
        low = {std::min(low.x, p.x), std::min(low.y, p.y)};
        high = {std::max(high.x, p.x), std::max(high.y, p.y)};
    }
    return {low, high - low};
}

float Sum(const std::vector<Triangle>& triangles) {
    float area = 0;
    for (const Triangle& t : triangles) {
        // A triangle turned the wrong way would have a negative area and could cancel an overlap
        // in the sum, so each one is checked by itself.
        CHECK(Area({t.begin(), t.end()}) > 0);
        area += Area({t.begin(), t.end()});
    }
    return area;
}

float AreaOf(const Shape& shape) {
    float area = Area(shape.outline);
    // Holes run the other way round than the outline, so their areas are negative and adding them
    // takes them away.
    for (const Outline& hole : shape.holes) area += Area(hole);
    return area;
}

} // namespace

TEST_CASE("the pieces of a cut outline add up to it and become bodies") {
    TestWorld world;
    std::mt19937 random(7);
    for (const Sample& sample : kSamples) {
        CAPTURE(sample.name);
        const float whole = Sum(Triangulate(sample.outline));
        if (sample.area > 0) CHECK(whole == doctest::Approx(sample.area));

        const Rect bounds = BoundsOf(sample.outline);
        // The corners of the outline are among the points. The triangles therefore cover it
        // wholly, as they fill the hull of all points.
        std::vector<Vector2> points = sample.outline;
        for (int i = 0; i < 100; ++i)
            points.emplace_back(std::uniform_real_distribution(bounds.min.x, bounds.Max().x)(random),
                                std::uniform_real_distribution(bounds.min.y, bounds.Max().y)(random));
        std::vector<Outline> cells = VoronoiCells(points, bounds);
        REQUIRE(cells.size() == points.size());
        for (const Triangle& triangle : Delaunay(points))
            cells.emplace_back(triangle.begin(), triangle.end());
        float area = 0;
        for (const Outline& cell : cells)
            for (const Shape& piece : Intersect(cell, sample.outline)) {
                // Clean returns nothing for a piece that is too small or thin for a collider. Such
                // a piece gets no body, but its area still counts.
                if (!Clean(piece.outline).empty()) {
                    SceneObject& fragment = SceneObject::Create("Fragment");
                    fragment.Add<RigidBody>();
                    fragment.Add<PolygonCollider>().SetPaths({piece.outline});
                }
                area += AreaOf(piece);
                CHECK(Sum(Triangulate(piece.outline, piece.holes)) ==
                      doctest::Approx(AreaOf(piece)).epsilon(0.01));
            }
        CHECK(area == doctest::Approx(2 * whole).epsilon(0.001)); // once in cells, once in triangles
        // Lets the physics run once with the new colliders of this sample.
        world.Step();
    }
}

TEST_CASE("holes stay open") {
    const Outline frame = {{0, 0}, {10, 0}, {10, 10}, {0, 10}};
    // The second hole runs clockwise and the others counterclockwise: Triangulate takes both.
    const std::vector<Outline> holes = {
        {{1, 1}, {3, 1}, {3, 3}, {1, 3}}, {{5, 5}, {5, 9}, {9, 9}, {9, 5}}, {{2, 5}, {3, 7}, {1, 7}}};
    const std::vector<Triangle> triangles = Triangulate(frame, holes);
    CHECK(Sum(triangles) == doctest::Approx(100 - 4 - 16 - 2));
    for (const Triangle& t : triangles) {
        const Vector2 middle = (t[0] + t[1] + t[2]) / 3;
        // The right sum alone could hide a triangle in the hole and a gap elsewhere, so the
        // middles are checked against the large hole too.
        CHECK_FALSE(Rect{{5, 5}, {4, 4}}.Contains(middle));
    }
}

TEST_CASE("points on a line, doubles and an even grid") {
    CHECK(Delaunay({{0, 0}, {1, 1}, {2, 2}, {3, 3}}).empty());
    // The doubled point counts once, which leaves three corners and one triangle.
    CHECK(Delaunay({{0, 0}, {1, 0}, {1, 0}, {0, 1}}).size() == 1);
    std::vector<Vector2> grid;
    for (int i = 0; i < 100; ++i) grid.emplace_back(float(i % 10), float(i / 10));
    // The 9 * 9 squares of the grid give two triangles each. The four corners of a square lie on
    // one circle, so either diagonal would do.
    CHECK(Delaunay(grid).size() == 2 * 9 * 9);
    // Cells keep the order of the points, so the double still has its place, with an empty cell.
    CHECK(VoronoiCells({{1, 1}, {1, 1}}, {{0, 0}, {2, 2}})[1].empty());
    CHECK_THROWS_AS(Delaunay({{0, 0}, {NAN, 0}, {1, 1}}), Error);
    CHECK(Intersect({{0, 0}, {1, 0}}, {{0, 0}, {1, 0}, {0, 1}}).empty());
}

TEST_CASE("a clean outline has only corners that physics can take") {
    // (1, 0) lies on a straight edge, and two points are within 0.004 of a corner. Without these
    // three the four corners of the square remain.
    CHECK(Clean({{0, 0}, {1, 0}, {2, 0}, {2, 0.004f}, {2, 2}, {0, 2}, {0, 0.001f}}).size() == 4);
    CHECK(Clean({{0, 0}, {1, 0}, {2, 0}, {1, 0}}).empty());
    CHECK(Clean({{0, 0}, {0.004f, 0}, {0, 0.004f}}).empty());
    Outline circle;
    // Neighbours are about 0.003 apart, closer than the points dropped above. Thinning them out
    // may not eat up the circle, so its area has to stay near pi.
    for (int i = 0; i < 2000; ++i) circle.emplace_back(std::cos(i * 0.00314159f), std::sin(i * 0.00314159f));
    CHECK(std::abs(Area(Clean(circle))) == doctest::Approx(3.14159).epsilon(0.001));
}
