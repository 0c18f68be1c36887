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
    void SetGroup(Ref<ToggleGroup> group) { m_Group = std::move(group); }
    ControlEvent<bool>& Changed() { return m_Changed; }

protected:
    void OnCreated() override;
    void OnPointerClick(const PointerEvent& event) override;
    void OnSubmit() override;

private:
    void Switch();

    bool m_IsOn = false;
    Ref<ToggleGroup> m_Group;
    Ref<SceneObject> m_Mark; // shown while it is on
    ControlEvent<bool> m_Changed;
};

// One of its toggles is on: the others go off first. A click does not switch the last one off, code may.
class ToggleGroup final : public Component {
    COMPONENT(ToggleGroup, Component)
public:
    std::vector<Ref<Toggle>> Toggles() const;
    Ref<Toggle> On() const; // empty when none is on
};

} // namespace engine
