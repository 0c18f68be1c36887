/*
 * Keeps a number within a range and shows it by the anchors of a handle and a filling. Pointer,
 * direction input and changes of the range all end in SetValue, which bounds the value, places the
 * parts and then calls the listeners.
 */
#include "engine/ui/Slider.h"

#include <algorithm>

#include "engine/base/Maths.h"
#include "engine/type/Fields.h"
#include "engine/ui/Finite.h"
#include "engine/ui/UiRect.h"

namespace engine {

COMPONENT_FIELDS(Slider) {
    FIELD(m_Minimum, "Minimum"); // no listener hears of what content says
    FIELD(m_Maximum, "Maximum");
    FIELD(m_Value, "Value");
    FIELD(m_Handle, "Handle");
    FIELD(m_Filling, "Filling");
    FIELD(m_Changed, "Changed");
}

void Slider::SetValue(float value) {
    RequireFinite(value, *this);
    // If the minimum lies above the maximum, the minimum wins.
    const float bounded = std::max(std::min(value, m_Maximum), m_Minimum);
    const bool isNew = bounded != std::exchange(m_Value, bounded);
    // Placed even when the value stays, because a new range moves the handle: 0.5 sits at the
    // middle of 0 to 1 but at a quarter of 0 to 2.
    Place();
    if (isNew) m_Changed.Call(bounded);
}

void Slider::SetMinimum(float minimum) {
    RequireFinite(minimum, *this);
    m_Minimum = minimum;
    SetValue(m_Value);
}
void Slider::SetMaximum(float maximum) {
    RequireFinite(maximum, *this);
    m_Maximum = maximum;
    SetValue(m_Value);
}

void Slider::Place() {
    const float part = InverseLerp(m_Minimum, m_Maximum, m_Value);
    if (m_Filling) m_Filling->SetAnchorMax({part, m_Filling->AnchorMax().y});
    if (!m_Handle) return;
    // Both anchors get the same x, so the handle moves without being stretched, while the filling
    // above only moves its right edge.
    m_Handle->SetAnchorMin({part, m_Handle->AnchorMin().y});
    m_Handle->SetAnchorMax({part, m_Handle->AnchorMax().y});
}

void Slider::Follow(const PointerEvent& event) {
    if (!Takes(event)) return;
    // The place is measured along the handle's parent, since the handle's anchors are shares of
    // it.
    const Ref<UiRect> way = m_Handle ? m_Handle->Parent() : Get<UiRect>();
    const Rect area = way->Area();
    if (area.size.x <= 0) return;
    const float part = Clamp01((way->ToLocal(event.position).x - area.min.x) / area.size.x);
    SetValue(LerpUnclamped(m_Minimum, m_Maximum, part));
}

void Slider::OnPointerDown(const PointerEvent& event) {
    Control::OnPointerDown(event);
    Follow(event);
}
void Slider::OnDrag(const PointerEvent& event) { Follow(event); }

bool Slider::Use(Vector2 direction) {
    // False leaves the direction unused, so that it can lead to the neighbour instead.
    if (direction.x == 0 || Neighbour(direction) || !IsUsable()) return false;
    SetValue(m_Value + direction.x * (m_Maximum - m_Minimum) / 10);
    return true;
}

} // namespace engine
