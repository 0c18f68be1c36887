/*
 * Plays the dock, the scales, the crane and the sluice, and tests what happens when he does things
 * in another order, comes back or dies. Progress is mostly read from the height of one thing over
 * another, so a crank is turned until its effect is there and not for a fixed time. Several tests
 * end in a walkthrough or a push: that it still succeeds is what they prove.
 */
#include "game/characters/input/PressButton.h"
#include "game/levels/lights/InhibitionMachineUtil.h"
#include "game/ui/hud/GameUI.h"
#include "game/ui/windows/UIManager.h"
#include "tests/journey/PlayerAtBoxes.h"
#include "tests/journey/PlayerAtConsoles.h"
#include "tests/journey/PlayerAtPuzzles.h"
#include "tests/journey/Walkthrough.h"

using namespace journey;

// Positive while the first thing is the higher one: 3 over 2.5 gives 0.5. Both positions are read
// on each call, so it can be asked while they move.
static float HeightOver(const Player& player, const char* thing, const char* other) {
    return player.Find(thing).GetTransform().Position().y - player.Find(other).GetTransform().Position().y;
}

// From the barge's top, and down to the far bank.
static void SwitchOnMachine0(Player& player) {
    player.JumpTo(100, kTwice);
    SolveRotatingCubes(player, "Cubes");
    PushMachine(player, 0);
    player.WalkTo(99.6);
    // This is also the last step of the barge in the walkthrough, so he goes on from the same
    // place with or without the machine.
    player.JumpTo(96.7);
}

WALKTHROUGH(200301, "trailer and crate are stairs to the dock") {
    ClimbOnto(player, "Crate");
    Push(player, "Cart", Until(27.4));
    // Climbing the crate again takes him back over it, to push it from the other side up to the
    // trailer.
    ClimbOnto(player, "Crate");
    player.WalkTo(12);
    Push(player, "Crate", Until(24.5));
    ClimbOnto(player, "Crate");
    player.JumpTo("Cart", kTwice);
    player.WalkTo(29);
    player.JumpTo(31.8, kTwice);
    player.Reach(200302);
}

static void ClimbTheTrailerFromBehind(Player& player) {
    // The trailer is pulled back first to make room for the way up: onto 30.7, and from there back
    // onto its top.
    Pull(player, "Cart", Until(26.5));
    player.JumpTo(30.7, kTwice);
    player.JumpTo("Cart", kTwice);
    player.WalkTo({"Cart", -2.6f});
}

WAY_BACK(200302) { // he has pushed trailer and crate away
    player.Walk(kLeft, Until(15.5));
    ClimbTheTrailerFromBehind(player);
    ClimbOnto(player, "Crate");
    // He gets behind the crate and moves it to 14, so that the walkthrough can begin again with
    // both in reach.
    player.WalkTo(9);
    Push(player, "Crate", Until(14));
    Walk200301(player);
}

TEST_CASE("journey: who comes down behind the trailer gets back over it") {
    Player player(200301, 30);
    Push(player, "Crate", Until(17.6));
    ClimbOnto(player, "Crate");
    player.JumpTo("Cart", kTwice);
    player.WalkTo({"Cart", 2.6f});
    ClimbTheTrailerFromBehind(player);
}

WALKTHROUGH(200302, "two crates outweigh him on the scales") {
    // The hook's crate has to weigh on the scales before his own is pushed there; the pause lets
    // them settle.
    Operate(player, "HookSwitch", kDownKey,
            {"the scales tip", [&] { return HeightOver(player, "Tray", "Scales") < 0.5f; }});
    player.Wait(1.5f);
    ClimbOnto(player, "Ballast");
    player.WalkTo(37.3);
    Push(player, "Ballast", Until(43.6));
    ClimbOnto(player, "Ballast");
    player.WalkTo(45.2);
    player.JumpTo(48, kTwice);
    player.WalkTo(50.6);
    player.JumpTo(52.5, kTwice);
    player.Reach(200303);
}

WAY_BACK(200303) { // the crates are back where they were
    // He comes from the right, so he crosses the crate and ends at 37, on the switch's side.
    player.Walk(kLeft, Until(46.2));
    player.JumpTo(44, kTwice);
    ClimbOnto(player, "Ballast");
    player.WalkTo(37);
    Walk200302(player);
}

TEST_CASE("journey: the scales' crate cannot be pushed off the dock") {
    Player player(200302, 30);
    ClimbOnto(player, "Ballast");
    player.WalkTo({"Ballast", 1.5f});
    player.Steer(kLeft);
    // Eight seconds of pushing to the left would be enough to lose the crate if nothing held it.
    // The push that follows needs it still within reach.
    player.Wait(8);
    player.Steer(0);
    Push(player, "Ballast", Until(40)); // back to where it stood, and on to the scales
}

TEST_CASE("journey: a crate left behind the hook's switch doesn't hide the button for it") {
    Player player(200302, 30);
    // The place is compared directly, since the condition is about the crate and not about him.
    Pull(player, "Ballast", {"it stands there", [&] { return player.XOf("Ballast") < player.XOf(37); }});
    player.WalkTo({"HookSwitch", -0.4f});
    StepUpTo(player, "HookSwitch");
    player.Wait(0.5f);
    CHECK(game::UIManager::Instance().GetUI<game::GameUI>()->interactBtn->Object().IsActive());
}

TEST_CASE("journey: the scales can be loaded again, whatever he has moved off them") {
    Player player(200302, 30);
    ClimbOnto(player, "Ballast");
    player.WalkTo(37.3);
    player.Steer(kRight); // and no further than below the left tray, or it would never get onto that
    player.Wait(6);
    player.Steer(0);
    Pull(player, "Ballast", Until(38.5));
    // The same switch is used both ways: down lowers the load to less than 1 over the scales, up
    // lifts it to more than 5 again.
    Operate(player, "HookSwitch", kDownKey,
            {"it is thrown", [&] { return HeightOver(player, "Load", "Scales") < 1; }});
    ClimbOnto(player, "Ballast");
    player.WalkTo(41);
    Pull(player, "Load", Until(40.9)); // now nothing gets from the dock onto the tray
    ClimbOnto(player, "Ballast");
    Operate(player, "HookSwitch", kUpKey,
            {"it is fetched", [&] { return HeightOver(player, "Load", "Scales") > 5; }});
    Walk200302(player);
}

WALKTHROUGH(200303, "the container is a step to its own cutter, and breaks the way open") {
    // Lowered to less than 1.7 over the crank, the container can be jumped on; he needs it as a
    // step before the cutter drops it.
    Operate(player, "CraneCrank", kDownKey,
            {"it is a step", [&] { return HeightOver(player, "Container", "CraneCrank") < 1.7f; }});
    player.WalkTo(61.7);
    player.JumpTo(64.6, kTwice);
    player.WalkTo(68.4);
    player.JumpTo(71.4, kTwice);
    Operate(player, "Cutter", kDownKey,
            {"it is through", [&] { return HeightOver(player, "Container", "Planks") < -2; }});
    player.WalkTo(67);
    // Gives the container time to fall and break the planks before he walks on.
    player.Wait(1.5f);
    player.Reach(200304);
}

TEST_CASE("journey: who falls down behind the lowered container walks out below it") {
    Player player(200303, 30);
    // 15 seconds at the 30 frames a second this player runs at. Time is used here because the
    // container should go down as far as it can, not just to a step's height.
    const int end = player.Frame() + 15 * 30;
    Operate(player, "CraneCrank", kDownKey, {"it is all the way down", [&] { return player.Frame() > end; }});
    player.WalkTo(61.7);
    player.JumpTo(64.6, kTwice);
    player.WalkTo(70.4);
    player.WalkTo(62.7); // to the lamp
}

WALKTHROUGH(200304, "the sluice floats the barge up to the far bank, and to the pump house") {
    Operate(player, "SluiceCrank", kUpKey,
            {"it is full", [&] { return HeightOver(player, "Barge", "SluiceCrank") > -0.55f; }});
    player.WalkTo(89.7);
    for (const double step : {92.5, 93.9, 95.3, 96.7}) player.JumpTo(step, kTwice);
    // The machine is a detour that only a thorough player makes, from the barge's top and back to
    // it.
    if (player.IsThorough()) SwitchOnMachine0(player);
    player.WalkTo(101);
    player.Reach(200501);
}

TEST_CASE("journey: machine 0 stands behind the rotating cubes") {
    Play(200304, [](Player& player) {
        const auto isDown = [&] { return HeightOver(player, "Container", "Planks") < -2; };
        // The container is waited for so that the level has settled before the walk begins.
        player.Wait({"the container lies where it fell", isDown}, 5);
        CHECK(!game::InhibitionMachineUtil::IsMachineOn(0));
        // Must come before the walkthrough, which asks for it to decide on the detour.
        player.BeThorough();
        Walk200304(player);
        CHECK(game::InhibitionMachineUtil::IsMachineOn(0));
    });
}

TEST_CASE("journey: who has gone on past machine 0 can come back for it") {
    Player player(200501, 30);
    // Places are given from the cubes and the barge, so they stay right wherever the barge floats.
    player.WalkTo({"Cubes", -4.8f});
    player.JumpTo({"Cubes", -5.6f});
    player.JumpTo({"Barge", 2.1f}, kTwice);
    player.JumpTo({"Cubes", -5}, kTwice);
    SolveRotatingCubes(player, "Cubes");
    PushMachine(player, 0);
    CHECK(game::InhibitionMachineUtil::IsMachineOn(0));
}

TEST_CASE("journey: the basin that he has filled stays full when he comes back and turns its crank") {
    Player player(200501, 30);
    player.WalkTo({"Cubes", -4.8f});
    player.JumpTo({"Cubes", -5.6f});
    player.JumpTo({"Barge", 2.1f}, kTwice);
    player.WalkTo({"Barge", -2.1f});
    player.JumpTo({"Barge", -5}, kTwice);
    TakeHold(player, "SluiceCrank");
    player.Hold(kUpKey);
    player.Wait(1);
    player.Release(kUpKey);
    LetGo(player);
    player.Wait(2);
    // The walkthrough calls the basin full above -0.55; the limit here is a little lower, to allow
    // for the barge's bobbing.
    CHECK(HeightOver(player, "Barge", "SluiceCrank") > -0.6f);
}

TEST_CASE("journey: a death hangs the scales' crate up again, and drains the basin") {
    Player player(200302, 30);
    Operate(player, "HookSwitch", kDownKey,
            {"it is thrown", [&] { return HeightOver(player, "Load", "Scales") < 1; }});
    // Allowed before he is killed, because AwaitRevival only grants it for its own waits.
    player.MayDie();
    player.Robot().Die(game::DieType::Press);
    player.AwaitRevival();
    player.MayDie(false);
    // The first of these throws the switch again, which needs the crate to hang there once more
    // after his death.
    for (const auto walk : {Walk200302, Walk200303}) walk(player);

    // Half full is above -2, and the check after the death asks for less than -3.7, so a basin
    // that merely stopped filling would fail.
    Operate(player, "SluiceCrank", kUpKey,
            {"it is half full", [&] { return HeightOver(player, "Barge", "SluiceCrank") > -2; }});
    player.WalkTo(92.5);
    player.Wait(1);
    player.WalkToDeath(kLeft);
    player.Wait(1);
    CHECK(HeightOver(player, "Barge", "SluiceCrank") < -3.7f);
    Walk200304(player);
}
