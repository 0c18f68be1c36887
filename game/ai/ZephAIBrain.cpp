#include "game/ai/ZephAIBrain.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(ZephAIBrain) {}

void ZephAIBrain::UpdateInput(float) { NotBuilt("ZephAIBrain::UpdateInput"); }

} // namespace game
