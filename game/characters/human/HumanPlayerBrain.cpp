#include "game/characters/human/HumanPlayerBrain.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(HumanPlayerBrain) {}

void HumanPlayerBrain::UseAI(bool) { NotBuilt("HumanPlayerBrain::UseAI"); }

} // namespace game
