#include "game/characters/human/HumanPlayerController.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(HumanPlayerController) {}

void HumanPlayerController::FaceLeft() { NotBuilt("HumanPlayerController::FaceLeft"); }

} // namespace game
