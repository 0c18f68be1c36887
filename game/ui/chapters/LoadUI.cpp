#include "game/ui/chapters/LoadUI.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(LoadUI) {}

void LoadUI::OnGetComp() {
    UIBase::OnGetComp();
    NotBuilt("LoadUI::OnGetComp");
}

} // namespace game
