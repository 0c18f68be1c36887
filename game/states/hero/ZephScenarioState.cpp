#include "game/states/hero/ZephScenarioState.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(ZephScenarioState) {}

void ZephScenarioState::PlayAnimation() { NotBuilt("ZephScenarioState::PlayAnimation"); }

} // namespace game
