// What happens to the robot in the scenes of the try-out rooms.
#include <doctest/doctest.h>

#include "game/characters/states/StateType.h"
#include "tests/journey/Player.h"

using namespace journey;
using game::StateType;

TEST_CASE("scenes: on his way to a friend he slides, falls into the water and crawls out") {
    Player player("tryout/meeting", 50);
    player.Walk(kRight, Until("Scene"));
    player.Steer(0);
    for (const StateType state : {StateType::FallDown, StateType::ParalysisCrawl, StateType::Idle}) {
        player.Wait({"the scene goes on", [&] { return player.IsIn(state); }}, 10);
        player.Picture("scene");
    }
    CHECK(player.Place().x > player.XOf("Pond"));
}

TEST_CASE("scenes: a Dize has a look at him, and lets him fall") {
    Player player("tryout/inspection", 50);
    player.Walk(kRight, Until(-3));
    player.Steer(0);
    player.Wait({"it holds him", [&] { return player.Place().y > 1; }}, 10);
    player.Wait({"he lies", [&] { return player.IsIn(StateType::FallDown); }}, 5);
    player.Wait({"he gets up", [&] { return player.IsIn(StateType::Idle); }}, 5);
    player.WalkTo(3);
}
