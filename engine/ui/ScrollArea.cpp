/*
 * Moves a content rectangle behind a clipping view. Drags and the wheel pass through Scroll, which
 * trims the wanted way at the edges; bars pass through SetPosition, and both end in MoveContent.
 * Late in the frame OnLateFrame either measures the speed of a running drag or lets the content
 * coast on with that speed. Only then does it update the bars and call the listeners, so that both
 * see the place where the content ended up. The edge checks share Excess, which compares content
 * and view in the view's units.
 */
#include "engine/ui/ScrollArea.h"

#include <algorithm>

#include "engine/base/Maths.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "engine/ui/Finite.h"
#include "engine/ui/ScrollBar.h"
#include "engine/ui/UiRect.h"

ENUM_NAMES(engine::ScrollArea::Edge, 0, 2);
ENUM_NAMES(engine::ScrollArea::BarMode, 0, 2);

namespace engine {

static constexpr float kRestSpeed = 1; // canvas units a second that nobody sees any more

COMPONENT_FIELDS(ScrollArea) {
    FIELD(m_Content, "Content");
    FIELD(m_View, "View");
    FIELD(m_Horizontal, "Horizontal");
    FIELD(m_Vertical, "Vertical");
    FIELD(m_Edge, "Edge");
    FIELD(m_Elasticity, "Elasticity");
    FIELD(m_Inertia, "Inertia");
    FIELD(m_Deceleration, "Deceleration");
    FIELD(m_WheelStep, "WheelStep");
    FIELD(m_HorizontalBar, "HorizontalBar");
    FIELD(m_VerticalBar, "VerticalBar");
    FIELD(m_HorizontalBarMode, "HorizontalBarMode");
    FIELD(m_VerticalBarMode, "VerticalBarMode");
    FIELD(m_BarSpace, "BarSpace");
}

Ref<UiRect> ScrollArea::View() const { return m_View ? m_View : Get<UiRect>(); }

void ScrollArea::OnEnabled() {
    // Clipping stays on when the area is disabled; OnDisabled takes back only the listeners.
    if (View()) View()->SetClips(true);
    if (m_HorizontalBar) m_HorizontalBar->Changed().Add(Bind<&ScrollArea::OnHorizontalBar>(*this));
    if (m_VerticalBar) m_VerticalBar->Changed().Add(Bind<&ScrollArea::OnVerticalBar>(*this));
}

void ScrollArea::OnDisabled() {
    // A drag that is cut off here must not count as running when the area is enabled again, or
    // OnLateFrame would go on measuring instead of coasting.
    m_IsDragging = false;
    m_Velocity = {};
    if (m_HorizontalBar) m_HorizontalBar->Changed().Remove(Bind<&ScrollArea::OnHorizontalBar>(*this));
    if (m_VerticalBar) m_VerticalBar->Changed().Remove(Bind<&ScrollArea::OnVerticalBar>(*this));
}

// Where the content is

Rect ScrollArea::ContentArea() const {
    // The content's own area is scaled and shifted into its parent's units: with a lower edge of
    // -50, a scale of 2 and a place of 30 it begins at -70.
    const Rect area = m_Content->Area();
    const Transform& transform = m_Content->GetTransform();
    const Vector2 scale(transform.LocalScale()), place(transform.LocalPosition());
    return {place + area.min * scale, area.size * scale};
}

// Of one axis: past the lower edge it is positive, past the upper one negative. Content that fits keeps to
// one.
static float Past(float low, float high, float viewLow, float viewHigh, bool fitsHigh) {
    // With a view from 0 to 100, content from 20 to 320 gives 20 and content from -250 to 50 gives
    // -50. Content that fits is measured at one edge only, so any gap there counts as excess and
    // is closed by the callers.
    if (high - low <= viewHigh - viewLow) return fitsHigh ? high - viewHigh : low - viewLow;
    return low > viewLow ? low - viewLow : std::min(0.0f, high - viewHigh);
}

Vector2 ScrollArea::Excess(Vector2 moved) const {
    const Rect view = View()->Area(), content = ContentArea();
    // An axis that is switched off has no excess. The kind of edge plays no part here, so callers
    // that allow an open edge must leave this call out.
    const Vector2 low = content.min + moved, high = content.Max() + moved;
    return {m_Horizontal ? Past(low.x, high.x, view.min.x, view.Max().x, false) : 0,
            m_Vertical ? Past(low.y, high.y, view.min.y, view.Max().y, true) : 0};
}

Vector2 ScrollArea::Position() const {
    if (!m_Content) return {0, 1};
    const Rect view = View()->Area(), content = ContentArea();
    // Content 300 long in a view of 100 hides 200; if it begins 50 before the view, the position
    // is 50 / 200 = 0.25. Where nothing is hidden a fixed value avoids the division.
    const Vector2 hidden = content.size - view.size, before = view.min - content.min;
    return {hidden.x > 0 ? before.x / hidden.x : 0, hidden.y > 0 ? before.y / hidden.y : 1};
}

void ScrollArea::SetPosition(Vector2 position) {
    RequireFinite(position, *this);
    if (!m_Content) return;
    const Rect view = View()->Area(), content = ContentArea();
    const Vector2 hidden = content.size - view.size, before = view.min - content.min;
    // The inverse of Position: with 200 hidden and 50 before the view, position 0.75 needs a way
    // of 50 - 150 = -100. An axis on which nothing is hidden does not move.
    const Vector2 way(hidden.x > 0 ? before.x - hidden.x * position.x : 0,
                      hidden.y > 0 ? before.y - hidden.y * position.y : 0);
    MoveContent(m_Content->AnchoredPosition() + way);
}

void ScrollArea::SetVelocity(Vector2 velocity) {
    RequireFinite(velocity, *this);
    m_Velocity = velocity;
}

void ScrollArea::MoveContent(Vector2 anchoredPosition) { m_Content->SetAnchoredPosition(anchoredPosition); }

// What the player does

// Past an elastic edge the content follows ever less, up to half the view.
static float Stretched(float excess, float view) { return excess / (1 + 2 * std::abs(excess) / view); }

void ScrollArea::Scroll(Vector2 way, bool isElastic) {
    way = {m_Horizontal ? way.x : 0, m_Vertical ? way.y : 0};
    // Taking the whole excess off the way lands the content exactly on the edge. A drag at an
    // elastic edge then gets a stretched share back: 100 past the edge in a view of 200 becomes
    // 100 / (1 + 1) = 50. The wheel gets no such share, so it stops at an elastic edge, too.
    const Vector2 excess = m_Edge == Edge::Open ? Vector2() : Excess(way), view = View()->Size();
    if (isElastic && m_Edge == Edge::Elastic)
        way += {Stretched(excess.x, view.x), Stretched(excess.y, view.y)};
    MoveContent(m_Content->AnchoredPosition() + way - excess);
}

void ScrollArea::OnBeginDrag(const PointerEvent& event) {
    if (event.button != PointerButton::Left || !m_Content) return;
    m_IsDragging = true;
    m_Velocity = {};
    m_PointerStart = View()->ToLocal(event.pressPosition);
    // Measure starts from this place, so that the first speed does not include moves from before
    // the drag.
    m_ContentStart = m_Measured = m_Content->AnchoredPosition();
}

void ScrollArea::OnDrag(const PointerEvent& event) {
    if (!m_IsDragging || !m_Content) return;
    // Reckoned from the start of the drag and not from the last event. The stretching thus applies
    // once to the whole way of the pointer and does not pile up, and the content comes back in
    // step with the pointer.
    const Vector2 wanted = m_ContentStart + View()->ToLocal(event.position) - m_PointerStart;
    Scroll(wanted - m_Content->AnchoredPosition(), true);
}

void ScrollArea::OnEndDrag(const PointerEvent& event) {
    if (event.button == PointerButton::Left) m_IsDragging = false;
}

void ScrollArea::OnWheel(const PointerEvent& event) {
    if (!m_Content) return;
    const bool isLevel = m_Horizontal && !m_Vertical; // then the usual wheel moves it, too
    // A wheel turned up moves the content down and so shows what lies above. In an area that only
    // moves sideways the same turn moves the content to the right.
    const Vector2 way(isLevel ? event.wheel.y - event.wheel.x : -event.wheel.x, -event.wheel.y);
    Scroll(way * m_WheelStep, false);
}

void ScrollArea::OnBar(float position, bool isVertical) {
    // The other axis keeps its present position, for which SetPosition works out no move.
    const Vector2 now = Position();
    SetPosition(isVertical ? Vector2(now.x, position) : Vector2(position, now.y));
}

// Each frame

void ScrollArea::OnLateFrame() {
    if (!m_Content || !View()) return;
    const float seconds = Clock::RealFrameTime();
    if (m_IsDragging)
        Measure(seconds);
    else
        Coast(seconds);
    ShowBars();
    Report();
}

void ScrollArea::Measure(float seconds) {
    // Besides avoiding the division, this leaves m_Measured alone, so the move counts in the next
    // frame that takes time.
    if (seconds <= 0) return;
    const Vector2 place = m_Content->AnchoredPosition();
    const Vector2 speed = (place - std::exchange(m_Measured, place)) / seconds;
    // Blends the new speed in, a fifth of it in a frame of 0.02 s, so that one jerky frame does
    // not decide the throw. A pointer that rests before it lets go lets the speed die down.
    m_Velocity = m_Inertia ? Lerp(m_Velocity, speed, seconds * 10) : Vector2();
}

void ScrollArea::Coast(float seconds) {
    const Vector2 excess = m_Edge == Edge::Open ? Vector2() : Excess();
    // Content can lie past an edge without any speed, for example after its size changed; it still
    // has to go back.
    if (excess == Vector2() && m_Velocity == Vector2()) return;
    const auto coast = [&](float past, float& speed) {
        if (past != 0 && m_Edge == Edge::Elastic) {
            // Damps from 0 to -past, so the result is this frame's way and not a place. The speed
            // is carried on, which lets a throw run over the edge before it turns back.
            const float way = SmoothDamp(0, -past, speed, m_Elasticity, INFINITY, seconds);
            // The way back goes on while it is still fast or at least half a unit is left; after
            // that the rest is covered in one step, so that the content really comes to rest.
            if (std::abs(speed) >= kRestSpeed || std::abs(past + way) >= 0.5f) return way;
            speed = 0;
            return -past;
        }
        // The power makes the loss independent of the frame rate: two frames of half a second
        // leave as much as one of a whole second.
        speed *= m_Inertia ? std::pow(m_Deceleration, seconds) : 0;
        if (std::abs(speed) < kRestSpeed) speed = 0;
        return speed * seconds;
    };
    Vector2 way(coast(excess.x, m_Velocity.x), coast(excess.y, m_Velocity.y));
    // Excess covers both the present place and this move, so a clamped area also recovers here
    // from content that already lay outside.
    if (m_Edge == Edge::Clamped) way -= Excess(way);
    if (way != Vector2()) MoveContent(m_Content->AnchoredPosition() + way);
}

void ScrollArea::ShowBars() {
    const Vector2 view = View()->Size(), content = ContentArea().size, position = Position();
    const auto show = [](const Ref<ScrollBar>& bar, BarMode mode, float at, float part) {
        if (!bar) return false;
        bar->Display(at, part);
        const bool isNeeded = mode == BarMode::Permanent || part < 1;
        bar->Object().SetActive(isNeeded);
        return isNeeded;
    };
    // Content without a length counts as wholly shown, which hides a bar that is not permanent.
    const auto part = [](float shown, float all) { return all > 0 ? std::min(1.0f, shown / all) : 1; };
    const bool level = show(m_HorizontalBar, m_HorizontalBarMode, position.x, part(view.x, content.x));
    const bool upright = show(m_VerticalBar, m_VerticalBarMode, position.y, part(view.y, content.y));
    // Without a view of its own the area's rectangle serves as the view, and that one is not
    // resized. Otherwise the view gives up the room of a visible bar and takes it back when the
    // bar goes.
    if (!m_View) return;
    // Bars lie along the lower and the right edge.
    if (m_HorizontalBar && m_HorizontalBarMode == BarMode::AutoHideAndExpandView)
        m_View->SetOffsetMin(
            {m_View->OffsetMin().x, level ? m_HorizontalBar->Get<UiRect>()->Size().y + m_BarSpace : 0});
    if (m_VerticalBar && m_VerticalBarMode == BarMode::AutoHideAndExpandView)
        m_View->SetOffsetMax(
            {upright ? -m_VerticalBar->Get<UiRect>()->Size().x - m_BarSpace : 0, m_View->OffsetMax().y});
}

void ScrollArea::Report() {
    const Rect area = ContentArea();
    // The area includes the size, so growing content is reported, too. Moves in frames 1 and 2
    // give calls in frames 1, 2 and 3, the last because m_WasMoving is still set.
    const bool isMoving = area != std::exchange(m_Reported, area);
    if (isMoving || m_WasMoving) {
        m_WasMoving = isMoving;
        m_Moved.Call(Position());
    }
}

} // namespace engine
