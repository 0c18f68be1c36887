/*
 * Registers the window without fields; DoInit only passes its name to NotBuilt.
 */
#include "game/levels/documents/DocumentUI.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(DocumentUI) {}

void DocumentUI::DoInit(int) { NotBuilt("DocumentUI::DoInit"); }

} // namespace game
