#include "game/characters/input/PressButton.h"

#include "engine/type/Fields.h"
#include "engine/ui/PointerEvent.h"

namespace game::InputModule {

COMPONENT_FIELDS(PressButton) {}
COMPONENT_FIELDS(DpadPressButton) {}
COMPONENT_FIELDS(DpadController) {
    FIELD(upButton, "upButton");
    FIELD(downButton, "downButton");
    FIELD(leftButton, "leftButton");
    FIELD(rightButton, "rightButton");
}

void PressButton::OnPointerDown(const PointerEvent& event) {
    Button::OnPointerDown(event);
    if (event.button == PointerButton::Left) m_Press.Set(true);
}

void PressButton::OnPointerUp(const PointerEvent& event) {
    Button::OnPointerUp(event);
    m_Press.Set(false);
}

void PressButton::OnPointerExit(const PointerEvent&) { m_Press.Set(false); }

void PressButton::OnDisabled() {
    Button::OnDisabled();
    m_Press.Set(false);
}

static bool IsHeld(const Ref<PressButton>& button) { return button && button->IsButtonPressed(); }

Vector2 DpadController::GetDirection() const {
    return {IsHeld(rightButton)  ? 1.0f
            : IsHeld(leftButton) ? -1.0f
                                 : 0.0f,
            IsHeld(upButton)     ? 1.0f
            : IsHeld(downButton) ? -1.0f
                                 : 0.0f};
}

} // namespace game::InputModule
