#include "engine/ui/PageScroller.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"
#include "engine/ui/UiRect.h"

namespace engine {

COMPONENT_FIELDS(PageScroller) { FIELD(m_Content, "Content"); }

void PageScroller::Add(SceneObject&) { NotBuilt("PageScroller::Add"); }
void PageScroller::GoTo(int) { NotBuilt("PageScroller::GoTo"); }
int PageScroller::Count() const {
    NotBuilt("PageScroller::Count");
    return {};
}
void PageScroller::OnLateFrame() { NotBuilt("PageScroller::OnLateFrame"); }
void PageScroller::OnBeginDrag(const PointerEvent&) { NotBuilt("PageScroller::OnBeginDrag"); }
void PageScroller::OnDrag(const PointerEvent&) { NotBuilt("PageScroller::OnDrag"); }
void PageScroller::OnEndDrag(const PointerEvent&) { NotBuilt("PageScroller::OnEndDrag"); }

} // namespace engine
