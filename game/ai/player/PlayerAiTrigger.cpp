#include "engine/message/Messages.h"
#include "engine/type/Fields.h"
#include "game/frame/areas/SimpleTriggerBase.h"

namespace game {

// An area that hands the player, or the vehicle that he drives, to a tree.
class PlayerAiTrigger final : public SimpleTriggerBase {
    COMPONENT(PlayerAiTrigger, SimpleTriggerBase)
    int playerAiId = 0;
    bool isVehicle = false;

    void EnterTriggerAct(Collider&) override {
        Messages::Send(isVehicle ? "MSG_DIZE_VEHICLE_AI_START" : "MSG_Player_AI_ACTIVATE", playerAiId);
    }
};
COMPONENT_FIELDS(PlayerAiTrigger) {
    FIELD(playerAiId, "playerAiId");
    FIELD(isVehicle, "isVehicle");
}

} // namespace game
