#include "game/ai/ZephEnemyAIComponent.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(ZephEnemyAIComponent) { FIELD(aiId, "aiId"); }

void ZephEnemyAIComponent::OnStart() { NotBuilt("ZephEnemyAIComponent::OnStart"); }

} // namespace game
