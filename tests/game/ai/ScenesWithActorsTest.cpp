// What happens to the robot in the scenes of the try-out rooms.
#include <doctest/doctest.h>

#include "game/ai/CharacterAIController.h"
#include "game/characters/CharacterMgr.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/skills/attacks/ShootSkill.h"
#include "tests/journey/PlayerAtConsoles.h"

using namespace journey;
using game::AIState;
using game::CharacterMgr;
using game::StateType;

TEST_CASE("scenes: on his way to a friend he slides, falls into the water and crawls out") {
    Player player("tryout/meeting", 50);
    player.Walk(kRight, Until("Scene"));
    // The key is let go here, so that what follows is the work of the scene and not of a pressed
    // direction.
    player.Steer(0);
    // Each wait begins after the last has been met, so the states must come in this order, each
    // within 10 of the one before.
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
    // Nothing here makes him jump, so a height above 1 means that he has been lifted.
    player.Wait({"it holds him", [&] { return player.Place().y > 1; }}, 10);
    player.Wait({"he lies", [&] { return player.IsIn(StateType::FallDown); }}, 5);
    player.Wait({"he gets up", [&] { return player.IsIn(StateType::Idle); }}, 5);
    // He can walk again, so the scene has let go of him.
    player.WalkTo(3);
}

TEST_CASE("scenes: a turret and a gunship shoot, the one at him, the other where a button tells it") {
    Player player("tryout/gunnery", 50);
    player.WalkTo("Trigger");
    player.Jump();
    // Asked straight after the jump, with no wait between: the button must set the gunship off at
    // once.
    CHECK(player.Find<game::ShootSkill>("Gunship").IsBusy());
    player.WalkTo("Cover");
    player.Wait(4);
    // His death is allowed from here on, after the 4 seconds under cover, and then expected in
    // front of the turret.
    player.MayDie();
    player.WalkTo("Turret");
    player.Wait({"he is shot", [&] { return player.Robot().IsDie(); }}, 3);
}

TEST_CASE("scenes: a creaking grate calls one enemy, and a falling deck drives the other away") {
    Player player("tryout/startled", 50);
    const auto& hunter = *CharacterMgr::Instance().Find(944).As<game::CharacterAIController>();
    player.WalkTo("Creak");
    // There is no wait before this check, so the enemy must have spotted him by the time he
    // reaches the grate.
    CHECK(hunter.GetAIState() == AIState::Spotted);
    player.WalkTo("Cover");
    player.Wait({"it has given up", [&] { return hunter.GetAIState() == AIState::Idle; }}, 20);

    player.Walk(kRight, Until("Deck"));
    // The enemy is looked up anew at each check and must exist throughout; beyond 22 it counts as
    // fled.
    const auto hasFled = [] { return CharacterMgr::Instance().Find(943)->Position().x > 22; };
    player.Wait({"it has fled", hasFled}, 5);
    player.LeapTo("Ramp");
}

TEST_CASE("scenes: a scout flies from shelf to shelf, and steps before the crate when he is told") {
    Player player("tryout/scout", 50);
    const auto& scout = player.Find<game::CharacterAIController>("Scout");
    // It must be idle as well as within 1 of the shelf, so merely flying past does not count.
    const auto await = [&](const char* shelf) {
        player.Wait({"it stands there",
                     [&] {
                         return scout.m_StateManager->IsIn(StateType::Idle) &&
                                std::abs(scout.Position().x - player.XOf(shelf)) < 1;
                     }},
                    10);
        player.Picture(shelf);
    };
    await("HighShelf");
    await("LowShelf");
    // The button is pressed while the scout is on the low shelf. If the shelves are more than 2
    // apart, the next wait can be met only after it has left.
    Press(player, "Toggle");
    await("HighShelf");
    await("LowShelf");
}
