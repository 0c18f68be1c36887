#pragma once

#include "engine/object/Component.h"
#include "game/foundation/IResetable.h"
#include "game/foundation/Names.h"

namespace game {

// Sinks while it is on, and rises again.
class SinkingBridge : public Component, public IResetable {
    COMPONENT(SinkingBridge, Component)
public:
    void MsgHandle(bool isOn) { m_IsOn = isOn; }
    void MoveToPressPos();
    void MoveToReleasePos();
    void ResetState() override { SetHeight(releasePosY); } // one that is still on sinks again

protected:
    void OnFrame() override { m_IsOn ? MoveToPressPos() : MoveToReleasePos(); }

    bool m_IsOn = false;

private:
    float Height() const;
    void SetHeight(float y) const;

    float moveSpeed = 0;                  // units a second
    float releasePosY = 0, pressPosY = 0; // local: the upper place and the lower one
};

// Hears "MSG_SWITCH".
class PressBridge final : public SinkingBridge {
    COMPONENT(PressBridge, SinkingBridge)
protected:
    void OnStart() override;
};

// Hears "MSG_ACTIVATE", and the action SetBarBridgeActiveAct.
class BarBridge final : public SinkingBridge {
    COMPONENT(BarBridge, SinkingBridge)
protected:
    void OnStart() override;
};

} // namespace game
