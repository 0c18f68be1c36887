#pragma once

#include "engine/ui/Control.h"

namespace engine {

class ToggleGroup;

class Toggle : public Control {
    COMPONENT(Toggle, Control)
public:
    bool IsOn() const { return m_IsOn; }
    void SetIsOn(bool on); // listeners run at once, only on a change
    Ref<ToggleGroup> Group() const { return m_Group; }
    void SetGroup(Ref<ToggleGroup> group);
    ControlEvent<bool>& Changed() { return m_Changed; }

protected:
    void OnCreated() override { ShowMark(); }
    void OnPointerClick(const PointerEvent& event) override;
    void OnSubmit() override;

private:
    void Switch();
    void ShowMark();

    bool m_IsOn = false;
    Ref<ToggleGroup> m_Group;
    Ref<SceneObject> m_Mark; // active while it is on
    ControlEvent<bool> m_Changed;
};

} // namespace engine
