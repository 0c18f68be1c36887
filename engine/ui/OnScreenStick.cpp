#include "engine/ui/OnScreenStick.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"
#include "engine/ui/UiRect.h"

namespace engine {

COMPONENT_FIELDS(OnScreenStick) {
    FIELD(m_Knob, "Knob");
    FIELD(m_Radius, "Radius");
}

void OnScreenStick::OnDisabled() { NotBuilt("OnScreenStick::OnDisabled"); }
void OnScreenStick::OnPointerDown(const PointerEvent&) { NotBuilt("OnScreenStick::OnPointerDown"); }
void OnScreenStick::OnPointerUp(const PointerEvent&) { NotBuilt("OnScreenStick::OnPointerUp"); }
void OnScreenStick::OnBeginDrag(const PointerEvent&) { NotBuilt("OnScreenStick::OnBeginDrag"); }
void OnScreenStick::OnDrag(const PointerEvent&) { NotBuilt("OnScreenStick::OnDrag"); }
void OnScreenStick::Follow(const PointerEvent&) { NotBuilt("OnScreenStick::Follow"); }

} // namespace engine
