#pragma once

#include "engine/ui/Control.h"

namespace engine {

class UiRect;

// A handle that is as long as the part which shows.
class ScrollBar final : public Control {
    COMPONENT(ScrollBar, Control)
public:
    void Display(float position, float part);            // both 0 to 1; 1 is right or top
    ControlEvent<float>& Changed() { return m_Changed; } // by the player only
    bool Use(Vector2 direction) override; // along the bar: by half of what shows, up to its end

protected:
    void OnPointerDown(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;

private:
    void Follow(const PointerEvent& event);

    Ref<UiRect> m_Handle; // its parent is as long as the way
    bool m_IsVertical = false;
    float m_Position = 0, m_Part = 1;
    ControlEvent<float> m_Changed;
};

} // namespace engine
