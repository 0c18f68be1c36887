// Tasks of the robot's trees that bring him somewhere.
#include "engine/base/Curve.h"
#include "engine/run/Clock.h"
#include "game/ai/LocationPointManager.h"
#include "game/ai/navigation/JumpCurve.h"
#include "game/ai/player/PlayerTask.h"
#include "game/characters/CharacterMgr.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/foundation/time/SlowMotion.h"
#include "game/frame/DataDefine.h"
#include "game/skills/attacks/Captive.h"

namespace game {

static Vector3 PlayerPoint(int id) { return LocationPointManager::Instance().FindPosById(id); }

// Walking

class PlayerWalkTask : public PlayerTask {
    TREE_TASK(PlayerWalkTask, PlayerTask)
protected:
    PlayerWalkTask() = default;

    void WalkTo(Vector3 target, CharacterController::Done done) {
        Brain().MoveTo(Vector2(target), distSqr, std::move(done));
        // Stops the walk also when the tree breaks the task off before done is called.
        AtEnd(Bind<&CharacterPlayerBrain::StopAIMove>(Brain()));
    }

private:
    float distSqr = 0; // he goes about 0.09 a step: less than 0.01 may be missed
};
TASK_SETTINGS(PlayerWalkTask, distSqr)

class PlayerMoveToAction final : public PlayerWalkTask {
    TREE_TASK(PlayerMoveToAction, PlayerWalkTask)
    int targetPointId = 0;

    void Start() override { WalkTo(PlayerPoint(targetPointId), AwaitSuccess()); }
};
TASK_SETTINGS(PlayerMoveToAction, targetPointId)

// To where that one is now; he doesn't follow it.
class PlayerMoveToCharacterAction final : public PlayerWalkTask {
    TREE_TASK(PlayerMoveToCharacterAction, PlayerWalkTask)
    int characterId = Util::DataDefine::DizeVichle;

    void Start() override {
        // Looked up once, at the start; if there is no such character the task fails and he
        // doesn't set out.
        const Ref<CharacterController> other = CharacterMgr::Instance().Find(characterId);
        other ? WalkTo(other->Position(), AwaitSuccess()) : Fail();
    }
};
TASK_SETTINGS(PlayerMoveToCharacterAction, characterId)

class PlayerDownFleeTo final : public PlayerWalkTask {
    TREE_TASK(PlayerDownFleeTo, PlayerWalkTask)
    int targetPointId = 0;
    bool keepState = false;
    ExpressionId expressionId{};

    void Start() override {
        Hero().m_StateManager->SwitchState(StateType::DownFlee);
        SetExpression(expressionId);
        // Runs when the walk ends, whether or not he arrived: the result goes to the tree first,
        // and then he gets up, unless keepState leaves him down for what follows.
        WalkTo(PlayerPoint(targetPointId), ThisRun([this, report = AwaitSuccess()](bool arrived) {
                   report(arrived);
                   if (!keepState) GetUp();
               }));
    }
    void GetUp() {
        Hero().BackToIdle();
        SetExpression(ExpressionId::Idle);
    }
};
TASK_SETTINGS(PlayerDownFleeTo, targetPointId, keepState, expressionId)

// Holds a direction for a time.
class PlayerMoveAction final : public PlayerTask {
    TREE_TASK(PlayerMoveAction, PlayerTask)
    bool isRight = true;
    float moveTime = 1;
    float m_Time = 0;

    void Start() override {
        m_Time = 0;
        // Holds the brain and not the task, and lets go of the direction even when the task is
        // broken off midway.
        AtEnd({Brain(), [&brain = Brain()] { brain.SetDirAction(false, false); }});
    }
    void OnStep() override {
        m_Time += SlowedStepTime();
        // With a moveTime of 1 and steps of 0.02 he walks for about 49 steps; the fiftieth
        // releases both directions, and the next Tick ends the task.
        const bool holds = m_Time < moveTime;
        Brain().SetDirAction(holds && isRight, holds && !isRight);
    }
    TaskStatus Tick() override { return RunningUntil(m_Time >= moveTime); }
};
TASK_SETTINGS(PlayerMoveAction, isRight, moveTime)

// Being carried

// Moves him to a point with his motor switched off.
class PlayerCarryTask : public PlayerTask {
    TREE_TASK(PlayerCarryTask, PlayerTask)
protected:
    PlayerCarryTask() = default;

    // Derived tasks rely on it for the goal, a clock at 0 and the physics lock, so one that
    // overrides it must call it first.
    void Start() override {
        m_Target = PlayerPoint(targetPointId);
        m_Time = 0;
        Captive::Wrest(Hero()); // first: it frees his locks
        Motor().ResetVelocity();
        Hero().Lock(Locked::Physics, true);
        // Pairs with the lock above; without it he would stay without physics after the task.
        AtEnd({Hero(), [&hero = Hero()] { hero.Lock(Locked::Physics, false); }});
    }
    void PutAt(Vector3 position) {
        Hero().GetTransform().SetPosition(position);
        Brain().TeleportTo(position);
        Hero().Lock(Locked::Physics, true); // a line that he passes takes hold of him, and frees it
    }

    Vector3 m_Target;
    float m_Time = 0; // s of physics steps

private:
    TaskStatus Tick() override {
        // Measured in x and y alone. With 0.5 the task ends about 0.71 units from the goal, so he
        // may be let go a little short of it.
        return RunningUntil(Vector2(m_Target - Hero().Position()).LengthSquared() <= distSqr);
    }

    int targetPointId = 0;
    float distSqr = 0.5f;
};
TASK_SETTINGS(PlayerCarryTask, targetPointId, distSqr)

class PlayerCurveMoveToAction final : public PlayerCarryTask {
    TREE_TASK(PlayerCurveMoveToAction, PlayerCarryTask)
    static constexpr float kHop = 1;
    float moveDuration = 1;
    std::vector<Vector3> m_Path;

    void Start() override {
        PlayerCarryTask::Start();
        // Laid out from the place of the task's object; then the first point is moved to the hero,
        // so that he sets out from where he is. For a goal 4 to the right and 3 below, the middle
        // points lie at (2, 1) and (4, -1.98) from the start. The hop has no part in a way
        // upwards.
        m_Path = JumpCurve(Object().GetTransform().Position(), m_Target, kHop);
        m_Path[0] = Hero().Position();
    }
    void OnStep() override {
        m_Time += Clock::StepTime();
        // Held at 1 after the duration, for beyond it the cubic would run on past the goal. A
        // moveDuration of 0 gives 1 at once, with no division.
        const float share = m_Time < moveDuration ? m_Time / moveDuration : 1;
        PutAt(PointOnCurve(m_Path, share));
    }
};
TASK_SETTINGS(PlayerCurveMoveToAction, moveDuration)

// In a straight line; he keeps the speed with which he arrives.
class PlayerTeleportMoveToAction final : public PlayerCarryTask {
    TREE_TASK(PlayerTeleportMoveToAction, PlayerCarryTask)
    float speed = 1;
    Curve speedCurve; // the share of that speed, over the share of curveTime
    float curveTime = 5;

    void OnStep() override {
        m_Time += Clock::StepTime();
        // Read before PutAt moves him, since the velocity below needs the direction of this step.
        const Vector3 place = Hero().Position();
        // With a speed of 4 and a curve value of 0.5 the pace is 2, which is 0.04 units in a step
        // of 0.02 s.
        const float pace = speed * speedCurve.At(m_Time / curveTime);
        PutAt(MoveTowards(place, m_Target, pace * Clock::StepTime()));
        // At the goal there is no direction left, so the motor keeps the velocity of the step
        // before.
        if (place != m_Target) Motor().SetVelocity(Vector2((m_Target - place).Normalised()) * pace);
    }
};
TASK_SETTINGS(PlayerTeleportMoveToAction, speed, speedCurve, curveTime)

class PlayerTeleportToAction final : public PlayerTask {
    TREE_TASK(PlayerTeleportToAction, PlayerTask)
    int targetPointId = 0;

    void Start() override { Brain().TeleportTo(PlayerPoint(targetPointId)); }
};
TASK_SETTINGS(PlayerTeleportToAction, targetPointId)

// His motor

// With a y of 0 he rises and falls as he would.
class PlayerSetVelocityAct final : public HeroTask {
    TREE_TASK(PlayerSetVelocityAct, HeroTask)
    Vector2 velocity;
    float setVelocityTime = 0;

    TaskStatus Act(ZephrinCharacterController& hero) override {
        // Set anew at each tick, so that whatever else changes his speed doesn't win before
        // setVelocityTime is over.
        velocity.y != 0 ? hero.m_Motor2D->SetVelocity(velocity) : hero.m_Motor2D->SetVelocityX(velocity.x);
        return RunningUntil(Elapsed() > setVelocityTime);
    }
};
TASK_SETTINGS(PlayerSetVelocityAct, velocity, setVelocityTime)

class PlayerSetSlideSpeedAct final : public HeroTask {
    TREE_TASK(PlayerSetSlideSpeedAct, HeroTask)
    float speed = 10;

    TaskStatus Act(ZephrinCharacterController& hero) override {
        // Changes the motor's own settings, and isn't undone when the task ends.
        hero.m_Motor2D->slideSettings.speed = speed;
        return TaskStatus::Success;
    }
};
TASK_SETTINGS(PlayerSetSlideSpeedAct, speed)

// The next landing judges only the drop from here.
class PlayerResetGroundingHeightAct final : public HeroTask {
    TREE_TASK(PlayerResetGroundingHeightAct, HeroTask)
    TaskStatus Act(ZephrinCharacterController& hero) override {
        hero.m_Motor2D->HangHighFallings();
        return TaskStatus::Success;
    }
};
TASK_SETTINGS(PlayerResetGroundingHeightAct)

} // namespace game
