/*
 * Runs whole scenes of bodies and checks where they end up: the same to the bit in two runs,
 * sliding over uneven ground, resting in concave polygons, and shown smoothly between steps.
 * Bodies come from Things.h, polygons from AddPolygon. The interpolation tests set the frame time
 * themselves and count on physics steps of 0.02 s, so that the true place, which physics works
 * with, and the shown one, which the Transform gives, differ by a known amount.
 */
#include <doctest/doctest.h>

#include <cmath>
#include <cstring>

#include "engine/loop/TestWorld.h"
#include "engine/physics/CircleCollider.h"
#include "engine/physics/HingeJoint.h"
#include "engine/physics/Physics.h"
#include "engine/physics/PolygonCollider.h"
#include "engine/run/Clock.h"
#include "engine/run/Tween.h"
#include "tests/engine/physics/Things.h"

using namespace engine;

namespace {

PolygonCollider& AddPolygon(Vector2 place, std::vector<PolygonCollider::Corners> paths) {
    SceneObject& object = SceneObject::Create("Polygon");
    object.GetTransform().SetPosition(place);
    return object.Add<PolygonCollider>([&](PolygonCollider& polygon) { polygon.SetPaths(std::move(paths)); });
}

// Where everything is after a while in which everything happens.
std::vector<Vector3> RunBusyRoom() {
    TestWorld world;
    AddBox({0, -1}, {60, 2});
    std::vector<Ref<RigidBody>> bodies;
    for (int i = 0; i < 80; ++i) {
        // Ten to a row, and i / 10 is a whole number, the row: body 37 starts at x = 7 * 1.1 - 5 =
        // 2.7 and y = 1 + 3 * 1.3 = 4.9.
        bodies.push_back(AddBody({i % 10 * 1.1f - 5, 1 + i / 10 * 1.3f}));
        if (i % 5 == 0) bodies.back()->Object().Add<CircleCollider>();
        // Hangs on the body made just before, so the first hinge joins 6 to 5.
        if (i % 7 == 6)
            bodies.back()->Object().Add<HingeJoint>(
                [&](HingeJoint& hinge) { hinge.SetConnectedBody(bodies[i - 1]); });
    }
    for (int step = 0; step < 200; ++step) {
        bodies[step % 80]->AddForce({float(step % 13) * 10 - 60, 50});
        if (step % 10 == 0) bodies[step % 80]->Object().Get<BoxCollider>()->SetSize({1.1f, 0.9f});
        // Even steps switch a body off and odd ones on: step 34 takes body 34 out, step 51 leaves
        // body 51 in.
        if (step % 17 == 0) bodies[step % 70]->SetSimulated(step % 2);
        // Body 34 hangs on this one by its hinge (34 % 7 is 6), so a joint loses its connected
        // body in the middle of the run.
        if (step == 100) DestroyNow(bodies[33]->Object());
        // Fills the slot again, because step 113 pushes bodies[33] and needs a living one.
        if (step == 100) bodies[33] = AddBody({0, 20});
        world.Step();
    }
    std::vector<Vector3> poses;
    for (const Ref<RigidBody>& body : bodies) poses.push_back(Vector3(PlaceOf(*body), body->Rotation()));
    return poses;
}

} // namespace

TEST_CASE("two runs of a busy room end with the same poses to the bit") {
    const std::vector<Vector3> first = RunBusyRoom(), second = RunBusyRoom();
    // Comparing bytes also tells 0 from -0, which == would take as equal.
    CHECK(std::memcmp(first.data(), second.data(), first.size() * sizeof(Vector3)) == 0);
}

TEST_CASE("a box pushed over a long floor with corners in it never stops or tilts") {
    TestWorld world;
    PolygonCollider::Corners floor{{-10, -3}, {60, -3}};
    // The top runs back from right to left, which closes the outline. It has a corner every 0.7
    // units and rises and falls by at most 0.01.
    for (float x = 60; x >= -10; x -= 0.7f) floor.push_back({x, 0.01f * std::sin(x * 3)});
    AddPolygon({0, 0}, {floor});
    RigidBody& box = AddBody({0, 0.55f});
    world.Step(30);
    for (int i = 0; i < 600 && PlaceOf(box).x < 40; ++i) {
        // Only the speed along the floor is renewed; the vertical one stays with gravity and the
        // contacts.
        box.SetVelocity({4, box.Velocity().y});
        const float before = PlaceOf(box).x;
        world.Step();
        // A speed of 4 makes 0.08 per step, so a box that catches on a corner and loses a quarter
        // of that fails here.
        REQUIRE(PlaceOf(box).x > before + 0.06f);
        REQUIRE(std::abs(box.Rotation()) < 4);
    }
    // The loop may also end by its count, and 600 steps of little more than 0.06 would lead only
    // to about 36.
    CHECK(PlaceOf(box).x >= 40);
}

TEST_CASE("a concave polygon holds things in its notch, fixed or moving, mirrored or not") {
    // A cup with a thick bottom, open to the top; it leans to the right.
    const PolygonCollider::Corners cup{{-2, 0}, {3, 0}, {3, 3}, {2, 3}, {2, 1}, {-1, 1}, {-1, 3}, {-2, 3}};
    for (bool moves : {false, true})
        for (float side : {1.0f, -1.0f}) {
            TestWorld world;
            PolygonCollider& polygon = AddPolygon({0, 0}, {cup});
            // A negative scale also turns the order of the corners round, which the collider has
            // to cope with.
            polygon.GetTransform().SetLocalScale({side, 1, 1});
            if (moves) {
                AddBox({0, -1}, {20, 2});
                polygon.Object().Add<RigidBody>().SetMass(20);
            }
            RigidBody& box = AddBody({1.4f * side, 2});
            world.Step(100);
            // The notch's bottom is at 1 and the box is one unit high, so its centre rests at 1.5.
            CHECK(std::abs(PlaceOf(box).y - 1.5f) < 0.05f);
            CHECK(polygon.Contains({2.5f * side, 2}));
            CHECK(!polygon.Contains({0, 2}));
            // The cup reaches from -2 to 3, so its middle is 0.5 to the side it leans to.
            CHECK(std::abs(polygon.Bounds().Centre().x - 0.5f * side) < 0.05f);
        }
}

TEST_CASE("a polygon without three real corners is empty until it gets better ones") {
    TestWorld world;
    world.ExpectError("Polygon");
    PolygonCollider& polygon = AddPolygon({0, 0}, {{{0, 0}, {1, 0}, {2, 0}}});
    RigidBody& box = AddBody({0, 1});
    world.Step(10);
    CHECK(!Physics::RayCast({-3, 0}, {1, 0}, 2.8f));
    CHECK(PlaceOf(box).y < 0.95f);
    // The new block's top is at -1, so the box, still falling, comes to rest with its centre at
    // -0.5.
    polygon.SetPaths({{{-5, -3}, {5, -3}, {5, -1}, {-5, -1}}});
    world.Step(100);
    CHECK(std::abs(PlaceOf(box).y + 0.5f) < 0.05f);
}

TEST_CASE("an interpolated body is shown between its last two places, and steps start from the true one") {
    TestWorld world;
    RigidBody& body = AddBody({0, 0}, BodyType::Kinematic);
    body.SetInterpolate(true);
    body.SetVelocity({1, 0});
    body.SetAngularVelocity(50);
    world.SetFrameTime(0.005);
    world.Step(8); // two steps: the true place is 0.04
    // Right at a step the picture is a whole step behind, at the place before the last. Two more
    // frames are half a step, which shows 0.03, halfway from 0.02 to 0.04.
    CHECK(PlaceOf(body).x == doctest::Approx(0.02));
    world.Step(2);
    CHECK(PlaceOf(body).x == doctest::Approx(0.03));
    CHECK(body.GetTransform().EulerAngles().z == doctest::Approx(1.5));
    CHECK(body.Rotation() == doctest::Approx(2));
    // Queries use the true place: the box's right side is at 0.04 + 0.5, and 5 - 0.54 is 4.46.
    CHECK(Physics::RayCast({5, 0}, {-1, 0}, 9).distance == doctest::Approx(4.46).epsilon(0.002));
    body.GetTransform().SetPosition({7, 0}); // ends it until the next step
    world.Step();
    CHECK(PlaceOf(body).x == 7);
    world.Step(2);
    // At 0.065 s the step at 0.06 has led from 7 to 7.02, and a quarter of the next one has
    // passed.
    CHECK(PlaceOf(body).x == doctest::Approx(7.005));
}

TEST_CASE(
    "an interpolated body that steps move fast is seen on its way, and one that they put elsewhere isn't") {
    for (const auto& [way, seen] : {std::pair{0.5f, 0.25f}, std::pair{3.0f, 3.0f}}) {
        TestWorld world;
        RigidBody& body = AddBody({0, 0}, BodyType::Kinematic);
        body.SetInterpolate(true);
        // The tween covers its whole way in a single step. Half a unit counts as movement and is
        // shown halfway; three units count as a jump and are shown at the goal at once.
        Tween::Move(body.GetTransform(), {way, 0}, 0.02f).InStep();
        world.SetFrameTime(0.015);
        world.Step(2); // half a step after the first one
        CHECK(PlaceOf(body).x == doctest::Approx(seen));
    }
}

TEST_CASE("an interpolated body whose parent is moved in every frame still gets on by itself") {
    // Shorter than a physics step, equal to it, and longer, so that a frame holds no step, one or
    // several.
    for (const double frameTime : {0.005, 0.02, 0.05}) {
        TestWorld world;
        SceneObject& seat = SceneObject::Create("Seat");
        RigidBody& body = AddBody({0, 0}, BodyType::Dynamic, &seat);
        body.SetInterpolate(true);
        body.SetGravityScale(0);
        body.SetVelocity({1, 0});
        world.SetFrameTime(frameTime);
        for (double time = 0; time < 2; time += frameTime) {
            seat.GetTransform().SetPosition({0, float(time), 0});
            world.Step();
        }
        // Moving the seat writes the body's place from outside in every frame, which must not cost
        // it the way it made by itself. The seat's last height is about one frame short of 2, at
        // most 0.05, which the tolerance allows for.
        CHECK(PlaceOf(body).x == doctest::Approx(2).epsilon(0.03));
        CHECK(PlaceOf(body).y == doctest::Approx(2).epsilon(0.03));
    }
}
