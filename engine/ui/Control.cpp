/*
 * Decides whether a control can be used and tints its picture accordingly. The look is not stored
 * but worked out from the flag, the groups above, the press and the focus, so the setters and the
 * pointer and selection hooks end with Show. Neighbours are references that Focus tries before it
 * searches for the nearest control.
 */
#include "engine/ui/Control.h"

#include <algorithm>

#include "engine/type/Fields.h"
#include "engine/ui/Focus.h"
#include "engine/ui/UiGroup.h"
#include "engine/ui/UiImage.h"

namespace engine {

RECORD_FIELDS(ControlColours) {
    FIELD(Normal, "Normal");
    FIELD(Selected, "Selected");
    FIELD(Pressed, "Pressed");
    FIELD(Disabled, "Disabled");
}

COMPONENT_FIELDS(Control) {
    PROPERTY(Interactable);
    FIELD(m_TakesFocus, "TakesFocus");
    FIELD(m_Picture, "Picture");
    FIELD(m_Colours, "Colours");
    FIELD(m_Up, "Up");
    FIELD(m_Down, "Down");
    FIELD(m_Left, "Left");
    FIELD(m_Right, "Right");
}

// States and their colours

bool Control::IsUsable() const {
    if (!m_Interactable || !IsActive()) return false;
    // Disabled groups do not count, and without any group above the answer is true.
    return std::ranges::all_of(Object().GetAllAbove<UiGroup>(), [](const Ref<UiGroup>& group) {
        return !group->Enabled() || group->Interactable();
    });
}

Control::Look Control::GetLook() const {
    // The order is the precedence: a selected control that is held down looks pressed, and one
    // that is not usable looks disabled whatever else holds.
    if (!IsUsable()) return Look::Disabled;
    if (m_IsPressed) return Look::Pressed;
    return Focus::Selected() == &Object() ? Look::Selected : Look::Normal;
}

void Control::Show() {
    const Ref<UiImage> picture = m_Picture ? m_Picture : Get<UiImage>();
    if (!picture) return;
    // In the order of Look, whose number is the index: Pressed is 2 and picks m_Colours.Pressed.
    const Colour tints[] = {m_Colours.Normal, m_Colours.Selected, m_Colours.Pressed, m_Colours.Disabled};
    picture->SetTint(tints[size_t(GetLook())]);
}

void Control::SetInteractable(bool interactable) {
    m_Interactable = interactable;
    Show();
}
void Control::SetColours(ControlColours colours) {
    m_Colours = colours;
    Show();
}

void Control::OnEnabled() { Show(); }
// Otherwise a control disabled while held down would still look pressed when enabled again.
void Control::OnDisabled() { m_IsPressed = false; }
void Control::OnSelected() { Show(); }
void Control::OnDeselected() { Show(); }

void Control::OnPointerDown(const PointerEvent& event) {
    m_IsPressed = Takes(event);
    Show();
}
void Control::OnPointerUp(const PointerEvent&) {
    m_IsPressed = false;
    Show();
}

bool Control::Takes(const PointerEvent& event) const {
    return event.button == PointerButton::Left && IsUsable();
}

// Neighbours

Ref<Control> Control::*Control::Side(Vector2 direction) const {
    // Reading and setting share this choice. A tie goes sideways: (1, 1) means right, and so does
    // (0, 0).
    if (std::abs(direction.y) > std::abs(direction.x))
        return direction.y > 0 ? &Control::m_Up : &Control::m_Down;
    return direction.x < 0 ? &Control::m_Left : &Control::m_Right;
}
Ref<Control> Control::Neighbour(Vector2 direction) const { return this->*Side(direction); }
void Control::SetNeighbour(Vector2 direction, Ref<Control> control) {
    this->*Side(direction) = std::move(control);
}

} // namespace engine
