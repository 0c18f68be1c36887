#include "engine/ui/Control.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"
#include "engine/ui/UiImage.h"

namespace engine {

COMPONENT_FIELDS(Control) {
    PROPERTY(Interactable);
    FIELD(m_Up, "Up");
    FIELD(m_Down, "Down");
    FIELD(m_Left, "Left");
    FIELD(m_Right, "Right");
    FIELD(m_Picture, "Picture");
}

void Control::SetInteractable(bool) { NotBuilt("Control::SetInteractable"); }
bool Control::IsUsable() const {
    NotBuilt("Control::IsUsable");
    return {};
}
Control::Look Control::GetLook() const {
    NotBuilt("Control::GetLook");
    return {};
}
void Control::SetColourOf(Look, Colour) { NotBuilt("Control::SetColourOf"); }
void Control::OnEnabled() { NotBuilt("Control::OnEnabled"); }
void Control::OnDisabled() { NotBuilt("Control::OnDisabled"); }
void Control::OnPointerDown(const PointerEvent&) { NotBuilt("Control::OnPointerDown"); }
void Control::OnPointerUp(const PointerEvent&) { NotBuilt("Control::OnPointerUp"); }
void Control::OnSelected() { NotBuilt("Control::OnSelected"); }
void Control::OnDeselected() { NotBuilt("Control::OnDeselected"); }
void Control::Show() { NotBuilt("Control::Show"); }

} // namespace engine
