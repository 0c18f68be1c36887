/*
 * Holds an on or off state, shows it by a mark and tells listeners of changes; in a group,
 * switching one toggle on first switches the others off.
 */
#include "engine/ui/Toggle.h"

#include "engine/type/Fields.h"
#include "engine/ui/ToggleGroup.h"

namespace engine {

COMPONENT_FIELDS(Toggle) {
    FIELD(m_IsOn, "IsOn"); // no listener hears of what content says
    PROPERTY(Group);
    FIELD(m_Mark, "Mark");
    FIELD(m_Changed, "Changed");
}

void Toggle::SetGroup(Ref<ToggleGroup> group) {
    // Leaving comes before joining, so a toggle is listed once; joining the same group again moves
    // it to the end.
    if (m_Group) std::erase(m_Group->m_Toggles, this);
    m_Group = std::move(group);
    if (m_Group) m_Group->m_Toggles.push_back(this);
}

void Toggle::ShowMark() {
    if (m_Mark) m_Mark->SetActive(m_IsOn);
}

void Toggle::SetIsOn(bool on) {
    if (on == m_IsOn) return;
    if (on && m_Group)
        for (const Ref<Toggle>& other : m_Group->Toggles())
            if (other && other != this) other->SetIsOn(false);
    m_IsOn = on;
    ShowMark();
    m_Changed.Call(on);
}

void Toggle::Switch() {
    if (!m_IsOn || !m_Group) SetIsOn(!m_IsOn);
}

void Toggle::OnPointerClick(const PointerEvent& event) {
    if (Takes(event)) Switch();
}
void Toggle::OnSubmit() {
    if (IsUsable()) Switch();
}

} // namespace engine
