/*
 * Turns the pointer that holds the stick into a direction and lets the knob follow. A press claims
 * the stick through m_Pointer, other pointers are ignored until it is let go, and release or
 * switching off brings it back to zero. PressAgain lets a finger that is already down take hold.
 */
#include "engine/ui/OnScreenStick.h"

#include <algorithm>

#include "engine/run/Stream.h"
#include "engine/type/Fields.h"
#include "engine/ui/Pointers.h"
#include "engine/ui/UiRect.h"

namespace engine {

COMPONENT_FIELDS(OnScreenStick) {
    FIELD(m_Knob, "Knob");
    FIELD(m_Radius, "Radius");
}

void OnScreenStick::OnEnabled() {
    Streams::NextFrame(*this, [this] { Pointers::Current().PressAgain(Object()); });
}

void OnScreenStick::OnDisabled() {
    m_Pointer = kNobody;
    Move({});
}

void OnScreenStick::OnPointerEnter(const PointerEvent&) { Pointers::Current().PressAgain(Object()); }

void OnScreenStick::Move(Vector2 direction) {
    // Only what is longer than 1 gets shortened: (3, 4) becomes (0.6, 0.8), while (0.3, 0.4)
    // stays.
    m_Direction = direction / std::max(1.0f, direction.Length());
    if (m_Knob) m_Knob->SetAnchoredPosition(m_Direction * m_Radius);
}

void OnScreenStick::OnPointerDown(const PointerEvent& event) {
    if (m_Pointer != kNobody || event.button != PointerButton::Left) return;
    m_Pointer = event.pointer;
    // The press deflects the stick at once, without waiting for a movement.
    OnDrag(event);
}

void OnScreenStick::OnDrag(const PointerEvent& event) {
    if (event.pointer != m_Pointer || m_Radius <= 0) return;
    const Ref<UiRect> rect = Get<UiRect>();
    Move((rect->ToLocal(event.position) - rect->Area().Centre()) / m_Radius);
}

void OnScreenStick::OnPointerUp(const PointerEvent& event) {
    if (event.pointer != m_Pointer) return;
    m_Pointer = kNobody;
    Move({});
}

} // namespace engine
