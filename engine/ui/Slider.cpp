#include "engine/ui/Slider.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"
#include "engine/ui/UiRect.h"

namespace engine {

COMPONENT_FIELDS(Slider) {
    FIELD(m_Value, "Value");
    FIELD(m_Minimum, "Minimum");
    FIELD(m_Maximum, "Maximum");
    FIELD(m_WholeNumbers, "WholeNumbers");
    FIELD(m_Handle, "Handle");
    FIELD(m_Filling, "Filling");
    FIELD(m_Changed, "Changed");
}

void Slider::SetValue(float) { NotBuilt("Slider::SetValue"); }
void Slider::SetMinimum(float) { NotBuilt("Slider::SetMinimum"); }
void Slider::SetMaximum(float) { NotBuilt("Slider::SetMaximum"); }
void Slider::OnCreated() { NotBuilt("Slider::OnCreated"); }
void Slider::OnPointerDown(const PointerEvent&) { NotBuilt("Slider::OnPointerDown"); }
void Slider::OnBeginDrag(const PointerEvent&) { NotBuilt("Slider::OnBeginDrag"); }
void Slider::OnDrag(const PointerEvent&) { NotBuilt("Slider::OnDrag"); }
void Slider::Follow(const PointerEvent&) { NotBuilt("Slider::Follow"); }
void Slider::Place() { NotBuilt("Slider::Place"); }

} // namespace engine
