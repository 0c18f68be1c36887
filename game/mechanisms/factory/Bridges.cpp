/*
 * Moves bridges between an upper and a lower local height. On each frame the shared base steps the
 * height towards the end that its flag selects, and the two derived bridges differ in the message
 * and the content field that set this flag. The script action sets the same flag directly and
 * finishes at once, without waiting for the bridge to arrive.
 */
#include "game/mechanisms/factory/Bridges.h"

#include "engine/message/Messages.h"
#include "engine/object/Transform.h"
#include "engine/run/Clock.h"
#include "engine/script/ActionFields.h"
#include "engine/script/ScriptAction.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(SinkingBridge) {
    FIELD(moveSpeed, "moveSpeed");
    FIELD(releasePosY, "releasePosY");
    FIELD(pressPosY, "pressPosY");
}

void SinkingBridge::MoveToPressPos() {
    // The limit catches the last step: from 1.02, with a step of 0.05 and a pressPosY of 1, the
    // bridge lands on 1 and not on 0.97.
    SetHeight(std::max(Height() - moveSpeed * Clock::FrameTime(), pressPosY));
}

void SinkingBridge::MoveToReleasePos() {
    SetHeight(std::min(Height() + moveSpeed * Clock::FrameTime(), releasePosY));
}

float SinkingBridge::Height() const { return GetTransform().LocalPosition().y; }

void SinkingBridge::SetHeight(float y) const {
    const Vector3 place = GetTransform().LocalPosition();
    // An exact comparison will do, because the limits return the end value itself. A bridge at
    // rest thus leaves its transform unwritten.
    if (place.y != y) GetTransform().SetLocalPosition({place.x, y, place.z});
}

COMPONENT_FIELDS(PressBridge) { FIELD(m_IsOn, "onPress"); }

void PressBridge::OnStart() { Messages::AddTo(*this, "MSG_SWITCH", Bind<&SinkingBridge::MsgHandle>(*this)); }

COMPONENT_FIELDS(BarBridge) { FIELD(m_IsOn, "isActive"); }

void BarBridge::OnStart() { Messages::AddTo(*this, "MSG_ACTIVATE", Bind<&SinkingBridge::MsgHandle>(*this)); }

class SetBarBridgeActiveAct final : public ScriptAction {
    SCRIPT_ACTION(SetBarBridgeActiveAct, ScriptAction)
    void OnEnter() override {
        if (bridge) bridge->MsgHandle(isActive);
        Finish();
    }

    Ref<BarBridge> bridge;
    bool isActive = false;
};
SCRIPT_ACTION_FIELDS(SetBarBridgeActiveAct) {
    FIELD(bridge, "bridge");
    FIELD(isActive, "isActive");
}

} // namespace game
