#include "game/vehicles/car/CarController.h"

#include "engine/type/Fields.h"
#include "game/interactives/vehicles/SteerInteract.h"

namespace game {

COMPONENT_FIELDS(CarController) { FIELD(steerInteract, "steerInteract"); }

} // namespace game
