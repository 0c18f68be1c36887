/*
 * Checks the ray casts that spare the caster's own parts, and the switch that keeps two things
 * from colliding. The first case puts several colliders on one line and casts the same ray for
 * different roots; the number of hits shows who was left out. The second case turns the ignoring
 * on and off and asks the collider each time.
 */
#include "game/foundation/objects/Physics2Dt.h"

#include <doctest/doctest.h>

#include "engine/loop/TestWorld.h"
#include "tests/engine/physics/Things.h"

using namespace game;
using namespace game::Util;

TEST_CASE("who casts can leave out what belongs to him, by the bodies") {
    TestWorld world;
    RigidBody& hero = AddBody({0, 0}, BodyType::Kinematic);
    AddBox({1, 0}, {1, 1}, &hero.Object());
    // Standing at 20, the holder is beyond the ray's reach of 10 and has nothing on the line.
    SceneObject& holder = AddBody({20, 0}, BodyType::Kinematic).Object();
    const RigidBody& held = AddBody({3, 0}, BodyType::Kinematic, &hero.Object()); // has a body of its own
    SceneObject& wall = AddBox({6, 0}, {1, 1});
    const auto hits = [&](const Component& root) {
        return Physics2Dt::RaycastAllExcludeChild(root.GetTransform(), {0, 0}, {1, 0}, 10, Layers::kAll);
    };
    // The hero's own collider, its box and the held body below it are all left out, so only the
    // wall remains.
    REQUIRE(hits(hero).size() == 1);
    CHECK(hits(hero)[0].object == &wall);
    // For the held body only itself is left out; the hero above it, the hero's box and the wall
    // are hit.
    CHECK(hits(held).size() == 3);
    // The holder owns none of the things on the line, so all four are hit.
    CHECK(hits(holder.GetTransform()).size() == 4);
    CHECK(!Physics2Dt::Raycast({0, 5}, {1, 0}, 10));
}

TEST_CASE("two things stop colliding until that is taken back") {
    TestWorld world;
    RigidBody& a = AddBody({0, 0});
    RigidBody& b = AddBody({5, 0});
    // Asks anew at each call, so it shows the state after the latest switch.
    const auto ignored = [&] { return a.Get<Collider>()->Ignores(*b.Get<Collider>()); };
    Physics2Dt::toIgnoreCollision2D(a.GetTransform(), b.GetTransform(), true);
    CHECK(ignored());
    Physics2Dt::toIgnoreCollision2D(a.GetTransform(), b.GetTransform(), false);
    CHECK(!ignored());
}

// A number in a mask's place must not pass as the flag for drawing.
static_assert(!std::is_convertible_v<uint32_t, Physics2Dt::DrawFlag>);
