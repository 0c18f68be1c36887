#pragma once

#include "engine/object/Ref.h"
#include "game/foundation/Names.h"

namespace game {

class ZephrinCharacterController;

namespace AIUtil {

Ref<ZephrinCharacterController> FindHero(); // empty while the player's robot isn't there

} // namespace AIUtil
} // namespace game
