#pragma once

#include "engine/base/Rect.h"
#include "engine/message/Listeners.h"
#include "engine/object/Component.h"
#include "engine/ui/PointerEvent.h"

namespace engine {

class ScrollBar;
class UiRect;

// Shows a part of a larger content, which drags, the wheel and bars move. Real time. Derived classes change
// its steps.
class ScrollArea : public Component {
    COMPONENT(ScrollArea, Component)
public:
    enum class Edge { Open, Elastic, Clamped };
    enum class BarMode { Permanent, AutoHide, AutoHideAndExpandView };
    static constexpr int FrameOrder = 1000; // sees where the frame's other hooks moved the content

    Ref<UiRect> Content() const { return m_Content; } // a child of the view
    void SetContent(Ref<UiRect> content) { m_Content = std::move(content); }
    Ref<UiRect> View() const; // the own rectangle unless set
    bool Horizontal() const { return m_Horizontal; }
    void SetHorizontal(bool on) { m_Horizontal = on; }
    bool Vertical() const { return m_Vertical; }
    void SetVertical(bool on) { m_Vertical = on; }

    // 0 to 1, 1 is right or top; outside while past an elastic edge. Content that fits stays at the top left.
    Vector2 Position() const;
    void SetPosition(Vector2 position);             // throws for what is no number
    Vector2 Velocity() const { return m_Velocity; } // canvas units a second
    void SetVelocity(Vector2 velocity);             // throws for what is no number
    void StopMovement() { m_Velocity = {}; }
    bool IsDragging() const { return m_IsDragging; }

    // Once in each frame in which the content moved, whoever moved it, and once when it has come to rest.
    Listeners<Vector2>& Moved() { return m_Moved; }

protected:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnLateFrame() override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;
    void OnWheel(const PointerEvent& event) override;

    // The steps of a frame.
    virtual void Measure(float seconds); // dragged: the speed that it will keep
    virtual void Coast(float seconds);   // let go: inertia, and the way back from an elastic edge
    virtual void MoveContent(Vector2 anchoredPosition); // all moves go through here
    virtual void ShowBars();
    virtual void Report(); // calls the listeners

    Rect ContentArea() const;                 // in the view's units
    Vector2 Excess(Vector2 moved = {}) const; // how far it would be past the edges after this move

    Ref<UiRect> m_Content, m_View;
    bool m_Horizontal = true, m_Vertical = true;
    Edge m_Edge = Edge::Elastic;
    float m_Elasticity = 0.1f; // s that the way back takes, about
    bool m_Inertia = true;
    float m_Deceleration = 0.135f; // what is left of the speed after a second
    float m_WheelStep = 40;        // canvas units a notch
    Ref<ScrollBar> m_HorizontalBar, m_VerticalBar;
    BarMode m_HorizontalBarMode = BarMode::AutoHide, m_VerticalBarMode = BarMode::AutoHide;
    float m_BarSpace = 0; // between the view and a bar, where the view expands

private:
    void Scroll(Vector2 way, bool isElastic);
    void OnBar(float position, bool isVertical);
    void OnHorizontalBar(float position) { OnBar(position, false); }
    void OnVerticalBar(float position) { OnBar(position, true); }

    Listeners<Vector2> m_Moved;
    Vector2 m_Velocity;
    bool m_IsDragging = false, m_WasMoving = false;
    Vector2 m_ContentStart, m_PointerStart; // of the drag
    Vector2 m_Measured;                     // the content's place at the last Measure
    Rect m_Reported;                        // the content's area at the last Report
};

} // namespace engine
