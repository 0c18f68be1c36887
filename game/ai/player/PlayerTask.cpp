/*
 * Gives the robot's tasks their way to his motor and his face, and lets a HeroTask act on him at
 * each tick.
 */
#include "game/ai/player/PlayerTask.h"

#include "game/characters/hero/Robot.h"
#include "game/characters/model/ModelController.h"
#include "game/characters/motor/CharacterMotor2D.h"

namespace game {

TASK_SETTINGS(PlayerTask)
TASK_SETTINGS(HeroTask)

CharacterMotor2D& PlayerTask::Motor() const { return *Hero().m_Motor2D; }

void PlayerTask::SetExpression(ExpressionId id) const {
    Hero().m_ModelController->expressionCtr->SetExpression(id);
}

TaskStatus HeroTask::Tick() {
    // Looked up anew each tick, so that a missing hero fails the task instead of being used.
    const Ref<ZephrinCharacterController> hero = Robot();
    return hero ? Act(*hero) : TaskStatus::Failure;
}

} // namespace game
