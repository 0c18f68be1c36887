/*
 * Plays the way under the air boss from 500201 to 500301, over roofs and on a moving train, and
 * tests the ways it can go wrong. The beam sets the pace: AwaitShot sees one shot through, and he
 * moves in the pause after it. On the train MoveAlongDeck measures from the deck, since a fixed
 * place would be left behind.
 */
#include <doctest/doctest.h>

#include "game/ai/CharacterAIController.h"
#include "game/mechanisms/platforms/MovePlatformSpeedMotor.h"
#include "game/mechanisms/transport/AirTrain.h"
#include "game/skills/attacks/ShootSkill.h"
#include "tests/journey/PlayerWithArms.h"
#include "tests/journey/Walkthrough.h"

using namespace journey;

static void AwaitShot(Player& player) {
    const auto& laser = player.Find<game::ShootSkill>("AI_50020");
    // Without this first wait the second would be met at once while the laser rests, and he would
    // walk into the next beam.
    player.Wait({"the air boss fires", [&] { return laser.IsFiring(); }});
    player.Wait({"its beam fades", [&] { return !laser.IsFiring(); }});
}

// From the middle of the moving deck.
static void MoveAlongDeck(Player& player, float place) {
    // Worked out anew at each check, because the deck moves. With the deck at 60 and place -2 the
    // goal is 58: from 64 way is -6, so he goes left until way turns positive.
    const auto way = [&] { return player.XOf({"Deck", place}) - player.Place().x; };
    const Direction side = way() > 0 ? kRight : kLeft;
    player.Walk(side, {"he is at the other end of the deck", [&] { return way() * float(side) < 0; }});
    player.Steer(0);
}

WALKTHROUGH(500201, "he waits before the air boss's beam, and passes once it has faded") {
    for (const float x : {26.0f, 34.5f}) {
        player.WalkTo(x);
        AwaitShot(player);
    }
    player.Reach(500202);
}

static void RideTrain(Player& player) {
    const auto& motor = player.Find<game::MovePlatformSpeedMotor>("Train");
    player.WalkTo(53.5);
    // The last wait of the ride looks for a train that stands, so it must first be seen moving.
    player.Wait({"the train sets off", [&] { return motor.IsMoving(); }});
    AwaitShot(player); // at the cabin
    MoveAlongDeck(player, -2);
    AwaitShot(player);
    MoveAlongDeck(player, 4);
    AwaitShot(player);
    player.Wait(1.2f);
    MoveAlongDeck(player, -4);
    AwaitShot(player);
    MoveAlongDeck(player, 4);
    player.Wait({"the line ends", [&] { return !motor.IsMoving(); }});
}

WALKTHROUGH(500202, "on the train he keeps to the end that the beam spares") {
    RideTrain(player);
    player.Reach(500203);
}

WALKTHROUGH(500203, "he leaves by the lamp, and runs over the roofs before the beam") {
    PullTo(player, "DockLamp");
    DropTo(player, 167.5);
    player.Leap(kRight, kTwice);
    player.Leap(kRight, kTwice);
    player.Reach(500301);
}

TEST_CASE("the train: who stays on it at its end, or falls from the lamp, need not ride it again") {
    for (const bool takesLamp : {false, true}) {
        Player player(500202, 30);
        RideTrain(player);
        if (takesLamp) {
            PullTo(player, "DockLamp");
            player.Wait({"he has fallen onto the lower roof", [&] { return player.IsOnGround(); }});
        } else {
            player.MayDie();
            player.AwaitRevival();
            player.MayDie(false);
        }
        // Either way he must be on the near side of the lamp, because the walkthrough of 500203
        // begins by pulling himself up to it.
        CHECK(player.Place().x < player.XOf("DockLamp") + 0.5f);
        AllWalkthroughs().at(500203)(player);
    }
}

TEST_CASE("the train: who gets off and boards again has the air boss above him, as at first") {
    for (const float stay : {0.0f, 0.6f}) { // s; after the longer one it sets off, and comes back for him
        CAPTURE(stay);
        Player player(500202, 30);
        player.WalkTo(51.7);
        player.JumpTo(52.1); // onto its rim
        player.Wait(stay);
        player.JumpTo(50, kTwice);
        player.Wait(4);
        player.WalkTo(53.5);
        const auto& laser = player.Find<game::ShootSkill>("AI_50020");
        player.Wait({"the air boss fires", [&] { return laser.IsFiring(); }});
        // The laser has to be within 1 of the deck's middle when it fires, wherever the train has
        // gone meanwhile.
        CHECK(std::abs(laser.GetTransform().Position().x - player.XOf("Deck")) < 1);
    }
}

TEST_CASE("the great scenes: who only holds the stick dies in each") {
    for (const int checkPoint : {500201, 500202, 600303}) {
        CAPTURE(checkPoint);
        Player player(checkPoint, 30);
        // The second life shows that the scene kills him after a revival too, and not only on
        // first arrival.
        for (int life = 0; life < 2; ++life) player.WalkToDeath(kRight);
        CHECK(player.CheckPoint() == checkPoint);
    }
}
