#pragma once

#include "game/foundation/callbacks/SendEvent.h"

namespace game {

class CircuitSwitch;

// Tells its targets "on" only while all switches below it are on. It tells them at each switch's message.
class CircuitMasterSwitch final : public Component {
    COMPONENT(CircuitMasterSwitch, Component)
public:
    Util::SendEvent send;
    bool isSwitch = false;

    void Updata();

protected:
    void OnCreated() override;

private:
    std::vector<Ref<CircuitSwitch>> SwitchAll;
};

// Remembers the last "MSG_ACTIVATE" or "MSG_SWITCH" to its object.
class CircuitSwitch final : public Component {
    COMPONENT(CircuitSwitch, Component)
public:
    bool isSwitch = false;

    void Init(CircuitMasterSwitch& master) { _circuit = master; }
    void ActivateEvent(bool on);
    void TT(); // the master tells its targets again

protected:
    void OnCreated() override;

private:
    Ref<CircuitMasterSwitch> _circuit;
};

} // namespace game
