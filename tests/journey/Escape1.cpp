/*
 * Plays the roofs from checkpoint 500101 to 500201 and tests what happens off the planned way. A
 * walkthrough starts at its own checkpoint and ends with Reach on the next one, so it can run
 * alone or after the one before. Progress hangs on where a Dize stands and looks: LetPass and the
 * waits in 500102 read that from Hunter before he moves. The test of the deaths uses the same
 * helpers to go wrong, and then replays the walkthrough from AllWalkthroughs.
 */
#include <doctest/doctest.h>

#include "engine/camera/CameraRig.h"
#include "game/characters/CharacterMgr.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/interactives/items/Destructibles.h"
#include "tests/journey/PlayerAtConsoles.h"
#include "tests/journey/PlayerOutdoors.h"
#include "tests/journey/PlayerWithArms.h"
#include "tests/journey/Walkthrough.h"

using namespace journey;

constexpr int kRoofDize = 5011, kCourtDize = 5012;

static game::CharacterController& Hunter(int id) { return *game::CharacterMgr::Instance().Find(id); }

// Until it is so far to that side of the spot, and has its back to it.
static void LetPass(Player& player, int id, const Spot& spot, Direction side, float by) {
    player.Wait({"the Dize has passed " + spot.Text(), [&] {
                     // The sign of side folds both directions into one test. For kLeft and 3.5, a
                     // Dize 4 to the left of the spot gives -4 * -1 = 4, which is enough, but it
                     // must look left too, or it could be on its way back to him.
                     const float way = Hunter(id).Position().x - player.XOf(spot);
                     return way * float(side) > by && Hunter(id).Dir().x * float(side) > 0;
                 }});
}

static void LeapIntoTheCourt(Player& player) {
    player.Walk(kRight, Until(86.8));
    player.JumpTo(95, kTwice);
}

static void LeaveTheCourt(Player& player) {
    player.WalkTo(106);
    PullTo(player, "CourtLamp");
    DropTo(player, 111);
    player.Reach(500103);
}

static void RunToLastRoof(Player& player) {
    player.Leap(kRight, kTwice);
    player.Walk(kRight, Until(145));
    player.JumpTo(147);
    player.Leap(kRight, kTwice);
}

WALKTHROUGH(500101, "he follows the Dize from booth to booth, and lets it pass") {
    player.WalkTo(28);
    LetPass(player, kRoofDize, "NearBooth", kRight, 8);
    player.WalkTo("NearBooth");
    LetPass(player, kRoofDize, "NearBooth", kRight, 15);
    player.WalkTo("FarBooth");
    // The side changes: he now waits in FarBooth until the Dize has come back past it, so that he
    // leaves behind its back.
    LetPass(player, kRoofDize, "FarBooth", kLeft, 3.5f);
    player.Reach(500102);
}

WALKTHROUGH(500102, "the crate falls on the Dize that stands below it") {
    player.WalkTo({"Switch", -1});
    // This wait comes first so that the next one is met on the Dize's way back from beyond 96, and
    // not by a Dize that has yet to pass the crate.
    player.Wait({"the Dize comes", [&] { return Hunter(kCourtDize).Position().x > player.XOf(96); }});
    player.Wait({"it is below", [&] {
                     return Hunter(kCourtDize).Position().x < player.XOf({"Crate", 0.5f});
                 }});
    Operate(player, "Switch", kDownKey,
            {"it is a wreck", [] { return Hunter(kCourtDize).m_StateManager->IsIn(game::StateType::Die); }});
    LeapIntoTheCourt(player);
    LeaveTheCourt(player);
}

WALKTHROUGH(500103, "he runs from the Dize over three roofs, to the zipline") {
    RunToLastRoof(player);
    RideZipline(player, "Zipline");
    player.Reach(500104);
}

WALKTHROUGH(500104, "from the lamp above the mech's roar he changes places with the box") {
    player.WalkTo(197.5);
    const auto& windmill = player.Find<game::WindmillDestruct>("Windmill");
    player.Wait({"the roar breaks the windmill", [&] { return windmill.isDestruct; }}, 2);
    PullTo(player, "YardLamp");
    player.Wait(3.5f);
    ExchangeWith(player, "Box");
    player.Reach(500201);
}

TEST_CASE("roofs: who walks into a hunter or waits for it is killed, and then finds the way as it was") {
    const std::pair<int, void (*)(Player&)> blunders[] = {
        {500101, [](Player& player) { player.WalkTo(38); }},
        {500102, [](Player& player) { LeapIntoTheCourt(player), player.WalkTo(92); }},
        {500103, [](Player& player) { player.WalkTo(132); }},
        {500103, [](Player& player) { RunToLastRoof(player), player.WalkTo(165); }},
        {500104, [](Player& player) { player.WalkTo(199); }},
    };
    for (const auto& [checkPoint, blunder] : blunders) {
        INFO(checkPoint);
        Player player(checkPoint);
        // Deaths are allowed only for the blunder; the replay of the walkthrough on the same
        // player has to do without them.
        player.MayDie();
        blunder(player);
        player.AwaitRevival();
        player.MayDie(false);
        AllWalkthroughs().at(checkPoint)(player);
    }
}

TEST_CASE("roofs: who drops the crate too early gets past by the booth") {
    Player player(500102);
    // Finds the crate's load anew on each call, because it is needed again after the revival.
    const auto dropCrate = [&] {
        Transform& load = *player.Find("Crate").GetTransform().FindChild("Load");
        Operate(player, "Switch", kDownKey,
                {"it bursts below", [&] { return !load.FindChild("Whole")->Object().IsActive(); }});
    };
    dropCrate();
    player.MayDie();
    player.Robot().Die(game::DieType::Press);
    player.AwaitRevival();
    player.MayDie(false);
    dropCrate();
    // The crate has missed the hunter, so the booth has to do: the Dize passes to the right, he
    // slips in, and it passes back to the left.
    LetPass(player, kCourtDize, "Crate", kRight, 4);
    LeapIntoTheCourt(player);
    player.WalkTo(91);
    LetPass(player, kCourtDize, "CourtBooth", kRight, 3.2f);
    player.WalkTo("CourtBooth");
    LetPass(player, kCourtDize, "CourtBooth", kLeft, 3.5f);
    LeaveTheCourt(player);
}

TEST_CASE("roofs: at the crate's switch the camera looks ahead into the court, and back again behind him") {
    Player player(500102, 30);
    // Positive when the camera is to the right of him: more than 3 at the switch, less than 1.5
    // either way at 81.
    const auto ahead = [&] { return CameraRig::Current()->Place().x - player.Place().x; };
    player.WalkTo({"Switch", -0.5f});
    player.Wait(2);
    CHECK(ahead() > 3);
    player.WalkTo(81);
    player.Wait(2);
    CHECK(std::abs(ahead()) < 1.5f);
}

TEST_CASE("roofs: the pit of the mech's yard can be left by who comes back to it from a later start") {
    Player player(500201);
    player.WalkTo({"YardLamp", -1});
    // Walking alone has to get him out; the lamp isn't used.
    player.Walk(kRight, Until("500201"));
}

TEST_CASE("roofs: the box of the mech's yard comes back to who needs it in the pit") {
    Player player(500201, 30);
    const Transform& place = player.Find("BoxRest").GetTransform();
    Transform& box = player.Find("/Escape_1/Box").GetTransform();
    box.SetPosition(place.Position() + Vector3(36, 3)); // behind him
    player.WalkTo({"YardLamp", -1});
    player.Wait(1.5f);
    // Only x and y count, as Vector2 drops the depth.
    CHECK(Distance(Vector2(box.Position()), Vector2(place.Position())) < 0.5f);
}
