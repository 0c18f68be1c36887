/*
 * Turns an enemy's commands into navigation actions, state switches and pressed inputs. A walk or
 * flight first sets what it needs, such as the speed cap or the state, and then hands an action to
 * StartNavAction, which stops the last one; UpdateInput runs it frame by frame until it has
 * finished. A patrol is a chain of such walks, where the report of an arrival starts the wait or
 * the next leg. Delayed steps run as pending calls, which CallOff cancels together with the action
 * and the stored callbacks.
 */
#include "game/ai/ZephAIBrain.h"

#include "engine/base/Log.h"
#include "engine/navigation/Seeker.h"
#include "engine/type/Fields.h"
#include "game/ai/CharacterAIController.h"
#include "game/ai/navigation/AStarNavAction.h"
#include "game/ai/navigation/AirNavActions.h"
#include "game/ai/navigation/PathPointNavAction.h"
#include "game/characters/AbilityManager.h"
#include "game/characters/CharacterData.h"
#include "game/characters/interact/Interact.h"
#include "game/characters/model/SpriteAnimators.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/foundation/maths/Bezier.h"
#include "game/frame/LayerMgr.h"
#include "game/states/hero/ZephScenarioState.h"
#include "game/vehicles/dize/DizeHorizontalMove.h"
#include "game/vehicles/mecha/MechaDetection.h"

namespace game {

constexpr size_t kCurvePoints = 4;
constexpr float kGraspTime = 1, kDropTime = 0.5f; // s
constexpr float kHoldReach = 2.5f;
// DoLock uses this one set both to catch and to free, so a flag added here is also released again.
constexpr Locked kCaughtLocks = Locked::Gravity | Locked::Interact | Locked::Jump | Locked::Move |
                                Locked::Rotate | Locked::Physics | Locked::Collide | Locked::Input |
                                Locked::Ability | Locked::Skill;

COMPONENT_FIELDS(ZephAIBrain) {
    FIELD(skinWidth, "skinWidth");
    FIELD(shootTarget, "shootTarget");
}

// The character must be a CharacterAIController, as the cast is dereferenced without a check.
CharacterAIController& ZephAIBrain::Enemy() const { return *m_Character.As<CharacterAIController>(); }

// The one action

void ZephAIBrain::UpdateInput(float dt) {
    const std::shared_ptr<AbstractNavAction> action = _curNavAction; // its report may drop or replace it
    if (!_startNav || !action) return;
    if (!action->IsFinished()) action->Execute(dt);
    // If the report has started another action, _curNavAction is no longer this one and must be
    // left alone. A patrol point without a wait does just that, and clearing here would end the
    // patrol at its first stop.
    if (!action->IsFinished() || action != _curNavAction) return;
    _startNav = false;
    _curNavAction = nullptr;
}

void ZephAIBrain::StartNavAction(std::shared_ptr<AbstractNavAction> action) {
    // The old action is stopped while it is still the current one, before the new one takes its
    // place.
    if (_curNavAction) _curNavAction->Stop();
    _startNav = true;
    _curNavAction = std::move(action);
}

template <class Action, class... Arguments>
void ZephAIBrain::Navigate(Arguments&&... arguments) {
    StartNavAction(std::make_shared<Action>(std::forward<Arguments>(arguments)...));
}

void ZephAIBrain::StopMove() {
    _curNavAction = nullptr;
    _startNav = false;
    // A direction pressed by the dropped action would otherwise stay pressed, with nothing left to
    // release it.
    ResetActions();
}

bool ZephAIBrain::IsInJump() const { return _startNav && _curNavAction && _curNavAction->IsInJump(); }

void ZephAIBrain::OnDisabled() {
    CharacterBrain::OnDisabled();
    // Someone thrown down must not stay down because the brain that would let him up is switched
    // off.
    LetVictimUp();
}

void ZephAIBrain::CallOff() {
    // This covers the navigation action and the patrol's wait. The other pending calls and the
    // landing routine run on their own, and would still change animations or inputs later if they
    // were not ended here.
    StopPatrol();
    m_GraspAnimation.Cancel();
    m_DropEnd.Cancel();
    m_LandAttack.Stop();
    LetVictimUp();
    // Both callbacks are dropped without being called.
    _landCallBack = nullptr;
    _jumpCallback = nullptr;
    landTarget = nullptr;
}

// Walking

void ZephAIBrain::SetMaxMoveSpeed(float speed) {
    // The speed is a cap on the walking ability and stays until the next command sets another. An
    // enemy without that ability keeps its action but has no cap to set.
    const Ref<AbilityManager> abilities = Character().m_AbilityManager;
    if (!abilities) return;
    if (const auto walk = abilities->Find(AbilityType::HorizontalMove).As<DizeHorizontalMove>())
        walk->maxWalkSpeed = speed;
}

void ZephAIBrain::MoveTo(Vector2 target, float speed, float distSqr, Done callback) {
    SetMaxMoveSpeed(speed);
    Navigate<MoveToNavAction>(target, distSqr, *this, callback);
}

void ZephAIBrain::MoveTo(Target target, float speed, float distSqr, Done callback) {
    SetMaxMoveSpeed(speed);
    Navigate<MoveToObjNavAction>(target, speed, distSqr, *this, callback);
}

void ZephAIBrain::MoveToByX(Vector2 target, float speed, float distSqr, Done callback) {
    SetMaxMoveSpeed(speed);
    Navigate<MoveToByXNavAction>(target, distSqr, *this, callback);
}

void ZephAIBrain::MoveToByX(Vector2 target, float speed, float distSqr, Transform& coordinates,
                            Done callback) {
    SetMaxMoveSpeed(speed);
    Navigate<LocalMoveToNavAction>(target, distSqr, *this, coordinates, callback);
}

void ZephAIBrain::MoveToByX(Target target, float speed, float distSqr, Done callback) {
    SetMaxMoveSpeed(speed);
    Navigate<MoveToObjByXNavAction>(target, speed, distSqr, *this, callback);
}

void ZephAIBrain::MoveToByPathPoint(Target target, float speed, Vector2 distSqr, bool needYArrived,
                                    bool isForceMove, Done callback) {
    SetMaxMoveSpeed(speed);
    Navigate<PathPointNavAction>(target, speed, distSqr, *this, needYArrived, isForceMove, callback);
}

void ZephAIBrain::OneDirMoveTo(Vector3 target, float speed, float distSqr, bool isLeftMove, Done callback) {
    SetMaxMoveSpeed(speed);
    Navigate<OneDirNavAction>(Vector2(target), distSqr, isLeftMove, *this, callback);
}

// The patrol

void ZephAIBrain::Patrol(std::vector<Vector2> points, std::vector<float> waitDurations, float speed,
                         float distSqr, bool isLoop) {
    // The check comes before anything is changed, so a refused patrol leaves the present one
    // running. It also ensures that point 1 exists.
    if (points.size() < 2) return Log::Error(Object(), "a patrol needs two points");
    // A wait left from an earlier patrol would otherwise run out during the first leg and send the
    // enemy to a point of the new plan.
    m_PatrolWait.Cancel();
    // Missing waits become 0 and surplus ones are cut, so that each point's index is valid in both
    // lists.
    waitDurations.resize(points.size());
    m_Patrol = {std::move(points), std::move(waitDurations), speed, distSqr, isLoop};
    PatrolTo(1);
}

void ZephAIBrain::PatrolTo(size_t point) {
    // The callback keeps just the index and reads the plan from m_Patrol when it is called. A walk
    // that fails ends the patrol there, as no further leg is started.
    MoveToByX(m_Patrol.points[point], m_Patrol.speed, m_Patrol.distSqr, [this, point](bool arrived) {
        if (!arrived) return;
        const float wait = m_Patrol.waitDurations[point];
        if (wait <= 0) return LeavePatrolPoint(point);
        m_PatrolWait.Start(wait, {*this, [this, point] { LeavePatrolPoint(point); }});
    });
}

void ZephAIBrain::LeavePatrolPoint(size_t point) {
    // Point 0 is the last stop of a round. With three points the order is 1, 2, 0, and then either
    // the end or, as (0 + 1) % 3 is 1, point 1 again.
    if (point == 0 && !m_Patrol.isLoop) return StopPatrol();
    PatrolTo((point + 1) % m_Patrol.points.size());
}

void ZephAIBrain::StopPatrol() {
    StopMove();
    m_PatrolWait.Cancel();
}

// Through the air

void ZephAIBrain::MoveToByAStar(Target target, float speed, float dist, Done callback) {
    States().SwitchState(StateType::Fly);
    SetMaxMoveSpeed(speed);
    Navigate<AStarNavAction>(target, speed, dist, *Object().GetOrAdd<Seeker>(), *this, callback);
}

void ZephAIBrain::FlyTo(Vector3 target, float speed, float rotateSpeed, float distSqr, float startDelay,
                        bool isSuspension, bool isAutoRotate, float rotateAngle, Done callback) {
    States().SwitchState(isSuspension ? StateType::SuspensionFly : StateType::Fly);
    PlanGraspAnimation();
    Navigate<FlyNavAction>(target, speed, distSqr, startDelay, *this, callback);
    _target = target;
    // The navigation action is given none of the rotation values; they are kept here for the
    // flight states.
    _flyAutoRotate = isAutoRotate;
    _flyRotationAngle = rotateAngle;
    _flyRotateSpeed = rotateSpeed;
}

void ZephAIBrain::PlanGraspAnimation() {
    if (Data().DelayGraspAnimation <= 0) return;
    const auto grasp = [this] {
        Animat().SetAnimatorState(AnimaStateId::Fly_Grasp);
        m_GraspAnimation.Start(kGraspTime,
                               {*this, [this] { Animat().SetAnimatorState(AnimaStateId::Fly_Grasp2); }});
    };
    // Taking the delay and leaving 0 makes the grasp play once, not again with the next flight.
    // With a delay of 2, Fly_Grasp shows after 2 seconds and Fly_Grasp2 after 3. Both steps use
    // the same pending call, so one Cancel ends either.
    m_GraspAnimation.Start(std::exchange(Data().DelayGraspAnimation, 0.0f), {*this, grasp});
}

void ZephAIBrain::FlyWithCurve(float duration, const std::vector<Vector3>& points, Done callback) {
    if (points.size() < kCurvePoints) {
        Log::Error(Object(), "a flight's curve needs four points");
        // The state and the action under way are left as they were.
        return callback(false);
    }
    States().SwitchState(StateType::Fly);
    Util::BezierCurve& curve = *Object().GetOrAdd<Util::BezierCurve>();
    // The object has one curve for its flights, so the new points overwrite the old, and they must
    // be in place before the action gets the curve.
    curve.points = points;
    Navigate<FlyCurveNavAction>(duration, curve, *this, callback);
}

void ZephAIBrain::JumpTo(std::vector<Vector3> points, float duration, Done callback) {
    States().SwitchState(StateType::DizeJump);
    _jumpCallback = std::move(callback);
    // The action gets no callback, since reaching the last point is not yet the landing that
    // _jumpCallback waits for.
    Navigate<DizeJumpNavAction>(duration, std::move(points), *this, nullptr);
}

void ZephAIBrain::Suspension(float speedFactor) {
    // The factor is set before the switch, so that the state finds it on entry.
    _suspensionRotateSpeedFactor = speedFactor;
    States().SwitchState(StateType::Suspension);
}

// Pressing

void ZephAIBrain::SetUserAction(bool isRight) {
    ResetActions();
    // One of the two flags is true and the other false, so this cannot make the enemy stand;
    // StopMove does that.
    SetDirAction(isRight, !isRight);
}

void ZephAIBrain::SetUserActionJump(bool isJump) {
    ResetActions();
    characterAction.jumpAction = isJump;
}

void ZephAIBrain::SetUserActionJumpPressed(bool isPressed) {
    ResetActions();
    characterAction.jumpPressed = isPressed;
}

void ZephAIBrain::Drop() {
    characterAction.Hold = true;
    // When the time is up the reset clears the other inputs as well, not just Hold.
    m_DropEnd.Start(kDropTime, {*this, [this] { ResetActions(); }});
}

// States

void ZephAIBrain::Activate() { States().SwitchState(StateType::Activated); }
void ZephAIBrain::JumpBack() { States().SwitchState(StateType::JumpBack); }
void ZephAIBrain::ThrowBox() { States().SwitchState(StateType::HoldToss); }

void ZephAIBrain::Hold() {
    const Ref<MechaDetection> senses = Character().m_Detection.As<MechaDetection>();
    Ref<IInteractive> box;
    // The ray cast fills in box. Without a MechaDetection, or with no MaxBox in reach, the enemy
    // stays in its state.
    if (!senses || !senses->FrontRayCast(kHoldReach, LayerMgr::BoxMask(), box, {{CharacterType::MaxBox}}))
        return;
    // The box is set before the switch, so that the Take state has something to take.
    Interaction().curInteractObj = box;
    States().SwitchState(StateType::Take);
}

void ZephAIBrain::PlayScenarioAnima(ScenarioType scenarioType, const Util::BagData& data,
                                    Callback<void()> callback) {
    States().FinState<ZephScenarioState>(StateType::Scenario)->Begin(scenarioType, data, std::move(callback));
}

void ZephAIBrain::LeaveScenario() {
    // The skill lock is released in whatever state the enemy is, but the switch to Idle is for the
    // scenario alone, so that another state is not cut short.
    Character().Lock(Locked::Skill, false);
    if (States().IsIn(StateType::Scenario)) States().SwitchState(StateType::Idle);
}

void ZephAIBrain::DoLock(CharacterController& caught, bool isLock) { caught.Lock(kCaughtLocks, isLock); }

} // namespace game
