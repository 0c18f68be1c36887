#include "game/interactives/powered/DamageZeph.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(DamageZeph) {}

void DamageZeph::Dismember(Vector2) { NotBuilt("DamageZeph::Dismember"); }

} // namespace game
