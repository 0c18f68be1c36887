#include "game/vehicles/dize/DizeVehicleController.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(DizeVehicleController) {}

void DizeVehicleController::SetAIState(AIState) { NotBuilt("DizeVehicleController::SetAIState"); }

void DizeVehicleController::Drive(bool, Ref<CharacterController>) {
    NotBuilt("DizeVehicleController::Drive");
}

} // namespace game
