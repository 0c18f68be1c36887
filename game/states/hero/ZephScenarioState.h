#pragma once

#include "game/characters/model/ExpressionController.h"
#include "game/foundation/text/ValueTables.h"
#include "game/states/ScenarioType.h"
#include "game/states/State.h"

namespace game {

// The character plays its part in a scripted scene. The caller fills the fields before the switch.
class ZephScenarioState final : public State {
    COMPONENT(ZephScenarioState, State)
public:
    ZephScenarioState() : State(StateType::Scenario) {}

    ScenarioType scenarioType = ScenarioType::Animators;
    ExpressionId expressionId = ExpressionId::Idle;
    Util::BagData bagData;
    Callback<void()> playFinishCallback;

    void PlayAnimation();
};

} // namespace game
