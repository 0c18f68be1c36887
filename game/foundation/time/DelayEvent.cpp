/*
 * Relays activation messages, with a wait before the switch-on. SwitchOn leads from Idle to
 * SendWait, EndWait to SendComplete, and SwitchOff from any state back to Idle; the derived
 * components decide what is sent.
 */
#include "game/foundation/time/DelayEvent.h"

#include "engine/message/Messages.h"
#include "engine/type/Fields.h"
#include "game/foundation/debugging/debug.h"

namespace game::Util {

// DelayRelay

COMPONENT_FIELDS(DelayRelay) {
    FIELD(time, "time");
    CALL(OnEventActivateTrue);
    CALL(OnEventActivateFalse);
}

void DelayRelay::OnCreated() {
    Messages::AddTo(*this, "MSG_ACTIVATE", Bind<&DelayRelay::OnEventActivate>(*this));
}

void DelayRelay::OnEventActivate(bool isACTIVATE) { isACTIVATE ? SwitchOn() : SwitchOff(); }

void DelayRelay::SwitchOn() {
    if (state != SendState::Idle) return;
    // The state stays Idle here, so a repeated switch-on is relayed again, and SwitchOff has to
    // look at the time instead.
    if (time == 0) return RelayOn();
    state = SendState::SendWait;
    tp = Timer::Adds(time, 1, Bind<&DelayRelay::EndWait>(*this)); // ends with this component
}

void DelayRelay::SwitchOff() {
    Timer::Instance().Remove(std::exchange(tp, nullptr));
    // In SendWait nothing has been passed on yet, so there is nothing to switch off.
    if (state == SendState::SendComplete || (state == SendState::Idle && (time == 0 || RelaysNeedlessOff())))
        RelayOff();
    state = SendState::Idle;
}

void DelayRelay::EndWait() {
    if (!tp) return; // switched off in this very frame
    state = SendState::SendComplete;
    RelayOn();
}

// The relays

COMPONENT_FIELDS(DelayEvent) { FIELD(send, "send"); }

COMPONENT_FIELDS(DelayFSMEvent) {
    FIELD(sendActivate, "sendActivate");
    FIELD(sendNoActivate, "sendNoActivate");
}

void DelayFSMEvent::OnCreated() {
    DelayRelay::OnCreated();
    Messages::AddTo(*this, " MSG_RESTORE", Bind<&DelayFSMEvent::RestoreHandler>(*this));
}

// A switch-on that waits goes on waiting.
void DelayFSMEvent::RestoreHandler() {
    debug::log("DelayFSMEvent DoRestore");
    // From here a switch-on is ignored until a switch-off, which is then relayed.
    state = SendState::SendComplete;
    sendActivate.Send_Fsm("Restore");
}

} // namespace game::Util
