/*
 * Registers SettingUI as a component without fields of its own.
 */
#include "game/ui/pause/SettingUI.h"

#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(SettingUI) {}

} // namespace game
