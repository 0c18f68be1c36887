#pragma once

#include "engine/ui/Control.h"

namespace engine {

class UiRect;

// From left to right. While it is selected, the keys left and right move it by a tenth of its range, unless
// it has a neighbour there.
class Slider : public Control {
    COMPONENT(Slider, Control)
public:
    // Bounded to the range, also when the range changes. Listeners run at once, only on a change.
    float Value() const { return m_Value; }
    void SetValue(float value);
    float Minimum() const { return m_Minimum; }
    void SetMinimum(float minimum);
    float Maximum() const { return m_Maximum; }
    void SetMaximum(float maximum);
    ControlEvent<float>& Changed() { return m_Changed; }

    bool Use(Vector2 direction) override;

protected:
    void OnCreated() override { Place(); }
    void OnPointerDown(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;

private:
    void Follow(const PointerEvent& event);
    void Place(); // the handle and the filling

    float m_Value = 0, m_Minimum = 0, m_Maximum = 1;
    Ref<UiRect> m_Handle, m_Filling; // their parents are as long as the way
    ControlEvent<float> m_Changed;
};

} // namespace engine
