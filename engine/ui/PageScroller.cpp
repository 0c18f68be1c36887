/*
 * Shows one page of a strip by shifting the content sideways. A drag sets the offset directly; its
 * end, or GoTo, picks a target page, to which OnLateFrame glides before it calls the listeners.
 */
#include "engine/ui/PageScroller.h"

#include <algorithm>

#include "engine/base/Error.h"
#include "engine/base/Maths.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "engine/ui/UiRect.h"

namespace engine {

static constexpr float kGlideTime = 0.1f; // s, about a third of the way to the target
static constexpr float kTurn = 0.2f;      // of a page: a drag that goes so far turns it
static constexpr float kRest = 0.001f;    // of a page, from the target

COMPONENT_FIELDS(PageScroller) { FIELD(m_Content, "Content"); }

void PageScroller::OnCreated() {
    if (Get<UiRect>()) Get<UiRect>()->SetClips(true);
}

int PageScroller::Count() const { return m_Content ? m_Content->GetTransform().ChildCount() : 0; }

void PageScroller::Add(SceneObject& page) {
    if (!m_Content) throw Error(Path() + ": has no content to hold pages");
    const float index = float(Count());
    page.GetTransform().SetParent(m_Content->GetTransform(), KeepPlace::Reset);
    UiRect& rect = *page.Get<UiRect>();
    // Anchors beyond 1 put page n just n content widths to the right, and it keeps that place when
    // the content's size changes.
    rect.SetAnchorMin({index, 0});
    rect.SetAnchorMax({index + 1, 1});
    rect.SetOffsetMin({0, 0});
    rect.SetOffsetMax({0, 0});
}

void PageScroller::GoTo(int index) {
    // Without pages the upper bound would be -1, below the lower one, which clamp does not allow.
    m_Target = std::clamp(index, 0, std::max(0, Count() - 1));
    m_IsMoving |= m_Offset != float(m_Target);
}

float PageScroller::Width() const { return m_Content ? m_Content->Size().x : 0; }

void PageScroller::Place(float offset) {
    m_Offset = offset;
    m_Content->SetAnchoredPosition({-offset * Width(), m_Content->AnchoredPosition().y});
}

void PageScroller::OnBeginDrag(const PointerEvent& event) {
    if (event.button != PointerButton::Left || Width() <= 0) return;
    m_IsDragging = true;
    m_DragStart = m_Offset;
    m_Speed = 0;
}

void PageScroller::OnDrag(const PointerEvent& event) {
    if (!m_IsDragging) return;
    const Ref<UiRect> own = Get<UiRect>();
    const float way = own->ToLocal(event.position).x - own->ToLocal(event.pressPosition).x;
    // The content goes with the pointer, so the offset goes against it: 50 units to the left at a
    // width of 200 add 0.25. Both ends give way by kTurn.
    Place(Clamp(m_DragStart - way / Width(), -kTurn, float(Count()) - 1 + kTurn));
}

void PageScroller::OnEndDrag(const PointerEvent& event) {
    if (event.button != PointerButton::Left || !std::exchange(m_IsDragging, false)) return;
    const float way = m_Offset - m_DragStart;
    // At least one page once kTurn is reached: 0.1 gives 0, 0.3 gives 1 and 1.6 gives 2.
    const float turned = std::abs(way) < kTurn ? 0 : Sign(way) * std::max(1.0f, std::round(std::abs(way)));
    // A drag that caught a glide started between two pages, hence the rounding.
    GoTo(int(std::round(m_DragStart + turned)));
}

void PageScroller::OnLateFrame() {
    if (!m_IsMoving || m_IsDragging || !m_Content) return;
    const float target = float(m_Target);
    Place(SmoothDamp(m_Offset, target, m_Speed, kGlideTime, INFINITY, Clock::RealFrameTime()));
    if (std::abs(m_Offset - target) > kRest) return;
    // Exactly on the target, as GoTo compares the two for equality.
    Place(target);
    m_Speed = 0;
    m_IsMoving = false;
    const int settled = m_Target; // a listener may send it on
    m_Settled.Call();
    m_Current = settled;
}

} // namespace engine
