#include "game/mechanisms/factory/PhysicalPlatform.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(PhysicalPlatform) {}

void PhysicalPlatform::Burn() { NotBuilt("PhysicalPlatform::Burn"); }

} // namespace game
