/*
 * Plays three stretches of a level as a simulated player and then tests side cases around the same
 * places. The walkthroughs chain by number: 300401 ends by reaching 300402, that one by reaching
 * 300403, and the last leaves for 400101. The work at the tubes is cut into helpers shared by the
 * thorough walkthrough and the tests, and their order counts: he goes up, opens the puzzle, solves
 * it, and only then pushes the machine.
 */
#include "game/levels/lights/InhibitionMachineUtil.h"
#include "game/mechanisms/elevators/MfElevatorMotor.h"
#include "game/puzzles/PuzzlePlay.h"
#include "tests/journey/PlayerAtConsoles.h"
#include "tests/journey/PlayerAtPuzzles.h"
#include "tests/journey/PlayerWithArms.h"
#include "tests/journey/Walkthrough.h"

using namespace journey;

static bool TubesAreInPlay(const Player& player) {
    return player.Find<game::Puzzle::PuzzlePlay>("Tubes").IsInPlay();
}

static void GoUpToTheTubes(Player& player) {
    player.WalkTo(41);
    PullTo(player, "GalleryLamp");
    DropTo(player, 45.5);
}

static void OpenTubes(Player& player) {
    // The walk ends on the puzzle's own state and not at a fixed place, so the same helper serves
    // from 45.5 and again from 48.
    player.Walk(kRight, {"the tubes light up", [&] { return TubesAreInPlay(player); }});
    player.Steer(0);
    player.Wait(2.2f);
}

static void SwitchOnMachine1(Player& player) {
    GoUpToTheTubes(player);
    OpenTubes(player);
    SolveEnergyTubes(player, "Tubes");
    PushMachine(player, 1); // the board's own switch no longer stands in his way
    player.WalkTo(42);
    player.Wait(1);
}

WALKTHROUGH(300401, "he changes places with the crate from where it holds the gate open") {
    player.WalkTo("Plate");
    ExchangeWith(player, "Crate");
    player.Reach(300402);
}

WALKTHROUGH(300402, "a memory at the workbench, and the elevator down to the mine") {
    WatchFlashback(player);
    // The machine is a detour that the way to 300403 doesn't need, so only a thorough player takes
    // it.
    if (player.IsThorough()) SwitchOnMachine1(player);
    const auto& motor = player.Find<game::MfElevatorMotor>("Elevator");
    // The motor also stands still before the lever works, so waiting for it to stand means
    // something only once it has been seen moving.
    Operate(player, "Lever", kDownKey, {"it sets off", [&] { return motor.IsMoving(); }});
    player.Wait({"the elevator stands", [&] { return !motor.IsMoving(); }});
    player.Reach(300403);
}

WALKTHROUGH(300403, "down the gallery, and over a drop") { player.Reach(400101); }

TEST_CASE("journey: machine 1 stands behind the energy tubes") {
    Player player(300402);
    player.BeThorough();
    Walk300402(player);
    CHECK(game::InhibitionMachineUtil::IsMachineOn(1));
}

TEST_CASE(
    "journey: the tubes' switch opens them again after he has left them, but not once they are solved") {
    Player player(300402, 30);
    WatchFlashback(player);
    GoUpToTheTubes(player);
    OpenTubes(player);
    // This round has to leave the board unsolved, because the next OpenTubes waits for the puzzle
    // to come into play again.
    SolveEnergyTubes(player, "Tubes", 2);
    LeavePuzzle(player, "Tubes");
    player.WalkTo(48);
    OpenTubes(player);
    SolveEnergyTubes(player, "Tubes");
    player.WalkTo(55);
    CHECK(!TubesAreInPlay(player));
}

TEST_CASE("journey: a start behind the gate finds the crate holding it open") {
    Player player(300402, 30);
    // There is no CHECK here: getting as far as 22 is the whole test.
    player.WalkTo(22);
}

TEST_CASE("journey: after a start below the elevator neither the memory nor the solved tubes come again") {
    Player player(300403, 30);
    CHECK(!player.Find("Memory").IsActive());
    const auto& motor = player.Find<game::MfElevatorMotor>("Elevator");
    const Until stands{"the elevator stands", [&] { return !motor.IsMoving(); }};
    Press(player, "CallBottom");
    player.Wait(stands);
    Operate(player, "Lever", kUpKey, {"it sets off", [&] { return motor.IsMoving(); }});
    player.Wait(stands);
    GoUpToTheTubes(player);
    player.WalkTo(61);
    CHECK(!TubesAreInPlay(player));
}

TEST_CASE("journey: the crate that sinks in the iron comes back to the bank that he isn't on") {
    struct Case {
        int checkPoint;
        bool changesBefore;
    };
    for (const Case& each : {Case{300401, false}, Case{300401, true}, Case{300402, true}}) {
        CAPTURE(each.checkPoint);
        CAPTURE(each.changesBefore);
        Player player(each.checkPoint, 30);
        if (each.changesBefore) {
            player.WalkTo(each.checkPoint == 300401 ? 13.1 : 20.4);
            ExchangeWith(player, "Crate");
        }
        Transform& crate = player.Find("Crate").GetTransform();
        // The crate is put over the iron at 17. Both waits measure it against his own height, and
        // sinking is awaited first, so that a crate which hasn't yet gone down isn't taken for one
        // that has come back.
        crate.SetPosition({player.XOf(17), crate.Position().y});
        player.Wait({"it has sunk", [&] { return crate.Position().y < player.Place().y - 3; }}, 3);
        player.Wait({"it is back", [&] { return crate.Position().y > player.Place().y; }}, 3);
        player.Wait(1);
        // Beyond 19.5 he is on the far bank and the crate on the near one. One more exchange swaps
        // them, so that the walkthrough can begin from its own side.
        if (player.Place().x > player.XOf(19.5)) ExchangeWith(player, "Crate");
        Walk300401(player);
    }
}
