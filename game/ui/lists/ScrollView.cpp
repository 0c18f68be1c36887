/*
 * Shows a long list with a small pool of template copies that are moved along the scrolling
 * content. Build waits until the view has a size and the template a cell size, then SetNumItems
 * makes the copies, sizes the content and places them. A move that passes through MoveContent lets
 * UpdatePosition hand copies from lines that left the view to lines that came in. Coast chooses
 * between running on, easing to the target that ScrollTo stored, and snapping to the nearest line.
 */
#include "game/ui/lists/ScrollView.h"

#include <algorithm>

#include "engine/base/Maths.h"
#include "engine/message/Messages.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "engine/ui/FitContent.h"
#include "engine/ui/GridLayout.h"
#include "engine/ui/UiRect.h"

ENUM_NAMES(game::ScrollView::MotionType, 0, 1);

namespace game {

RECORD_FIELDS(AttachSnap) {
    FIELD(VelocityThreshold, "VelocityThreshold");
    FIELD(Duration, "Duration");
}

COMPONENT_FIELDS(ScrollView) {
    FIELD(m_Template, "Template");
    FIELD(m_NumItems, "NumItems");
    FIELD(m_MotionType, "MotionType");
    FIELD(m_Margin, "Margin");
    FIELD(m_FixedCount, "FixedCount");
    FIELD(m_Space, "Space");
    FIELD(m_Loop, "Loop");
    FIELD(m_Scrollable, "Scrollable");
    FIELD(m_AutoAttach, "AutoAttach");
    FIELD(m_AttachSnap, "AttachSnap");
    FIELD(m_AttachOffset, "AttachOffset");
    FIELD(m_ScaleCurve, "ScaleCurve");
    FIELD(m_ScaleAnimation, "ScaleAnimation");
    FIELD(m_OnItemRender, "OnItemRender");
    CALL(BackTop);
}

COMPONENT_FIELDS(UnScrollRect) {}

// The axes follow m_MotionType, whatever was set before, and are settled before the base class
// starts.
void ScrollView::OnEnabled() {
    const Ref<Transform> viewport = GetTransform().FindChild("Viewport");
    if (!m_View && viewport) m_View = viewport->Get<UiRect>();
    m_Horizontal = IsLevel();
    m_Vertical = !IsLevel();
    ScrollArea::OnEnabled();
}

// An ease under way is dropped here, and its FinishAct never runs.
void ScrollView::OnDisabled() {
    ScrollArea::OnDisabled();
    autoScrollState.reset();
}

void ScrollView::OnLateFrame() {
    Build();
    ScrollArea::OnLateFrame();
}

// Building

void ScrollView::Build() {
    // Tried again in each late frame until everything is there; a view without a size would give a
    // wrong pool size below.
    if (m_HasInit || !m_Content || !m_Template || !View()) return;
    if (View()->Size().x <= 0 || View()->Size().y <= 0) return;
    SetTemplate(m_Template);
    if (GetCellSize() <= 0) return;
    m_Content->SetAnchorMin({0, 1});
    m_Content->SetAnchorMax({0, 1});
    m_Content->SetPivot({0, 1});
    // Either of these would lay out the content by its own rules, against SizeContent and PlaceOf.
    if (const Ref<FitContent> fitter = m_Content->Get<FitContent>()) fitter->SetEnabled(false);
    if (const Ref<GridLayout> grid = m_Content->Get<GridLayout>()) grid->SetEnabled(false);
    m_FixedCount = std::max(m_FixedCount, 1);
    // The extra line covers a view that starts in the middle of one: view 500, cell 120 and two
    // items a line give 2 * (5 + 1) = 12 copies.
    m_MaxInit = m_FixedCount * (int(std::ceil(GetViewSize() / GetCellSize())) + 1);
    m_HasInit = true;
    SetNumItems(m_NumItems);
}

// Null is allowed: Build then waits for a template. The item size is read only here, so a template
// that was resized needs ResetList, after which Build comes through here again.
void ScrollView::SetTemplate(Ref<UiRect> item) {
    for (const ItemInfo& copy : std::exchange(m_VirtualItems, {}))
        if (copy.rect) DestroyNow(copy.rect->Object());
    m_HasInit = false;
    m_Template = std::move(item);
    m_ItemSize = m_Template ? m_Template->SizeDelta() : Vector2();
    if (m_Template) m_Template->Object().SetActive(false);
}

// Before the list is built the count is only kept; Build calls this again with it.
void ScrollView::SetNumItems(int count) {
    m_NumItems = std::max(count, 0);
    if (!m_HasInit) return;
    MakeItems();
    SizeContent();
    UpdatePosition(true);
}

void ScrollView::SetLoop(bool isLoop) {
    m_Loop = isLoop;
    SetNumItems(m_NumItems);
}

// The pool only grows. UpdatePosition hides copies that a shorter list leaves over. A loop takes
// the full pool even for few entries, because they repeat within the view.
void ScrollView::MakeItems() {
    const int wanted = m_Loop ? m_MaxInit : std::min(m_NumItems, m_MaxInit);
    while (int(m_VirtualItems.size()) < wanted) {
        const Ref<UiRect> copy = Instantiate(m_Template->Object(), &m_Content->Object()).GetOrAdd<UiRect>();
        copy->SetAnchorMin({0, 1});
        copy->SetAnchorMax({0, 1});
        m_VirtualItems.push_back({copy, {}});
    }
}

void ScrollView::SizeContent() {
    // Seven entries, two to a line, make 4 lines with 3 gaps. An empty list has 0 gaps, not -1.
    const float lines = std::ceil(float(m_NumItems) / float(m_FixedCount)), across = float(m_FixedCount);
    const Vector2 cells = IsLevel() ? Vector2(lines, across) : Vector2(across, lines);
    const Vector2 gaps(std::max(cells.x - 1, 0.0f), std::max(cells.y - 1, 0.0f));
    const Vector2 margins(m_Margin.x + m_Margin.y, m_Margin.z + m_Margin.w);
    const Vector2 size = margins + m_ItemSize * cells + m_Space * gaps, view = View()->Size();
    m_Content->SetSizeDelta(IsLevel() ? Vector2(size.x, std::max(size.y, view.y))
                                      : Vector2(std::max(size.x, view.x), size.y));
}

// Lines and places

float ScrollView::GetViewSize() const { return Along(View()->Size()); }
// A loop has no beginning, so that line n lies exactly n cells along, also for negative n.
float ScrollView::StartMargin() const { return m_Loop ? 0 : IsLevel() ? m_Margin.x : m_Margin.z; }

int ScrollView::GetLoopIndex(int offset) const {
    if (GetCellSize() <= 0) return 0;
    const float place = std::nearbyint(Along(m_Content->AnchoredPosition())) + float(offset);
    const float way = IsLevel() ? -place : place;
    if (m_Loop) return int(std::floor(way / GetCellSize()));
    return way <= 0 ? 0 : int(std::abs(way - StartMargin()) / GetCellSize());
}

int ScrollView::GetLoopPosition(int index, int length) {
    return length > 0 ? (index % length + length) % length : 0;
}

int ScrollView::GetClosestLoopIndex(int index) const {
    return m_CurLine + GetLoopPosition(index, m_NumItems) - GetLoopPosition(m_CurLine, m_NumItems);
}

Vector2 ScrollView::CalculateClosestPosition(int target) const {
    const int half = int(GetCellSize() / 2);
    const int line =
        target == kNearest ? GetLoopIndex(IsLevel() ? -half : half) : GetClosestLoopIndex(target);
    // Stops short of the line by one gap, so that the space before it stays in view.
    const float way = StartMargin() + GetCellSize() * float(line) - Along(m_Space);
    return (IsLevel() ? Vector2(-way, 0) : Vector2(0, way)) + (m_AutoAttach ? m_AttachOffset : Vector2());
}

Vector2 ScrollView::PlaceOf(int line, int column) const {
    const Vector2 cell =
        IsLevel() ? Vector2(float(line), float(column)) : Vector2(float(column), float(line));
    const Vector2 centre = (m_ItemSize + m_Space) * cell + m_ItemSize / 2;
    const Vector2 margin =
        IsLevel() ? Vector2(StartMargin(), m_Margin.z) : Vector2(m_Margin.x, -StartMargin());
    return Vector2(centre.x, -centre.y) + margin;
}

// Recycling

void ScrollView::UpdatePosition(bool forceRender) {
    if (!m_HasInit) return;
    const int line = GetLoopIndex(0);
    if (std::exchange(m_CurLine, line) == line && !forceRender) return;
    const int start = m_FixedCount * line;
    const int end = m_Loop && m_NumItems > 0 ? start + m_MaxInit
                    : m_NumItems > 0         ? std::min(start + m_MaxInit, m_NumItems)
                                             : start;
    // Copies whose index is still in range keep it, and are not rendered again unless forced.
    for (ItemInfo& item : m_VirtualItems)
        if (item.virtualIndex < start || item.virtualIndex >= end) item.virtualIndex.reset();

    std::vector<ItemInfo> renderable;
    for (int index = start; index < end; ++index) {
        auto item = std::ranges::find(m_VirtualItems, std::optional(index), &ItemInfo::virtualIndex);
        const bool isNew = item == m_VirtualItems.end();
        // A free copy is always found: the range holds no more indices than MakeItems made copies,
        // and those out of range were just released.
        if (isNew) item = std::ranges::find(m_VirtualItems, std::optional<int>(), &ItemInfo::virtualIndex);
        item->virtualIndex = index;
        item->rect->SetAnchoredPosition(
            PlaceOf(line + (index - start) / m_FixedCount, (index - start) % m_FixedCount));
        if (isNew || forceRender) renderable.push_back(*item);
    }
    for (const ItemInfo& item : m_VirtualItems) item.rect->Object().SetActive(item.virtualIndex.has_value());
    // Handlers run once all copies are placed and active. The vector is separate, so a handler
    // that calls SetNumItems does not disturb this loop.
    for (const ItemInfo& item : renderable) {
        const int entry = GetLoopPosition(*item.virtualIndex, m_NumItems);
        item.rect->Object().SetName(std::to_string(entry));
        m_OnItemRender.Call(entry, item.rect->GetTransform());
    }
    ScaleItems();
}

void ScrollView::ScaleItems() {
    if (!m_ScaleCurve) return;
    for (const ItemInfo& item : m_VirtualItems) {
        const float aside = Along(View()->ToLocal(item.rect->WorldArea().Centre()));
        const float scale = m_ScaleAnimation.At(std::abs(aside) / GetViewSize());
        item.rect->GetTransform().SetLocalScale({scale, scale, scale});
    }
}

// Moving

void ScrollView::MoveContent(Vector2 anchoredPosition) {
    // The axis across the list keeps its place. ScaleItems is called here as well because
    // UpdatePosition returns early while the same line is in front, yet the distances change with
    // every move.
    const Vector2 now = m_Content->AnchoredPosition();
    ScrollArea::MoveContent(IsLevel() ? Vector2(anchoredPosition.x, now.y)
                                      : Vector2(now.x, anchoredPosition.y));
    UpdatePosition(false);
    ScaleItems();
}

// The player's hand ends an ease without its FinishAct. m_IsAdrift lets Coast snap even if the
// list is let go with no speed.
void ScrollView::OnBeginDrag(const PointerEvent& event) {
    if (!m_Scrollable) return;
    ScrollArea::OnBeginDrag(event);
    autoScrollState.reset();
    m_IsAdrift = true;
}

void ScrollView::OnWheel(const PointerEvent& event) {
    if (!m_Scrollable) return;
    ScrollArea::OnWheel(event);
    autoScrollState.reset();
    m_IsAdrift = true;
}

void ScrollView::Coast(float seconds) {
    if (autoScrollState) return EaseOn();
    const bool isStretched = m_Edge == Edge::Elastic && Excess() != Vector2();
    const bool isSlow = Velocity().Length() < m_AttachSnap.VelocityThreshold;
    // A list that rests after a snap has neither flag nor speed; without that test it would snap
    // again in every frame.
    if (m_AutoAttach && (m_IsAdrift || Velocity() != Vector2()) && (isStretched || isSlow))
        return ScrollTo(kNearest, m_AttachSnap.Duration);
    ScrollArea::Coast(seconds);
    constexpr float kRestSpeedSquared = 10;
    // The limit is squared: about 3.2 units a second.
    if (!isStretched && Dot(Velocity(), Velocity()) < kRestSpeedSquared) StopMovement();
}

// Only stores the target; EaseOn moves the list from the next Coast on, even for a duration of 0.
// A scroll still under way is replaced, and its finishAct is not called.
void ScrollView::ScrollTo(int index, float duration, Callback<void()> finishAct) {
    Build();
    if (!m_Content) return;
    StopMovement();
    m_IsAdrift = false;
    Vector2 target = CalculateClosestPosition(index);
    // Past an edge it would be pulled back, and snap again.
    if (!m_Loop && m_Edge != Edge::Open) target -= Excess(target - m_Content->AnchoredPosition());
    autoScrollState = {duration, Clock::RealTime(), target, std::move(finishAct)};
}

void ScrollView::EaseOn() {
    // A copy, because the state is cleared before FinishAct, which may itself start the next
    // scroll.
    const AutoScrollState scroll = *autoScrollState;
    const float passed = float(Clock::RealTime() - scroll.StartTime);
    const float part = passed < scroll.Duration ? passed / scroll.Duration : 1;
    // Eases from the present place, not from the start, so it closes in faster than the curve and
    // may end before Duration: at part 0.5 half the way is left, and at 0.6 only 0.256 of that.
    const Vector2 place =
        Lerp(m_Content->AnchoredPosition(), scroll.EndScrollPosition, EaseInOutCubic(0, 1, part));
    if (std::abs(Along(place - scroll.EndScrollPosition)) > 1) return MoveContent(place);
    MoveContent(scroll.EndScrollPosition);
    autoScrollState.reset();
    if (scroll.FinishAct) scroll.FinishAct();
    Messages::Send("MSG_SCROLL_FIN", GetLoopIndex(0));
}

// Two cubic halves that meet in the middle: from 0 to 1, value 0.25 gives 0.0625 and 0.75 gives
// 0.9375.
float ScrollView::EaseInOutCubic(float start, float end, float value) {
    const float w = 2 * value;
    return start + (end - start) * 0.5f * (w < 1 ? w * w * w : (w - 2) * (w - 2) * (w - 2) + 2);
}

} // namespace game
