#pragma once

#include "engine/object/Component.h"
#include "engine/ui/PointerEvent.h"

namespace engine {

class UiRect;

// A stick for a thumb, also for one that rests where it appears.
class OnScreenStick final : public Component {
    COMPONENT(OnScreenStick, Component)
public:
    Vector2 Direction() const { return m_Direction; } // length up to 1; zero when let go or switched off

protected:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnPointerEnter(const PointerEvent& event) override;
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;

private:
    static constexpr int kNobody = -100;
    void Move(Vector2 direction);

    Ref<UiRect> m_Knob;
    float m_Radius = 100; // canvas units to full deflection
    Vector2 m_Direction;
    int m_Pointer = kNobody; // that holds it
};

} // namespace engine
