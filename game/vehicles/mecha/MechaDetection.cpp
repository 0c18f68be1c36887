#include "game/vehicles/mecha/MechaDetection.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(MechaDetection) {}

void MechaDetection::GetModule() { NotBuilt("MechaDetection::GetModule"); }

} // namespace game
