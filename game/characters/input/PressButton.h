#pragma once

#include <array>
#include <set>

#include "engine/input/PressLatch.h"
#include "engine/ui/Button.h"
#include "game/foundation/Names.h"

namespace game::InputModule {

// A button of the HUD that plays the game: steps and frames each see its press once, as with keys. Any finger
// on it holds it. One that stays while the button is away holds it again afterwards.
class PressButton : public Button {
    COMPONENT(PressButton, Button)
public:
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    bool IsButtonPressed() const { return m_Press.Held(); }
    bool InButtonDown() const { return m_Press.WentDown(); }
    bool InButtonUp() const { return m_Press.WentUp(); }
    bool IsDownNow() const { return m_Press.IsDownNow(); }

protected:
    void OnPointerEnter(const PointerEvent& event) override;
    void OnPointerExit(const PointerEvent& event) override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    PressLatch m_Press;
    std::set<int> m_Fingers;
};

// An arrow: a thumb that slides off it keeps it held, until it reaches another one.
class DpadPressButton final : public PressButton {
    COMPONENT(DpadPressButton, PressButton)
protected:
    void OnPointerExit(const PointerEvent&) override {}
};

// The arrows below it. A thumb between two holds the nearer one; in the middle it only waits for where it
// slides. One that stays while they are away, as in a scripted scene, walks on afterwards as a held key does.
class DpadController final : public Component {
    COMPONENT(DpadController, Component)
public:
    Vector2 GetDirection() const; // up wins over down, right over left

protected:
    void OnEnabled() override;
    void OnPointerEnter(const PointerEvent& event) override;
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;

private:
    std::array<Ref<PressButton>, 4> Arrows() const { return {leftButton, rightButton, upButton, downButton}; }
    void HoldArrowAt(Vector2 place, const PointerEvent& event);
    void Hold(const Ref<PressButton>& arrow, const PointerEvent& event);
    void LetGoOfAllBut(const Ref<PressButton>& held, const PointerEvent& event);

    Ref<PressButton> upButton, downButton, leftButton, rightButton;
};

} // namespace game::InputModule
