#pragma once

#include <limits>
#include <optional>
#include <vector>

#include "engine/base/Curve.h"
#include "engine/ui/ControlEvent.h"
#include "engine/ui/ScrollArea.h"
#include "game/foundation/Names.h"

namespace game {

struct AttachSnap {
    RECORD(AttachSnap)
    float VelocityThreshold = 300; // canvas units a second: a slower list snaps
    float Duration = 0.3f;         // s
};

// A long or endless list with only as many items as fit into its view, and one line more. Items that leave
// the view come in again at its other end. "MSG_SCROLL_FIN" tells the first line after each eased scroll.
class ScrollView final : public ScrollArea {
    COMPONENT(ScrollView, ScrollArea)
public:
    enum class MotionType { Horizontal, Vertical };
    static constexpr int kNearest = std::numeric_limits<int>::max(); // in place of an index

    ControlEvent<int, Ref<Transform>> m_OnItemRender; // this item has to show the entry with that index

    int numItems() const { return m_NumItems; }
    void SetNumItems(int count);
    void SetLoop(bool isLoop);
    void SetTemplate(Ref<UiRect> item);     // destroys the copies of the last one
    void ResetList() { m_HasInit = false; } // it is built anew late in this frame
    void RefreshList() { UpdatePosition(true); }

    void ScrollTo(int index, float duration, Callback<void()> finishAct = {});
    void BackTop() { ScrollTo(0, 0); }

    int GetLoopIndex(int offset) const; // the first visible line; in a loop it may be any number
    static int GetLoopPosition(int index, int length);
    int GetClosestLoopIndex(int index) const; // of that entry, in the present lap
    Vector2 CalculateClosestPosition(int target) const;
    float GetCellSize() const { return Along(m_ItemSize + m_Space); }
    float GetViewSize() const;
    static float EaseInOutCubic(float start, float end, float value);

protected:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnLateFrame() override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnWheel(const PointerEvent& event) override;
    void Coast(float seconds) override;
    void MoveContent(Vector2 anchoredPosition) override;

private:
    struct ItemInfo {
        Ref<UiRect> rect;
        std::optional<int> virtualIndex; // none while it is unused
    };
    struct AutoScrollState {
        float Duration;
        double StartTime;
        Vector2 EndScrollPosition;
        Callback<void()> FinishAct;
    };

    bool IsLevel() const { return m_MotionType == MotionType::Horizontal; }
    float Along(Vector2 size) const { return IsLevel() ? size.x : size.y; }
    float StartMargin() const;
    void Build();
    void MakeItems();
    void SizeContent();
    void UpdatePosition(bool forceRender);
    Vector2 PlaceOf(int line, int column) const;
    void ScaleItems();
    void EaseOn();

    Ref<UiRect> m_Template;
    int m_NumItems = 0, m_FixedCount = 1; // entries; items in a line
    MotionType m_MotionType = MotionType::Horizontal;
    Vector4 m_Margin; // left, right, top, bottom
    Vector2 m_ItemSize, m_Space, m_AttachOffset;
    bool m_Loop = false, m_Scrollable = true, m_AutoAttach = false, m_ScaleCurve = false;
    AttachSnap m_AttachSnap;
    Curve m_ScaleAnimation; // by the distance from the view's pivot, in views

    bool m_HasInit = false;
    bool m_IsAdrift = false; // the player has moved it since the last snap
    int m_MaxInit = 0, m_CurLine = 0;
    std::vector<ItemInfo> m_VirtualItems;
    std::optional<AutoScrollState> autoScrollState;
};

// Only code moves it by more than the wheel does.
class UnScrollRect final : public ScrollArea {
    COMPONENT(UnScrollRect, ScrollArea)
protected:
    void OnBeginDrag(const PointerEvent&) override {}
};

} // namespace game
