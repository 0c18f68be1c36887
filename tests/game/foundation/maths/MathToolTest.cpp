/*
 * Checks the number and geometry helpers: intervals, rounding, digits, steps towards a goal,
 * smooth paths, polygons and distances. Most cases sit right on a border or use empty or extreme
 * input, because that is where the helpers differ from each other. Nearly all of them are plain
 * calls without a world; only the last case needs scene objects and a collider.
 */
#include "game/foundation/maths/MathTool.h"

#include <doctest/doctest.h>

#include <cmath>

#include "engine/loop/TestWorld.h"
#include "engine/physics/PolygonCollider.h"

using namespace game;
using namespace game::Util;

TEST_CASE("intervals: ends, borders and picks") {
    // For single numbers both ends lie outside, while the vector form below accepts its lower
    // corner.
    CHECK(!MathTool::toIsIn(5, 5, 10));
    CHECK(!MathTool::toIsIn(10.0f, 5, 10));
    CHECK(MathTool::toIsIn({5, 5, 5}, {5, 5, 5}, {10, 10, 10}));
    struct Place {
        float at;
        int interval;
    };
    // A border belongs to the interval above it, as 1 and 2 show, except the last: 3 still counts
    // as interval 2, and only more than 3 gives 3.
    for (const Place place : {Place{0.5f, 0}, {1, 1}, {1.5f, 1}, {2, 2}, {3, 2}, {3.5f, 3}})
        CHECK(MathTool::toExtent(place.at, {1, 2, 3}) == place.interval);
    // Given only a list, toExtent picks one of its values; an empty list gives -1.
    CHECK(MathTool::toExtent({}) == -1);
    CHECK(MathTool::toExtent({4}) == 4);
    // With the bounds the wrong way round the lower one wins: 3 is below 5, so 5 is returned
    // although it exceeds 1.
    CHECK(MathTool::toClamp(3, 5, 1) == 5);
    CHECK(MathTool::toLucky(std::vector<int>{}) == 0);
    CHECK(MathTool::toInt(-3.9f) == -3);
    // A plain cast of a float this large is undefined in C++, so the value is held at the largest
    // int. NaN becomes 0 for the same reason.
    CHECK(MathTool::toInt(1e20f) == 2147483647);
    CHECK(MathTool::toInt(NAN) == 0);
}

TEST_CASE("rounding and the digits of a number") {
    // toRound cuts the remaining digits off towards zero, so 1.239 gives 1.23 and not 1.24.
    CHECK(MathTool::toRound(1.239f, 2) == doctest::Approx(1.23));
    CHECK(MathTool::toRound(-1.239f, 2) == doctest::Approx(-1.23));
    // toRounds takes a half to the even neighbour: 2.5 goes down to 2, 3.5 up to 4.
    CHECK(MathTool::toRounds(2.5f, 0) == 2);
    CHECK(MathTool::toRounds(3.5f, 0) == 4);
    CHECK_THROWS_AS(MathTool::toRounds(1, 16), Error);
    CHECK(MathTool::Length(0) == 0);
    CHECK(MathTool::Length(999999999) == 9);
    // Digits are counted from the left, starting at 0: two digits from position 1 of 12345 are 23.
    CHECK(MathTool::sub(12345, 1, 2) == 23);
    // A length beyond the last digit is cut short, and a length of zero gives 0.
    CHECK(MathTool::sub(5, 0, 3) == 5);
    CHECK(MathTool::sub(5, 0, 0) == 0);
    // The digits 2 and 3 make way for 99, and the others stay: 1, 99, 45.
    CHECK(MathTool::setSub(12345, 1, 99) == 19945);
}

TEST_CASE("a step never passes its goal and reports its arrival once") {
    int arrivals = 0;
    const Callback<void()> count = [&] { ++arrivals; };
    const Vector3 goal(3, 4, 0);
    // The goal is 5 away, so a step of 2.5 leads to the middle.
    Vector3 place = MathTool::toLine(Vector3(), goal, -2.5f, count); // the sign does not matter
    CHECK(place == Vector3(1.5f, 2, 0));
    CHECK(arrivals == 0);
    // The first step of 3 covers the 2.5 that are left and reports the arrival. The other two
    // start at the goal and must stay silent.
    for (int i = 0; i < 3; ++i) place = MathTool::toLine(place, goal, 3, count);
    CHECK(place == goal);
    CHECK(arrivals == 1);
    CHECK(MathTool::toLine(Vector2(0, 0), Vector2(10, 0), 4) == Vector2(4, 0));
}

TEST_CASE("curves and smooth paths go through their ends") {
    const auto arc = MathTool::GetPathPoints({0, 0}, {4, 0}, Vector3(2, 4), 4);
    CHECK(arc.size() == 5);
    // Halfway along, the control point weighs one half and each end a quarter: x = 1 + 1 = 2, y =
    // 2.
    CHECK(arc[2] == Vector3(2, 2));
    CHECK(arc[4] == Vector3(4, 0));
    const std::vector<Vector3> path = {{0, 0}, {1, 1}, {2, 0}, {3, 1}};
    const auto smooth = MathTool::PathSmooth(path, 10);
    // Ten points for each of the four given ones.
    CHECK(smooth.size() == 40);
    CHECK(smooth.back() == path.back());
    // The generator adds a point before the first and after the last. The four given points span
    // three sections, so one third lands on the second of them.
    CHECK(MathTool::Interp(MathTool::PathControlPointGenerator(path), 1 / 3.0f) == path[1]);
    // First and last point are equal, so the path counts as closed. The added points are then
    // taken from across the seam, which keeps the curve smooth there.
    const auto closed = MathTool::PathControlPointGenerator({{0, 0}, {1, 0}, {1, 1}, {0, 0}});
    CHECK(closed.front() == Vector3(1, 1));
    CHECK(closed.back() == Vector3(1, 0));
    CHECK_THROWS_AS(MathTool::GetPathPoints({}, {}, Vector3(), 0), Error);
}

TEST_CASE("points in polygons, areas and the nearest object") {
    TestWorld world;
    const std::vector<Vector2> square = {{0, 0}, {1, 0}, {1, 1}, {0, 1}};
    CHECK(MathTool::IsInPolygon({0.5f, 0.5f}, square));
    // A point on the left edge is inside, one on the right edge is not.
    CHECK(MathTool::IsInPolygon({0, 0.5f}, square));
    CHECK(!MathTool::IsInPolygon({1, 0.5f}, square));
    CHECK(!MathTool::IsInPolygon({0, 0}, {}));
    CHECK(MathTool::PolygonArea(square) == 1);
    PolygonCollider& polygon = SceneObject::Create("Polygon").Add<PolygonCollider>();
    // The count is not simply the area divided by that of a circle: size 2.6 gives 6.76 / π ≈ 2.15
    // but only one circle, size 3.2 gives 3.26 but only two.
    for (const auto& [size, count] :
         {std::pair(1.0f, 0), {2.0f, 1}, {2.6f, 1}, {3.2f, 2}}) { // areas ÷ π: 0, 1, 2, 3
        polygon.SetPaths({{{0, 0}, {size, 0}, {size, size}, {0, size}}});
        CHECK(MathTool::toMaxInCircle(polygon, 1) == count);
    }
    // The depth is ignored and the distance stays squared: 9 + 16 = 25.
    CHECK(MathTool::to2dDis(Vector3(0, 0, 5), Vector3(3, 4, -5)) == 25);
    // This ray runs parallel to the plane and never meets it; its origin is moved onto the plane
    // instead.
    CHECK(MathTool::toZPlanePos({{1, 2, -10}, {1, 0, 0}}, 0) == Vector3(1, 2, 0));

    const Ref<Transform> own = SceneObject::Create("Own").GetTransform();
    Transform &near = SceneObject::Create("Near").GetTransform(),
              &far = SceneObject::Create("Far").GetTransform();
    near.SetPosition({1, 0});
    far.SetPosition({0, 0, 2});
    CHECK(MathTool::toPosMinDis(own, std::vector<Ref<Transform>>{}) == own);
    // The object itself is in the list at distance 0 and must be passed over. Near is 1 away, Far
    // is 2 away in depth.
    CHECK(MathTool::toPosMinDis(own, std::vector<Ref<Transform>>{far, own, near}) == Ref(near));
}
