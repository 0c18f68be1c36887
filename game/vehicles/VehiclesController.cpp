#include "game/vehicles/VehiclesController.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(VehiclesController) {}

void VehiclesController::ModuleAddInit() { NotBuilt("VehiclesController::ModuleAddInit"); }

} // namespace game
