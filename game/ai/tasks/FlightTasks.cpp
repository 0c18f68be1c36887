// Tasks that move an enemy through the air. After a flight it hangs there until it is told to land.
#include "game/ai/LocationPointManager.h"
#include "game/ai/navigation/JumpCurve.h"
#include "game/ai/tasks/EnemyTask.h"
#include "game/characters/CharacterData.h"

namespace game {

// An attack goes on when the tree leaves it, and refuses the states that these need.
class AirTask : public EnemyTask {
    TREE_TASK(AirTask, EnemyTask)
protected:
    AirTask() = default;
    bool CanStart() const override { return !Enemy().IsLock(Locked::State); }
};
TASK_SETTINGS(AirTask)

class FlightTask : public AirTask {
    TREE_TASK(FlightTask, AirTask)
protected:
    FlightTask() = default;
    bool CanStart() const override { return AirTask::CanStart() || IsAloft(); } // it fires as it flies

private:
    bool IsAloft() const { return !Enemy().m_Motor2D || Enemy().IsLock(Locked::Physics); }
};
TASK_SETTINGS(FlightTask)

class StraightFlightTask : public FlightTask {
    TREE_TASK(StraightFlightTask, FlightTask)
protected:
    StraightFlightTask() = default;

    void FlyTo(Vector3 target, float distSqr) {
        Enemy().Data->DelayGraspAnimation = DelayGraspAnimation;
        Enemy().FlyTo(target, speed, rotateSpeed, distSqr, startDelay, isSuspension, autoRotate,
                      rotationAngle, AwaitSuccess());
        StopMoveAtEnd();
    }

private:
    float speed = 0, startDelay = 0;
    bool isSuspension = false; // it hovers along
    bool autoRotate = true;    // it faces its way; else it leans by the angle
    float rotationAngle = 0, rotateSpeed = 1;
    float DelayGraspAnimation = 0; // s after which it reaches out; 0: never
};
TASK_SETTINGS(StraightFlightTask, speed, startDelay, isSuspension, autoRotate, rotationAngle, rotateSpeed,
              DelayGraspAnimation)

class FlyToPointAction final : public StraightFlightTask {
    TREE_TASK(FlyToPointAction, StraightFlightTask)
    Vector3 targetPoint; // in the world
    float distSqr = 0;

    void Start() override { FlyTo(targetPoint, distSqr); }
};
TASK_SETTINGS(FlyToPointAction, targetPoint, distSqr)

class FlyToPointByIdAction final : public StraightFlightTask {
    TREE_TASK(FlyToPointByIdAction, StraightFlightTask)
    int aiPointIndex = 0, targetPointId = 0;
    float distSqr = 0.5f;

    void Start() override { FlyTo(PointAt(aiPointIndex, targetPointId), distSqr); }
};
TASK_SETTINGS(FlyToPointByIdAction, aiPointIndex, targetPointId, distSqr)

class NavToPlayerByAStarAction final : public FlightTask {
    TREE_TASK(NavToPlayerByAStarAction, FlightTask)
    float speed = 0, dist = 0;

    void Start() override {
        const Ref<SceneObject> player = FindCharacter();
        if (!player) return Fail();
        Enemy().MoveToObjectByAStar(player, speed, dist, AwaitSuccess());
        StopMoveAtEnd();
    }
};
TASK_SETTINGS(NavToPlayerByAStarAction, speed, dist)

// These go on to their end when the tree leaves the task.

class FlyAction final : public FlightTask {
    TREE_TASK(FlyAction, FlightTask)
    std::vector<Vector3> curvePoints; // four, in the world
    float duration = 0;

    void Start() override { Enemy().FlyWithCurve(duration, curvePoints, AwaitOutcome()); }
};
TASK_SETTINGS(FlyAction, curvePoints, duration)

class JumpToPointAction final : public AirTask {
    TREE_TASK(JumpToPointAction, AirTask)
    int aiPointIndex = 0, targetPointId = 0;
    float duration = 0;

    void Start() override {
        const Vector3 from = Object().GetTransform().Position(), to = PointAt(aiPointIndex, targetPointId);
        Enemy().JumpToPoint(JumpCurve(from, to, kEnemyHop), duration, AwaitAnswer());
    }
};
TASK_SETTINGS(JumpToPointAction, aiPointIndex, targetPointId, duration)

class LandAction final : public AirTask {
    TREE_TASK(LandAction, AirTask)
    void Start() override { Enemy().Land(AwaitCall()); }
};
TASK_SETTINGS(LandAction)

class LandOnTargetAction final : public AirTask {
    TREE_TASK(LandOnTargetAction, AirTask)
    int pointId = 0;
    float landAdjustSpeed = 0;

    void Start() override {
        const Ref<SceneObject> point = LocationPointManager::Instance().FindTargetById(pointId);
        point ? Enemy().landOnTarget(point, landAdjustSpeed, AwaitCall()) : Fail();
    }
};
TASK_SETTINGS(LandOnTargetAction, pointId, landAdjustSpeed)

} // namespace game
