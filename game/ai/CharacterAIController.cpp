#include "game/ai/CharacterAIController.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

ENUM_NAMES(game::CharacterAIController::AIType, 0, 1);

namespace game {

COMPONENT_FIELDS(CharacterAIController) { FIELD(aIType, "aIType"); }

void CharacterAIController::ModuleAddInit() { NotBuilt("CharacterAIController::ModuleAddInit"); }

} // namespace game
