#include "engine/ui/Button.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace engine {

COMPONENT_FIELDS(Button) { FIELD(m_Clicked, "Clicked"); }

void Button::OnPointerClick(const PointerEvent&) { NotBuilt("Button::OnPointerClick"); }
void Button::OnSubmit() { NotBuilt("Button::OnSubmit"); }

} // namespace engine
