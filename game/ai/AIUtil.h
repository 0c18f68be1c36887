#pragma once

#include "engine/base/Colour.h"
#include "game/ai/AIState.h"
#include "game/foundation/Names.h"

namespace game {

namespace AIUtil {

enum class AiLight { Normarl, Alerted, Spotted };

// White, orange, red.
Colour GetLightColor(AiLight l);
Colour GetLightColorByAIState(AIState state);

} // namespace AIUtil
} // namespace game
