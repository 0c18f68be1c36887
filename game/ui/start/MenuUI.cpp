/*
 * Registers a window that has no fields of its own and leaves its behaviour to UIBase.
 */
#include "game/ui/start/MenuUI.h"

#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(MenuUI) {}

} // namespace game
