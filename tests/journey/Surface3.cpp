/*
 * Plays the stretch from checkpoint 200501 to 200601 with a scripted player, who trades places
 * with boxes to get past plates, steps and a ferry. The routes form a chain, as each ends by
 * reaching the number where the next begins. Several of the test cases leave the route on purpose,
 * by moving him or the boxes, and then play on to show that there is still a way. They look a
 * route up in AllWalkthroughs() only while running, when the static registrations are done.
 * CrossYard and ClimbPier serve both routes and tests, so a change to them touches both.
 */
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/mechanisms/platforms/MovePlatformMotor.h"
#include "tests/journey/PlayerAtBoxes.h"
#include "tests/journey/PlayerWithArms.h"
#include "tests/journey/Walkthrough.h"

using namespace journey;
using game::SkillType;

WALKTHROUGH(200501, "the station gives him the exchange arm") {
    GetArmAt(player, "Device");
    player.Reach(200502);
}

WALKTHROUGH(200502, "he takes a box's place on the wall, and leaves another in his own on the plate") {
    player.WalkTo(34);
    ExchangeWith(player, "FirstBox");
    player.WalkTo("GatePlate");
    player.Wait(1);
    // He trades while he stands on the plate, so GateBox lands there as the weight and he comes
    // out where the box was.
    ExchangeWith(player, "GateBox");
    player.Reach(200503);
}

static void ClimbOutOfYard(Player& player) {
    player.LeapTo(74.7, kTwice);
    player.JumpTo(76, kTwice);
}

static void CrossYard(Player& player) {
    player.WalkTo(68);
    ClimbOnto(player, "YardBox");
    player.WalkTo(72.3);
    ClimbOutOfYard(player);
}

WALKTHROUGH(200503, "no box goes up steps: he fetches it from above, and climbs them again") {
    CrossYard(player);
    player.WalkTo(77);
    // From the top at 77 he trades with the box that he left in the yard. That puts the box above
    // and him below, which is why he has to climb out a second time before he can push it to 82.2.
    ExchangeWith(player, "YardBox");
    ClimbOutOfYard(player);
    Push(player, "YardBox", Until(82.2));
    ClimbOnto(player, "YardBox");
    player.JumpTo(83.8, kTwice);
    player.Reach(200504);
}

WAY_BACK(200504) { // the box by which he came up is still there
    player.WalkTo(80);
    ClimbOnto(player, "YardBox");
    player.JumpTo(83.8, kTwice);
}

static void ClimbPier(Player& player) {
    Push(player, "StepBox", Until(95.5)); // in sight from the pier
    ClimbOnto(player, "StepBox");
    player.JumpTo(97.1, kTwice);
}

WALKTHROUGH(200504, "one box is both his step onto the pier and the weight that runs the ferry") {
    ClimbPier(player);
    // The box that was his step is now below him. This trade lifts it onto the pier and puts him
    // at its foot; the next one, made from the plate, leaves it on the plate and brings him back
    // up.
    ExchangeWith(player, "StepBox");
    player.WalkTo("FerryPlate");
    ExchangeWith(player, "StepBox");
    player.WalkTo(99.7);
    // FerryBox rides on the ferry, so its x tells how near the ferry is. Trading puts him aboard
    // and the box on the pier.
    player.Wait({"the ferry is near", [&] { return player.XOf("FerryBox") < player.XOf(107); }});
    ExchangeWith(player, "FerryBox");
    player.Wait(Until(115.3));
    player.Reach(200601);
}

TEST_CASE(
    "journey 200503: who gets up by changing places with the box above finds one up there all the same") {
    Player player(200503);
    CrossYard(player);
    player.WalkTo({"StepBox", -6.6f});
    player.Hold(Key::Space);
    player.Wait(0.2f);
    player.Release(Key::Space);
    player.Wait(0.1f);
    // The second press comes 0.1 s after the release, so he is in the air. He trades out of this
    // second jump, with the key still held.
    player.Hold(Key::Space);
    player.Wait(0.2f);
    ExchangeWith(player, "StepBox");
    player.Release(Key::Space);
    player.Reach(200504);
    player.Wait(2);
    // The route needs StepBox as its step, so it can be played to the end only if a box has come
    // back up there.
    AllWalkthroughs().at(200504)(player);
}

TEST_CASE("journey 200504: who has both boxes up there and drops down has one to get up by again") {
    Player player(200504, 30);
    // Both boxes are set down above, near 92.5 and 95.8, so none is left below for him. The first
    // pair spells out its type, which lets the second be a bare braced list.
    for (const auto& [box, x] : {std::pair("YardBox", 92.5), {"StepBox", 95.8}})
        player.Find(box).GetTransform().SetPosition({player.XOf(x), player.Place().y + 0.6f, 0});
    player.WalkTo(80);
    player.Wait(2);
    ClimbOnto(player, "YardBox");
    player.JumpTo(83.8, kTwice);
}

TEST_CASE(
    "journey 200504: only its plate brings the ferry, which takes along who comes aboard while it stands") {
    Player player(200504, 30);
    const auto& ferry = player.Find<game::MovePlatformMotor>("Ferry");
    ClimbPier(player);
    player.WalkTo(100.1);
    // The key is worked by hand because no trade is to come of it. Had one happened, FerryBox
    // would now lie near 100.1, where he stood, and not beyond 101.
    player.Hold(kExchangeKey);
    player.Wait(0.5f);
    player.Release(kExchangeKey);
    player.Wait(1);
    CHECK(player.XOf("FerryBox") > player.XOf(101)); // he has not changed places with it

    player.WalkTo("FerryPlate");
    player.Wait(5);
    ClimbPier(player);
    player.WalkTo(99.7);
    CHECK(!ferry.IsMoving());
    ExchangeWith(player, "FerryBox");
    // The ferry also stands still before it sets off, so the test for rest alone would pass at
    // once. The x beyond 115 makes sure that he has crossed.
    player.Wait({"it has landed", [&] { return !ferry.IsMoving() && player.Place().x > player.XOf(115); }});
    player.Reach(200601);
}

TEST_CASE("journey: each checkpoint around the station has its arms, after a start and after a death") {
    const auto check = [](Player& player, bool hasExchange) {
        for (const bool hasDied : {false, true}) {
            CAPTURE(player.CheckPoint());
            CAPTURE(hasDied);
            if (hasDied) {
                player.Robot().Die(game::DieType::DirArea);
                player.AwaitRevival();
            }
            CHECK(player.Robot().IsZephCom(SkillType::Magnetic));
            CHECK(player.Robot().IsZephCom(SkillType::Exchange) == hasExchange);
        }
    };
    for (const int checkPoint : {200101, 200501, 200502, 200601}) {
        Player player(checkPoint);
        // Only 200502 and 200601 start with the exchange arm. At 200501 the first check expects
        // none; then the route fetches it and the second check expects it, again before and after
        // a death.
        check(player, checkPoint > 200501);
        if (checkPoint != 200501) continue;
        AllWalkthroughs().at(checkPoint)(player);
        check(player, true);
    }
}

TEST_CASE("journey: who is shut in the gatehouse gets out by the plate inside") {
    Player player(200502);
    player.WalkTo(34);
    ExchangeWith(player, "FirstBox");
    player.WalkTo("GatePlate");
    // The key stays down after aiming, and its release below makes the trade. In between he is
    // moved past the plate, so the box lands at 47.6 and not on the plate.
    AimAt(player, kExchangeKey, "GateBox");
    player.Robot().m_Motor2D->Teleport({player.XOf(47.6), player.Place().y, 0}); // as if he had run on
    player.Robot().GetTransform().SetPosition({player.XOf(47.6), player.Place().y, 0});
    player.Release(kExchangeKey);
    player.Wait(2);
    REQUIRE(player.Place().x > player.XOf("NearGate"));
    player.WalkTo("InnerPlate");
    // This trade takes him back out to 47.6 and leaves the box on the inner plate. The next, made
    // from GatePlate, puts the box there and him inside, with the gate now held by the box.
    ExchangeWith(player, "GateBox");
    player.WalkTo("GatePlate");
    ExchangeWith(player, "GateBox");
    player.Reach(200503);
}
