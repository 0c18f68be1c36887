/*
 * Drives one hero through a HeroOnFoot world and compares what he shows, where he is and how fast
 * he moves with fixed numbers. A case sets the gravity, puts him on the floor and steps the world
 * by hand, at 50 steps to the second, so times are counted in steps. The walking cases feed him
 * keys. The two flying cases make a ZephAIBrain his input, add the states of flight to his state
 * manager and then switch that manager by hand.
 */
#include <doctest/doctest.h>

#include "../../characters/hero/HeroOnFoot.h"
#include "engine/message/Messages.h"
#include "game/ai/ZephAIBrain.h"
#include "game/characters/CharacterData.h"
#include "game/characters/model/ModelController.h"
#include "game/characters/motor/CharacterGraphics.h"
#include "game/characters/states/StateType.h"
#include "game/states/hero/ZephSuspensionStates.h"

namespace game {

using namespace terrain;

// Each limit is tried 0.01 below and 0.01 above: at full gravity 9.99 must leave him alive and
// 10.01 must kill him. A new world for each drop keeps one death from reaching the next.
TEST_CASE("the deadly drop is 10 at full gravity, 15 at half and 48 at none") {
    for (const auto& [gravity, limit] : {std::pair(1.0f, 10.0f), {0.5f, 15.0f}, {0.0f, 48.0f}})
        for (const float more : {-0.01f, 0.01f}) {
            CAPTURE(gravity);
            HeroOnFoot world(gravity);
            world.StandOnFloor();
            world.Drop(limit + more);
            CHECK(world.hero->IsDie() == (more > 0));
        }
}

TEST_CASE("the higher the drop, the longer the landing and the slower he is meanwhile") {
    struct Case {
        float drop, seconds, speed;
        AnimaStateId shows;
    };
    // 1.9 and 2.1 lie on either side of the drop at which a landing begins to hold him.
    for (const Case& one :
         {Case{1.9f, 0, 5, AnimaStateId::InTheAir}, Case{2.1f, 0.5f, 4, AnimaStateId::Ground_1},
          Case{6.1f, 1, 2.5f, AnimaStateId::Ground}}) {
        CAPTURE(one.drop);
        HeroOnFoot world(1);
        world.StandOnFloor();
        world.Drop(one.drop);
        CHECK(world.Shows() == one.shows);
        CHECK(bool(SceneObject::Find("Landing(Clone)")) == (one.seconds > 0));
        world.Press(Key::D);
        const int64_t landed = Clock::StepNumber();
        const int steps = world.RunUntil([&] {
            // 22 steps are 0.44 s, still inside the shorter landing of 25 steps. After the drop of
            // 1.9 he is in Move within a step, so this check is not reached then, and his speed is
            // judged further down.
            if (Clock::StepNumber() == landed + 22)
                CHECK(world.motor->Velocity().x == doctest::Approx(one.speed).epsilon(0.01));
            return world.IsIn(StateType::Move);
        });
        // At 50 steps a second a landing of 0.5 s is 25 steps, so 24 to 26 pass.
        CHECK(std::abs(float(steps) - one.seconds * 50) <= 1);
        world.Step(60);
        CHECK(world.motor->Velocity().x == doctest::Approx(5));
        CHECK(!SceneObject::Find("Landing(Clone)"));
    }
}

TEST_CASE("the hardest landing holds him for 1.5 s, and lets go when he is knocked out of it") {
    HeroOnFoot world(0);
    world.StandOnFloor();
    // Without gravity 21 is well under the deadly 48. The 1.5 s are 75 steps: after 70 he still
    // stands at x = 0 though D is held, and after 80 he walks.
    world.Drop(21);
    world.Press(Key::D);
    world.Step(70);
    CHECK(world.Place().x == 0);
    world.Step(10);
    CHECK(world.IsIn(StateType::Move));

    world.Drop(21);
    // This cuts the landing off before its time is up, so what the landing locked has to be let go
    // on the way out.
    world.hero->FallDown();
    world.hero->BackToIdle();
    CHECK(world.hero->Locks() == Locked::Null);
}

TEST_CASE("at full gravity a jump fails: for a moment he is half as fast and cannot go back") {
    HeroOnFoot world(1);
    world.StandOnFloor();
    world.Tap(Key::Space);
    // A points behind him. Five steps later he has neither moved nor turned.
    world.Press(Key::A);
    world.Step(5);
    CHECK(world.Shows() == AnimaStateId::JumpFail);
    CHECK(world.Place().x == 0);
    CHECK(world.motor->IsFacingRight());
    world.Press(Key::A, false);
    world.Press(Key::D);
    // He now goes forward at 2.5, half of 5, and 40 steps later the full speed is back.
    world.Step(20);
    CHECK(world.motor->Velocity().x == doctest::Approx(2.5f).epsilon(0.01));
    world.Step(40);
    CHECK(world.motor->Velocity().x == doctest::Approx(5));
}

TEST_CASE("a press at the end of a landing at full gravity does not go off when gravity is lowered") {
    HeroOnFoot world(1);
    world.StandOnFloor();
    world.Drop(3);
    world.Step(22);
    // The press comes while he is still landing and is kept until the jump state takes it up.
    // Gravity is lowered 5 steps after that, so a press still remembered would lift him off in the
    // 3 steps that follow.
    world.Tap(Key::Space);
    world.RunUntil([&] { return world.IsIn(StateType::Jump); }, 10);
    world.Step(5);
    Util::GlobalData().SetGravityPercent(0.5f);
    world.Step(3);
    CHECK(world.motor->IsGrounded());
}

TEST_CASE("he leans against a wall, and slides facing downhill") {
    HeroOnFoot world;
    Block({1, 0}, {2, 3});
    // The slope falls from (-13, 6) to (-10, 0), two down for each one to the right, so downhill
    // is right. At x = -12 it is 4 high, and the point (-12, 5) used below lies one above it.
    Ground({{-13, 6}, {-10, 0}});
    world.StandOnFloor();
    world.Press(Key::D);
    world.RunUntil([&] { return world.Shows() == AnimaStateId::PushWall; }, 30);
    CHECK(world.RunUntil([&] { return world.Shows() == AnimaStateId::PushWallLoop; }) == 12);

    world.Press(Key::D, false);
    world.Press(Key::A);
    world.motor->ResetDynamicGroundInfo({-12, 5});
    world.RunUntil([&] { return world.Shows() == AnimaStateId::Sliding; }, 50);
    // A, the key for left, is held, so it is the slope that turns him and not the key.
    CHECK(world.motor->IsFacingRight());
}

TEST_CASE("left alone he passes the time, never twice in the same way") {
    HeroOnFoot world;
    world.StandOnFloor();
    AnimaStateId last = AnimaStateId::Idle;
    for (int i = 0; i < 4; ++i) {
        // He has to stay idle for at least 339 steps, and the wait is given 702: roughly 7 to 14
        // seconds.
        CHECK(world.RunUntil([&] { return world.Shows() != AnimaStateId::Idle; }, 14 * 50 + 2) >=
              7 * 50 - 11);
        // The exchange hands back what he did in the round before and stores the present pastime
        // for the next. In the first round it hands back Idle.
        CHECK(world.Shows() != std::exchange(last, world.Shows()));
        world.RunUntil([&] { return world.Shows() == AnimaStateId::Idle; }, 4 * 50 + 3);
    }
}

TEST_CASE("a flyer takes off, leans into its way, rights itself and comes down at its target") {
    HeroOnFoot world;
    world.StandOnFloor();
    ZephAIBrain& brain = world.hero->Object().Add<ZephAIBrain>();
    world.hero->m_Input = brain;
    world.hero->EnableGraphicRoll(false);
    StateManager& states = *world.hero->m_StateManager;
    states.FinOrAddState<ZephFlyState>(StateType::Fly);
    states.FinOrAddState<ZephWaitGroundingState>(StateType::WaitGrounding)->GetModule();
    // Five to the left and five up make a way at 45 degrees, which the view shows as 360 - 45 =
    // 315.
    brain._target = {-5, 5};
    brain._flyAutoRotate = true;
    brain._flyRotateSpeed = 10;

    states.SwitchState(StateType::Fly);
    CHECK(world.Shows() == AnimaStateId::Takeoff);
    world.Step(150);
    const Transform& view = world.hero->m_ModelController->GetTransform();
    CHECK(view.EulerAngles().z == doctest::Approx(360 - 45).epsilon(0.001));

    // Transform and motor are both moved, so that they agree on where he is.
    world.hero->GetTransform().SetPosition({0, 5});
    world.motor->Teleport({0, 5});
    // The middle of the block is x = 3, so he has to cross three units on his way down, give or
    // take 0.5.
    brain.landTarget = Block({2.9f, -2}, {3.1f, -1});
    brain.landAdjustSpeed = 8;
    states.SwitchState(StateType::WaitGrounding);
    world.RunUntil([&] { return world.IsIn(StateType::Grounding); });
    // This compares exactly, so any rest of the lean would fail it.
    CHECK(view.Right() == Vector3::Right);
    CHECK(std::abs(world.Place().x - 3) < 0.5f);
    CHECK(!brain.landTarget);
}

TEST_CASE("a hovering flyer banks towards its target, feels a head wind only, and rolls level in its time") {
    HeroOnFoot world;
    world.StandOnFloor();
    world.Step(5);
    ZephAIBrain& brain = world.hero->Object().Add<ZephAIBrain>();
    world.hero->m_Input = brain;
    world.hero->EnableGraphicRoll(false);
    StateManager& states = *world.hero->m_StateManager;
    states.FinOrAddState<ZephSuspensionState>(StateType::Suspension);
    states.FinOrAddState<ZephSuspensionFlyState>(StateType::SuspensionFly);
    brain._target = {5, 5};
    brain._flyRotationAngle = 30;
    brain._flyRotateSpeed = 10;
    brain._suspensionRotateSpeedFactor = 2;
    const Transform& view = world.hero->m_ModelController->GetTransform();
    // No step lies between sending and reading, so the wind has to change while the message is
    // being sent.
    const auto windAfter = [&](int phase, float velocity) {
        Messages::Send("MSG_WIND_AREA", phase, velocity);
        return world.hero->Data->WindSpeed.x;
    };

    states.SwitchState(StateType::SuspensionFly);
    CHECK(windAfter(1, 0) == 0);
    // His target lies at positive x. A wind of 10 goes his way and counts for nothing, while -10
    // blows against him and gives 0.6.
    CHECK(windAfter(2, 10) == 0);
    CHECK(windAfter(2, -10) == 0.6f);
    world.Step(50);
    CHECK(world.Shows() == AnimaStateId::WalkBigWindA);
    CHECK(view.EulerAngles().z == doctest::Approx(30).epsilon(0.001));

    states.SwitchState(StateType::Suspension);
    CHECK(windAfter(2, -10) == 0);
    CHECK(!world.hero->IsEnvironment(Environment::Wind));
    // The tolerance is about 0.05 * (1 + 25) = 1.3, so 24 to 26 steps pass: half a second to undo
    // 30 degrees.
    CHECK(world.RunUntil([&] { return view.Right() == Vector3::Right; }) ==
          doctest::Approx(25).epsilon(0.05));
}

} // namespace game
