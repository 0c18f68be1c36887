#pragma once

#include "game/ai/AIComponent.h"
#include "game/ai/CharacterAIController.h"
#include "game/ai/ZephAIConfig.h"
#include "game/ai/tasks/AITask.h"

namespace game {

// An action of an enemy's own tree.
class EnemyTask : public AITask {
    TREE_TASK(EnemyTask, AITask)
protected:
    EnemyTask() = default;

    CharacterAIController& Enemy() const { return Owner<CharacterAIController>(); }
    AIComponent& AI() const { return Owner<AIComponent>(); }
    const ZephAIConfig& Config() const { return *Enemy().aiConfig; }

    static Ref<SceneObject> FindCharacter(int id = Util::DataDefine::Player); // empty when there is none
    // The enemy's own point of this number, from 1; with 0 the location point of this id.
    Vector3 PointAt(int aiPointIndex, int targetPointId) const;
    void StopMoveAtEnd() { AtEnd(Bind<&CharacterAIController::StopMove>(Enemy())); }
};

// A move after which the enemy pauses for its moveExitTime before the task ends.
class EnemyMoveTask : public EnemyTask {
    TREE_TASK(EnemyMoveTask, EnemyTask)
protected:
    EnemyMoveTask() = default;

    virtual void StartMove() = 0; // it is stopped at the task's end
    virtual bool IsOver() = 0;    // asked in each frame until it is

    bool NoticesPlayer(); // it has spotted him, or he is close, which alerts it

    bool m_Succeeded = false; // the result, read after the pause

private:
    void Start() final;
    TaskStatus Tick() final;

    bool m_IsExiting = false;
    float _exitingTime = 0; // s
};

} // namespace game
