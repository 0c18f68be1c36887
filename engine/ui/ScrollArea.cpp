#include "engine/ui/ScrollArea.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"
#include "engine/ui/ScrollBar.h"
#include "engine/ui/UiRect.h"

ENUM_NAMES(engine::ScrollArea::Edge, 0, 2);
ENUM_NAMES(engine::ScrollArea::BarMode, 0, 2);

namespace engine {

COMPONENT_FIELDS(ScrollArea) {
    FIELD(m_Content, "Content");
    FIELD(m_View, "View");
    FIELD(m_Horizontal, "Horizontal");
    FIELD(m_Vertical, "Vertical");
    FIELD(m_Edge, "Edge");
    FIELD(m_Elasticity, "Elasticity");
    FIELD(m_Inertia, "Inertia");
    FIELD(m_Deceleration, "Deceleration");
    FIELD(m_WheelStep, "WheelStep");
    FIELD(m_HorizontalBar, "HorizontalBar");
    FIELD(m_VerticalBar, "VerticalBar");
    FIELD(m_HorizontalBarMode, "HorizontalBarMode");
    FIELD(m_VerticalBarMode, "VerticalBarMode");
    FIELD(m_BarSpace, "BarSpace");
}

Ref<UiRect> ScrollArea::View() const {
    NotBuilt("ScrollArea::View");
    return {};
}
Vector2 ScrollArea::Position() const {
    NotBuilt("ScrollArea::Position");
    return {};
}
void ScrollArea::SetPosition(Vector2) { NotBuilt("ScrollArea::SetPosition"); }
void ScrollArea::OnDisabled() { NotBuilt("ScrollArea::OnDisabled"); }
void ScrollArea::OnLateFrame() { NotBuilt("ScrollArea::OnLateFrame"); }
void ScrollArea::OnBeginDrag(const PointerEvent&) { NotBuilt("ScrollArea::OnBeginDrag"); }
void ScrollArea::OnDrag(const PointerEvent&) { NotBuilt("ScrollArea::OnDrag"); }
void ScrollArea::OnEndDrag(const PointerEvent&) { NotBuilt("ScrollArea::OnEndDrag"); }
void ScrollArea::OnWheel(const PointerEvent&) { NotBuilt("ScrollArea::OnWheel"); }
void ScrollArea::Coast(float) { NotBuilt("ScrollArea::Coast"); }
void ScrollArea::MoveContent(Vector2) { NotBuilt("ScrollArea::MoveContent"); }
void ScrollArea::ShowBars() { NotBuilt("ScrollArea::ShowBars"); }
void ScrollArea::Report() { NotBuilt("ScrollArea::Report"); }
Vector2 ScrollArea::Excess() const {
    NotBuilt("ScrollArea::Excess");
    return {};
}
Rect ScrollArea::ContentArea() const {
    NotBuilt("ScrollArea::ContentArea");
    return {};
}

} // namespace engine
