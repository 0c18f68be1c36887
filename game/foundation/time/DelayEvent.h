#pragma once

#include "game/foundation/callbacks/SendEvent.h"
#include "game/foundation/time/Timer.h"

namespace game::Util {

// Hears "MSG_ACTIVATE" and passes it on: a switch-on after a while, a switch-off at once, or not at all when
// the switch-on still waits.
class DelayRelay : public Component {
    COMPONENT(DelayRelay, Component)
public:
    enum class SendState { Idle, SendWait, SendComplete };

    void OnEventActivate(bool isACTIVATE);
    void OnEventActivateTrue() { OnEventActivate(true); }
    void OnEventActivateFalse() { OnEventActivate(false); }

    float time = 0;                    // s, scaled; 0: all is passed on at once
    SendState state = SendState::Idle; // read only

protected:
    void OnCreated() override;

private:
    virtual void RelayOn() = 0;
    virtual void RelayOff() = 0;
    virtual bool RelaysNeedlessOff() const = 0; // though nothing is on, as far as it knows

    void SwitchOn();
    void SwitchOff();
    void EndWait();

    Timer::ProcHandle tp;
};

// To objects.
class DelayEvent final : public DelayRelay {
    COMPONENT(DelayEvent, DelayRelay)
public:
    SendEvent send;

private:
    void RelayOn() override { send.Send_ACTIVATE(true); }
    void RelayOff() override { send.Send_ACTIVATE(false); }
    bool RelaysNeedlessOff() const override { return true; }
};

// To script machines, whose variable it sets to 0. Also hears " MSG_RESTORE" and sends them "Restore".
class DelayFSMEvent final : public DelayRelay {
    COMPONENT(DelayFSMEvent, DelayRelay)
public:
    SendFSmEvent sendActivate, sendNoActivate;

    void RestoreHandler();

protected:
    void OnCreated() override;

private:
    void RelayOn() override { sendActivate.Send_FsmSetValue(0); }
    void RelayOff() override { sendNoActivate.Send_FsmSetValue(0); }
    bool RelaysNeedlessOff() const override { return false; }
};

} // namespace game::Util
