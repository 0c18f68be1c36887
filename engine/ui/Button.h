#pragma once

#include "engine/ui/Control.h"

namespace engine {

class Button : public Control {
    COMPONENT(Button, Control)
public:
    ControlEvent<>& Clicked() { return m_Clicked; } // by a click or by submit

protected:
    void OnPointerClick(const PointerEvent& event) override;
    void OnSubmit() override;

private:
    ControlEvent<> m_Clicked;
};

} // namespace engine
