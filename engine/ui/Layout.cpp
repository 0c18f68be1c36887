/*
 * Collects rectangles whose place may be out of date and works them out together. Note queues
 * them, and Settle empties the queue from the outermost inwards, where Place goes on to the
 * children if the size changed or they were noted too. What moved is marked up to the outermost
 * rectangle, and Report follows these marks down from the active canvases to call OnLayoutDone.
 * The queue, the canvases and the last screen size belong to the run.
 */
#include "engine/ui/Layout.h"

#include <algorithm>

#include "engine/object/World.h"
#include "engine/picture/Screen.h"
#include "engine/run/Run.h"
#include "engine/type/TypeInfo.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/FitContent.h"
#include "engine/ui/GridLayout.h"
#include "engine/ui/UiRect.h"

namespace engine {

namespace {

struct LayoutState {
    std::vector<Ref<UiRect>> noted;
    std::vector<Ref<Canvas>> canvases; // the lowest first
    Vector2 screen;
    bool settling = false;
};

bool Same(Vector2 a, Vector2 b) { return a.x == b.x && a.y == b.y; }

// Where the pivot is without an anchored position, in the parent's units.
Vector2 Reference(const UiRect& rect, const Rect& parent) {
    // A parent from x = -50 with width 100, anchors 0.25 and 0.75 and pivot 0.5 gives -50 + 25 +
    // 50 * 0.5 = 0.
    const Vector2 distance = (rect.AnchorMax() - rect.AnchorMin()) * parent.size;
    return parent.min + rect.AnchorMin() * parent.size + distance * rect.Pivot();
}

int Depth(const UiRect& rect) {
    int depth = 0;
    for (Ref<Transform> above = rect.GetTransform().Parent(); above; above = above->Parent()) ++depth;
    return depth;
}

} // namespace

const std::vector<Ref<Canvas>>& Layout::Canvases() { return OfRun<LayoutState>().canvases; }

void Layout::Add(Canvas& canvas) {
    OfRun<LayoutState>().canvases.push_back(canvas);
    Sort();
}

void Layout::Sort() {
    std::vector<Ref<Canvas>>& all = OfRun<LayoutState>().canvases;
    // Empty ones have to go first, as the sort key reads through each Ref.
    std::erase(all, nullptr);
    std::ranges::stable_sort(all, {}, [](const Ref<Canvas>& canvas) {
        // false sorts before true, so canvases over everything come last whatever their order;
        // equal ones keep their sequence.
        return std::pair(canvas->IsOverEverything(), canvas->Order());
    });
}

// Changes

bool Layout::IsSettling() { return OfRun<LayoutState>().settling; }

void Layout::Note(UiRect& rect, bool childrenToo) {
    // A later note without the children must not take back an earlier one with them.
    rect.m_ChildrenWait |= childrenToo;
    if (!std::exchange(rect.m_IsNoted, true)) OfRun<LayoutState>().noted.push_back(rect);
    // A grid has the last word on its children's places, or a copy would stay in its original's cell.
    if (UiRect* parent = rect.Above(); parent && parent->Get<GridLayout>()) Note(*parent, true);
}

void Layout::NoteMoved(UiRect& rect) {
    // A marked rectangle ends the climb, on the rule that those above it are marked too. Report
    // needs the whole chain, for it stops at an unmarked one.
    for (UiRect* above = &rect; above && !above->m_HasChange; above = above->Above())
        above->m_HasChange = true;
}

// Somebody placed the transform: the rectangle's own fields follow.
void Layout::TakePlace(UiRect& rect) {
    const UiRect* parent = rect.Above();
    const Rect area = parent ? Rect{-(parent->m_Size * parent->m_Pivot), parent->m_Size} : Rect();
    // PlaceInParent the other way round: there the place is reference plus anchored position.
    rect.m_AnchoredPosition = Vector2(rect.GetTransform().LocalPosition()) - Reference(rect, area);
    rect.m_FollowsTransform = false;
    Note(rect);
    NoteMoved(rect);
}

void Layout::Settle() {
    LayoutState& state = OfRun<LayoutState>();
    // Placing may lead back here; the inner call returns and leaves the work to the running pass.
    if (state.settling) return;
    if (!Same(state.screen, Screen::Size())) {
        state.screen = Screen::Size();
        for (const Ref<Canvas>& canvas : state.canvases)
            if (canvas) Note(*canvas->Get<UiRect>());
    }
    if (state.noted.empty()) return;
    state.settling = true;
    std::vector<std::pair<int, Ref<UiRect>>> order; // parents first: most children are done with them
    // The list is taken out first, so what is noted while placing goes into a new one and waits
    // for the next Settle, unless this pass still reaches it.
    for (const Ref<UiRect>& rect : std::exchange(state.noted, {}))
        if (rect) order.emplace_back(Depth(*rect), rect);
    std::ranges::stable_sort(order, {}, [](const auto& entry) { return entry.first; });
    // A parent may have placed later entries already; Place cleared their flag, and they are
    // skipped.
    for (const auto& [depth, rect] : order)
        if (rect->m_IsNoted) World::Guard(*rect, "layout", [&] { Place(*rect); });
    state.settling = false;
}

// Places

void Layout::Place(UiRect& rect) {
    // Cleared before the work, so a note made during it is queued again.
    rect.m_IsNoted = false;
    Transform& transform = rect.GetTransform();
    const Vector2 oldSize = rect.m_Size, oldPlace(transform.LocalPosition());
    if (rect.Get<Canvas>() && !rect.Above())
        PlaceCanvas(rect);
    else
        PlaceInParent(rect);
    const bool resized = !Same(oldSize, rect.m_Size);
    if (resized || !Same(oldPlace, Vector2(transform.LocalPosition()))) NoteMoved(rect);
    // The exchange stands first so that the flag is cleared in either case. A mere move leaves the
    // children alone, as their places are relative to this one.
    if (std::exchange(rect.m_ChildrenWait, false) || resized) PlaceChildren(rect);
}

void Layout::PlaceCanvas(UiRect& rect) {
    const Vector2 screen = OfRun<LayoutState>().screen;
    // The smaller ratio lets kWidth by kHeight fit whole, and the other direction gets more units:
    // a screen of twice kWidth and three times kHeight has scale 2 and a size of kWidth by 1.5
    // kHeight.
    const float scale = std::min(screen.x / Canvas::kWidth, screen.y / Canvas::kHeight);
    rect.m_Size = screen / scale;
    rect.GetTransform().SetLocalPosition(screen * rect.m_Pivot);
    rect.GetTransform().SetLocalScale({scale, scale, scale});
}

void Layout::PlaceInParent(UiRect& rect) {
    const UiRect* parent = rect.Above();
    const Rect area = parent ? Rect{-(parent->m_Size * parent->m_Pivot), parent->m_Size} : Rect();
    const Vector2 distance = (rect.m_AnchorMax - rect.m_AnchorMin) * area.size;
    // The distance comes off again because the anchors add it below: with a distance of 100 and
    // 140 wanted, the delta is 40.
    if (const Ref<FitContent> fit = rect.Get<FitContent>(); fit && fit->Enabled())
        rect.m_SizeDelta = fit->Wanted(distance + rect.m_SizeDelta) - distance;
    rect.m_Size = distance + rect.m_SizeDelta;

    Vector3 place = rect.GetTransform().LocalPosition();
    const Vector2 reference = Reference(rect, area);
    // Once after the flag was set, the transform's place wins over the anchored position; a place
    // of zero counts as none.
    if (std::exchange(rect.m_FollowsTransform, false) && Vector2(place) != Vector2::Zero)
        rect.m_AnchoredPosition = Vector2(place) - reference;
    const Vector2 wanted = reference + rect.m_AnchoredPosition;
    if (Same(wanted, Vector2(place))) return;
    rect.GetTransform().SetLocalPosition({wanted.x, wanted.y, place.z});
}

void Layout::PlaceChildren(UiRect& rect) {
    const Transform& transform = rect.GetTransform();
    const Ref<GridLayout> grid = rect.Get<GridLayout>();
    int cell = 0;
    for (int i = 0; i < transform.ChildCount(); ++i) {
        UiRect* child = UiRect::Of(&transform.Child(i));
        if (!child) continue;
        if (grid && grid->Enabled() && child->Object().ActiveSelf()) {
            // Counts active children only, as GridLayout::Cells does, so inactive ones leave no
            // gap.
            const Rect area = grid->Cell(cell++); // from the upper left corner
            // With both anchors in the upper left corner the delta alone is the size. The anchored
            // position is the pivot's: a cell of 100 from (110, -210) with pivot 0.5 gives (160,
            // -160).
            child->m_AnchorMin = child->m_AnchorMax = {0, 1};
            child->m_SizeDelta = area.size;
            child->m_AnchoredPosition = area.min + area.size * child->m_Pivot;
            child->m_FollowsTransform = false;
        }
        Place(*child);
    }
}

// Reports

void Layout::Report() {
    Settle();
    // Collected before the first call, since a hook may change the layout or destroy components;
    // the marks it sets are for the next report.
    std::vector<Ref<Component>> changed;
    const auto collect = [&](auto& self, UiRect& rect) -> void {
        if (!std::exchange(rect.m_HasChange, false)) return;
        for (const auto& component : rect.Object().Components())
            if (component->DynamicType().Hooks() & Bit(Hook::LayoutDone)) changed.push_back(component.get());
        for (int i = 0; i < rect.GetTransform().ChildCount(); ++i)
            if (UiRect* child = UiRect::Of(&rect.GetTransform().Child(i))) self(self, *child);
    };
    for (const Ref<Canvas>& canvas : Canvases())
        if (canvas && canvas->IsActive()) collect(collect, *canvas->Get<UiRect>());
    for (const Ref<Component>& component : changed)
        if (component)
            World::Current().Deliver(*component, Hook::LayoutDone, [](Component& c) { c.OnLayoutDone(); });
}

} // namespace engine
