/*
 * Plays the guarded hall from 300201 to 300301, past scanning lights and patrolling bots, and
 * tests that being seen is deadly. LooksAway and HasLeft read where a light points and where a bot
 * stands and looks, and the walkthroughs wait on them before he leaves cover. Booths hide him
 * between two such waits; in 300203 a switch and the lamps do their work instead.
 */
#include "game/characters/CharacterMgr.h"
#include "game/interactives/security/ScanLight.h"
#include "tests/journey/PlayerAtConsoles.h"
#include "tests/journey/PlayerWithArms.h"
#include "tests/journey/Walkthrough.h"

using namespace journey;

constexpr int kHallBot = 3202, kLastBot = 3204;

// Its cone has almost come to that end of its sweep.
static bool LooksAway(Player& player, const char* light, Direction side) {
    // The cone points against the head's up axis, hence the minus. With Up().x at 0.6 and kLeft,
    // -0.6 * -1 = 0.6 passes; 0.55 is about 33 degrees off the vertical.
    return -player.Find(light).GetTransform().FindChild("Head")->Up().x * float(side) > 0.55f;
}

// It is so far to that side of the spot, and has its back to it.
static bool HasLeft(Player& player, int bot, const Spot& spot, Direction side, float by) {
    const game::CharacterController& guard = *game::CharacterMgr::Instance().Find(bot);
    // Distance alone isn't enough: a bot far enough away may already be walking back towards the
    // spot.
    return (guard.Position().x - player.XOf(spot)) * float(side) > by && guard.Dir().x * float(side) > 0;
}

static void GoToFirstBooth(Player& player, float aside = 0) {
    player.WalkTo(22);
    player.Wait({"the light looks left", [&] { return LooksAway(player, "FirstLight", kLeft); }});
    // Left first, then right: he sets off as the cone comes to its right end, and not at some
    // later moment of its stay there.
    player.Wait({"the light looks right", [&] { return LooksAway(player, "FirstLight", kRight); }});
    player.WalkTo({"FirstBooth", aside});
}

WALKTHROUGH(300201, "under the roof, from the booth past the light, and below the first bot") {
    GoToFirstBooth(player);
    player.Wait({"the light looks left", [&] { return LooksAway(player, "FirstLight", kLeft); }});
    player.WalkTo(48);
    player.Reach(300202);
}

WALKTHROUGH(300202, "he follows the bot, and lets it pass the booth") {
    player.WalkTo(66);
    player.Wait({"the bot has left", [&] { return HasLeft(player, kHallBot, "NearBooth", kRight, 2); }});
    player.WalkTo("NearBooth");
    // Now the bot's return counts: it must be to the left of the booth and look left before he
    // goes on to the right.
    player.Wait({"the bot has passed", [&] { return HasLeft(player, kHallBot, "NearBooth", kLeft, 2.6f); }});
    player.WalkTo("FarBooth");
    player.Reach(300203);
}

WALKTHROUGH(300203, "with the light switched off, the lamps lead over the sentry") {
    player.WalkTo(95);
    PullTo(player, "ShelfLamp");
    DropTo(player, 98.6);
    Operate(player, "Switch", kUpKey,
            {"the light is out", [&] { return !player.Find<game::ScanLight>("LampLight").IsWatching(); }});
    player.WalkTo(102.8);
    PullTo(player, "NearLamp");
    LetGo(player, kRight);
    PullTo(player, "FarLamp");
    DropTo(player, 116);
    player.Reach(300204);
}

WALKTHROUGH(300204, "from booth to booth, between a light and a bot") {
    player.WalkTo(123);
    player.Wait({"the light looks left", [&] { return LooksAway(player, "LastLight", kLeft); }});
    player.Wait({"the light looks right", [&] { return LooksAway(player, "LastLight", kRight); }});
    player.WalkTo("LitBooth");
    // One wait for both, because they must hold at the same moment; of two waits in a row the
    // first could have lapsed.
    player.Wait({"both look away", [&] {
                     return LooksAway(player, "LastLight", kLeft) &&
                            HasLeft(player, kLastBot, "LastBooth", kRight, 1);
                 }});
    player.WalkTo("LastBooth");
    player.Wait({"the bot has passed", [&] { return HasLeft(player, kLastBot, "LastBooth", kLeft, 2.6f); }});
    player.Reach(300301);
}

TEST_CASE("factory: who runs past a bot is shot, and then finds the way as it was") {
    for (const int checkPoint : {300202, 300203}) {
        Player player(checkPoint);
        player.WalkToDeath(kRight);
        player.Expect(player.CheckPoint() == checkPoint, "he has got no further");
        AllWalkthroughs().at(checkPoint)(player);
    }
}

TEST_CASE("journey: a booth hides who stands in it, not who stands beside it") {
    for (const float aside : {0.0f, 0.9f}) {
        Player player(300201, 30);
        // Set before the way to the booth, since beside it he may be seen as soon as he arrives.
        player.MayDie(aside > 0);
        GoToFirstBooth(player, aside);
        if (aside == 0)
            player.Wait(12);
        else
            player.Wait({"he is seen", [&] { return player.Robot().IsDie(); }}, 12);
    }
}
