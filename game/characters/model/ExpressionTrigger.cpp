/*
 * Sets an expression on the robot's face when the trigger is entered and, if ToIdleOnEnd is set,
 * returns it to idle after PlayTime.
 */
#include "game/characters/model/ExpressionTrigger.h"

#include "engine/type/Fields.h"
#include "game/characters/hero/Robot.h"
#include "game/characters/model/ModelController.h"
#include "game/foundation/time/TimedMoves.h"

namespace game {

COMPONENT_FIELDS(ExpressionTrigger) {
    FIELD(expressionId, "expressionId");
    FIELD(PlayTime, "PlayTime");
    FIELD(ToIdleOnEnd, "ToIdleOnEnd");
}

void ExpressionTrigger::EnterTriggerAct(Collider&) {
    const auto robot = Robot();
    if (!robot) return;
    const Ref<ExpressionController> face = robot->m_ModelController->expressionCtr;
    face->SetExpression(expressionId);
    // The lerp below serves as a plain timer, so its step callback is empty: with a PlayTime of 2,
    // Idle follows two seconds later.
    if (!ToIdleOnEnd) return;
    // Bound to the face: it relaxes also when this room has gone meanwhile.
    Util::ExtendTool::DoLerp(
        face, PlayTime, [](float) {}, [face] { face->SetExpression(ExpressionId::Idle); });
}

} // namespace game
