/*
 * Checks ways found on a grid between walls given as lines, and the cursor that leads a flyer
 * along them. The flight case joins the parts: FindWay gives the corners, PathCursor a point ahead
 * on them, and the steering functions turn that into a velocity, while the smallest distance to a
 * wall is kept.
 */
#include "engine/navigation/NavGrid.h"

#include <doctest/doctest.h>

#include <algorithm>

#include "engine/base/Maths.h"
#include "engine/navigation/PathCursor.h"
#include "engine/navigation/Steering.h"

using namespace engine;

namespace {

struct Wall {
    Vector2 from, to; // a line

    // Takes the foot of the perpendicular, held between the ends. For the wall from (0, -5) to (0,
    // 1) and the point (3, 2) it would lie at 7/6, so the end (0, 1) counts. A wall must have a
    // length, or this divides by zero.
    float DistanceTo(Vector2 point) const {
        const Vector2 way = to - from;
        return Distance(point, from + way * Clamp01(Dot(point - from, way) / way.LengthSquared()));
    }
};

constexpr float kRadius = 0.5f;

NavGrid GridWith(const std::vector<Wall>& walls) {
    // Moves a circle along the line in hundredths and reports it blocked once a wall is nearer
    // than the radius. The walls are copied, so the function does not depend on the caller's list.
    return NavGrid({{-10, -5}, {20, 10}}, 0.5f, kRadius, [walls](Vector2 from, Vector2 to, float radius) {
        for (float t = 0; t <= 1; t += 0.01f)
            for (const Wall& wall : walls)
                if (wall.DistanceTo(Lerp(from, to, t)) < radius) return false;
        return true;
    });
}

// Follows the way as a flying enemy does, and tells how near it came to the walls and to its goal.
struct Flight {
    float toWall = 1e9f, toGoal = 1e9f;

    Flight(const std::vector<Vector2>& way, const std::vector<Wall>& walls, float speed) {
        PathCursor cursor;
        cursor.SetPath({way.begin(), way.end()});
        Vector2 place = way.front(), velocity;
        const float limit = 2.5f * speed, dt = 0.02f;
        // Gives up after 2000 steps, 40 seconds, so that a stuck flyer fails the check and does
        // not hang the test.
        for (int step = 0; step < 2000 && toGoal > 0.2f; ++step) {
            cursor.MoveToCircle(place, 2);
            const Vector2 offset = Vector2(cursor.Position()) - place;
            const float toEnd = offset.Length() + cursor.RemainingDistance();
            const float slowdown = toEnd < 0.6f ? std::sqrt(toEnd / 0.6f) : 1;
            velocity += AccelerationToReach(offset, offset.Normalised() * speed, velocity, limit, speed) * dt;
            velocity = ClampVelocity(velocity, speed, slowdown);
            place += velocity.Length() * dt > toEnd ? offset : velocity * dt;
            for (const Wall& wall : walls) toWall = std::min(toWall, wall.DistanceTo(place));
            toGoal = Distance(place, way.back());
        }
    }
};

} // namespace

TEST_CASE("a flyer goes round walls to its goal and never touches them") {
    const Wall middle{{0, -5}, {0, 1}};
    const std::vector<std::vector<Wall>> rooms = {
        {middle},
        {{{0, -5}, {0, 2}}, {{0, 2}, {3, 2}}},
        {{{-2, -5}, {-2, 1}}, {{2, 5}, {2, -1}}},
    };
    for (const std::vector<Wall>& walls : rooms)
        for (const float speed : {1.0f, 3.0f, 6.0f}) {
            const std::vector<Vector2> way = GridWith(walls).FindWay({-6, -3}, {6, -3});
            REQUIRE(way.size() > 2);
            const Flight flight(way, walls, speed);
            CHECK(flight.toGoal <= 0.2f);
            CHECK(flight.toWall >= kRadius);
        }
}

TEST_CASE("ways are straight where nothing stands between, and end where there is none") {
    const std::vector<Wall> cage{{{4, 0}, {8, 0}}, {{8, 0}, {8, 4}}, {{8, 4}, {4, 4}}, {{4, 4}, {4, 0}}};
    const NavGrid grid = GridWith(cage);
    CHECK(grid.FindWay({-6.1f, 2}, {1, 1.3f}) == std::vector<Vector2>{{-6.1f, 2}, {1, 1.3f}});
    CHECK(grid.FindWay({1, 1}, {1, 1}) == std::vector<Vector2>{{1, 1}});
    CHECK(grid.FindWay({-6, 2}, {6, 2}).empty());
    // The goal is 0.1 from the wall, too near for a radius of 0.5, so the way must end a little
    // before it.
    const std::vector<Vector2> toWall = grid.FindWay({0, 2}, {3.9f, 2}); // the goal touches the cage
    REQUIRE(toWall.size() == 2);
    CHECK(Distance(toWall.back(), {3.25f, 2}) < 0.3f);
}

TEST_CASE("a cursor follows its path") {
    PathCursor cursor;
    CHECK(!cursor.IsValid());
    cursor.SetPath({{1, 1}, {1, 1}});
    cursor.MoveToCircle({5, 5}, 2);
    CHECK(cursor.Position() == Vector3(1, 1));
    CHECK(cursor.RemainingDistance() == 0);

    // The path is 12 long, with one corner doubled. The cases run in order on one cursor: the
    // third circle also cuts the path at (2, 0), but the cursor keeps its place from the second.
    cursor.SetPath({{0, 0}, {4, 0}, {4, 0}, {4, 4}, {0, 4}});
    const struct {
        Vector3 centre; // of the circle with radius 2
        Vector3 place;
        float remaining;
    } cases[] = {
        {{0, 0}, {2, 0}, 10}, // leaves the circle
        {{3, 0}, {4, std::sqrt(3.0f)}, 8 - std::sqrt(3.0f)},
        {{0, 0}, {4, std::sqrt(3.0f)}, 8 - std::sqrt(3.0f)}, // never back
        {{9, 3}, {4, 3}, 5},                                 // out of reach: the closest place ahead
        {{1, 4}, {0, 4}, 0},                                 // holds the end
    };
    for (const auto& [centre, place, remaining] : cases) {
        cursor.MoveToCircle(centre, 2);
        CHECK(cursor.Position() == place);
        CHECK(cursor.RemainingDistance() == doctest::Approx(remaining));
    }
    // The search starts where the cursor stands, at the end (0, 4). Back along the top the
    // distance falls to 3 at (3, 4) and grows to about 3.16 at the corner (4, 4), so it stops.
    cursor.MoveToClosest({3, 1}); // the right side is nearer, but lies behind a farther corner
    CHECK(cursor.Position() == Vector3(3, 4));
}
