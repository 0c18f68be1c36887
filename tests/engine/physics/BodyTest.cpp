/*
 * Tests rigid bodies in a stepped world: falling and resting, being sent, pushed, carried, frozen
 * or destroyed, and being given absurd values. The cases build boxes with the helpers AddBox and
 * AddBody, let the world step, then read places, velocities, contacts or ray hits. A step lasts
 * 0.02 seconds, which the expected numbers rest on. Many cases first step long enough for things
 * to come to rest, because a sleeping body has to notice later changes. Where a case loops over
 * variants, each pass gets a new TestWorld.
 */
#include <doctest/doctest.h>

#include "engine/loop/TestWorld.h"
#include "engine/physics/Physics.h"
#include "engine/run/Clock.h"
#include "tests/engine/physics/Things.h"

using namespace engine;

TEST_CASE("a box falls onto the floor and stays there") {
    TestWorld world;
    AddBox({0, -1}, {20, 2});
    RigidBody& body = AddBody({0, 2});
    world.Step(10);
    // Ten steps are 0.2 seconds of free fall. The box has sunk by about 0.2 of the 1.5 units
    // between its underside and the floor, so it touches nothing yet.
    CHECK(body.Velocity().y == doctest::Approx(-9.81 * 0.2).epsilon(0.001));
    CHECK(!body.Touches(Layers::kAll));
    world.Step(100);
    // The floor's top is at -1 + 2 / 2 = 0, so a box of height 1 rests with its centre at 0.5.
    CHECK(std::abs(PlaceOf(body).y - 0.5f) < 0.02f);
    CHECK(body.Touches(Layers::kAll));
    const Vector2 place = PlaceOf(body);
    world.Step(100);
    CHECK(PlaceOf(body).x == place.x); // asleep
    CHECK(PlaceOf(body).y == place.y);
}

// Whatever happens to a floor, what sleeps on it notices.
TEST_CASE("a floor that is taken away lets the sleeping box fall") {
    struct Case {
        std::string what;
        std::function<void(SceneObject&, Collider&)> takeAway;
    };
    const Case cases[] = {
        {"moved",
         [](SceneObject& floor, Collider&) {
             floor.GetTransform().SetPosition({0, -9});
         }},
        {"parent moved",
         [](SceneObject& floor, Collider&) {
             // The floor itself isn't written to; its collider has to follow the change further
             // up.
             floor.Parent()->GetTransform().SetPosition({99, 0});
         }},
        {"scaled",
         [](SceneObject& floor, Collider&) {
             // The height shrinks from 2 to 0.4 about the centre at -1, so the top drops from 0 to
             // -0.8.
             floor.GetTransform().SetLocalScale({1, 0.2f, 1});
         }},
        {"resized",
         [](SceneObject&, Collider& box) {
             // The top drops to -1 + 0.25 = -0.75, still below the box, which therefore falls a
             // little and lands again.
             static_cast<BoxCollider&>(box).SetSize({0.5f, 0.5f});
         }},
        {"made a trigger", [](SceneObject&, Collider& box) { box.SetTrigger(true); }},
        {"switched off", [](SceneObject&, Collider& box) { box.SetEnabled(false); }},
        {"object off", [](SceneObject& floor, Collider&) { floor.SetActive(false); }},
        {"parent off", [](SceneObject& floor, Collider&) { floor.Parent()->SetActive(false); }},
        {"destroyed", [](SceneObject& floor, Collider&) { Destroy(floor); }},
        {"destroyed now", [](SceneObject& floor, Collider&) { DestroyNow(floor); }},
        {"collider destroyed", [](SceneObject&, Collider& box) { Destroy(box); }},
        {"ignored",
         [](SceneObject&, Collider& box) {
             // The collider stays where it is and solid for others; just this pair stops
             // colliding, which must wake the sleeper too.
             Physics::Ignore(box, SceneObject::Find("Box")->Get<Collider>(), true);
         }},
    };
    for (const bool withBody : {false, true})
        for (const Case& one : cases) {
            INFO(one.what, withBody ? ", a body" : "");
            TestWorld world;
            RigidBody& body = AddBody({0, 0.5f});
            SceneObject& floor = AddBox({0, -1}, {5, 2}, &SceneObject::Create("Parent"));
            // The floor gets another name so that Find("Box") in the last case meets the falling
            // box and not the floor.
            floor.SetName("Floor");
            // Kinematic, so that the floor doesn't fall by itself and the box loses its support
            // through takeAway alone.
            if (withBody) floor.Add<RigidBody>([](RigidBody& b) { b.SetType(BodyType::Kinematic); });
            world.Step(100);
            REQUIRE(std::abs(PlaceOf(body).y - 0.5f) < 0.02f);
            one.takeAway(floor, *floor.Get<Collider>());
            world.Step(30);
            // The limit lies below the 0.48 that still counts as resting, so settling can't pass
            // for falling.
            CHECK(PlaceOf(body).y < 0.45f);
        }
}

TEST_CASE("sent bodies end exactly where they were sent, push what is in the way and keep their velocity") {
    for (BodyType type : {BodyType::Kinematic, BodyType::Dynamic}) {
        TestWorld world;
        RigidBody& ram = AddBody({0, 0}, type);
        RigidBody& pushed = AddBody({1.1f, 0});
        pushed.SetGravityScale(0);
        // Would lift the ram if it were applied, but MoveTo names y = 0 and wins for the step; the
        // velocity itself is left as it is. For the dynamic ram, gravity doesn't show in it
        // either.
        ram.SetVelocity({0, 0.5f});
        for (int i = 1; i <= 20; ++i) {
            ram.MoveTo({i * 0.1f, 0});
            // The new place can be read at once, before the step has carried it out.
            CHECK(PlaceOf(ram).x == i * 0.1f);
            world.Step();
            CHECK(PlaceOf(ram).x == i * 0.1f);
            CHECK(PlaceOf(ram).y == 0);
            CHECK(ram.Velocity().y == 0.5f);
        }
        // The ram ends at 2, so its right side is at 2.5 and the pushed box's centre belongs at 3.
        // The margin of 0.02 allows for a slight overlap.
        CHECK(PlaceOf(pushed).x > 2.98f);
        ram.TurnTo(190);
        // Angles are read back between -180 and 180 here: 190 - 360 = -170.
        CHECK(ram.Rotation() == doctest::Approx(-170));
        world.Step();
        CHECK(ram.Rotation() == doctest::Approx(-170));
    }
}

TEST_CASE("forces act over one step, and not at all while time stands still") {
    TestWorld world;
    RigidBody& body = AddBody({0, 0});
    body.SetGravityScale(0);
    body.SetMass(2);
    body.AddForce({10, 0});
    body.AddForce({10, 0});
    world.Step();
    // Forces add up until the step: 20 / 2 * 0.02 = 0.2.
    CHECK(body.Velocity().x == doctest::Approx(0.2));
    world.Step();
    // The forces are used up by the first step, so the speed doesn't grow further.
    CHECK(body.Velocity().x == doctest::Approx(0.2));
    // The force comes first, then the point: an upward push of 1 with a lever of about 10. It
    // turns the body counterclockwise and leaves the velocity along x alone, which the last check
    // counts on.
    body.AddForceAt({0, 1}, {10, 0});
    world.Step();
    CHECK(body.AngularVelocity() > 1);
    Clock::SetTimeScale(0);
    // If these were stored up, the next step would add 100 * 1000 / 2 * 0.02 = 1000 to the speed.
    for (int i = 0; i < 100; ++i) body.AddForce({1000, 0});
    Clock::SetTimeScale(1);
    world.Step();
    CHECK(body.Velocity().x == doctest::Approx(0.2));
}

// Covers a chain of lift, car, locked and pilot, plus a loose dynamic body below the lift.
// Kinematic bodies ride along with their parent, even through a body that isn't simulated, while a
// simulated dynamic one goes its own way unless a transform is written.
TEST_CASE("what a lift carries rides along, and what nobody moved keeps its place to the bit") {
    TestWorld world;
    RigidBody& lift = AddBody({700.1f, 300.3f}, BodyType::Kinematic);
    RigidBody& car = AddBody({700.77f, 303.1f}, BodyType::Kinematic, &lift.Object());
    RigidBody& locked = AddBody({700.7f, 304}, BodyType::Dynamic, &car.Object());
    locked.SetSimulated(false);
    RigidBody& pilot = AddBody({700.7f, 304.9f}, BodyType::Kinematic, &locked.Object());
    RigidBody& loose = AddBody({720, 300}, BodyType::Dynamic, &lift.Object());
    loose.SetGravityScale(0);
    const Vector2 place = PlaceOf(car);
    world.Step(100);
    // The places can't all be held exactly by a float this far out, so working them out anew from
    // the parent in each step could shift them by a bit.
    CHECK(PlaceOf(car).x == place.x);
    CHECK(PlaceOf(car).y == place.y);
    lift.SetVelocity({0, 1});
    lift.SetAngularVelocity(0);
    world.Step(50);
    // 50 steps at speed 1 are one unit; car and pilot gain the same, and loose gains nothing.
    CHECK(PlaceOf(lift).y == doctest::Approx(301.3));
    CHECK(PlaceOf(car).y == doctest::Approx(304.1));
    CHECK(PlaceOf(pilot).y == doctest::Approx(305.9));
    CHECK(PlaceOf(loose).y == 300);
    // The pilot's collider has come along as well: its top is at 305.9 + 0.5.
    CHECK(Physics::RayCast({700.7f, 310}, {0, -1}, 10).point.y == doctest::Approx(306.4));
    lift.GetTransform().SetPosition({0, 0}); // a write takes everything along
    // Loose keeps its offset from the lift: 720 - 700.1 = 19.9.
    CHECK(PlaceOf(loose).x == doctest::Approx(19.9).epsilon(0.0001));
    world.Step();
    CHECK(PlaceOf(loose).x == doctest::Approx(19.9).epsilon(0.0001));
    // The pilot stands 700.7 - 700.1 = 0.6 to the right of the lift.
    CHECK(Physics::RayCast({0.6f, 9}, {0, -1}, 10).body == &pilot);
}

TEST_CASE("what sleeps on a lift notices when it moves, by its velocity or by writes") {
    for (bool byWrites : {false, true}) {
        TestWorld world;
        RigidBody& lift = AddBody({0, 0}, BodyType::Kinematic);
        RigidBody& box = AddBody({0, 1});
        world.Step(100);
        if (!byWrites) lift.SetVelocity({0, 0.3f}); // slow enough for a body to fall asleep
        for (int i = 1; i <= 100; ++i) {
            // 0.006 a step is the same pace as 0.3 a second, so both ways end at 0.6 after 100
            // steps.
            if (byWrites) lift.GetTransform().SetPosition({0, i * 0.006f});
            world.Step();
        }
        CHECK(PlaceOf(lift).y == doctest::Approx(0.6));
        CHECK(std::abs(PlaceOf(box).y - 1.6f) < 0.03f);
    }
}

TEST_CASE("a frozen body moves by writes only") {
    for (BodyType type : {BodyType::Dynamic, BodyType::Kinematic}) {
        TestWorld world;
        RigidBody& body = AddBody({0, 0}, type);
        RigidBody& weight = AddBody({0.3f, 1.1f});
        // Lands off centre on the body, so it would both push and tilt it if the freeze didn't
        // hold.
        weight.SetMass(50);
        body.SetFreeze(BodyFreeze::All);
        body.SetVelocity({1, 1});
        body.SetAngularVelocity(90);
        world.Step(50);
        CHECK(PlaceOf(body).x == 0);
        CHECK(PlaceOf(body).y == 0);
        CHECK(body.Rotation() == 0);
        CHECK(PlaceOf(weight).y > 0.98f);
        body.GetTransform().SetPosition({5, 0});
        world.Step(50);
        CHECK(PlaceOf(body).x == 5);
        body.SetFreeze(BodyFreeze::Rotation);
        // Set anew after the freeze is loosened; one second at speed 1 leads from 5 to 6. The
        // dynamic body may fall meanwhile, so y isn't checked.
        body.SetVelocity({1, 0});
        world.Step(50);
        CHECK(PlaceOf(body).x == doctest::Approx(6));
        CHECK(body.Rotation() == 0);
    }
}

TEST_CASE("a box that is lifted off the floor and held still touches it no more") {
    TestWorld world;
    AddBox({0, -1}, {20, 2});
    RigidBody& body = AddBody({0, 0.5f});
    world.Step(20);
    REQUIRE(body.Touches(Layers::kAll));
    body.SetFreeze(BodyFreeze::All);
    // The underside is now at 1.5 and the floor's top at 0. The contact from the first 20 steps
    // has to go, although the body is frozen and doesn't move by itself.
    body.MoveTo({0, 2});
    world.Step(2);
    CHECK(!body.Touches(Layers::kAll));
}

TEST_CASE("a collider that loses its body becomes a fixed one") {
    TestWorld world;
    SceneObject& box = AddBody({0, 0}).Object();
    world.Step();
    // The body is still waiting for its end while the object goes off and on, so the collider is
    // set up again next to a body that is about to vanish.
    Destroy(*box.Get<RigidBody>());
    box.SetActive(false);
    box.SetActive(true);
    world.Step(2);
    CHECK(Physics::RayCast({0, 2}, {0, -1}, 4).object == &box);
}

TEST_CASE("a rider who is taken off a destroyed lift still ends with the frame") {
    TestWorld world;
    SceneObject& lift = AddBox({0, 0}, {3, 1});
    const Ref<SceneObject> rider = AddBox({0, 1}, {1, 1}, &lift);
    Destroy(lift);
    // The rider was below the lift when Destroy was called, and that decides; leaving before the
    // frame ends doesn't save it.
    rider->GetTransform().SetParent(nullptr);
    world.Step();
    CHECK(!rider);
}

TEST_CASE("absurd shapes and places are named and left out") {
    TestWorld world;
    world.ExpectError("its collider is too large");
    world.ExpectError("its centre of mass is too far away");
    // 1e20 fits into a float, but its square doesn't, so areas and masses would become infinite.
    AddBody({0, 0}).GetTransform().SetLocalScale({1e20f, 1e20f, 1});
    AddBox({0, -5}, {1e20f, 1});
    AddBody({5, 0}).SetCentreOfMass(Vector2(1e20f, 0));
    world.ExpectError("its place is too far away");
    // Still finite, close to the largest float of about 3.4e38, so a check for infinity alone
    // wouldn't catch it.
    AddBody({-3e38f, 0});
    world.Step(5);
}
