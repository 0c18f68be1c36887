/*
 * Keeps a button held for as long as at least one finger is on it, and joins four such buttons
 * into a pad of arrows. PressButton keeps its fingers in m_Fingers and passes the result to
 * m_Press. DpadController takes the pointer events of the pad, picks the nearest arrow and calls
 * the arrows' OnPointerDown and OnPointerUp itself; GetDirection reads the result from them.
 */
#include "game/characters/input/PressButton.h"

#include <algorithm>
#include <cmath>

#include "engine/run/Stream.h"
#include "engine/type/Fields.h"
#include "engine/ui/PointerEvent.h"
#include "engine/ui/Pointers.h"
#include "engine/ui/UiRect.h"

namespace game::InputModule {

COMPONENT_FIELDS(PressButton) {}
COMPONENT_FIELDS(DpadPressButton) {}
COMPONENT_FIELDS(DpadController) {
    FIELD(upButton, "upButton");
    FIELD(downButton, "downButton");
    FIELD(leftButton, "leftButton");
    FIELD(rightButton, "rightButton");
}

void PressButton::OnPointerDown(const PointerEvent& event) {
    Button::OnPointerDown(event);
    if (event.button != PointerButton::Left) return;
    // A set, because DpadController sends the same finger down again at each step of a drag, and
    // one OnPointerUp must still be enough.
    m_Fingers.insert(event.pointer);
    event.rested ? m_Press.Resume() : m_Press.Set(true);
}

void PressButton::OnPointerUp(const PointerEvent& event) {
    // A finger that is not on the button is ignored, and the press ends with the last one: with 1
    // and 2 down, lifting 1 changes nothing yet.
    if (!m_Fingers.erase(event.pointer) || !m_Fingers.empty()) return;
    Button::OnPointerUp(event);
    m_Press.Set(false);
}

// Only a press that began here: a finger that slides over it on its way does nothing.
void PressButton::OnPointerEnter(const PointerEvent& event) {
    if (event.pressed == &Object()) Pointers::Current().PressAgain(Object());
}

void PressButton::OnPointerExit(const PointerEvent& event) { OnPointerUp(event); }

void PressButton::OnEnabled() {
    Button::OnEnabled();
    Streams::NextFrame(*this, [this] { Pointers::Current().PressAgain(Object()); });
}

void PressButton::OnDisabled() {
    Button::OnDisabled();
    // A finger left in here would keep the button held after the others have gone.
    m_Fingers.clear();
    m_Press.Set(false);
}

// Thumbs that rest between the arrows, or slide

static constexpr float kMiddle = 0.14f; // of the width: as far as the arrows' inner ends

void DpadController::OnEnabled() {
    Streams::NextFrame(*this, [this] { Pointers::Current().PressAgain(Object()); });
}

void DpadController::OnPointerEnter(const PointerEvent&) { Pointers::Current().PressAgain(Object()); }

void DpadController::OnPointerDown(const PointerEvent& event) { HoldArrowAt(event.position, event); }

void DpadController::OnPointerUp(const PointerEvent& event) { LetGoOfAllBut(nullptr, event); }

// What he pressed has been let go of for the drag.
void DpadController::OnBeginDrag(const PointerEvent& event) { HoldArrowAt(event.pressPosition, event); }

void DpadController::OnDrag(const PointerEvent& event) { HoldArrowAt(event.position, event); }

void DpadController::OnEndDrag(const PointerEvent& event) { LetGoOfAllBut(nullptr, event); }

void DpadController::HoldArrowAt(Vector2 place, const PointerEvent& event) {
    constexpr float kStays = 0.9f; // of the way to the arrow that is held: a thumb on the border trembles
    const Rect pad = Get<UiRect>()->WorldArea();
    const Vector2 off = place - pad.Centre();
    // In the middle, the arrow held before stays held. On a pad 200 wide it reaches 28 to each
    // side: (20, 25) from the centre changes nothing, (30, 5) picks an arrow.
    if (std::max(std::abs(off.x), std::abs(off.y)) < kMiddle * pad.size.x) return;
    const auto way = [&](const Ref<PressButton>& arrow) {
        // The held arrow counts as nearer: at 52 against 50 it gets 46.8 and stays, at 60 it gets
        // 54 and loses.
        return Distance(arrow->Get<UiRect>()->WorldArea().Centre(), place) *
               (arrow->IsDownNow() ? kStays : 1);
    };
    Hold(std::ranges::min(Arrows(), {}, way), event);
}

void DpadController::Hold(const Ref<PressButton>& arrow, const PointerEvent& event) {
    // Let go first, so that the finger does not hold two arrows at once.
    LetGoOfAllBut(arrow, event);
    arrow->OnPointerDown(event);
}

void DpadController::LetGoOfAllBut(const Ref<PressButton>& held, const PointerEvent& event) {
    // Lifts only the finger of this event, so an arrow that another thumb holds stays down.
    for (const Ref<PressButton>& arrow : Arrows())
        if (arrow != held) arrow->OnPointerUp(event);
}

static bool IsHeld(const Ref<PressButton>& button) { return button && button->IsButtonPressed(); }

Vector2 DpadController::GetDirection() const {
    // Right wins over left, and up over down. Two arrows give a diagonal such as (1, 1), which is
    // not shortened to length 1.
    return {IsHeld(rightButton)  ? 1.0f
            : IsHeld(leftButton) ? -1.0f
                                 : 0.0f,
            IsHeld(upButton)     ? 1.0f
            : IsHeld(downButton) ? -1.0f
                                 : 0.0f};
}

} // namespace game::InputModule
