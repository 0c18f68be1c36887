/*
 * Plays the portals from 500301 to 600101, with a side room that holds a machine, and tests the
 * crate, the plank and the closing of the game. GoThrough takes him from place to place and the
 * lamps take him up. The static helpers are shared by walkthroughs and tests, so a change in one
 * moves both.
 */
#include <doctest/doctest.h>

#include "game/frame/GlobalData.h"
#include "tests/journey/PlayerAtBoxes.h"
#include "tests/journey/PlayerAtPortals.h"
#include "tests/journey/PlayerAtPuzzles.h"
#include "tests/journey/PlayerWithArms.h"
#include "tests/journey/Walkthrough.h"

using namespace journey;

static void ClimbByLamp(Player& player, const char* lamp) {
    player.WalkTo({lamp, -4});
    PullTo(player, lamp);
    DropTo(player, {lamp, 1.3f});
}

static void ThrowDownTheCrate(Player& player) {
    ClimbByLamp(player, "StepLamp");
    GoThrough(player, "GreenIn");
    const Transform& crate = player.Find("Crate").GetTransform();
    // He keeps walking until the crate lies more than 1 below him, so it has left the loft and not
    // just shifted.
    player.Walk(kRight, {"the crate falls", [&] { return crate.Position().y < player.Place().y - 1; }});
    player.WalkTo(52.4);
    player.Wait(2);
}

static void SwitchOnMachine3(Player& player) {
    ClimbByLamp(player, "SideLamp");
    GoThrough(player, "VioletIn");
    SolveGears(player, "Gears");
    PushMachine(player, 3);
    GoThrough(player, "VioletOut");
    player.WalkTo(80);
}

WALKTHROUGH(500301, "a portal takes him over the alley") {
    GoThrough(player, "BlueIn");
    player.Reach(500302);
}

WALKTHROUGH(500302, "a portal leads to the loft, whose crate holds the gate open") {
    ThrowDownTheCrate(player);
    player.WalkTo(50);
    Push(player, "Crate", Until("Plate"));
    ClimbOnto(player, "Crate");
    player.Reach(500303);
}

WALKTHROUGH(500303, "he remembers the leaving") {
    WatchFlashback(player);
    // A side trip that the way on doesn't need; a test below takes it whether the run is thorough
    // or not.
    if (player.IsThorough()) SwitchOnMachine3(player);
    player.Reach(500304);
}

WALKTHROUGH(500304, "from the plank that gives way he reaches the lamp, and the last portal") {
    GoThrough(player, "RedIn");
    player.LeapTo("Plank", kTwice);
    player.WalkTo({"Plank", 0.6f});
    PullTo(player, "ChasmLamp");
    DropTo(player, 122.6);
    GoThrough(player, "WhiteIn");
    player.Reach(600101);
}

TEST_CASE("the side room of the portals: the gears open the way to the fourth machine") {
    Player player(500303);
    WatchFlashback(player);
    SwitchOnMachine3(player);
    player.Reach(500304);
}

TEST_CASE("the crate can't be pushed into the alley, and comes back from its edge") {
    Player player(500302);
    ThrowDownTheCrate(player);
    player.WalkTo(50);
    Pull(player, "Crate", Until(Spot(32)));
    ClimbOnto(player, "Crate");
    player.WalkTo({"Crate", 1.5f});
    GoThrough(player, "BlueOut"); // he pushes it before him
    player.WalkTo({"BlueIn", -2});
    GoThrough(player, "BlueIn");
    // Counts checks, not seconds: steps lives in the lambda, and the walk ends at the 61st call.
    player.Walk(kLeft, {"he has pushed for a while", [&, steps = 0]() mutable { return ++steps > 60; }});
    Pull(player, "Crate", Until("Plate"));
    player.Reach(500303);
}

TEST_CASE("the plank over the chasm is there again for who has jumped back from it") {
    Player player(500304, 30);
    GoThrough(player, "RedIn");
    player.LeapTo("Plank", kTwice);
    player.JumpTo(111, kTwice);
    player.Wait(5);
    // Landing on it a second time is the proof: the plank must have come back within the 5
    // seconds.
    player.LeapTo("Plank", kTwice);
}

TEST_CASE("the game can be closed while a portal has the screen dark") {
    Player player(500301, 30);
    player.Walk(kRight, {"the screen goes dark", [] { return game::Util::GlobalData().ShowingMask; }});
    // The player goes out of scope right after this, so the game is torn down just after the mask
    // went up.
    player.Wait(0.1f);
}
