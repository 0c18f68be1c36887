#include "game/interactives/vehicles/SteerInteract.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(SteerInteract) {}

void SteerInteract::CamChange(bool) { NotBuilt("SteerInteract::CamChange"); }

} // namespace game
