/*
 * Registers the touch buttons' window, which adds no fields to its base.
 */
#include "game/ui/TouchUI.h"

#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(TouchUI) {}

} // namespace game
