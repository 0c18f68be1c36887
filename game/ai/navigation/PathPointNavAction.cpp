/*
 * Drives a chase on foot as a small state machine. In Walk it follows the target by x until an
 * area leaves a fly or jump command with the brain; that command then steers each step. A flight
 * or jump that runs through resets its command, or the next walking step would start it again. It
 * then waits in Landing, where Execute does nothing, until the callback handed to the brain brings
 * Walk back.
 */
#include "game/ai/navigation/PathPointNavAction.h"

#include "game/ai/CharacterAIController.h"
#include "game/ai/ZephAIBrain.h"
#include "game/ai/navigation/JumpCurve.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"

namespace game {

PathPointNavAction::PathPointNavAction(Ref<SceneObject> target, float speed, Vector2 distSqr,
                                       ZephAIBrain& brain, bool needYArrived, bool isForceMove, Done callback)
    : MoveToObjByXNavAction(std::move(target), speed, distSqr.x, brain, std::move(callback)),
      m_YDistSqr(distSqr.y),
      _needYArrived(needYArrived),
      _isForceMove(isForceMove) {}

void PathPointNavAction::Execute(float dt) {
    if (m_Mode == Mode::Walk) return Walk(dt);
    if (m_Mode == Mode::Fly) return Fly(dt);
    if (m_Mode == Mode::Jump) return Jump(dt);
}

// On foot

void PathPointNavAction::Walk(float dt) {
    if (Brain().flyCommand) return TakeOff();
    if (CheckJumpCommand()) return Leap();
    MoveToObjByXNavAction::Execute(dt);
}

bool PathPointNavAction::CanReach(Vector2 targetPos, float dt) const {
    // navEnd stops even a forced walk; isForceMove only spares it the test for ground.
    return !Brain().navEnd && (_isForceMove || MoveToObjByXNavAction::CanReach(targetPos, dt));
}

bool PathPointNavAction::IsArriaved(Vector2 offset) const {
    return MoveToObjByXNavAction::IsArriaved(offset) && (!_needYArrived || offset.y * offset.y <= m_YDistSqr);
}

// Flying

void PathPointNavAction::TakeOff() {
    m_Mode = Mode::Fly;
    m_ModeTime = 0;
    Brain().EnableFlyRotate(false);
    Brain().States().SwitchState(StateType::Fly);
}

void PathPointNavAction::Fly(float dt) {
    const FlyCommand flight = Brain().flyCommand.value();
    if ((m_ModeTime += dt) < flight.startDelay) return;
    if (!IsWithin(flight.target, flight.distSqr)) {
        SteerTowards(flight.target.x);
        return FlyTowards(flight.target, flight.speed * dt, flight.distSqr);
    }
    SettleMotor();
    Brain().flyCommand.reset();
    // Set before Land, so that a callback which comes at once isn't overwritten.
    m_Mode = Mode::Landing;
    Brain().Land({*this, [this] { m_Mode = Mode::Walk; }});
}

// Jumping

bool PathPointNavAction::CheckJumpCommand() {
    std::optional<JumpCommand>& jump = Brain().jumpCommand;
    if (!jump || !_targetObj) return false;
    const float toTarget = _targetObj->GetTransform().Position().x - Position().x;
    // With him at x 3, a jump from 3 to 8 and the target at 1, this is -2 * 5 = -10, and the jump
    // is dropped. A product of 0 drops it too.
    if (toTarget * (jump->points.at(3).x - jump->points[0].x) <= 0) jump.reset();
    return jump.has_value();
}

void PathPointNavAction::Leap() {
    m_Mode = Mode::Jump;
    m_ModeTime = _jumpStartTime = 0;
    _lastPos = Brain().jumpCommand->points[0]; // he may stand a little beyond it
    Brain().Enemy().SetJumpPath(Brain().jumpCommand->points);
    Brain().States().SwitchState(StateType::DizeJump);
    Brain().SetJumpCallBack({*this, [this](bool) { m_Mode = Mode::Walk; }});
}

void PathPointNavAction::Jump(float dt) {
    const JumpCommand& jump = Brain().jumpCommand.value();
    if ((m_ModeTime += dt) < jump.delay) return;
    // With a duration of 1 and steps of 0.02, the curve is read at 0.02, 0.06 and so on up to
    // 0.98, in about half a second.
    if ((_jumpStartTime += dt) <= jump.duration) {
        PlaceFacing(PointOnCurve(jump.points, _jumpStartTime / jump.duration), _lastPos);
        _jumpStartTime += dt; // twice a step: the areas' durations count on it
        return;
    }
    // The curve is left short of its end, so the last point is set outright. jump refers into the
    // command, which must stay until this is done.
    Brain().Motor().Teleport(jump.points.at(3));
    Brain().ResetActions();
    Character().Lock(Locked::Physics, false);
    m_Mode = Mode::Landing;
    Brain().jumpCommand.reset();
}

} // namespace game
