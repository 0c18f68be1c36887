#pragma once

#include "engine/base/Colour.h"
#include "engine/object/Ref.h"
#include "game/ai/AIState.h"
#include "game/foundation/Names.h"

namespace game {

class ZephrinCharacterController;

namespace AIUtil {

enum class AiLight { Normarl, Alerted, Spotted };

// White, orange, red.
Colour GetLightColor(AiLight l);
Colour GetLightColorByAIState(AIState state);

Ref<ZephrinCharacterController> FindHero(); // empty while the player's robot isn't there

} // namespace AIUtil
} // namespace game
