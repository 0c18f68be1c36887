/*
 * Tests hinge and wheel joints in a stepped world: a hook and ropes whose lengths change, a hinge
 * with limits, a car on springs with a motor, and values that are refused. Ropes are built by
 * AddRope, in which each link but the last carries the hinge to the next one. Joints are changed
 * while the bodies they hold may be asleep, switched off or moved by hand, and must still hold
 * afterwards. A step lasts 0.02 seconds.
 */
#include <doctest/doctest.h>

#include <cmath>

#include "engine/base/Error.h"
#include "engine/loop/TestWorld.h"
#include "engine/physics/CircleCollider.h"
#include "engine/physics/HingeJoint.h"
#include "engine/physics/Physics.h"
#include "engine/physics/WheelJoint.h"
#include "engine/run/Clock.h"
#include "tests/engine/physics/Things.h"

using namespace engine;

namespace {

// Links hang below each other; the first one holds the rope up.
std::vector<RigidBody*> AddRope(Vector2 top, int count, float spacing, float load) {
    std::vector<RigidBody*> links;
    for (int i = 0; i < count; ++i) {
        // A little shorter than the spacing, so that neighbouring links leave a gap of 0.05.
        SceneObject& link = AddBox(top - Vector2(0, i * spacing), {0.2f, spacing - 0.05f});
        links.push_back(&link.Add<RigidBody>([&](RigidBody& body) {
            body.SetType(i == 0 ? BodyType::Kinematic : BodyType::Dynamic);
            if (i == count - 1) body.SetMass(load);
        }));
    }
    // A second loop, because a hinge needs the link below it to exist. The last link gets no
    // hinge.
    for (int i = 0; i + 1 < count; ++i)
        links[i]->Object().Add<HingeJoint>([&](HingeJoint& joint) {
            joint.SetConnectedBody(*links[i + 1]);
            joint.SetAutoConnectedAnchor(false);
            // In the lower link's own space, this is the centre of the link above, so the spacing
            // is the length between two links.
            joint.SetConnectedAnchor({0, spacing});
        });
    return links;
}

} // namespace

TEST_CASE("a hook that is lowered at 6 units a second stays on its line") {
    TestWorld world;
    RigidBody& winch = AddBody({0, 0}, BodyType::Kinematic);
    RigidBody& hook = AddBody({0, -1});
    // The automatic anchor is switched off so that the one given here sets the length of the line.
    HingeJoint& joint = winch.Object().Add<HingeJoint>([&](HingeJoint& hinge) {
        hinge.SetConnectedBody(hook);
        hinge.SetAutoConnectedAnchor(false);
        hinge.SetConnectedAnchor({0, 1});
    });
    world.Step(100); // all sleeps
    // 0.12 in a step of 0.02 seconds makes 6 units a second. The first change has to wake the
    // sleeping hook.
    for (float length = 1; length < 10; length += 0.12f) {
        joint.SetConnectedAnchor({0, length});
        world.Step();
        CHECK(Distance(PlaceOf(hook), {0, -length}) < 0.05f);
    }
}

TEST_CASE("a rope follows as its links are drawn apart, and rides along with its derrick") {
    TestWorld world;
    const std::vector<RigidBody*> links = AddRope({0, 0}, 7, 0.3f, 2);
    world.Step(50);
    float spacing = 0.3f;
    for (; spacing < 1; spacing += 0.02f) {
        for (RigidBody* link : links) {
            link->Object().Get<BoxCollider>()->SetSize({0.2f, spacing - 0.05f});
            // The last link has no hinge of its own.
            if (const auto joint = link->Get<HingeJoint>()) joint->SetConnectedAnchor({0, spacing});
        }
        world.Step();
        // Seven links have six gaps between them, so the load belongs at -6 * spacing.
        CHECK(std::abs(PlaceOf(*links.back()).y + 6 * spacing) < 0.5f);
    }
    links[0]->SetVelocity({1, 0});
    world.Step(400);
    // 400 steps at speed 1 take the top to x = 8; the wide limit leaves room for the load to
    // swing.
    CHECK(std::abs(PlaceOf(*links.back()).x - 8) < 1);
    // The loop has added 0.02 once more after the last spacing it used.
    CHECK(std::abs(Distance(PlaceOf(*links.back()), PlaceOf(*links.front())) - 6 * (spacing - 0.02f)) < 0.1f);
}

TEST_CASE("a heavy load hardly stretches a rope") {
    TestWorld world;
    const std::vector<RigidBody*> links = AddRope({0, 0}, 13, 0.5f, 14);
    world.Step(200);
    // Twelve gaps of 0.5 make 6 units, so a load of 14 may stretch the rope by at most 2.5
    // percent.
    CHECK(std::abs(PlaceOf(*links.back()).y + 6) < 0.15f);
}

TEST_CASE("a limited hinge keeps its zero when it is switched off and on, and counts no full turns") {
    TestWorld world;
    RigidBody& post = AddBody({0, 0}, BodyType::Kinematic);
    RigidBody& plank = AddBody({2, 0});
    plank.Object().Get<BoxCollider>()->SetSize({4, 0.2f});
    HingeJoint& hinge = post.Object().Add<HingeJoint>([&](HingeJoint& joint) {
        joint.SetConnectedBody(plank);
        joint.SetUseLimits(true);
        // Measured from how the two bodies stand to each other at the start. If switching took a
        // new zero from the hanging plank, it could sink by another 30 degrees.
        joint.SetLimits({-30, 30});
    });
    world.Step(200);
    CHECK(std::abs(plank.Rotation() + 30) < 2.1f);
    // The automatic anchor: the post's centre as seen from the plank, whose left end is there.
    CHECK(hinge.ConnectedAnchor().x == doctest::Approx(-2));
    // doctest runs the whole case anew for each subcase, so each starts with a plank that has
    // settled at -30.
    SUBCASE("joint off and on") {
        hinge.SetEnabled(false);
        world.Step(2);
        hinge.SetEnabled(true);
    }
    SUBCASE("body out of the world and back") {
        plank.SetSimulated(false);
        world.Step(2);
        plank.SetSimulated(true);
    }
    SUBCASE("the post is written from 350 to -10 degrees") {
        post.TurnTo(-10);
        world.Step(100);
        // 350 and -10 are the same pose. Taken as a full turn, the jump would break the limits and
        // fling the plank about.
        post.GetTransform().SetEulerAngles({0, 0, 350});
        world.Step();
        post.GetTransform().SetEulerAngles({0, 0, -10});
        world.Step();
        CHECK(std::abs(plank.AngularVelocity()) < 5);
        // Back to 0, because the check below is shared and expects the plank at -30 in the world.
        post.TurnTo(0);
    }
    world.Step(200);
    CHECK(std::abs(plank.Rotation() + 30) < 2.1f);
    hinge.SetConnectedBody({}); // lets go
    world.Step(30);
    // The centre hangs at about -1, and 0.6 seconds of free fall add nearly 1.8.
    CHECK(PlaceOf(plank).y < -2);
}

TEST_CASE("a car stands on its springs and its motor rolls it towards +x") {
    TestWorld world;
    AddBox({0, -1}, {200, 2});
    RigidBody& car = AddBody({0, 1.6f});
    car.Object().Get<BoxCollider>()->SetSize({3, 0.6f});
    car.SetMass(4);
    std::vector<WheelJoint*> joints;
    for (float x : {-1.0f, 1.0f}) {
        SceneObject& wheel = SceneObject::Create("Wheel");
        wheel.GetTransform().SetPosition({x, 0.9f});
        wheel.Add<CircleCollider>();
        RigidBody& body = wheel.Add<RigidBody>();
        // The mount has no body itself; it sits below the car at the wheel's centre, so its joint
        // ties the wheel to the car.
        SceneObject& mount = SceneObject::Create("Mount", &car.Object());
        mount.GetTransform().SetPosition({x, 0.9f});
        joints.push_back(&mount.Add<WheelJoint>([&](WheelJoint& joint) {
            joint.SetConnectedBody(body);
            joint.SetFrequency(4);
        }));
    }
    world.Step(200);
    CHECK(std::abs(PlaceOf(car).x) < 0.05f);
    CHECK(PlaceOf(car).y > 0.9f);
    CHECK(PlaceOf(car).y < 1.25f);
    for (WheelJoint* joint : joints) {
        joint->SetUseMotor(true);
        // Negative is clockwise, which rolls towards +x. One turn a second at a radius of 0.5
        // gives 2 * 3.14 * 0.5 = 3.14 units a second.
        joint->SetMotorSpeed(-360);
        joint->SetMaxTorque(20);
    }
    world.Step(200);
    CHECK(car.Velocity().x == doctest::Approx(3.14).epsilon(0.05));
    car.SetSimulated(false); // the wheels come off, and find their place again
    world.Step(2);
    // The motor isn't set up again, so its settings have to outlast the time without the car's
    // body.
    car.SetSimulated(true);
    world.Step(100);
    CHECK(car.Velocity().x == doctest::Approx(3.14).epsilon(0.05));
}

TEST_CASE("what makes no sense is refused with the object's path and changes nothing") {
    TestWorld world;
    RigidBody& body = AddBody({0, 0});
    HingeJoint& hinge = body.Object().Add<HingeJoint>();
    const float none = std::nanf("");
    CHECK_THROWS_WITH_AS(body.SetMass(0), doctest::Contains("/Box"), Error);
    // NaN makes every ordering comparison false, so a plain test for mass <= 0 would let it
    // through.
    CHECK_THROWS_AS(body.SetMass(none), Error);
    CHECK_THROWS_AS(body.SetVelocity({none, 0}), Error);
    CHECK_THROWS_AS(body.MoveTo({none, 0}), Error);
    CHECK_THROWS_AS(body.AddForce({INFINITY, 0}), Error);
    CHECK_THROWS_AS(hinge.SetLimits({2, 1}), Error);
    // A hinge can't tie a body to itself.
    CHECK_THROWS_AS(hinge.SetConnectedBody(body), Error);
    CHECK(body.Mass() == 1);
    body.GetTransform().SetPosition({none, 0}); // logged; physics goes on from the last place
    world.ExpectError("too far away");
    world.ExpectError("too large or not finite");
    world.Step();
    // A start that isn't a number gives no hit instead of throwing.
    CHECK(!Physics::RayCast({none, 0}, {1, 0}, 1));
}
