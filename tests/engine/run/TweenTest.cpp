/*
 * Moves, turns and changes values with Tween, one frame at a time, and compares them with numbers
 * worked out by hand. Box supplies an object and its Transform. Creating a tween writes nothing
 * yet: the start value is read at the first update, time is scaled game time unless InRealTime is
 * asked for, and progress is linear where no ease is set.
 */
#include <doctest/doctest.h>

#include "engine/loop/TestWorld.h"
#include "engine/run/Clock.h"
#include "engine/run/Tween.h"
#include "engine/type/Enum.h"

using namespace engine;

namespace {

struct Box {
    // Stands before place, because members are set up in the order of their declaration and place
    // needs the object.
    SceneObject& object = SceneObject::Create("Box");
    Transform& place = object.GetTransform();
    float X() const { return place.Position().x; }
};

} // namespace

TEST_CASE("a tween starts from what it finds at its first update and ends exactly at its goal") {
    TestWorld world;
    Box box;
    int ends = 0;
    const Vector3 goal(5.1f, 700.3f);
    const Tween tween = Tween::Move(box.place, goal, 0.1f).OnEnd([&] { ++ends; });
    // Moved after the tween was made, so the start is x = 1; one of 5 frames then gives 1 + 4.1 *
    // 0.2 = 1.82.
    box.place.SetPosition({1, 700.3f});
    world.Step();
    CHECK(box.X() == doctest::Approx(1.82f));
    world.Step(3);
    CHECK(ends == 0);
    world.Step();
    // Compared without Approx: the end has to be the goal itself, not a sum that comes close.
    CHECK(box.place.Position().x == goal.x);
    CHECK(box.place.Position().y == goal.y);
    CHECK(ends == 1);
    CHECK(!tween.IsPlaying());
}

TEST_CASE("a tween of 0 s ends at the next update, not inside the call, also while time stands still") {
    TestWorld world;
    Box box;
    Clock::SetTimeScale(0);
    int ends = 0;
    Tween::Move(box.place, {3, 0}, 0).OnEnd([&] { ++ends; });
    const Tween slow = Tween::Move(box.place, &Vector3::y, 3, 1);
    const Tween real = Tween::Scale(box.place, {3, 3, 3}, 0.04f).InRealTime();
    CHECK(ends == 0);
    world.Step();
    CHECK(ends == 1);
    CHECK(box.X() == 3);
    world.Step(5);
    CHECK(slow.IsPlaying());
    CHECK(box.place.Position().y == 0);
    // InRealTime ignores the scale of 0, so its 0.04 s are over after 2 frames while slow has not
    // moved.
    CHECK(real.IsDone());
}

TEST_CASE("a killed tween leaves all where it is, and one whose target is gone ends silently") {
    TestWorld world;
    Box box;
    bool ended = false;
    const Tween killed = Tween::Move(box.place, {1, 0}, 0.04f).OnEnd([&] { ended = true; });
    world.Step();
    killed.Kill();
    const Tween orphan = Tween::Move(box.place, &Vector3::y, 1, 0.04f).OnEnd([&] { ended = true; });
    box.object.SetActive(false); // it goes on
    world.Step();
    CHECK(box.X() == doctest::Approx(0.5f));
    CHECK(box.place.Position().y == doctest::Approx(0.5f));
    DestroyNow(box.object);
    world.Step(5);
    CHECK(orphan.IsDone());
    // Neither Kill nor the loss of the target calls OnEnd.
    CHECK(!ended);
    Tween().SetEase(Ease::InBack).Play(); // one that never was does nothing
}

TEST_CASE("rotations turn to a goal the shortest way, or by more than a full turn") {
    TestWorld world;
    Box box;
    box.place.SetEulerAngles({0, 0, 340});
    Tween::Rotate(box.place, Quaternion::Euler(0, 0, 30), 0.08f);
    world.Step();
    // From 340 the short way to 30 is 50 degrees forward through 0, and a quarter of it is 12.5;
    // the long way back would give 262.5.
    CHECK(box.place.EulerAngles().z == doctest::Approx(352.5f));
    world.Step(3);
    CHECK(box.place.EulerAngles().z == doctest::Approx(30));

    // 720 degrees in 8 frames are 90 a frame, and the second turn goes on from the first, so 16
    // frames turn by 1440 and end at 30 again.
    Tween::TurnLocal(box.place, {0, 0, 720}, 0.16f).Loop(2, LoopKind::AddUp);
    for (int frame = 1; frame <= 16; ++frame) {
        world.Step();
        CHECK(box.place.EulerAngles().z == doctest::Approx((30 + 90 * frame) % 360));
    }
    world.Step(5);
    CHECK(box.place.EulerAngles().z == doctest::Approx(30));
}

TEST_CASE("turns restart, add up or go to and fro") {
    struct Case {
        LoopKind kind;
        std::vector<float> values; // 2 frames a turn, 3 turns
    };
    // A turn goes from 0 to 2 in 2 frames. The seventh value is one frame past the end and shows
    // where the box stays.
    for (const Case& loop :
         {Case{LoopKind::Restart, {1, 2, 1, 2, 1, 2, 2}}, Case{LoopKind::AddUp, {1, 2, 3, 4, 5, 6, 6}},
          Case{LoopKind::ToAndFro, {1, 2, 1, 0, 1, 2, 2}}}) {
        TestWorld world;
        Box box;
        Tween::Move(box.place, {2, 0}, 0.04f).Loop(3, loop.kind);
        for (const float value : loop.values) {
            world.Step();
            CHECK(box.X() == doctest::Approx(value));
        }
    }
}

TEST_CASE("a sequence bobs for ever, with holds") {
    TestWorld world;
    Box box;
    box.place.SetPosition({0, 5});
    const auto to = [&](float y) { return Tween::MoveLocal(box.place, &Vector3::y, y, 0.04f); };
    const Tween bob =
        Tween::Sequence({to(7), Tween::Hold(0.02f), to(5), Tween::Hold(0.02f)}).Loop(Tween::kEndless);
    // Six frames a turn: two up, one held, two down, one held. 50 turns would bring out a drift.
    for (int turn = 0; turn < 50; ++turn)
        for (const float y : {6, 7, 7, 6, 5, 5}) {
            world.Step();
            REQUIRE(box.place.Position().y == doctest::Approx(y));
        }
    CHECK(bob.IsPlaying());
}

TEST_CASE("a kept tween plays forward and backward") {
    TestWorld world;
    Box lamp;
    float glow = 0.2f;
    const Tween tween = Tween::Value(
                            lamp.object, [&] { return glow; }, [&](float value) { glow = value; }, 1, 0.08f)
                            .Keep();
    tween.Pause();
    world.Step(3);
    CHECK(glow == 0.2f);
    tween.Play();
    world.Step(2);
    // 2 of 4 frames from 0.2 to 1 make 0.6; backward goes down by the same 0.2 a frame and stops
    // at the start.
    CHECK(glow == doctest::Approx(0.6f));
    tween.PlayBackward();
    world.Step();
    CHECK(glow == doctest::Approx(0.4f));
    world.Step(3);
    CHECK(glow == 0.2f);
    CHECK(tween.IsDone());
    tween.Play();
    world.Step(10);
    CHECK(glow == 1);
    glow = 0.5f;
    tween.Play(); // it is there
    world.Step();
    // The tween is at its end already, so Play writes nothing and the value set from outside
    // stays.
    CHECK(glow == 0.5f);
}

TEST_CASE("a tween in the step moves with the steps, not with the frames") {
    TestWorld world;
    Box box;
    world.SetFrameTime(0.01);
    Tween::Move(box.place, {4, 0}, 0.08f).InStep();
    // A step is due in every second frame of 0.01 s, and 4 steps of 0.02 s cover the way, so x
    // grows by 1 every other frame.
    for (const float x : {0, 1, 1, 2, 2, 3, 3, 4}) {
        world.Step();
        CHECK(box.X() == doctest::Approx(x));
    }
}

TEST_CASE("every easing begins at 0, ends at 1 and meets itself turned round in the middle") {
    for (const Ease ease : AllOf<Ease>()) {
        CAPTURE(NameOf(ease));
        CHECK(Eased(ease, 0) == 0);
        CHECK(Eased(ease, 1) == 1);
        CHECK(Eased(ease, 0.001f) == doctest::Approx(0).epsilon(0.05));
        CHECK(Eased(ease, 0.999f) == doctest::Approx(1).epsilon(0.05));
        if (NameOf(ease).starts_with("InOut")) CHECK(Eased(ease, 0.5f) == doctest::Approx(0.5f));
        // Names with InOut begin with In as well, so they are tested here too.
        if (NameOf(ease).starts_with("In")) CHECK(Eased(ease, 0.25f) < 0.25f);
    }
    CHECK(Eased(Ease::OutQuad, 0.5f) == doctest::Approx(0.75f));
    CHECK(Eased(Ease::OutBack, 0.5f) > 1);
    CHECK(Eased(Ease::OutBounce, 0.5f) == doctest::Approx(0.765625f));
}
