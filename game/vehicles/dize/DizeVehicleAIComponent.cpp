/*
 * Hands the walker over to a behaviour tree and back. StartAI, reached by message or by call,
 * loads a numbered tree, puts the brain into AI mode and lets the tree run. StopAI reverses this
 * and leaves the walker idle. Both use the references that OnStart fills in where the fields are
 * empty.
 */
#include "game/vehicles/dize/DizeVehicleAIComponent.h"

#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/message/Messages.h"
#include "engine/resource/Resources.h"
#include "engine/script/BehaviourTree.h"
#include "engine/type/Fields.h"
#include "game/ai/LocationPointManager.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/vehicles/dize/DizeVehicleBrain.h"

namespace game {

COMPONENT_FIELDS(DizeVehicleAIComponent) {
    FIELD(behaviorTree, "behaviorTree");
    FIELD(brain, "brain");
    CALL(StartAI);
    CALL(StopAI);
    CALL(Test);
}

void DizeVehicleAIComponent::OnStart() {
    if (!behaviorTree) behaviorTree = GetBelow<BehaviourTree>();
    if (!brain) brain = Get<DizeVehicleBrain>();
    if (!behaviorTree) Log::Error(Object(), "not have behavior tree component");
    if (!brain) Log::Error(Object(), "not have player brain");
    // The name is bound once for each argument type, int and Value, and both end in StartAI.
    Messages::Add("MSG_DIZE_VEHICLE_AI_START", Bind<&DizeVehicleAIComponent::StartAI>(*this));
    Messages::Add<void, Value>("MSG_DIZE_VEHICLE_AI_START", // as scripts send it
                               {*this, [this](const Value& btId) { StartAI(btId.As<int>().value()); }});
    Messages::Add("MSG_DIZE_VEHICLE_AI_STOP", Bind<&DizeVehicleAIComponent::StopAI>(*this));
}

void DizeVehicleAIComponent::StartAI(int btId) {
    const auto tree = Resources::Load<TreeAsset>(fmt::format("Bts/AI/Dize_Vehicle/Dize_Vehicle_AI_{}", btId));
    if (!tree) return Log::Warning(fmt::format("Not found tree {}", btId));
    brain->UseAI(true);
    // The tree is set before enabling, so that the component does not wake up with the one it held
    // before.
    behaviorTree->SetTree(tree);
    behaviorTree->SetEnabled(true);
}

// A jump that stayed stored would go on under the next tree, from wherever that begins.
void DizeVehicleAIComponent::StopAI() {
    brain->UseAI(false);
    behaviorTree->SetEnabled(false);
    brain->CallOff();
    // JumpTo has put the walker into its jump state, and CallOff does not leave it.
    brain->States().SwitchState(StateType::Idle);
}

Vector3 DizeVehicleAIComponent::GetPointIdByIndex(int index) const {
    return LocationPointManager::Instance().FindPosById(index);
}

} // namespace game
