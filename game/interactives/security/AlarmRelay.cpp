#include "engine/message/Messages.h"
#include "engine/type/Fields.h"
#include "game/foundation/callbacks/SendEvent.h"
#include "game/foundation/time/PendingCall.h"
#include "game/levels/checkpoints/IResetable.h"

namespace game {

// Wires enemies to their room: it is on for a while after any of them has raised the alarm.
class AlarmRelay final : public Component, public IResetable {
    COMPONENT(AlarmRelay, Component)
public:
    void ResetState() override { Switch(false); }

protected:
    void OnStart() override {
        Messages::Add("MSG_AI_BECOME_ALERT", Callback<void()>(*this, [this] { Switch(true); }));
    }

private:
    void Switch(bool isOn) {
        const bool wasOn = std::exchange(m_IsOn, isOn);
        isOn ? m_End.Start(duration, Bind<&AlarmRelay::ResetState>(*this)) : m_End.Cancel();
        if (isOn != wasOn) send.Send_ACTIVATE(isOn);
    }

    Util::SendEvent send;
    float duration = 3; // s
    bool m_IsOn = false;
    PendingCall m_End;
};

COMPONENT_FIELDS(AlarmRelay) {
    FIELD(send, "send");
    FIELD(duration, "duration");
}

} // namespace game
