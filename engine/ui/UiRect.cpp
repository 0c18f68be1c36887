#include "engine/ui/UiRect.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace engine {

COMPONENT_FIELDS(UiRect) {
    PROPERTY(AnchorMin);
    PROPERTY(AnchorMax);
    PROPERTY(Pivot);
    PROPERTY(AnchoredPosition);
    PROPERTY(SizeDelta);
    PROPERTY(OffsetMin);
    PROPERTY(OffsetMax);
}

void UiRect::SetAnchorMin(Vector2) { NotBuilt("UiRect::SetAnchorMin"); }
void UiRect::SetAnchorMax(Vector2) { NotBuilt("UiRect::SetAnchorMax"); }
void UiRect::SetPivot(Vector2) { NotBuilt("UiRect::SetPivot"); }
Vector2 UiRect::AnchoredPosition() const {
    NotBuilt("UiRect::AnchoredPosition");
    return {};
}
void UiRect::SetAnchoredPosition(Vector2) { NotBuilt("UiRect::SetAnchoredPosition"); }
Vector2 UiRect::SizeDelta() const {
    NotBuilt("UiRect::SizeDelta");
    return {};
}
void UiRect::SetSizeDelta(Vector2) { NotBuilt("UiRect::SetSizeDelta"); }
Vector2 UiRect::OffsetMin() const {
    NotBuilt("UiRect::OffsetMin");
    return {};
}
void UiRect::SetOffsetMin(Vector2) { NotBuilt("UiRect::SetOffsetMin"); }
Vector2 UiRect::OffsetMax() const {
    NotBuilt("UiRect::OffsetMax");
    return {};
}
void UiRect::SetOffsetMax(Vector2) { NotBuilt("UiRect::SetOffsetMax"); }
Vector2 UiRect::Size() const {
    NotBuilt("UiRect::Size");
    return {};
}
void UiRect::SetSize(Vector2) { NotBuilt("UiRect::SetSize"); }
Rect UiRect::Area() const {
    NotBuilt("UiRect::Area");
    return {};
}
Rect UiRect::WorldArea() const {
    NotBuilt("UiRect::WorldArea");
    return {};
}
Ref<UiRect> UiRect::Parent() const {
    NotBuilt("UiRect::Parent");
    return {};
}
Ref<Canvas> UiRect::GetCanvas() const {
    NotBuilt("UiRect::GetCanvas");
    return {};
}
Vector2 UiRect::ToLocal(Vector2) const {
    NotBuilt("UiRect::ToLocal");
    return {};
}
void UiRect::OnCreated() { NotBuilt("UiRect::OnCreated"); }
void UiRect::OnDestroyed() { NotBuilt("UiRect::OnDestroyed"); }
void UiRect::OnChildAdded(SceneObject&) { NotBuilt("UiRect::OnChildAdded"); }

} // namespace engine
