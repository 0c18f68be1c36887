#include "engine/ui/ScrollBar.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"
#include "engine/ui/UiRect.h"

namespace engine {

COMPONENT_FIELDS(ScrollBar) {
    FIELD(m_Handle, "Handle");
    FIELD(m_IsVertical, "IsVertical");
}

void ScrollBar::Show(float, float) { NotBuilt("ScrollBar::Show"); }
void ScrollBar::OnPointerDown(const PointerEvent&) { NotBuilt("ScrollBar::OnPointerDown"); }
void ScrollBar::OnBeginDrag(const PointerEvent&) { NotBuilt("ScrollBar::OnBeginDrag"); }
void ScrollBar::OnDrag(const PointerEvent&) { NotBuilt("ScrollBar::OnDrag"); }

} // namespace engine
