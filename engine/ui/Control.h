#pragma once

#include "engine/base/Colour.h"
#include "engine/object/Component.h"
#include "engine/ui/ControlEvent.h"
#include "engine/ui/PointerEvent.h"

namespace engine {

class UiImage;

// Tints the picture of a control.
struct ControlColours {
    RECORD(ControlColours)
    Colour Normal, Selected, Pressed{0.78f, 0.78f, 0.78f, 1}, Disabled{0.78f, 0.78f, 0.78f, 0.5f};
};

// The base of all that can be selected and used. Derived classes that override a hook call the base's too.
class Control : public Component {
    COMPONENT(Control, Component)
public:
    enum class Look { Normal, Selected, Pressed, Disabled };

    bool Interactable() const { return m_Interactable; } // the own flag
    void SetInteractable(bool interactable);
    bool IsUsable() const; // active, interactable, and so are all groups above

    // False for what is only touched: keys and pads move neither to it nor from it, and a tap selects
    // nothing.
    bool TakesFocus() const { return m_TakesFocus; }

    Look GetLook() const;
    const ControlColours& Colours() const { return m_Colours; }
    void SetColours(ControlColours colours);
    void Show(); // brings the picture up to date

    // Where keys and pads go from here: empty for the nearest control in that direction.
    Ref<Control> Neighbour(Vector2 direction) const;
    void SetNeighbour(Vector2 direction, Ref<Control> control);
    // A direction while this is selected. True when the control itself had a use for it.
    virtual bool Use(Vector2 /*direction*/) { return false; }

protected:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnSelected() override;
    void OnDeselected() override;

    bool Takes(const PointerEvent& event) const; // usable, and not with another button of the mouse

private:
    Ref<Control> Control::*Side(Vector2 direction) const;

    Ref<UiImage> m_Picture; // the own image unless set
    ControlColours m_Colours;
    Ref<Control> m_Up, m_Down, m_Left, m_Right;
    bool m_Interactable = true, m_TakesFocus = true, m_IsPressed = false;
};

} // namespace engine
