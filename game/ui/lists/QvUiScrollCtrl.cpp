/*
 * Scrolls a list so that it comes to rest with an item at the centre. It tracks two items: the
 * selected one, which the list snaps to, and the current one, whose index can be kept in
 * Preferences. Slow scrolling or the end of a slow drag leads to Stick, which passes the nearest
 * item to SetAndStickItem; StickToSelectItem then jumps or starts a glide that OnLateFrame carries
 * on. While m_IsGliding is set, new requests to stick are dropped, but SetScrollToItem breaks in.
 */
#include "game/ui/lists/QvUiScrollCtrl.h"

#include <algorithm>
#include <ranges>

#include "engine/base/Log.h"
#include "engine/base/Maths.h"
#include "engine/run/Clock.h"
#include "engine/run/Stream.h"
#include "engine/store/Preferences.h"
#include "engine/type/Fields.h"
#include "engine/ui/UiRect.h"
#include "game/ui/lists/QvClone.h"

namespace game::QvTool {

using Item = QvUiScrollCtrl::Item;

constexpr float kFarthestItem = 1000; // from the centre, of those that the list snaps to

COMPONENT_FIELDS(QvUiScrollCtrl) {
    FIELD(scrollRect, "scrollRect");
    FIELD(item01, "item01");
    FIELD(transCenter, "transCenter");
    FIELD(loadOnStart, "loadOnStart");
    FIELD(recordCurrentItem, "recordCurrentItem");
    FIELD(isStickCurrentOnEnable, "isStickCurrentOnEnable");
    FIELD(recordKey, "recordKey");
    FIELD(stickAnimCurve, "stickAnimCurve");
    FIELD(minMoveDelta, "minMoveDelta");
    FIELD(minStickSpeed, "minStickSpeed");
    FIELD(minStickDistance, "minStickDistance");
    FIELD(isCenterScaleEffect, "isCenterScaleEffect");
    FIELD(itemEffectSize, "itemEffectSize");
    FIELD(stickOnEndDragSpeed, "stickOnEndDragSpeed");
    FIELD(scaleRange, "scaleRange");
    FIELD(onSelectItemChange, "onSelectItemChange");
    FIELD(onCurrentItemChange, "onCurrentItemChange");
    CALL(BtnNextItem);
    CALL(BtnPrevItem);
    CALL(SetCurrentItemToSelectItem);
}

void QvUiScrollCtrl::OnEnabled() {
    if (isStickCurrentOnEnable) LoadCurrentItem();
}

void QvUiScrollCtrl::OnStart() {
    if (!scrollRect) {
        SetEnabled(false);
        return Log::Error(Object(), "scrollRect is null!");
    }
    scrollRect->Moved().Add(Bind<&QvUiScrollCtrl::OnScroll>(*this));
    if (loadOnStart) LoadItems();
}

// Items

void QvUiScrollCtrl::AddItem(QvUiScrollItem& item) {
    item.eventOnClick = Bind<&QvUiScrollCtrl::OnClickItem>(*this);
    items.push_back(item);
}

const std::vector<Item>& QvUiScrollCtrl::CreateItems(int count) {
    if (count < 1 || !item01) {
        Log::Error(Object(),
                   "no items can be made: their number is below 1, or the template item01 is missing");
        return items;
    }
    // The template is itself the first item, so a count of 3 makes two clones. Items are appended
    // to those already in the list.
    AddItem(*item01);
    while (--count > 0) AddItem(*QvExtension::Clone(*item01, true, true));
    LoadCurrentItem();
    return items;
}

const std::vector<Item>& QvUiScrollCtrl::LoadItems() {
    if (!scrollRect || !scrollRect->Content()) return items;
    const Transform& content = scrollRect->Content()->GetTransform();
    for (int i = 0; i < content.ChildCount(); ++i)
        AddItem(*content.Child(i).Object().GetOrAdd<QvUiScrollItem>());
    LoadCurrentItem();
    return items;
}

void QvUiScrollCtrl::RemoveItems() {
    // The template survives, since CreateItems needs it again.
    for (const Item& item : std::views::reverse(items))
        if (item && item != item01) DestroyNow(item->Object());
    items.clear();
    // Both would otherwise refer to destroyed items, and Glide reads mSelectItem without a test.
    mSelectItem = mCurrentItem = nullptr;
    m_IsGliding = false;
}

int QvUiScrollCtrl::IndexOf(const Item& item) const {
    const auto found = std::ranges::find(items, item);
    return found == items.end() ? -1 : int(found - items.begin());
}

// The current one

int QvUiScrollCtrl::IndexOfLast() const { return Preferences::Get(recordKey, 0); }

void QvUiScrollCtrl::LoadCurrentItem() {
    const int index = recordCurrentItem ? IndexOfLast() : -1;
    // A stored index may exceed a list that has become shorter; it is then ignored.
    if (index < 0 || index >= int(items.size())) return;
    mCurrentItem = items[size_t(index)];
    // mCurrentItem is read when the next frame comes, so if RemoveItems ran in between it is null
    // and nothing happens.
    Streams::NextFrame(*this, [this] { SetAndStickItem(mCurrentItem, true); });
}

void QvUiScrollCtrl::SetCurrentItem(Item item) {
    if (!item || item == mCurrentItem) return;
    if (mCurrentItem) mCurrentItem->SetToNonCurrent();
    mCurrentItem = item;
    item->SetToCurrent();
    // Saved before the listeners are called, so they find the new index in Preferences.
    if (recordCurrentItem) Preferences::Set(recordKey, IndexOf(item));
    onCurrentItemChange.Call(item);
}

void QvUiScrollCtrl::SetSelectItemToCurrentItem() {
    if (mCurrentItem) SetCurrentItem(mSelectItem);
}

// The selected one

void QvUiScrollCtrl::Select(const Item& item) {
    if (item == mSelectItem) return;
    if (mSelectItem) mSelectItem->SetToUnselect();
    // Set before the item and the listeners are told, so they see the new selection; a listener
    // may even empty the list.
    mSelectItem = item;
    item->SetToSelect();
    onSelectItemChange.Call(item);
}

void QvUiScrollCtrl::SetAndStickItem(Item item, bool itemSkip) {
    // itemSkip lets the item that is selected already be centred again, as is needed when the
    // player has dragged it a little aside.
    if (!item || m_IsGliding || (!itemSkip && item == mSelectItem)) return;
    Select(item);
    StickToSelectItem();
}

void QvUiScrollCtrl::SetScrollToItem(Item item) {
    if (!item) return;
    // Ends a running glide and jumps, where SetAndStickItem would refuse.
    m_IsGliding = false;
    Select(item);
    PlaceContent(scrollRect->Content()->AnchoredPosition() + WayToCentre(*item));
}

void QvUiScrollCtrl::StepSelection(int step) {
    // With nothing selected IndexOf gives -1, so a step of 1 selects the first item and a step of
    // -1 leads to -2, which is refused. The list does not wrap round.
    const int index = IndexOf(mSelectItem) + step;
    if (index >= 0 && index < int(items.size())) SetAndStickItem(items[size_t(index)], true);
}

// Coming to rest

void QvUiScrollCtrl::OnLateFrame() {
    const bool isDragged = scrollRect->IsDragging();
    // True only in the frame in which a drag ends. It comes before Glide, so a glide that starts
    // here moves at once.
    if (std::exchange(m_WasDragged, isDragged) && !isDragged) StickWithDragEnd();
    if (m_IsGliding) Glide();
}

void QvUiScrollCtrl::OnScroll(Vector2 pos) {
    if (!Enabled()) return;
    ScaleItems();
    // The list must not look for a nearest item while a glide or the player's finger moves it.
    if (m_IsGliding || scrollRect->IsDragging()) return;
    // Compares two successive positions of free scrolling; once the step between them is small
    // enough, the list snaps.
    if (Distance(std::exchange(preScrollPos, pos), pos) < minMoveDelta) Stick();
}

void QvUiScrollCtrl::StickWithDragEnd() {
    // After a faster release the list rolls on, and OnScroll snaps it when it has slowed down.
    if (scrollRect->Velocity().Length() < stickOnEndDragSpeed) Stick();
}

void QvUiScrollCtrl::Stick() {
    Item nearest;
    float best = kFarthestItem;
    for (const Item& item : items) {
        const float distance = WayToCentre(*item).Length();
        // Of two items equally far away the earlier one wins. If none is nearer than
        // kFarthestItem, nearest stays null and SetAndStickItem does nothing.
        if (distance >= best) continue;
        best = distance;
        nearest = item;
    }
    SetAndStickItem(nearest, true);
}

void QvUiScrollCtrl::StickToSelectItem() {
    if (!mSelectItem) return; // a listener removed the items
    const Vector2 way = WayToCentre(*mSelectItem);
    fromPos = scrollRect->Content()->AnchoredPosition();
    keyParam = 0;
    // minStickSpeed is compared with a distance here: a shorter way is covered in one jump.
    if (way.Length() < minStickSpeed) return PlaceContent(fromPos + way);
    // Within the scroll range a glide always starts. Beyond its edge, one starts only for a way of
    // at least minStickDistance.
    m_IsGliding = !isRebounding() || way.Length() >= minStickDistance;
}

void QvUiScrollCtrl::Glide() {
    keyParam += Clock::RealFrameTime();
    m_IsGliding = keyParam < stickAnimCurve.EndTime();
    // The target is worked out anew each frame yet stays put as the content moves: from 0 with a
    // way of -100 it is -100, and from -40 with a way of -60 it is -100 again.
    const Vector2 toPos = scrollRect->Content()->AnchoredPosition() + WayToCentre(*mSelectItem);
    // The last step lands on the target itself, whatever value the curve ends with.
    PlaceContent(m_IsGliding ? Lerp(fromPos, toPos, stickAnimCurve.At(keyParam)) : toPos);
}

// Places

void QvUiScrollCtrl::PlaceContent(Vector2 position) {
    scrollRect->Content()->SetAnchoredPosition(position);
    // Without this the scroller's own velocity would carry the content on from the place just set.
    scrollRect->StopMovement();
    ScaleItems();
}

void QvUiScrollCtrl::ScaleItems() {
    if (!isCenterScaleEffect) return;
    // At the centre an item has itemEffectSize, at scaleRange away it has 1. With a size of 1.5
    // and a range of 200, a distance of 100 gives 1.25.
    for (const Item& item : items)
        item->SetScale(Lerp(1.0f, itemEffectSize, 1 - WayToCentre(*item).Length() / scaleRange));
}

Vector2 QvUiScrollCtrl::WayToCentre(const QvUiScrollItem& item) const {
    const UiRect& view = *scrollRect->View();
    const Transform& centre = transCenter ? *transCenter : scrollRect->GetTransform();
    // The result is what the content has to move by: an item 120 right of the centre gives -120.
    // An axis that the list does not scroll gives 0.
    const Vector2 way = view.ToLocal(Vector2(centre.Position())) - view.ToLocal(Vector2(item.worldPos()));
    return {scrollRect->Horizontal() ? way.x : 0, scrollRect->Vertical() ? way.y : 0};
}

bool QvUiScrollCtrl::isRebounding() const {
    const Vector2 position = scrollRect->Position();
    // Positions run from 0 to 1 along each axis; outside that, the content is pulled past its
    // edge.
    return position.x < 0 || position.x > 1 || position.y < 0 || position.y > 1;
}

} // namespace game::QvTool
