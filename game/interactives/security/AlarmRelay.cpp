#include "engine/message/Messages.h"
#include "engine/type/Fields.h"
#include "game/foundation/IResetable.h"
#include "game/foundation/callbacks/SendEvent.h"
#include "game/foundation/time/PendingCall.h"

namespace game {

// Wires enemies to their room: it is on for a while after any of them has raised the alarm.
class AlarmRelay final : public Component, public IResetable {
    COMPONENT(AlarmRelay, Component)
public:
    void ResetState() override {
        m_End.Cancel();
        SwitchOff();
    }

protected:
    void OnStart() override { Messages::Add("MSG_AI_BECOME_ALERT", Bind<&AlarmRelay::OnAlarm>(*this)); }

private:
    void OnAlarm() {
        if (!m_End.IsPending()) send.Send_ACTIVATE(true);
        m_End.Start(duration, Bind<&AlarmRelay::SwitchOff>(*this));
    }
    void SwitchOff() { send.Send_ACTIVATE(false); }

    Util::SendEvent send;
    float duration = 3; // s
    PendingCall m_End;
};

COMPONENT_FIELDS(AlarmRelay) {
    FIELD(send, "send");
    FIELD(duration, "duration");
}

} // namespace game
