#include "game/skills/TossSkill.h"

#include "engine/type/Fields.h"
#include "game/characters/CharacterData.h"
#include "game/characters/interact/Interact.h"
#include "game/characters/senses/Detection.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/frame/LayerMgr.h"
#include "game/states/mecha/MechaHoldStates.h"

namespace game {

constexpr float kSocketSight = 3;

COMPONENT_FIELDS(TossSkill) {}

void TossSkill::Updata(float) {
    if (!Actions().Interact || !Data().iHoldObject) return;
    const Ref<MechaHoldDefaultState> hold = States().FinState<MechaHoldDefaultState>(StateType::Hold);
    if (!hold || !hold->tc.IsOver()) return;
    Ref<IInteractive> socket;
    if (Senses().FrontCircleCast(kSocketSight, LayerMgr::InterMask(), socket, {{CharacterType::Socket}}))
        Interaction().curInteractObj = socket;
    else
        States().SwitchState(StateType::HoldToss);
}

} // namespace game
