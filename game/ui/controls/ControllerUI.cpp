/*
 * On opening, shows exactly one of the two pad pictures, chosen by DualShock, and gives the focus
 * to sel.
 */
#include "game/ui/controls/ControllerUI.h"

#include "engine/type/Fields.h"
#include "engine/ui/Focus.h"
#include "game/frame/GlobalData.h"

namespace game {

COMPONENT_FIELDS(ControllerUI) {
    FIELD(Xbox, "Xbox");
    FIELD(Ps, "Ps");
    FIELD(sel, "sel");
}

void ControllerUI::Init() {
    UIBase::Init();
    Xbox->SetActive(!Util::GlobalData().DualShock);
    Ps->SetActive(Util::GlobalData().DualShock);
    Focus::Select(sel);
}

} // namespace game
