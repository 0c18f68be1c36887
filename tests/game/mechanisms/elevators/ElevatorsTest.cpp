/*
 * Checks elevators and hoists: how they carry what stands on them, what they report on the way,
 * and how levers, call buttons, saves and scripts set them in motion. Stops are counted from 0 and
 * lie 3 apart where heights are checked. Tests with a Player let the robot take part; those with a
 * bare TestWorld call the elevator itself and step the time, so that they can interrupt a ride at
 * a known moment.
 */
#include <doctest/doctest.h>

#include "engine/animation/Animator.h"
#include "engine/message/Messages.h"
#include "engine/script/ScriptMachine.h"
#include "game/characters/states/StateType.h"
#include "game/frame/GlobalData.h"
#include "game/mechanisms/elevators/Elevator.h"
#include "game/mechanisms/elevators/HandleSwitch.h"
#include "game/mechanisms/elevators/MfElevatorAssistController.h"
#include "tests/journey/PlayerAtConsoles.h"

using namespace game;
using namespace journey;

static Vector2 PlaceOf(const SceneObject& object) { return Vector2(object.GetTransform().Position()); }

TEST_CASE("elevators: two stacked boxes and the robot ride up and down and stay put") {
    for (const int rate : {30, 60}) {
        Player player("stacked_lift", rate);
        const MfElevatorMotor& motor = player.Find<MfElevatorMotor>("Elevator");
        const SceneObject &car = player.Find("/Elevator/Car"), &low = player.Find("Low"),
                          &high = player.Find("High");
        TakeHold(player, "Lever");
        player.Wait(1);
        const auto onBoard = [&] {
            // Places are taken relative to the car as it is drawn, so the ride itself cancels out
            // and what remains is slip.
            const Vector2 shown = PlaceOf(player.Find("/Elevator/Car/Looks"));
            return std::array{PlaceOf(low) - shown, PlaceOf(high) - shown, player.Place() - shown};
        };
        const auto start = onBoard();
        float mostSlip = 0;
        player.AfterFrame = [&](double) {
            // Keeps the worst slip of any frame; the end position alone would hide a shake on the
            // way.
            for (int i = 0; i < 3; ++i) mostSlip = std::max(mostSlip, (onBoard()[i] - start[i]).Length());
        };
        for (const auto& [key, stop] : {std::pair(kUpKey, 2), std::pair(kDownKey, 0)}) {
            player.Hold(key);
            player.Wait({"it is there", [&, stop = stop] { return motor.curPointIndex == stop; }});
            player.Release(key);
            player.Wait(1);
            CHECK(PlaceOf(car).y == doctest::Approx(0.05f + 3 * stop));
        }
        CHECK(mostSlip < 0.03f);
        CHECK(player.IsIn(StateType::Interact));
    }
}

TEST_CASE("elevators: what a ride reports, when it is left alone, sent back, blocked or reset") {
    struct Case {
        std::function<void(Elevator&)> onTheWay;
        const char* reports;
        float height;
    };
    // Each change comes 3 steps into the ride to stop 2, before stop 1 is reached. Letting go of
    // the lever does not end the ride. A call the other way first finishes the leg to 1, while
    // blocking turns back at once; -4 is taken as the lowest stop, 0. Reset and restore stop
    // without an arrival and put the car at 0 and at 3.
    const Case cases[] = {
        {[](Elevator& e) { e.OnSwitch(0); }, "go 1 2 stop", 6},
        {[](Elevator& e) { e.CallSwitch(-4); }, "go 1 0 stop", 0},
        {[](Elevator& e) { e.BlockingMovement(0); }, "go 0 stop", 0},
        {[](Elevator& e) { e.ResetState(); }, "go stop", 0},
        {[](Elevator& e) { e.RestoreToSavedStatus(1); }, "go stop", 3},
    };
    for (const Case& ride : cases) {
        TestWorld world("rooms/wired_lifts");
        Elevator& elevator = world.Find<Elevator>("Elevator");
        std::string reports;
        // The listeners are added before the ride begins, or the go would be missed.
        elevator.move->startMoveAction.Add([&] { reports += "go "; });
        elevator.move->arrivedAction.Add([&](int stop) { reports += std::to_string(stop) + " "; });
        elevator.move->stopMoveAction.Add([&] { reports += "stop"; });
        Messages::SendTo(elevator, "MSG_ACTIVATE_MULTI", 7);
        CHECK((elevator.IsDrag(-1) && !elevator.IsDrag(1)));
        world.Step(3);
        ride.onTheWay(elevator);
        world.Step(100);
        CHECK(reports == ride.reports);
        CHECK(PlaceOf(world.Find("/Elevator/Car")).y == doctest::Approx(ride.height));
    }
}

TEST_CASE("elevators: lamps, gates and call buttons follow the ride") {
    TestWorld world("rooms/wired_lifts");
    // One digit for each part, in the order of the list: 20111 reads 2, 0, 1 for the lamps and 1,
    // 1 for the gates.
    const auto shown = [&] { // three lamps, two gates, the button
        std::string text;
        for (const std::string part : {"Stop0", "Stop1", "Stop2", "LeftGate", "RightGate"})
            text += std::to_string(world.Find<Animator>("/Elevator/Car/Looks/" + part).GetInt("Id"));
        return text + (world.Find("/CallUp/On").IsActive() ? " lit" : " dark");
    };
    Elevator& elevator = world.Find<Elevator>("Elevator");
    world.Step();
    CHECK(shown() == "00000 lit");
    CHECK_FALSE(world.Find("/Elevator/Car/Looks/Stop3").IsActive());
    elevator.CallSwitch(2);
    // Read without a step between: the call changes the signs at once.
    CHECK(shown() == "20111 dark");
    world.RunUntil([&] { return !elevator.move->IsMoving(); });
    CHECK(shown() == "00210 dark");
    elevator.OnSwitch(0); // its lever is let go of
    CHECK(shown() == "00210 dark");
    CHECK(world.Find<ScriptMachine>("Elevator").Get<int>("stop") == 2);
    world.Step(102);
    elevator.ResetState();
    // The signs differ from the first ones in the last digit: after the reset the right gate reads
    // 1.
    CHECK(shown() == "00001 lit");
}

TEST_CASE("elevators: the car crushes who stands below it") {
    Player player("tryout/lifts");
    Elevator& elevator = player.Find<Elevator>("Elevator");
    elevator.CallSwitch(2);
    player.Wait({"it is up", [&] { return !elevator.move->IsMoving(); }});
    player.WalkTo("Elevator");
    player.MayDie();
    elevator.CallSwitch(0);
    player.Wait({"he is crushed", [&] { return player.Robot().IsDie(); }}, 3);
}

TEST_CASE("elevators: one begins at its checkpoint's floor, once") {
    TestWorld world("rooms/wired_lifts");
    // Set before the message that moves the elevator to its floor, here stop 1.
    Util::GlobalData().CurCheckPoint = 100302;
    Messages::Send("MSG_SCENE_INIT");
    Elevator& elevator = world.Find<Elevator>("ByCheckPoint");
    CHECK(elevator.move->curPointIndex == 1);
    elevator.ResetState();
    // A second message after a reset must not move it again; it stays at 0.
    Messages::Send("MSG_SCENE_INIT");
    CHECK(elevator.move->curPointIndex == 0);
}

TEST_CASE("elevators: a script waits for a hoist, and a restore counts from its SaveDelta") {
    TestWorld world("rooms/wired_lifts");
    auto& hoist = world.Find<MfElevatorController>("Hoist");
    const ScriptMachine& script = world.Find<ScriptMachine>("Hoist");
    world.Step(2);
    CHECK(script.ActiveState() == "Resting");
    hoist.MoveToPoint(1);
    world.Step(2);
    CHECK(script.ActiveState() == "Moving");
    world.RunUntil([&] { return script.ActiveState() == "Resting"; });
    CHECK(script.Get<int>("curPoint") == 1);
    // The hoist stands at 1 after its ride, so step 2 has to take it down and step 1 up again; 3
    // and 9 then leave it at 1.
    for (const auto& [step, stop] : {std::pair(2, 0), {1, 1}, {3, 1}, {9, 1}}) {
        hoist.RestoreToSavedStatus(step);
        CHECK(PlaceOf(world.Find("/Hoist/Car")).y == doctest::Approx(3 * stop));
    }
}

TEST_CASE("elevators: the robot sends a hoist up a stop a second, and calls it back") {
    Player player("tryout/lifts");
    const auto& hoist = player.Find<MfElevatorController>("Hoist");
    TakeHold(player, "Hoist");
    player.Hold(kUpKey);
    // 0.8 seconds are enough to aim at stop 1, and not yet at 2.
    player.Wait(0.8f);
    CHECK(hoist.toPointIndex == 1);
    CHECK(Util::GlobalData().IsCamFixed);
    player.Wait({"it is up", [&] { return hoist.curPointIndex == 2; }}, 3);
    player.Release(kUpKey);
    LetGo(player);
    Press(player, "HoistCall");
    player.Wait({"it is down", [&] { return hoist.curPointIndex == 0; }}, 3);
    player.Wait(0.6f);
    CHECK_FALSE(Util::GlobalData().IsCamFixed);
    CHECK_FALSE(player.Find<MfElevatorAssistController>("HoistCall").IsAvailable());
}

TEST_CASE("elevators: a heavy handle takes a long pull, and its room may go meanwhile") {
    Player player("tryout/lifts");
    auto& handle = player.Find<HandleSwitch>("PullHoist");
    TakeHold(player, "PullHoist");
    player.Hold(kUpKey);
    // The pull takes between 0.8 and 1.3 seconds: not moving yet here, but under way within 0.5
    // more.
    player.Wait(0.8f);
    CHECK_FALSE(handle.IsMoving());
    player.Wait({"it sets off", [&] { return handle.IsMoving(); }}, 0.5f);
    player.Release(kUpKey);
    player.Wait(0.2f);
    player.Release(kUseKey);
    // doctest runs the whole case afresh for each subcase and enters one per run; the walk at the
    // end follows either.
    SUBCASE("a restore leaves it in use") {
        LetGo(player);
        player.Wait(1.1f);
        CHECK(handle.CanInteract(player.Robot().m_Interact, CharacterActionInfo()));
        handle.RestoreToSavedStatus(1);
        CHECK(handle.CanInteract(player.Robot().m_Interact, CharacterActionInfo()));
    }
    // handle refers to nothing after this, so the lines below may use just the robot.
    SUBCASE("it is destroyed") { Destroy(handle.Object()); }
    player.WalkTo(-10);
}
