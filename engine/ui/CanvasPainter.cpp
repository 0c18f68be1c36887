/*
 * Paints the canvases of one camera, or those over everything, by walking down each tree of
 * rectangles. A UiScope is handed down by value: Inside adds the rectangle's own groups and Below
 * narrows the clip for its children, so siblings do not affect each other. The painter's clip is
 * shared by the whole walk, so PaintRect restores it after the children.
 */
#include "engine/ui/CanvasPainter.h"

#include <algorithm>

#include "engine/picture/Camera.h"
#include "engine/picture/drawing/Painter.h"
#include "engine/picture/text/TextMesh.h"
#include "engine/type/TypeInfo.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Layout.h"
#include "engine/ui/UiGroup.h"
#include "engine/ui/UiImage.h"
#include "engine/ui/UiRect.h"

namespace engine {

static Rect Common(const Rect& a, const Rect& b) {
    const Vector2 min(std::max(a.min.x, b.min.x), std::max(a.min.y, b.min.y));
    const Vector2 max(std::min(a.Max().x, b.Max().x), std::min(a.Max().y, b.Max().y));
    // Rectangles that lie apart give size 0, not a negative one: from 0 to 10 and from 20 to 30
    // leaves max 10 below min 20.
    return {min, {std::max(0.0f, max.x - min.x), std::max(0.0f, max.y - min.y)}};
}

UiScope UiScope::Inside(const UiRect& rect) const {
    UiScope inner = *this;
    for (const auto& component : rect.Object().Components()) {
        if (&component->DynamicType() != &UiGroup::StaticType() || !component->Enabled()) continue;
        const auto& group = static_cast<const UiGroup&>(*component);
        // Nested groups multiply: 0.5 inside 0.5 paints at 0.25. A group with alpha 0 also lets
        // the pointer through, whatever its flag says.
        inner.alpha *= group.Alpha();
        inner.catchesPointer &= group.CatchesPointer() && group.Alpha() > 0;
    }
    return inner;
}

UiScope UiScope::Below(const UiRect& rect) const {
    UiScope inner = *this;
    if (rect.Clips()) inner.clip = clip ? Common(*clip, rect.WorldArea()) : rect.WorldArea();
    return inner;
}

static void PaintText(const TextMesh& text, const UiRect& rect, Painter& painter, float alpha) {
    if (text.Size() <= 0) return;
    const Rect area = rect.Area();
    const float scale = text.Shrinking(area.size.x);
    // Laid out in unscaled units and shrunk by the matrix below: at scale 0.5 an area 100 wide is
    // laid out as 200.
    const TextLayout& layout = text.Layout(area.size.x / scale);
    // In the middle of the height; a text that is too high starts at the top.
    const float top = area.Max().y - std::max(0.0f, (area.size.y - layout.Size().y * scale) / 2);
    const Matrix4 place =
        rect.GetTransform().LocalToWorld() * Matrix4::Trs({area.min.x, top}, {}, {scale, scale, 1});
    layout.Paint(painter, place, text.VisibleCharacters(), alpha);
}

static void PaintRect(UiRect& rect, const UiScope& above, Painter& painter) {
    const UiScope scope = above.Inside(rect);
    // Leaves out the children too, as nothing below can raise an alpha of 0.
    if (!rect.Object().ActiveSelf() || scope.alpha <= 0) return;
    for (const auto& component : rect.Object().Components()) {
        if (!component->Enabled()) continue;
        if (const auto* image = dynamic_cast<UiImage*>(component.get())) image->Paint(painter, scope.alpha);
        if (const auto* text = dynamic_cast<TextMesh*>(component.get()))
            PaintText(*text, rect, painter, scope.alpha);
    }
    const UiScope below = scope.Below(rect);
    if (rect.Clips()) painter.SetClip(&*below.clip);
    for (int i = 0; i < rect.GetTransform().ChildCount(); ++i)
        if (UiRect* child = UiRect::Of(&rect.GetTransform().Child(i))) PaintRect(*child, below, painter);
    // Back to the clip from above, not to the one just set for the children; null when nothing
    // above clips.
    if (rect.Clips()) painter.SetClip(scope.clip ? &*scope.clip : nullptr);
}

void CanvasPainter::Paint(const Camera* camera, Painter& painter) {
    for (const Ref<Canvas>& canvas : Layout::Canvases()) {
        if (!canvas || !canvas->IsShown() || canvas->GetCamera() != camera) continue;
        UiRect& rect = *canvas->Get<UiRect>();
        // A canvas inside another one is reached through the outer tree and would otherwise be
        // painted twice.
        if (!rect.Parent()) PaintRect(rect, {}, painter);
    }
}

} // namespace engine
