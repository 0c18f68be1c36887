#pragma once

#include "game/characters/model/ExpressionController.h"
#include "game/frame/areas/SimpleTriggerBase.h"

namespace game {

// The robot makes a face when he comes in.
class ExpressionTrigger final : public SimpleTriggerBase {
    COMPONENT(ExpressionTrigger, SimpleTriggerBase)
protected:
    void EnterTriggerAct(Collider&) override;

private:
    ExpressionId expressionId = ExpressionId::Idle;
    float PlayTime = 0; // s
    bool ToIdleOnEnd = false;
};

} // namespace game
