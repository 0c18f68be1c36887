/*
 * Plays the mine's first rooms, from checkpoint 400101 until he reaches 400301, and tries what can
 * go wrong with their lifts and crates. A walkthrough ends by reaching the checkpoint at which the
 * next one begins, so they can be played in a row or one by one. The test cases start at a
 * checkpoint, bring him or a crate into an awkward place, and then show that the way on is still
 * open, two of them by playing a whole walkthrough after it. Places are given as positions along
 * the room or as names of objects in it.
 */
#include "game/characters/motor/CharacterMotor2D.h"
#include "tests/journey/PlayerAtBoxes.h"
#include "tests/journey/PlayerAtConsoles.h"
#include "tests/journey/PlayerWithArms.h"
#include "tests/journey/Walkthrough.h"

using namespace journey;

// Stands before a hazard until it has come and gone.
static void WaitOut(Player& player, float x, const char* hazard, const char* sign) {
    player.WalkTo(x);
    const SceneObject& shown = player.Find(hazard).GetTransform().FindChild(sign)->Object();
    // Even if the hazard is off when he comes, he waits for it to start and stop once. So he goes
    // at the beginning of a lull and not near its end.
    player.Wait({"the danger is there", [&] { return shown.IsActive(); }});
    player.Wait({"it is over", [&] { return !shown.IsActive(); }});
}

static void RideUp(Player& player, float height) {
    // The goal is measured from where he stands at the call, so this has to be called before the
    // lift has risen.
    const float goal = player.Place().y + height;
    player.Wait({"the lift has arrived", [&] { return std::abs(player.Place().y - goal) < 0.1f; }});
}

static void RideUpWithCrate(Player& player) {
    WaitOut(player, 57.5, "FirstPanel", "Live");
    WaitOut(player, 64.3, "NearPanel", "Live");
    player.Wait(0.3f);
    player.WalkTo(78);
    // The crate has to be on the lift before it rises, as it goes up together with him.
    Push(player, "Crate", Until(88.3));
    RideUp(player, 5);
}

WALKTHROUGH(400101, "a lift takes him down the shaft") {
    player.WalkTo(15);
    TakeHold(player, "DownButton");
    player.Wait(7); // also who never lets go is taken down, and not up again
    LetGo(player);
    player.Reach(400102);
}

WALKTHROUGH(400102, "between the bursts of steam, and over the floor that slides out") {
    // He waits out one vent at a time and from in front of it, since a lull at the first says
    // nothing about the next.
    WaitOut(player, 26.5, "FirstVent", "Shine");
    WaitOut(player, 32, "SecondVent", "Shine");
    WaitOut(player, 34.6, "ThirdVent", "Shine");
    player.WalkTo("BridgePlate");
    player.Wait(1.2f);
    player.Reach(400103);
}

WALKTHROUGH(400103, "he follows the lull in the electric floor, and needs the crate to be heavy enough") {
    RideUpWithCrate(player);
    player.WalkTo(86.5);
    ClimbOnto(player, "Crate");
    player.Reach(400104);
}

WALKTHROUGH(400104, "the crate takes his place on the plate, and the last lift sinks under him") {
    player.WalkTo(100.5);
    player.WalkTo("PowerPlate");
    // The crate is to lie on the plate when he leaves it, so he changes places with it instead of
    // walking off.
    ExchangeWith(player, "HighCrate");
    player.WalkTo(96.5);
    ClimbOnto(player, "HighCrate");
    player.WalkTo(112);
    player.WalkTo(115);
    // He stands still here while the lift sinks, and goes on when it is down.
    player.Wait(5.5f);
    player.Reach(400301);
}

TEST_CASE("who calls the mine's first lift down onto himself is not shut in under it") {
    Player player(400101, 30);
    player.WalkTo(15);
    Press(player, "DownButton");
    player.Wait(5.5f);
    // The button is held just long enough to start the lift, so that it goes up without him and he
    // stays below.
    TakeHold(player, "UpButton");
    player.Release(kUseKey); // and out at once, while it goes up
    player.WalkTo(19.5);
    player.Wait(6);
    Press(player, "LowerCall");
    player.WalkTo(16);
    // Being crushed is the aim from here on. If the lift doesn't do it within 6 seconds, the test
    // fails.
    player.MayDie();
    player.Wait({"he is crushed", [&] { return player.Robot().IsDie(); }}, 6);
    player.AwaitRevival();
    // He is revived at the top while the lift is still at the bottom. It has to be fetched before
    // the walkthrough, which starts with riding it down.
    Press(player, "UpperCall");
    player.Wait(5.5f);
    AllWalkthroughs().at(400101)(player);
}

TEST_CASE("journey: who has been above the lift for him and the crate gets back there without one") {
    Player player(400104, 30);
    player.WalkTo(88);
    PullTo(player, "WayBackUp");
    DropTo(player, 91);
}

TEST_CASE("journey: who falls off the loft gets back up to the crate that he has left above") {
    Player player(400103, 30);
    RideUpWithCrate(player);
    // The crate goes on to 91, further than the 88.3 where it rode up, and stays there while he
    // walks off the loft's other side.
    Push(player, "Crate", Until(91));
    player.WalkTo(83);
    player.Wait(4);
    player.WalkTo(88);
    PullTo(player, "WayBackUp");
    DropTo(player, 91);
}

// At the loft's left end the crates are out of reach from the lamp, and the lift needs one of them.
TEST_CASE("journey: who has left both crates on the loft finds the upper one on its shelf again") {
    Player player(400104, 30);
    player.WalkTo(88);
    const auto leaveAt = [&](const char* crate, float x) {
        player.Find<game::CharacterController>(crate).GetTransform().SetPosition(Vector3(x, -6.2f));
    };
    leaveAt("HighCrate", 78.3f);
    leaveAt("Crate", 79.6f);
    player.Wait(2);
    // Both crates have to have stayed at the left end, or what follows would prove nothing.
    CHECK(player.Find("HighCrate").GetTransform().Position().x < player.XOf(79));
    PullTo(player, "WayBackUp");
    DropTo(player, 91);
    player.Wait(1.5f);
    // This walkthrough climbs HighCrate, so it can be finished just if that one is back in reach.
    AllWalkthroughs().at(400104)(player);
}

TEST_CASE("journey: a crate that comes down with the mine's last lift stays in its room") {
    Player player(400104, 30);
    const game::CharacterController& crate = player.Find<game::CharacterController>("Crate");
    // The crate is put above the last lift and he beside it, so that they go down together.
    crate.GetTransform().SetPosition(Vector3(114.5f, -6.3f));
    player.Robot().m_Motor2D->Teleport({113.4f, -6.9f});
    player.Wait(7);
    player.Steer(kRight);
    player.Wait(5);
    // After 5 seconds of pushing to the right the crate must still be short of 123, where he can
    // climb it to get out.
    CHECK(crate.Position().x < 123);
    ClimbOnto(player, "Crate");
    player.Reach(400301);
}

TEST_CASE("journey: the crate for the mine's lift can't be pushed onto the electric floor") {
    Player player(400103, 30);
    const game::CharacterController& crate = player.Find<game::CharacterController>("Crate");
    // He is set down to the right of the crate, so that steering left pushes it towards the
    // electric floor.
    player.Robot().m_Motor2D->Teleport(Vector2(crate.Position()) + Vector2(1.2f, -0.5f));
    player.Steer(kLeft);
    player.Wait(5);
    CHECK(crate.Position().x > player.XOf(77.2));
    player.Steer(0);
    // Where the crate has stopped he can still get over it and push it back the other way, up to
    // the lift at 88.3.
    ClimbOnto(player, "Crate");
    player.WalkTo(76.4);
    Push(player, "Crate", Until(88.3));
}
