/*
 * Plays the stretch from checkpoint 100701 to 200101, where the magnetic arm pulls him from lamp
 * to lamp over walls, pits and a shaft. A lamp is usually left by dropping to a given x, or by
 * letting go and catching the next one in the fall. The test case moves the crate of the third
 * route to an awkward place.
 */
#include "game/characters/motor/CharacterMotor2D.h"
#include "tests/journey/PlayerAtBoxes.h"
#include "tests/journey/PlayerWithArms.h"
#include "tests/journey/Walkthrough.h"

using namespace journey;

WALKTHROUGH(100701, "the new arm takes him up a wall and over a trench") {
    player.WalkTo(28);
    PullTo(player, "FirstLamp");
    DropTo(player, 33.5);
    player.WalkTo(37.5);
    PullTo(player, "TrenchLamp");
    DropTo(player, 46.5);
    player.Reach(100702);
}

WALKTHROUGH(100702, "two lamps span the pit: he aims at the second as he falls") {
    player.WalkTo(53.4);
    PullTo(player, "NearLamp");
    LetGo(player, kRight);
    // He is already falling here, so nothing may be put between letting go and this pull.
    PullTo(player, "FarLamp");
    DropTo(player, 69);
    player.Reach(100703);
}

WALKTHROUGH(100703, "the crate from the shelf keeps the dark lamp alight") {
    player.WalkTo(73);
    PullTo(player, "ShelfLamp");
    DropTo(player, 77);
    Push(player, "Crate", Until(83.3));
    player.Wait(2);
    player.WalkTo(75);
    player.Wait(1);
    Push(player, "Crate", Until("Plate"));
    // He goes over the crate, because walking on against it would push it off the plate that keeps
    // the lamp alight.
    ClimbOnto(player, "Crate");
    player.WalkTo(89.5);
    PullTo(player, "DarkLamp");
    DropTo(player, 99);
    player.Reach(100704);
}

WALKTHROUGH(100704, "a swing on the chain lamp, and up the shaft to the gate") {
    player.WalkTo(106.4);
    PullTo(player, "ChainLamp");
    SwingOn(player, kRight, 1.5f);
    DropTo(player, 117.5);
    PullTo(player, "LowLamp");
    LetGo(player, kRight);
    PullTo(player, "HighLamp");
    DropTo(player, 125.5);
    player.Reach(200101);
}

TEST_CASE("journey: the shelf's crate can't be pushed off the ledge before it, and comes back from there") {
    Player player(100703, 30);
    const game::CharacterController& crate = player.Find<game::CharacterController>("Crate");
    // The crate is set 8 to the left and 2.9 lower. Four seconds of pushing left must not get it
    // past 70, so that he can still climb over it and push it back from the other side.
    crate.GetTransform().SetPosition(crate.Position() + Vector3(-8, -2.9f));
    player.Robot().m_Motor2D->Teleport(player.Place() + Vector2(3, 0));
    player.Wait(1);
    player.Steer(kLeft);
    player.Wait(4);
    CHECK(crate.Position().x > player.XOf(70));
    player.Steer(0);
    ClimbOnto(player, "Crate");
    player.WalkTo(69);
    Push(player, "Crate", Until(75));
}
