#include "game/vehicles/mecha/MechaController.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(MechaController) {}

void MechaController::UpdateBehaviour(float) { NotBuilt("MechaController::UpdateBehaviour"); }

} // namespace game
