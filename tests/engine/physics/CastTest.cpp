/*
 * Tests the ray, box and circle casts and the circle overlap against boxes, lines, circles and
 * polygons with a hole. The expected distances, normals and points follow from the layout, and
 * some cases repeat it far from the origin, where floats are coarser. Further cases settle what
 * counts as a hit when a cast starts inside or at the edge of a shape, how hits are ordered and
 * filtered, and that neighbouring colliders act as one surface. No case steps the world, so
 * colliders have to be found as soon as they are added or changed.
 */
#include <doctest/doctest.h>

#include <functional>

#include "engine/base/Maths.h"
#include "engine/loop/TestWorld.h"
#include "engine/object/Transform.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/CircleCollider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/PolygonCollider.h"

using namespace engine;

namespace {

// Adds an object with a box collider, turned by the angle in degrees, and returns the collider.
// The size is set in the callback of Add, while the component is being set up.
BoxCollider& AddTurnedBox(Vector2 place, Vector2 size, float angle = 0, int layer = 0) {
    SceneObject& object = SceneObject::Create("Box");
    object.SetLayer(layer);
    object.GetTransform().SetPosition(place);
    object.GetTransform().SetEulerAngles({0, 0, angle});
    return object.Add<BoxCollider>([&](BoxCollider& box) { box.SetSize(size); });
}

} // namespace

TEST_CASE("casts hit at the exact distance, also far out") {
    // The whole layout is shifted by far, and the checks take the shift out again, so one table
    // serves for all three places.
    for (Vector2 far : {Vector2(0, 0), Vector2(1000, -1000), Vector2(-999.7f, 313.3f)}) {
        TestWorld world;
        AddTurnedBox(far + Vector2(5, 0), {2, 2});      // its left side is at 4
        AddTurnedBox(far + Vector2(0, -5), {2, 2}, 45); // its upper corner is at -5 + sqrt(2)
        AddTurnedBox(far + Vector2(-5, 0), {0, 3});     // a line
        SceneObject& ball = SceneObject::Create("Ball");
        ball.GetTransform().SetPosition(far + Vector2(0, 5));
        ball.Add<CircleCollider>([](CircleCollider& circle) { circle.SetRadius(1); });
        SceneObject& ground = SceneObject::Create("Ground"); // an L with a hole
        ground.GetTransform().SetPosition(far + Vector2(20, 0));
        ground.Add<PolygonCollider>([](PolygonCollider& polygon) {
            polygon.SetPaths({{{0, 0}, {0, 4}, {10, 4}, {10, 6}, {-2, 6}, {-2, 0}},
                              {{-1.5f, 1}, {-0.5f, 1}, {-0.5f, 2}, {-1.5f, 2}}});
        });

        struct Case {
            std::string what;
            std::function<CastHit()> cast;
            float distance;
            Vector2 normal, point;
        };
        const auto ray = [&](Vector2 from, Vector2 way, float length) {
            // Copies its values, because the cast runs later from the table, when the parameters
            // of ray are gone. The two helpers below do the same.
            return [=] { return Physics::RayCast(far + from, way, length); };
        };
        const auto box = [&](Vector2 from, Vector2 size, float angle, Vector2 way, float length) {
            return [=] { return Physics::BoxCast(far + from, size, angle, way, length); };
        };
        const auto circle = [&](Vector2 from, float radius, Vector2 way, float length) {
            return [=] { return Physics::CircleCast(far + from, radius, way, length); };
        };
        const float diagonal = std::sqrt(2.0f);
        // The distances are from the start to where the moving shape first touches, so half its
        // extent comes off: the box at a box travels 4 - 0.5 = 3.5. A zero normal marks a cast
        // that should miss. The way's length doesn't matter: {7, 0} still gives a distance of 4.
        // The aslant ray passes x = 4 at y = 1.2, above the box's top at 1. The circle in the L
        // starts in the open corner, which a convex hull would fill.
        const Case cases[] = {
            {"ray at a box", ray({}, {7, 0}, 10), 4, {-1, 0}, {4, 0}},
            {"ray at a line", ray({}, {-1, 0}, 10), 5, {1, 0}, {-5, 0}},
            {"ray at a ball", ray({}, {0, 1}, 10), 4, {0, -1}, {0, 4}},
            {"ray aslant", ray({3, 0.2f}, {1, 1}, 10), 0, {}, {}},
            {"thin box down the ground",
             box({25, 7}, {0.96f, 0.001f}, 0, {0, -1}, 2),
             0.9995f,
             {0, 1},
             {25, 6}},
            {"box at a box", box({}, {1, 1}, 0, {1, 0}, 10), 3.5f, {-1, 0}, {4, 0}},
            {"box at a corner", box({}, {1, 1}, 0, {0, -1}, 10), 4.5f - diagonal, {0, 1}, {0, diagonal - 5}},
            {"turned box", box({}, {1, 1}, 45, {1, 0}, 10), 4 - diagonal / 2, {-1, 0}, {4, 0}},
            {"box at a ball", box({}, {1, 1}, 0, {0, 1}, 10), 3.5f, {0, -1}, {0, 4}},
            {"box past everything", box({0, 2.4f}, {1, 1}, 0, {1, 0}, 10), 0, {}, {}},
            {"circle at a box", circle({}, 0.5f, {1, 0}, 10), 3.5f, {-1, 0}, {4, 0}},
            {"circle at a ball", circle({}, 0.5f, {0, 1}, 10), 3.5f, {0, -1}, {0, 4}},
            {"circle in the corner of the L", circle({25, 2}, 0.5f, {0, 1}, 10), 1.5f, {0, -1}, {25, 4}},
            {"ray into the hole", ray({19, 1.5f}, {1, 0}, 5), 0.5f, {-1, 0}, {19.5f, 1.5f}},
            {"too short", ray({}, {1, 0}, 3.99f), 0, {}, {}},
            {"negative", ray({}, {1, 0}, -10), 0, {}, {}},
        };
        for (const Case& one : cases) {
            INFO(one.what, " at ", far.x);
            const CastHit hit = one.cast();
            CHECK(bool(hit) == (one.normal != Vector2::Zero));
            // Also holds for a miss, which reports a distance of 0.
            CHECK(std::abs(hit.distance - one.distance) < 0.0005f);
            if (!hit) continue;
            CHECK((hit.normal - one.normal).Length() < 0.0005f);
            CHECK((hit.point - far - one.point).Length() < 0.0005f);
        }
    }
}

TEST_CASE("what contains the start is hit at 0, and what is touched when the cast moves into it") {
    TestWorld world;
    const BoxCollider& wall = AddTurnedBox({0, 0}, {2, 2});
    // The last argument leaves out colliders that contain the start.
    const QueryFilter outside(Layers::kAll, true, false);
    const CastHit inside = Physics::RayCast({0.5f, 0.5f}, {0, -3}, 5);
    CHECK(inside.collider == &wall);
    CHECK(inside.distance == 0);
    // Inside there is no surface to take a normal from, so it points against the way, at length 1
    // although the way is 3 long.
    CHECK(inside.normal.y == 1);
    CHECK(inside.point.x == 0.5f);
    CHECK(inside.centroid.y == 0.5f);
    CHECK(!Physics::RayCast({0.5f, 0.5f}, {0, -3}, 5, outside));

    // The box reaches from 1 to 2 and so exactly touches the wall's right side at 1; circle and
    // ray start at the same edge.
    const auto box = [](Vector2 way) { return Physics::BoxCast({1.5f, 0}, {1, 1}, 0, way, 3); };
    const auto circle = [](Vector2 way) { return Physics::CircleCast({1.5f, 0}, 0.5f, way, 3); };
    const auto ray = [](Vector2 way) { return Physics::RayCast({1, 0}, way, 3); };
    for (const std::function<CastHit(Vector2)>& cast :
         {std::function<CastHit(Vector2)>(box), {circle}, {ray}}) {
        CHECK(cast({-1, 0}));
        CHECK(cast({-1, 0}).distance == 0);
        CHECK(cast({-1, 0}).normal.x == 1);
        // Sliding along the wall, moving away and standing still aren't hits as long as the shapes
        // merely touch.
        CHECK(!cast({0, 1}));
        CHECK(!cast({1, 0}));
        CHECK(!cast({0, 0}));
    }
    // The left side is at 1.4 - 0.5 = 0.9, so here the box overlaps the wall by 0.1 instead of
    // touching it.
    CHECK(Physics::BoxCast({1.4f, 0}, {1, 1}, 0, {}, 0.05f)); // without a way: what overlaps the start
    CHECK(Physics::BoxCast({1.4f, 0}, {1, 1}, 0, {1, 0}, 0));
    CHECK(Physics::OverlapCircle({1.4f, 0}, 0.5f).size() == 1);
    CHECK(Physics::OverlapCircle({1.6f, 0}, 0.5f).empty());
}

TEST_CASE("hits come nearest first, then the older one, as far as the filter lets them") {
    TestWorld world;
    // The far box is added first, so sorting by age alone would put it in front.
    BoxCollider& far = AddTurnedBox({6, 0}, {1, 1}, 0, 3);
    BoxCollider& near = AddTurnedBox({3, 0}, {1, 1}, 0, 4);
    // Same place as near and therefore the same distance; being younger, it comes second.
    BoxCollider& twin = AddTurnedBox({3, 0}, {1, 1}, 0, 4);
    AddTurnedBox({1, 0}, {1, 1}, 0, Layers::kIgnoredByQueries);
    twin.SetTrigger(true);
    const auto cast = [](const QueryFilter& filter) {
        std::vector<Collider*> colliders;
        for (const CastHit& hit : Physics::RayCastAll({}, {1, 0}, 10, filter))
            colliders.push_back(hit.collider.Get());
        return colliders;
    };
    CHECK(cast({}) == std::vector<Collider*>{&near, &twin, &far});
    // Again three, but others: the trigger drops out, and the box at 1 comes in because kAll
    // includes the layer that queries otherwise pass over.
    CHECK(cast({Layers::kAll, false}).size() == 3);
    CHECK(cast({Layers::kDefaultQuery, false}) == std::vector<Collider*>{&near, &far});
    CHECK(cast(LayerMask{1u << 3}) == std::vector<Collider*>{&far});
    CHECK(cast(LayerMask{0}).empty());

    CastHit buffer[2];
    // Three boxes are in reach but the buffer holds two; the nearest are kept, in order.
    CHECK(Physics::BoxCastAll({}, {0.5f, 0.5f}, 0, {1, 0}, 10, buffer) == 2);
    CHECK(buffer[1].collider == &twin);
    near.GetTransform().SetPosition({3, 9}); // counts at once
    twin.SetEnabled(false);
    CHECK(cast({}) == std::vector<Collider*>{&far});
}

TEST_CASE("a ray knows that it starts inside a circle") {
    TestWorld world;
    SceneObject::Create("Ball").Add<CircleCollider>([](CircleCollider& circle) { circle.SetRadius(1); });
    // Without a way the normal is zero as well, yet the hit still counts as one.
    for (Vector2 way : {Vector2(1, 0), Vector2(-1, 0), Vector2()}) {
        const CastHit hit = Physics::RayCast({0.5f, 0}, way, 3);
        REQUIRE(hit);
        CHECK(hit.distance == 0);
        CHECK(hit.point == Vector2(0.5f, 0));
        CHECK(hit.normal == -way);
        // With the circle left out, its far side isn't hit from within either.
        CHECK(!Physics::RayCast({0.5f, 0}, way, 3, {Layers::kAll, true, false}));
    }
}

TEST_CASE("ground that is made of several colliders has no seams") {
    for (float x : {0.0f, 700.0f, 2000.0f})
        for (float angle : {0.0f, 5.0f, -20.0f, 45.0f}) {
            TestWorld world;
            const Vector2 seam(x, 0), along(std::cos(angle * kDegToRad), std::sin(angle * kDegToRad));
            const Vector2 up(-along.y, along.x);
            // Each centre lies 5 along the slope from the seam and 1 below the surface, so both
            // tops meet in the seam.
            for (float side : {-5.0f, 5.0f}) AddTurnedBox(seam + along * side - up, {10, 2}, angle);
            // Where the ground rises to the right, the flat box touches it with its right corner
            // first, otherwise with the left one. Shifting the box by this much puts that corner
            // above the same spot as the ray.
            const float toCorner = angle < 0 ? -0.48f : 0.48f; // of the box, the one that touches
            // 61 starts within 0.0012 of the seam on both sides, to catch a hit on the hidden
            // sides between the boxes.
            for (int i = -30; i <= 30; ++i) {
                INFO(angle, " degrees at ", x, " + ", i * 0.00004f);
                const Vector2 above = seam + Vector2(i * 0.00004f, 2);
                for (const CastHit& hit :
                     {Physics::RayCast(above, {0, -1}, 4),
                      Physics::BoxCast(above - Vector2(toCorner, 0), {0.96f, 0.001f}, 0, {0, -1}, 4)}) {
                    // At 45 degrees the offset changes the height by up to 0.0012, and half the
                    // thin box adds 0.0005, which stays within the limit.
                    CHECK(std::abs(hit.distance - 2) < 0.003f);
                    CHECK((hit.normal - up).Length() < 0.001f);
                }
            }
            // Starts one unit before the seam and crosses it; a hit here would be the second box's
            // hidden side.
            if (angle == 0) CHECK(!Physics::RayCast(seam - along, along, 3)); // along the surface
        }
}
