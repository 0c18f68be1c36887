#pragma once

#include <string>
#include <vector>

#include "engine/base/Curve.h"
#include "engine/ui/ControlEvent.h"
#include "engine/ui/ScrollArea.h"
#include "game/ui/lists/QvUiScrollItem.h"

namespace game::QvTool {

// Makes a scroll area come to rest with one item at a centre. Real time. Distances are canvas units, so
// that the list is the same at every quality.
class QvUiScrollCtrl : public Component {
    COMPONENT(QvUiScrollCtrl, Component)
public:
    using Item = Ref<QvUiScrollItem>;
    using OnItemChange = ControlEvent<Item>;
    OnItemChange onSelectItemChange, onCurrentItemChange;

    // Both add to the items that are there.
    const std::vector<Item>& CreateItems(int count); // "item01" and copies of it
    const std::vector<Item>& LoadItems();            // the children of the content
    void RemoveItems();                              // "item01" stays in the scene
    const std::vector<Item>& GetItems() const { return items; }

    // The selected item is the one at the centre.
    Item curShowItem() const { return mSelectItem; }
    void SetAndStickItem(Item item, bool itemSkip); // glides; "itemSkip": also when it is selected already
    void SetScrollToItem(Item item);                // jumps
    void BtnNextItem() { StepSelection(1); }
    void BtnPrevItem() { StepSelection(-1); }
    void OnClickItem(Item item) { SetAndStickItem(std::move(item), true); }
    bool isSticking() const { return m_IsGliding; } // SetAndStickItem is refused meanwhile

    // The current item is the one that the player confirmed.
    Item currentItem() const { return mCurrentItem; }
    void SetCurrentItem(Item item);
    void SetCurrentItemToSelectItem() { SetCurrentItem(mSelectItem); }
    void SetSelectItemToCurrentItem(); // the same, where there is a current one
    bool IsChosenWithSelectItem() const { return mCurrentItem == mSelectItem; }
    int IndexOfLast() const; // as remembered from the last run

    virtual void Stick(); // to the item that is nearest to the centre
    virtual void StickWithDragEnd();

protected:
    void OnEnabled() override;
    void OnStart() override;
    void OnLateFrame() override;

private:
    void AddItem(QvUiScrollItem& item);
    int IndexOf(const Item& item) const; // -1 when it is none of the list
    void LoadCurrentItem();
    void Select(const Item& item);
    void StepSelection(int step);
    void OnScroll(Vector2 pos);
    void ScaleItems();
    void StickToSelectItem();
    void Glide();
    void PlaceContent(Vector2 position);
    Vector2 WayToCentre(const QvUiScrollItem& item) const; // along the axes that scroll
    bool isRebounding() const;

    Ref<ScrollArea> scrollRect;
    Item item01;
    Ref<Transform> transCenter; // the scroll area's own unless set
    bool loadOnStart = false;
    bool recordCurrentItem = false, isStickCurrentOnEnable = true;
    std::string recordKey = "Last_Choosed_Index";
    Curve stickAnimCurve{{{0, 0}, {0.25f, 1}}};
    float minMoveDelta = 0.002f;      // of the range a frame: a list that coasts slower snaps
    float minStickSpeed = 0.01f;      // a shorter way is gone at once
    float minStickDistance = 1;       // a shorter way is left to the elastic edge
    float stickOnEndDragSpeed = 1.5f; // a drag that ends slower snaps at once
    bool isCenterScaleEffect = true;
    float itemEffectSize = 1.4f, scaleRange = 200; // scale at the centre; distance at which it is 1

    std::vector<Item> items;
    Item mSelectItem, mCurrentItem;
    Vector2 preScrollPos;
    Vector2 fromPos;    // of the content, where the glide began
    float keyParam = 0; // s of the glide
    bool m_IsGliding = false, m_WasDragged = false;
};

} // namespace game::QvTool
