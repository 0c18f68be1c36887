#pragma once

#include "game/characters/hero/ZephrinCharacterController.h"

namespace game {

// Whom the player moves in this level: the robot, and near the end a human. Empty outside a level.
Ref<CharacterController> Player();

// The player's robot, from his making on, whoever moves him; his modules come with `isInit`. Empty outside a
// level and where a human walks.
Ref<ZephrinCharacterController> Robot();

// The robot whose collider this is, of his body or of what he touches things with; also the enemy that looks
// like him. Empty for everything else.
Ref<ZephrinCharacterController> RobotIn(const Component& collider);

// The player, robot or human, whose collider this is: any of his, or only his body, by which he comes and
// goes once. Empty for everything else.
Ref<CharacterController> PlayerIn(const Component& collider);
Ref<CharacterController> PlayerByBody(const Component& collider);

} // namespace game
