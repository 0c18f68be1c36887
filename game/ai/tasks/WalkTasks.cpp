// Tasks that move an enemy on foot.
#include "game/ai/ZephrinEnemyAIBrain.h"
#include "game/ai/tasks/EnemyTask.h"

namespace game {

// To a point

class MoveToPointAction final : public EnemyTask {
    TREE_TASK(MoveToPointAction, EnemyTask)
    Vector2 target; // in the world
    // A squared distance, handed on as it is: 0.25 would stand for half a unit.
    float distSqr = 0;

    void Start() override {
        // The speed is read once, here; a change to it during the walk does not reach this move
        // through the task.
        Enemy().MoveTo(target, Enemy().GetMoveSpeed(), distSqr, AwaitSuccess());
        StopMoveAtEnd();
    }
};
TASK_SETTINGS(MoveToPointAction, target, distSqr)

// It walks on when the tree leaves the task.
class OneDirMoveToAction final : public EnemyTask {
    TREE_TASK(OneDirMoveToAction, EnemyTask)
    bool isLeft = false;
    int aiPointIndex = 0, targetPointId = 0;
    float speed = 0, distSqr = 0;

    void Start() override {
        Enemy().OneDirMoveTo(PointAt(aiPointIndex, targetPointId), speed, distSqr, isLeft, AwaitSuccess());
    }
};
TASK_SETTINGS(OneDirMoveToAction, isLeft, aiPointIndex, targetPointId, speed, distSqr)

// With willAbort it fails when it notices the robot on its way.
class MoveToPointByIdAction : public EnemyMoveTask {
    TREE_TASK(MoveToPointByIdAction, EnemyMoveTask)
protected:
    float distSqr = 0;

    // StartMove asks for it once in each run. A subclass overrides it to walk at a pace of its
    // own.
    virtual float Speed() const { return Enemy().GetMoveSpeed(); }

private:
    int aiPointIndex = 0, targetPointId = 0;
    bool willAbort = false;

    // EnemyMoveTask::Start has already registered the stop, so it is not repeated here.
    void StartMove() override {
        Enemy().MoveTo(Vector2(PointAt(aiPointIndex, targetPointId)), Speed(), distSqr, AwaitSuccess());
    }
    bool IsOver() override {
        // The arrival sets the status to Success, but Tick does not pass that on before the pause
        // is over. The result is noted before the robot is looked for, so an enemy that arrives
        // and notices him in the same frame still succeeds.
        m_Succeeded = Status() == TaskStatus::Success;
        // NoticesPlayer can alert the enemy, so it is not called without willAbort: such a walk
        // goes past the robot without a change of state.
        if (!willAbort || !NoticesPlayer()) return m_Succeeded;
        // Stopped now so that the enemy stands still during the pause; the stop registered by
        // Start comes when the task ends, after it.
        Enemy().StopMove();
        return true;
    }
};
TASK_SETTINGS(MoveToPointByIdAction, aiPointIndex, targetPointId, distSqr, willAbort)

class MoveToByCustomSpeedAction final : public MoveToPointByIdAction {
    TREE_TASK(MoveToByCustomSpeedAction, MoveToPointByIdAction)
public:
    // The member belongs to the base class, whose own default of 0 has to stay, so the other
    // default is set in the constructor.
    MoveToByCustomSpeedAction() { distSqr = 0.5f; }

private:
    float moveSpeed = 5;

    float Speed() const override { return moveSpeed; }
};
TASK_SETTINGS(MoveToByCustomSpeedAction, moveSpeed)

// For the robot's hostile copy.
class ZephEnemyMoveToAction final : public EnemyTask {
    TREE_TASK(ZephEnemyMoveToAction, EnemyTask)
    int aiPointIndex = 0, targetPointId = 0;
    float distSqr = 0.5f;

    void Start() override {
        // Held as the base class, because the function bound below is a member of that.
        CharacterPlayerBrain& brain = Owner<ZephrinEnemyAIBrain>();
        brain.MoveTo(Vector2(PointAt(aiPointIndex, targetPointId)), distSqr, AwaitSuccess());
        AtEnd(Bind<&CharacterPlayerBrain::StopAIMove>(brain));
    }
};
TASK_SETTINGS(ZephEnemyMoveToAction, aiPointIndex, targetPointId, distSqr)

// After somebody

// Fails at once when there is nobody, and after the pause when it takes too long or the enemy gives up.
class ChaseTask : public EnemyMoveTask {
    TREE_TASK(ChaseTask, EnemyMoveTask)
protected:
    ChaseTask() = default;

    // Whom to chase: the player, unless a subclass names another. It is asked once, at the start
    // of the run.
    virtual Ref<SceneObject> Quarry() const { return FindCharacter(); }
    // An override has to hand report on to the move. Without it the chase could end just by the
    // time limit or by giving up, and not by arriving.
    virtual void Chase(SceneObject& quarry, CharacterController::Done report) = 0;

    // Kept out of this class's own settings, so that each chase can choose to offer it.
    // MoveToPlayerEnenmyAct does not list it, so there it stays false and the chase is not given
    // up.
    bool willAbort = false; // when the robot is no longer spotted

private:
    void StartMove() final {
        // Cleared before Chase, which may report before it returns; cleared later, that report
        // would be lost.
        m_HasReported = false;
        const Ref<SceneObject> quarry = Quarry();
        // The failure makes EnemyMoveTask::Tick return at once, without the pause.
        if (!quarry) return Fail();
        Chase(*quarry, ThisRun([this](bool arrived) {
            // A report ends the chase whether or not the enemy arrived; the flag just decides the
            // result.
            m_Succeeded = arrived;
            m_HasReported = true;
        }));
    }
    bool IsOver() final {
        // With a trackingTime of 5 the chase is late in the first frame past 5 s. With 0 the first
        // half of the test keeps it from being late at all.
        const bool isLate = trackingTime > 0 && Elapsed() > trackingTime; // it runs on through the pause
        const bool hasLostHim = willAbort && Enemy().GetAIState() != AIState::Spotted;
        if (hasLostHim) Enemy().StopMove();
        // Overrides an arrival reported before this check, so being late or losing him counts for
        // more than having arrived.
        if (isLate || hasLostHim) m_Succeeded = false;
        return m_HasReported || isLate || hasLostHim;
    }

    float trackingTime = 0; // s; 0: no limit
    bool m_HasReported = false;
};
TASK_SETTINGS(ChaseTask, trackingTime)

class MoveToPlayerAction final : public ChaseTask {
    TREE_TASK(MoveToPlayerAction, ChaseTask)
    bool requireYArrived = false, isForceMove = false;

    void Chase(SceneObject& quarry, CharacterController::Done report) override {
        // Speed and distance come from the enemy's config, so they are tuned for the enemy and not
        // in the tree.
        Enemy().MoveToObjectByPathPoint(quarry, Config().runSpeed, Config().moveToPlayerDistSqr,
                                        requireYArrived, isForceMove, report);
    }
};
TASK_SETTINGS(MoveToPlayerAction, requireYArrived, isForceMove, willAbort)

// After any character.
class MoveToPlayerEnenmyAct final : public ChaseTask {
    TREE_TASK(MoveToPlayerEnenmyAct, ChaseTask)
    bool requireYArrived = false, isForceMove = false;
    // Squares, one for each axis: 3 units across and 1 up or down.
    Vector2 distSqrVec{9, 1};
    int targetId = 0;

    // The id replaces the player, so the chase fails at once when there is no character with it.
    Ref<SceneObject> Quarry() const override { return FindCharacter(targetId); }
    void Chase(SceneObject& quarry, CharacterController::Done report) override {
        Enemy().MoveToObjectByPathPoint(quarry, Config().runSpeed, distSqrVec, requireYArrived, isForceMove,
                                        report);
    }
};
TASK_SETTINGS(MoveToPlayerEnenmyAct, requireYArrived, isForceMove, distSqrVec, targetId)

class MoveToCloseRangeAction final : public ChaseTask {
    TREE_TASK(MoveToCloseRangeAction, ChaseTask)
    static constexpr float kInsideRange = 0.2f; // of its square

    void Chase(SceneObject& quarry, CharacterController::Done report) override {
        // Aims a little inside the close range, so that the enemy does not halt right on its edge.
        // With an xRangeSqrClose of 4 it goes on to 3.8, about 1.95 units away instead of 2. The
        // config value has to be above 0.2, or the square would be negative.
        Enemy().MoveToObjectByX(quarry, Config().runSpeed, Config().xRangeSqrClose - kInsideRange, report);
    }
};
TASK_SETTINGS(MoveToCloseRangeAction, willAbort)

// At once

class TeleportToAction final : public EnemyTask {
    TREE_TASK(TeleportToAction, EnemyTask)
    int aiPointIndex = 0, targetPointId = 0;

    void Start() override { Enemy().TeleportTo(PointAt(aiPointIndex, targetPointId)); }
};
TASK_SETTINGS(TeleportToAction, aiPointIndex, targetPointId)

class StopMoveAction final : public EnemyTask {
    TREE_TASK(StopMoveAction, EnemyTask)
    void Start() override { Enemy().StopMove(); }
};
TASK_SETTINGS(StopMoveAction)

class StopPatrolAction final : public EnemyTask {
    TREE_TASK(StopPatrolAction, EnemyTask)
    void Start() override { Enemy().StopPatrol(); }
};
TASK_SETTINGS(StopPatrolAction)

} // namespace game
