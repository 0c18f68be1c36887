/*
 * Calls the Clicked listeners on a left click or a submit, provided that the control is usable.
 */
#include "engine/ui/Button.h"

#include "engine/type/Fields.h"

namespace engine {

COMPONENT_FIELDS(Button) { FIELD(m_Clicked, "Clicked"); }

void Button::OnPointerClick(const PointerEvent& event) {
    if (Takes(event)) m_Clicked.Call();
}
void Button::OnSubmit() {
    if (IsUsable()) m_Clicked.Call();
}

} // namespace engine
