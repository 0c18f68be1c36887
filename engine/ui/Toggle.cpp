#include "engine/ui/Toggle.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace engine {

COMPONENT_FIELDS(Toggle) {
    PROPERTY(IsOn);
    PROPERTY(Group);
    FIELD(m_Mark, "Mark");
    FIELD(m_Changed, "Changed");
}

void Toggle::SetIsOn(bool) { NotBuilt("Toggle::SetIsOn"); }
void Toggle::OnCreated() { NotBuilt("Toggle::OnCreated"); }
void Toggle::OnPointerClick(const PointerEvent&) { NotBuilt("Toggle::OnPointerClick"); }
void Toggle::OnSubmit() { NotBuilt("Toggle::OnSubmit"); }
void Toggle::Switch() { NotBuilt("Toggle::Switch"); }
COMPONENT_FIELDS(ToggleGroup) {}

std::vector<Ref<Toggle>> ToggleGroup::Toggles() const {
    NotBuilt("ToggleGroup::Toggles");
    return {};
}
Ref<Toggle> ToggleGroup::On() const {
    NotBuilt("ToggleGroup::On");
    return {};
}

} // namespace engine
