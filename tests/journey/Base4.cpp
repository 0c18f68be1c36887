/*
 * Plays checkpoint 700501, the human's scene, to its end: she strokes the robot, walks out to
 * Ending, and sits down once the stick is let go.
 */
#include "game/characters/states/StateType.h"
#include "tests/journey/PlayerAtConsoles.h"
#include "tests/journey/Walkthrough.h"

using namespace journey;

WALKTHROUGH(700501, "she strokes the robot, goes out into the snow and sits down") {
    if (player.IsThorough()) player.WalkTo(28); // past him, and back up to him
    player.WalkTo({"Zephrin", -1.4f});
    player.Tap(kUseKey);
    player.Expect(player.IsIn(game::StateType::Interact), "she goes to him");
    player.Wait(1.6f);
    player.Picture("stroking");
    // Her walk out starts only from Idle, when the stroking has run to its end by itself.
    player.Wait({"she has got up", [&] { return player.IsIn(game::StateType::Idle); }});
    player.Walk(kRight, Until(20));
    player.WalkTo(49);
    player.Walk(kRight, Until("Ending"));
    player.Steer(0);
    player.Wait({"she sits down", [&] { return player.IsIn(game::StateType::Sit); }});
    player.Wait(3);
    player.Picture("sitting");
    player.Wait({"the end is shown", [&] { return player.IsAtTheEnd(); }});
}
