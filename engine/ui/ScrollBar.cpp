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
    m_Part = Clamp01(part);
    if (!m_Handle) return;
    const float from = Clamp01(position) * (1 - m_Part), to = from + m_Part;
    m_Handle->SetAnchorMin(m_IsVertical ? Vector2(0, from) : Vector2(from, 0));
    m_Handle->SetAnchorMax(m_IsVertical ? Vector2(1, to) : Vector2(to, 1));
}

// The handle's middle goes to the pointer.
void ScrollBar::Follow(const PointerEvent& event) {
    if (!m_Handle || m_Part >= 1 || !Takes(event)) return;
    const Ref<UiRect> way = m_Handle->Parent();
    const Rect area = way->Area();
    const Vector2 place = way->ToLocal(event.position) - area.min;
    const float along = m_IsVertical ? place.y / area.size.y : place.x / area.size.x;
    m_Changed.Call(Clamp01((along - m_Part / 2) / (1 - m_Part)));
}

void ScrollBar::OnPointerDown(const PointerEvent& event) {
    Control::OnPointerDown(event);
    Follow(event);
}
void ScrollBar::OnDrag(const PointerEvent& event) { Follow(event); }

} // namespace engine
