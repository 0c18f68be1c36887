/*
 * Turns presses, drags and directions into a wanted position and hands it to the listeners,
 * without moving its own handle. The handle follows when the owner answers with Display, as
 * ScrollArea does while it updates its bars.
 */
#include "engine/ui/ScrollBar.h"

#include "engine/base/Maths.h"
#include "engine/type/Fields.h"
#include "engine/ui/UiRect.h"

namespace engine {

COMPONENT_FIELDS(ScrollBar) {
    FIELD(m_Handle, "Handle");
    FIELD(m_IsVertical, "IsVertical");
    FIELD(m_Changed, "Changed");
}

void ScrollBar::Display(float position, float part) {
    m_Position = Clamp01(position);
    m_Part = Clamp01(part);
    if (!m_Handle) return;
    // The handle's start runs over what its length leaves free: position 0.5 with part 0.2 puts it
    // from 0.4 to 0.6.
    const float from = m_Position * (1 - m_Part), to = from + m_Part;
    m_Handle->SetAnchorMin(m_IsVertical ? Vector2(0, from) : Vector2(from, 0));
    m_Handle->SetAnchorMax(m_IsVertical ? Vector2(1, to) : Vector2(to, 1));
}

bool ScrollBar::Use(Vector2 direction) {
    if (m_Part >= 1) return false;
    // Positions count along the hidden rest, so half of what shows is divided by that rest: part
    // 0.2 gives 0.2 / 0.8 / 2 = 0.125.
    const float step = (m_IsVertical ? direction.y : direction.x) * m_Part / (1 - m_Part) / 2;
    const float position = Clamp01(m_Position + step);
    if (std::abs(position - m_Position) < 0.001f) return false;
    m_Changed.Call(position);
    return true;
}

// The handle's middle goes to the pointer.
void ScrollBar::Follow(const PointerEvent& event) {
    if (!m_Handle || m_Part >= 1 || !Takes(event)) return;
    const Ref<UiRect> way = m_Handle->Parent();
    const Rect area = way->Area();
    const Vector2 place = way->ToLocal(event.position) - area.min;
    const float along = m_IsVertical ? place.y / area.size.y : place.x / area.size.x;
    // The inverse of Display: a pointer at 0.5 with part 0.2 gives (0.5 - 0.1) / 0.8 = 0.5. The
    // check for a full part above keeps the divisor from being zero.
    m_Changed.Call(Clamp01((along - m_Part / 2) / (1 - m_Part)));
}

void ScrollBar::OnPointerDown(const PointerEvent& event) {
    Control::OnPointerDown(event);
    Follow(event);
}
void ScrollBar::OnDrag(const PointerEvent& event) { Follow(event); }

} // namespace engine
