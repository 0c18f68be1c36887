/*
 * Gives the enemy tasks their lookups and runs a move in two phases. Start clears the last run's
 * results and registers the stop before it calls StartMove. Tick then asks IsOver frame by frame,
 * and once that is true it counts frame time up to the config's moveExitTime before it reports
 * m_Succeeded.
 */
#include "game/ai/tasks/EnemyTask.h"

#include "engine/run/Clock.h"
#include "game/ai/LocationPointManager.h"
#include "game/characters/CharacterMgr.h"

namespace game {

TASK_SETTINGS(EnemyTask)
TASK_SETTINGS(EnemyMoveTask)

Ref<SceneObject> EnemyTask::FindCharacter(int id) {
    const Ref<CharacterController> character = CharacterMgr::Instance().Find(id);
    return character ? &character->Object() : nullptr;
}

Vector3 EnemyTask::PointAt(int aiPointIndex, int targetPointId) const {
    if (aiPointIndex != 0) return AI().GetPointIdByIndex(aiPointIndex);
    return LocationPointManager::Instance().FindPosById(targetPointId);
}

void EnemyMoveTask::Start() {
    m_Succeeded = m_IsExiting = false;
    _exitingTime = 0;
    StopMoveAtEnd();
    StartMove();
}

TaskStatus EnemyMoveTask::Tick() {
    if (Status() == TaskStatus::Failure) return Status(); // it never set out
    if (!m_IsExiting) {
        // The frame that finds the move over still returns Running, so the pause counts from the
        // next one.
        m_IsExiting = IsOver();
        return TaskStatus::Running;
    }
    _exitingTime += Clock::FrameTime();
    return _exitingTime < Config().moveExitTime ? TaskStatus::Running : SuccessIf(m_Succeeded);
}

bool EnemyMoveTask::NoticesPlayer() {
    if (Enemy().GetAIState() == AIState::Spotted) return true;
    if (!Enemy().IsInCloseRange(FindCharacter())) return false;
    Enemy().SetAIState(AIState::Alerted);
    return true;
}

} // namespace game
