#include "game/ui/pause/PauseUI.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(PauseUI) {}

void PauseUI::DoClose() { NotBuilt("PauseUI::DoClose"); }

} // namespace game
