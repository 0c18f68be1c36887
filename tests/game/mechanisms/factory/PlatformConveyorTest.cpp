/*
 * Steps a small test world with a three-segment conveyor and compares the places of its segments
 * with step counts. The fixture keeps what segment A is told in a list, and its helper both
 * advances the world and reads a place, so the checks in a test build on one another.
 */
#include "game/mechanisms/factory/PlatformConveyor.h"

#include <doctest/doctest.h>

#include "engine/loop/TestWorld.h"
#include "engine/message/Messages.h"
#include "engine/script/ScriptMachine.h"

using namespace game;

namespace conveyor_tests {

// Points at x 0, 4 and 8; a leg takes 50 steps and a stand 25.
struct Loop : TestWorld {
    Loop() : TestWorld("rooms/conveyor_of_three") {
        Messages::AddTo(Find("A"), "MSG_ACTIVATE",
                        Callback<void(bool)>([this](bool on) { heard.push_back(on); }));
        Find<PlatformConveyorRestoreController>("Conveyor").RestoreToSavedStatus(2);
    }
    // Rounds to hundredths so that places can be compared with ==; 0 steps reads a place without
    // moving the world.
    float XAfter(int steps, const char* segment = "A") {
        Step(steps);
        return std::round(Find(segment).GetTransform().Position().x * 100) / 100;
    }

    PlatformConveyor& conveyor = Find<PlatformConveyor>("Conveyor");
    std::vector<bool> heard;
};

TEST_CASE_FIXTURE(Loop, "conveyor: segments go round in step, and each start and stand is told") {
    CHECK(XAfter(60) == 4);
    CHECK(XAfter(0, "C") == 0);
    CHECK(XAfter(75) == 8);
    // Stand at step 50, start at 75, stand at 125: the very first start is not in the list.
    CHECK(heard == std::vector{false, true, false});

    Messages::Send("MSG_ACTIVATE", "Another", true);
    Messages::Send("MSG_ACTIVATE", "PlatformConveyor", false);
    CHECK(XAfter(75) == 0);
    CHECK(heard.size() == 3);

    // After the reset B takes 50 steps to 8, stands for 25 and is 25 steps into the 50 back to 0,
    // hence at 4.
    conveyor.ResetState(); // in a stand
    CHECK(XAfter(100, "B") == 4);
}

TEST_CASE_FIXTURE(Loop, "conveyor: turned round, it goes back to the point that it left, and on from there") {
    SUBCASE("on the way") {
        Step(15);
        conveyor.Backward();
        // 15 steps bring it back to 0, and the other 10 fall in the stand there.
        CHECK(XAfter(25) == 0);
    }
    SUBCASE("in a stand") {
        Step(60);
        conveyor.Backward();
        CHECK(XAfter(75) == 0);
    }
    CHECK(XAfter(75) == 8);
}

TEST_CASE_FIXTURE(Loop, "conveyor: the last ramp wins, and scripts can drive it") {
    conveyor.Resume(0.1f);
    conveyor.Pause(2);
    Step(50);
    CHECK(conveyor.localTimeScale == doctest::Approx(0.5).epsilon(0.05));
    // The ramp gains a quarter a second, so from 0.5 it needs 2 of the 2.1 seconds stepped here.
    conveyor.Resume(4);
    Step(105);
    CHECK(conveyor.localTimeScale == 1);

    ExpectError("Not found PlatformConveyor");
    conveyor.Get<ScriptMachine>()->Send("Go");
    Step(60);
    CHECK(conveyor.localTimeScale == 0.5f);
    CHECK(conveyor.isBackward);
}

} // namespace conveyor_tests
