/*
 * Lists the toggles that entered themselves through Toggle::SetGroup and finds the first that is
 * on.
 */
#include "engine/ui/ToggleGroup.h"

#include "engine/type/Fields.h"
#include "engine/ui/Toggle.h"

namespace engine {

COMPONENT_FIELDS(ToggleGroup) {}

std::vector<Ref<Toggle>> ToggleGroup::Toggles() const {
    std::vector<Ref<Toggle>> living = m_Toggles;
    // Empty references are dropped from the copy only; m_Toggles keeps them.
    std::erase(living, nullptr);
    return living;
}

Ref<Toggle> ToggleGroup::On() const {
    for (const Ref<Toggle>& toggle : Toggles())
        if (toggle->IsOn()) return toggle;
    return {};
}

} // namespace engine
