#pragma once

#include "engine/base/Vector.h"
#include "engine/object/Component.h"
#include "game/foundation/Names.h"

namespace engine {
class BehaviourTree;
}

namespace game {

class DizeVehicleBrain;

// Takes the walker out of the player's hands and lets a tree drive it:
// "MSG_DIZE_VEHICLE_AI_START" (number of the tree) and "MSG_DIZE_VEHICLE_AI_STOP".
class DizeVehicleAIComponent final : public Component {
    COMPONENT(DizeVehicleAIComponent, Component)
public:
    void StartAI(int btId); // in place of a tree that runs; without such a tree nothing changes
    void StopAI();
    void Test() { StartAI(0); }
    Vector3 GetPointIdByIndex(int index) const; // the place of the location point with this id

protected:
    void OnStart() override;

private:
    Ref<BehaviourTree> behaviorTree; // on a child
    Ref<DizeVehicleBrain> brain;
};

} // namespace game
