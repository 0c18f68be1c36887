/*
 * Plays a hunt by the character with the number 6031 in four stretches, 600301 to 600304, and
 * tests deaths, late starts and slips on the way. The helpers read the boss itself, its state, its
 * position and the angle of its light, and the player moves on when these allow it, with short
 * fixed waits in between. Tests start a player at a checkpoint and run one stretch by its Walk
 * function, or several in order through AllWalkthroughs().
 */
#include <doctest/doctest.h>

#include "engine/resource/Resources.h"
#include "engine/resource/Template.h"
#include "game/ai/AIBlackBoard.h"
#include "game/characters/CharacterMgr.h"
#include "game/characters/CharacterTypes.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "tests/journey/PlayerWithArms.h"
#include "tests/journey/Walkthrough.h"

using namespace journey;

// The manager is asked anew on each call, so no caller keeps a boss from before a revival. The
// result is dereferenced at once, so the boss has to exist by then.
static game::CharacterController& GardenBoss() { return *game::CharacterMgr::Instance().Find(6031); }

static void HideInTheBed(Player& player) {
    player.Walk(kRight, Until(22.5));
    player.Steer(0);
    player.Wait({"it lands", [] { return game::AIBlackBoard::IsPlayerHidden; }});
    player.Wait(3.5f);
    player.Picture("it peers");
    // It returns as the catch begins, with him still in the bed, so the caller has to get him out
    // in time.
    player.Wait({"it raises its fists",
                 [] { return GardenBoss().m_StateManager->IsIn(game::StateType::BossParterreCatch); }});
}

// Until its light comes to rest at one end of the sweep.
static void AwaitLight(Player& player, bool isNear) {
    const Transform& light = *GardenBoss().GetTransform().FindChild("Hip/Head/Scan");
    player.Wait({"the light is elsewhere", [&] {
                     const float angle = light.LocalEulerAngles().z;
                     // Between 25 and 45 neither answer holds: at 30 degrees the light is in
                     // mid-sweep, and both kinds of wait go on.
                     return isNear ? angle > 45 : angle < 25;
                 }});
}

WALKTHROUGH(600301, "he hides in the flower bed, and leaves it before the fists come down") {
    HideInTheBed(player);
    player.Wait(1.5f);
    player.Reach(600302);
}

WALKTHROUGH(600302, "it stamps after him, over crates and up to the ravine") {
    for (const char* crate : {"Crate", "FarCrate"}) {
        // The offset counts from the crate, so he stops 1.8 to the left of it and has room for the
        // double jump.
        player.Walk(kRight, Until({crate, -1.8f}));
        player.JumpTo(crate, kTwice);
    }
    player.WalkTo(83.4);
    PullTo(player, "RavineLamp");
    DropTo(player, 92.5);
    player.Reach(600303);
}

WALKTHROUGH(600303, "from stone to stone while its light is elsewhere, and between its legs") {
    player.WalkTo({"FirstStele", -1});
    player.Wait(6);
    AwaitLight(player, true);
    player.WalkTo({"SecondStele", -1});
    // At the first stone he waited for an angle above 45, and here for one below 25, so he sets
    // off with the light at the opposite end of its sweep.
    AwaitLight(player, false);
    player.Reach(600304);
}

WALKTHROUGH(600304, "he outruns the laser") { player.Reach(700101); }

TEST_CASE("who lingers in the garden dies, and the boss begins that part anew") {
    const std::pair<int, float> kPlaces[] = {{600301, 23}, {600302, 48}, {600303, 110}, {600304, 133}};
    for (const auto& [checkPoint, x] : kPlaces) {
        CAPTURE(checkPoint);
        Player player(checkPoint, 30);
        player.MayDie();
        // The second round is the proof that the boss began anew: it has to kill him again at the
        // same place within 25 seconds.
        for (int round = 0; round < 2; ++round) {
            player.Walk(kRight, Until(x));
            player.Steer(0);
            player.Wait({"he dies", [&] { return player.Robot().IsDie(); }}, 25);
            player.AwaitRevival();
            CHECK(player.CheckPoint() == checkPoint);
        }
    }
}

TEST_CASE("journey: who starts at a later part of the hunt finds the boss behind him") {
    const std::pair<int, float> kPlaces[] = {{600302, 35.3f}, {600304, 124}};
    for (const auto& [checkPoint, x] : kPlaces) {
        Player player(checkPoint, 30);
        // Only x and y are compared; the depth is dropped.
        CHECK(Vector2(GardenBoss().Position()) == Vector2(player.XOf(x), 0));
    }
}

TEST_CASE("journey: a start beyond the ravine finds the crates gone and the first flower bed in pieces") {
    Player player(600303, 30);
    CHECK_FALSE(player.Find("/Garden_2/Bed/Whole").IsActive());
    for (const char* name : {"CrateWire", "/Garden_2/FarCrate/Load"})
        CHECK_MESSAGE(!player.Find(name).IsActive(), name);
    CHECK(player.Find("LastPots").IsActive());
}

TEST_CASE("journey 600302: who has slipped back between the boss's legs gets past it when it turns back") {
    Player player(600302, 30);
    player.Walk(kRight, Until(47));
    player.Walk(kLeft, Until(25));
    player.Steer(0);
    const auto bossIsBeyond = [&](float x) { return GardenBoss().Position().x > player.XOf(x); };
    // At this checkpoint the boss starts at 35.3, which is already short of 50. Without first
    // seeing it beyond 79, the wait for its return would pass at once.
    player.Wait({"it stamps off to the ravine", [&] { return bossIsBeyond(79); }}, 25);
    player.Wait({"it turns back", [&] { return !bossIsBeyond(50); }}, 40);
    Walk600302(player);
}

TEST_CASE("journey: when the boss has torn up his flower bed, the one beyond the ravine still stands") {
    Player player(600301);
    // One player plays both, so the second stretch begins in the state that the first has left.
    for (const int checkPoint : {600301, 600302}) AllWalkthroughs().at(checkPoint)(player);
    CHECK(player.Find("/Garden_2/LastBed/Whole").IsActive());
}

TEST_CASE("journey 600301: a box that he has left before the flower bed doesn't hold the scene up") {
    Player player(600301, 30);
    Instantiate(*Resources::Load<Template>("Blueprints/ExBox_1"))
        .GetTransform()
        .SetPosition({player.XOf(26.5), player.Place().y + 0.6f});
    Walk600301(player);
}

TEST_CASE("journey 600301: who dies while he cowers from the beast has his buttons again") {
    Player player(600301, 30, Device::Arrows);
    player.Walk(kRight, Until(22.5));
    player.Steer(0);
    player.Wait(3);
    player.MayDie();
    player.Robot().Die(game::DieType::Press);
    player.AwaitRevival();
    player.MayDie(false);
    // With the arrows his hands find nothing to touch while the buttons are hidden, so this walk
    // gets done only if they have come back.
    player.WalkTo(10);
}
