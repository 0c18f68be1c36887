#include "game/interactives/items/DestructableObj.h"

#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(DestructableObj) { FIELD(Id, "Id"); }

} // namespace game
