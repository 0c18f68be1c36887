/*
 * Brings the mech, the human and copies together with things that were not made for them, and the
 * robot into the wind. Many checks ask that something does not happen: no lock on the input, no
 * hand on the screen, no lamp lit. Each case loads its own room and acts through the journey
 * helpers, which walk, drive and take hold.
 */
#include <doctest/doctest.h>

#include "game/characters/input/PressButton.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/ui/hud/GameUI.h"
#include "game/ui/windows/UIManager.h"
#include "tests/journey/PlayerAtConsoles.h"
#include "tests/journey/PlayerInMech.h"
#include "tests/journey/PlayerOutdoors.h"

// Things, and those for whom they were not made.

using namespace game;
using namespace journey;

TEST_CASE("strangers: the mech leaves a portal, a trolley and a push switch alone") {
    Player player("mech_strangers");
    BoardMech(player);
    // Asked after each frame from here until he has left the mech, since a lock could come and go
    // between two single checks.
    player.AfterFrame = [&](double) {
        player.Expect(!player.Robot().IsLock(Locked::Input), "no portal takes his keys");
    };
    DriveTo(player, {"PushSwitch", -2});
    player.Steer(kRight);
    player.Wait(3);
    player.Steer(0);
    // After 3 s of steering at the switch he is still driving as before.
    CHECK(player.IsIn(StateType::Steer));
    Mech().SetInitPos({player.XOf("Trolley") - 3, 1}); // past the switch
    DriveTo(player, {"Trolley", -1.8f});
    LeaveMech(player);
}

TEST_CASE("strangers: the human reads, but uses no console, and nothing takes hold of her") {
    Player player("human_strangers");
    const SceneObject& hand = UIManager::Instance().GetUI<GameUI>()->interactBtn->Object();
    player.WalkTo({"CrawlShaft", 2.4f}); // she does not fit in
    for (const char* thing : {"Switch", "Slider", "Pool", "Portal", "MagneticDevice", "Carrier"}) {
        CAPTURE(std::string(thing));
        player.WalkTo(thing);
        CHECK(!hand.IsActive());
        // The key is held although no hand is shown, so a thing that reacts without offering
        // itself is found too.
        player.Hold(kUseKey);
        player.Wait(0.5f);
        player.Release(kUseKey);
        CHECK(!player.Robot().IsLock(Locked::Input));
    }
    // The counterpart to the loop: here the hand does appear, which shows that its absence above
    // means something.
    player.WalkTo("Document");
    CHECK(hand.IsActive());
    player.Tap(kUseKey);
    player.Wait({"she reads it", [&] { return player.IsIn(StateType::Interact); }}, 1);
}

TEST_CASE(
    "strangers: copies pass a box, a push switch, a zipline and a robot's sensor, and stand on planks") {
    Player player("copies_strangers");
    // Nobody steers here; the copies get 8 s to do what they do, and then the traces are looked
    // at.
    player.Wait(8);
    CHECK(!player.Find("/Lamp/On").ActiveSelf());
    const Vector3 hinge = player.Find("/Tipping").GetTransform().Position();
    CHECK(Distance(player.Find("/Tipping/Plank").GetTransform().Position(), hinge) < 0.1f);
    CHECK(player.Find("/Swinger").GetTransform().Position().y > 1.9f); // its deck has not given way
}

TEST_CASE("wind: a zipline lets him go for good, and the next one catches him in the air") {
    Player player("headwind");
    const auto hangs = [&] { return player.IsIn(StateType::ZipLine); };
    CatchZipline(player, "First");
    // He still hangs on the first line when this wait begins, so his place has to be past the next
    // one as well.
    player.Wait({"he hangs on the next", [&] { return hangs() && player.Place().x > player.XOf("Next"); }},
                5);
    player.Wait({"he lands", [&] { return player.IsOnGround(); }}, 5);
    for (const bool jumps : {false, true}) {
        CatchZipline(player, "Windy");
        player.Wait({"he is at its end", [&] { return !hangs(); }}, 5);
        // The key is not released again, so the round with the jump has to be the last.
        if (jumps) player.Hold(Key::Space);
        // Ends on either outcome, and the check after it tells which one it was: he may not be
        // caught again by the line that he has just left.
        player.Wait({"he lands, or hangs again", [&] { return player.IsOnGround() || hangs(); }}, 2);
        CHECK(!hangs());
    }
}

TEST_CASE("wind: does not blow him away from a crank") {
    Player player("windy_crank");
    TakeHold(player, "Crank");
    player.Wait(5);
    // Five seconds of wind may not move him as much as one unit from the crank.
    CHECK(std::abs(player.Place().x - player.XOf("Crank")) < 1);
}
