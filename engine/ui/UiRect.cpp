/*
 * Keeps the anchored rectangle of one object and answers for its size and place. The setters of
 * anchors, pivot, position and size go through Change, which stores the value and notes the
 * rectangle with Layout; reading a laid-out value calls Layout::Settle first, so several changes
 * cost one layout. As the transform's placement it also hears of reads and writes there. Bind
 * makes that link, here and in the children.
 */
#include "engine/ui/UiRect.h"

#include <algorithm>

#include "engine/type/Fields.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Finite.h"
#include "engine/ui/Layout.h"

namespace engine {

COMPONENT_FIELDS(UiRect) {
    PROPERTY(AnchorMin);
    PROPERTY(AnchorMax);
    PROPERTY(Pivot);
    PROPERTY(AnchoredPosition);
    PROPERTY(SizeDelta);
    FIELD(m_Clips, "Clips");
}

void UiRect::Bind() {
    // The flag is set before the loop, because OnChildAdded calls Bind again: that inner call
    // returns here at once. The children bind in turn, so one call reaches the whole tree below.
    if (std::exchange(m_IsBound, true)) return;
    GetTransform().SetPlacement(static_cast<Placement*>(this));
    for (int i = 0; i < GetTransform().ChildCount(); ++i) OnChildAdded(GetTransform().Child(i).Object());
    Layout::Note(*this, true);
}

// Otherwise the transform would go on calling a placement that is gone.
void UiRect::OnDestroyed() { GetTransform().SetPlacement(nullptr); }

void UiRect::OnChildAdded(SceneObject& child) {
    Bind();
    UiRect& rect = *child.GetOrAdd<UiRect>();
    rect.Bind();
    Layout::Note(rect);
}

UiRect* UiRect::Of(const Transform* transform) {
    return transform ? static_cast<UiRect*>(transform->GetPlacement()) : nullptr;
}

// Fields

void UiRect::Change(Vector2& field, Vector2 value) {
    // Throws before anything is stored, so a refused value leaves the old one.
    RequireFinite(value, *this);
    Bind();
    if (field.x == value.x && field.y == value.y) return;
    field = value;
    Layout::Note(*this);
}

void UiRect::SetPivot(Vector2 pivot) {
    Change(m_Pivot, pivot);
    Layout::Note(*this, true); // the children's places count from it
}

Vector2 UiRect::AnchoredPosition() const {
    Layout::Settle();
    return m_AnchoredPosition;
}
void UiRect::SetAnchoredPosition(Vector2 position) {
    // Cleared even when the position equals the stored one, for which Change returns early.
    m_FollowsTransform = false;
    Change(m_AnchoredPosition, position);
}

Vector2 UiRect::SizeDelta() const {
    Layout::Settle();
    return m_SizeDelta;
}

// With position 10, size delta 100 and pivot 0.5 the offsets are -40 and 60.
Vector2 UiRect::OffsetMin() const { return AnchoredPosition() - SizeDelta() * m_Pivot; }
Vector2 UiRect::OffsetMax() const { return AnchoredPosition() + SizeDelta() * (Vector2::One - m_Pivot); }
void UiRect::SetOffsetMin(Vector2 offset) {
    // Read before the size changes, since it depends on it: this corner must stay. From offsets
    // -40 and 60, a new minimum of -60 gives size delta 120 and position 0, and the maximum is
    // still 60.
    const Vector2 other = OffsetMax();
    SetSizeDelta(other - offset);
    SetAnchoredPosition(offset + m_SizeDelta * m_Pivot);
}
void UiRect::SetOffsetMax(Vector2 offset) {
    const Vector2 other = OffsetMin();
    SetSizeDelta(offset - other);
    SetAnchoredPosition(other + m_SizeDelta * m_Pivot);
}

// Sizes and places

Vector2 UiRect::Size() const {
    Layout::Settle();
    return m_Size;
}
// Size less delta is the distance of the anchors. At size 300 and delta 100 that is 200, so a
// wanted 250 sets the delta to 50.
void UiRect::SetSize(Vector2 size) { SetSizeDelta(size - (Size() - m_SizeDelta)); }

// Braces evaluate from left to right: Size() has settled the layout before m_Size is read.
Rect UiRect::Area() const { return {-(Size() * m_Pivot), m_Size}; }

Rect UiRect::WorldArea() const {
    const Rect area = Area();
    const Matrix4& toWorld = GetTransform().LocalToWorld();
    // Inside out, so that the first corner sets both bounds.
    Vector2 low(INFINITY, INFINITY), high = -low;
    for (const Vector2 corner : {Vector2(0, 0), Vector2(1, 0), Vector2(0, 1), Vector2(1, 1)}) {
        const Vector2 place(toWorld.Point(area.min + area.size * corner));
        low = {std::min(low.x, place.x), std::min(low.y, place.y)};
        high = {std::max(high.x, place.x), std::max(high.y, place.y)};
    }
    return {low, high - low};
}

Ref<UiRect> UiRect::Parent() const { return Above(); }
Vector2 UiRect::ToLocal(Vector2 screenPixel) const { return Vector2(GetTransform().ToLocal(screenPixel)); }
bool UiRect::Contains(Vector2 screenPixel) const {
    const Matrix4& toWorld = GetTransform().LocalToWorld();
    const Rect area = Area();
    // Without a turn only scale and shift remain, which two divisions undo: at scale 2 and origin
    // 100, pixel 140 is 20 in own units.
    if (toWorld.At(1, 0) != 0 || toWorld.At(0, 1) != 0) return area.Contains(ToLocal(screenPixel)); // turned
    const Vector2 scale(toWorld.At(0, 0), toWorld.At(1, 1)), origin(toWorld.At(0, 3), toWorld.At(1, 3));
    // A rectangle scaled to nothing contains no point, and the divisions need a scale other than
    // 0.
    return scale.x != 0 && scale.y != 0 &&
           area.Contains({(screenPixel.x - origin.x) / scale.x, (screenPixel.y - origin.y) / scale.y});
}

// What the transform tells

void UiRect::BeforeRead() { Layout::Settle(); }
void UiRect::Written() {
    // Only a write from outside a layout pass counts as a new place.
    if (!Layout::IsSettling()) Layout::TakePlace(*this);
}
void UiRect::ChildrenChanged() { Layout::Note(*this, true); }
void UiRect::ContentChanged() { Layout::Note(*this); }

} // namespace engine
