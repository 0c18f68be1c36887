#pragma once

#include "engine/ui/Control.h"

namespace engine {

class UiRect;

// A handle as long as the part that shows.
class ScrollBar final : public Control {
    COMPONENT(ScrollBar, Control)
public:
    void Show(float position, float part);               // both 0 to 1
    ControlEvent<float>& Changed() { return m_Changed; } // by the player only

protected:
    void OnPointerDown(const PointerEvent& event) override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;

private:
    Ref<UiRect> m_Handle;
    bool m_IsVertical = false;
    float m_Position = 0, m_Part = 1;
    ControlEvent<float> m_Changed;
};

} // namespace engine
