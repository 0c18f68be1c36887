/*
 * Sets up what a canvas needs on creation, a rectangle and a place in the layout, and keeps the
 * layout sorted.
 */
#include "engine/ui/Canvas.h"

#include "engine/picture/Camera.h"
#include "engine/type/Fields.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Ui.h"
#include "engine/ui/UiRect.h"

namespace engine {

COMPONENT_FIELDS(Canvas) {
    PROPERTY(Order);
    FIELD(m_Camera, "Camera");
}

void Canvas::OnCreated() {
    Object().GetOrAdd<UiRect>();
    Layout::Add(*this);
    ui::StartPainting();
}

void Canvas::OnChildAdded(SceneObject&) { Object().GetOrAdd<UiRect>()->Bind(); } // which takes the child in

void Canvas::SetOrder(int order) {
    m_Order = order;
    // CanvasPainter paints in the order of the layout's list.
    Layout::Sort();
}

void Canvas::SetCamera(Ref<Camera> camera) {
    m_Camera = std::move(camera);
    Layout::Sort();
}

bool Canvas::IsShown() const {
    // When IsOverEverything is false but m_Camera is null, the canvas stays hidden.
    return IsActive() && (IsOverEverything() || (m_Camera && m_Camera->IsActive()));
}

float Canvas::Scale() const { return GetTransform().LocalScale().x; }

} // namespace engine
