#include "game/ui/documents/DocPanel.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(DocPanel) {}

void DocPanel::OnGetComp() {
    UIPanel::OnGetComp();
    NotBuilt("DocPanel::OnGetComp");
}

} // namespace game
