#include "game/ui/credits/CreditsPanel.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(CreditsPanel) {}

void CreditsPanel::OnGetComp() {
    UIPanel::OnGetComp();
    NotBuilt("CreditsPanel::OnGetComp");
}

} // namespace game
