#pragma once

#include "engine/ui/Control.h"

namespace engine {

class UiRect;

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

protected:
    void OnCreated() override;
    void OnPointerDown(const PointerEvent& event) override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;

private:
    void Follow(const PointerEvent& event);
    void Place(); // handle and filling

    float m_Value = 0, m_Minimum = 0, m_Maximum = 1;
    bool m_WholeNumbers = false;
    Ref<UiRect> m_Handle, m_Filling; // inside their parents, which are as long as the way
    ControlEvent<float> m_Changed;
};

} // namespace engine
