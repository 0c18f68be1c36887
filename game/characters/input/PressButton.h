#pragma once

#include "engine/input/PressLatch.h"
#include "engine/ui/Button.h"
#include "game/foundation/Names.h"

namespace game::InputModule {

// A button of the HUD that plays the game: steps and frames each see its press once, as with keys.
class PressButton : public Button {
    COMPONENT(PressButton, Button)
public:
    bool IsButtonPressed() const { return m_Press.Held(); }
    bool InButtonDown() const { return m_Press.WentDown(); }
    bool InButtonUp() const { return m_Press.WentUp(); }

protected:
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnPointerExit(const PointerEvent& event) override;
    void OnDisabled() override;

private:
    PressLatch m_Press;
};

// An arrow: a thumb that slides off it keeps it held.
class DpadPressButton final : public PressButton {
    COMPONENT(DpadPressButton, PressButton)
protected:
    void OnPointerExit(const PointerEvent&) override {}
};

class DpadController final : public Component {
    COMPONENT(DpadController, Component)
public:
    Vector2 GetDirection() const; // up wins over down, right over left

private:
    Ref<PressButton> upButton, downButton, leftButton, rightButton;
};

} // namespace game::InputModule
