#pragma once

#include "engine/base/Rect.h"
#include "engine/object/Component.h"
#include "engine/object/Transform.h"

namespace engine {

class Canvas;

// The place of an object below a canvas, which gives one to every object. Anchors are points of the parent's
// rectangle, 0 to 1 from its lower left corner; where they differ, the rectangle grows with the parent.
// What is read is never old: layout is worked out when somebody asks. Setters throw for what is no number.
class UiRect final : public Component, public Placement {
    COMPONENT(UiRect, Component)
public:
    static constexpr bool OnePerObject = true;

    Vector2 AnchorMin() const { return m_AnchorMin; }
    void SetAnchorMin(Vector2 anchor) { Change(m_AnchorMin, anchor); }
    Vector2 AnchorMax() const { return m_AnchorMax; }
    void SetAnchorMax(Vector2 anchor) { Change(m_AnchorMax, anchor); }
    Vector2 Pivot() const { return m_Pivot; } // of the own rectangle, 0 to 1: turns and scales about it
    void SetPivot(Vector2 pivot);
    Vector2 AnchoredPosition() const; // of the pivot, from its place between the anchors
    void SetAnchoredPosition(Vector2 position);
    Vector2 SizeDelta() const; // what the size has beyond the distance of the anchors
    void SetSizeDelta(Vector2 size) { Change(m_SizeDelta, size); }
    Vector2 OffsetMin() const; // of the lower left corner from its anchor
    void SetOffsetMin(Vector2 offset);
    Vector2 OffsetMax() const; // of the upper right corner from its anchor
    void SetOffsetMax(Vector2 offset);

    Vector2 Size() const;
    void SetSize(Vector2 size); // keeps the anchors
    Rect Area() const;          // around the pivot, in own units
    Rect WorldArea() const;     // the bounds of its corners; over everything: screen pixels

    bool Clips() const { return m_Clips; } // what is below shows, and can be hit, only inside
    void SetClips(bool clips) { m_Clips = clips; }

    static UiRect* Of(const Transform* transform); // null when it has none
    Ref<UiRect> Parent() const;
    Vector2 ToLocal(Vector2 screenPixel) const;
    bool Contains(Vector2 screenPixel) const;

    void BeforeRead() override;
    void Written() override;
    void ChildrenChanged() override;
    void ContentChanged() override;

    void Bind(); // from now on the transform follows, and what is below gets rectangles too

protected:
    void OnCreated() override { Bind(); }
    void OnDestroyed() override;
    void OnChildAdded(SceneObject& child) override;

private:
    friend class Layout;
    void Change(Vector2& field, Vector2 value);
    UiRect* Above() const { return Of(GetTransform().Parent().Get()); } // null when the parent has none

    Vector2 m_AnchorMin{0.5f, 0.5f}, m_AnchorMax{0.5f, 0.5f}, m_Pivot{0.5f, 0.5f};
    Vector2 m_AnchoredPosition, m_SizeDelta{100, 100};

    bool m_Clips = false;

    Vector2 m_Size; // as worked out
    bool m_IsBound = false;
    bool m_FollowsTransform = true; // its first place is the transform's, unless it gets one before
    bool m_IsNoted = false;         // waits to be laid out
    bool m_ChildrenWait = false;    // to be arranged
    bool m_HasChange = false;       // in or below it, since the last report
};

} // namespace engine
