/*
 * Fires a laser gun at the robot, first for the look of the beam and then for the kill. A call of
 * Shoot draws the line for a moment; switching to the Shoot state fires at the brain's target, or
 * falls back to Idle without one.
 */
#include <doctest/doctest.h>

#include "engine/picture/lines/LineRenderer.h"
#include "game/ai/ZephAIBrain.h"
#include "game/characters/CharacterData.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/states/ShootState.h"
#include "tests/journey/Player.h"

using namespace game;

TEST_CASE("a laser shot shows for a moment, and kills the robot within its range") {
    journey::Player player("laser_shot");
    ShootState& gun = player.Find<ShootState>("Gun");
    gun.SwitchState(StateType::Shoot); // without a target
    CHECK(gun.States().IsIn(StateType::Idle));

    gun.Shoot(player.Robot().GetTransform());
    CHECK(gun.Get<LineRenderer>()->Enabled());
    // The walk gives the beam time to vanish and takes him to where the second shot is fired.
    player.WalkTo(4);
    CHECK(!gun.Get<LineRenderer>()->Enabled());

    player.MayDie();
    gun.Get<ZephAIBrain>()->shootTarget = player.Robot().Object();
    gun.SwitchState(StateType::Shoot);
    CHECK(player.Robot().IsDie());
    CHECK(player.Robot().Data->dieType == DieType::Shot);
}
