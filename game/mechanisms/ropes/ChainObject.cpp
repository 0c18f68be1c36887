#include "game/mechanisms/ropes/ChainObject.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(ChainObject) {}

bool ChainObject::isInteraction() const {
    NotBuilt("ChainObject::isInteraction");
    return false;
}

} // namespace game
