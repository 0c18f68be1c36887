#include "game/ui/hud/ModuleUI.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(ModuleUI) {}

void ModuleUI::DoInit(bool, bool) { NotBuilt("ModuleUI::DoInit"); }

} // namespace game
