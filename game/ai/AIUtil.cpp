/*
 * Turns what an enemy thinks into a light colour; states other than Spotted and Alerted, even
 * Attacking, give white.
 */
#include "game/ai/AIUtil.h"

#include "engine/type/Fields.h"

ENUM_NAMES(game::AIState, 0, 5);
ENUM_NAMES(game::AIUtil::AiLight, 0, 2);

namespace game::AIUtil {

Colour GetLightColor(AiLight l) {
    if (l == AiLight::Spotted) return {1, 0, 0, 1};
    if (l == AiLight::Alerted) return {1, 0.52f, 0, 1};
    // Yellow is left for values outside the enum.
    return l == AiLight::Normarl ? Colour{1, 1, 1, 1} : Colour{1, 1, 0, 1};
}

Colour GetLightColorByAIState(AIState state) {
    if (state == AIState::Spotted) return GetLightColor(AiLight::Spotted);
    return GetLightColor(state == AIState::Alerted ? AiLight::Alerted : AiLight::Normarl);
}

} // namespace game::AIUtil
