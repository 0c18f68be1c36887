/*
 * Carries characters through the air, either straight to a point or along a curve by elapsed time.
 * The straight flights share one Execute, which waits out the delay and then chooses between
 * Arrive and Advance, the two steps that a subclass can replace. The curve actions turn their time
 * into a share of the curve and end when it is up, without testing any distance.
 */
#include "game/ai/navigation/AirNavActions.h"

#include "game/ai/ZephAIBrain.h"
#include "game/ai/enemies/BallAIController.h"
#include "game/ai/navigation/JumpCurve.h"
#include "game/characters/CharacterData.h"

namespace game {

// Straight

FlyNavAction::FlyNavAction(Vector3 target, float speed, float distSqr, float startDelay, ZephAIBrain& brain,
                           Done callback)
    : AbstractNavAction(brain, std::move(callback)),
      _target(target),
      _navSpeed(speed),
      _distSqr(distSqr),
      _delayTime(startDelay) {}

void FlyNavAction::Execute(float dt) {
    // The step that reaches the delay already flies, with its whole dt.
    if ((_takeTime += dt) < _delayTime) return;
    IsWithin(_target, _distSqr) ? Arrive() : Advance(dt);
}

void FlyNavAction::Advance(float dt) {
    SteerTowards(_target.x);
    FlyTowards(_target, _navSpeed * dt, _distSqr);
    // The wind acts after the step towards the goal, so it can push him off it again; arrival is
    // tested at the next Execute.
    if (Character().IsEnvironment(Environment::Wind))
        Character().GetTransform().Translate(Character().Data->WindSpeed * dt);
}

void FlyNavAction::Arrive() {
    SettleMotor();
    Report(true);
}

SimpleFlyNavAction::SimpleFlyNavAction(Vector3 target, float speed, float distSqr, float startDelay,
                                       bool autoRotate, ZephAIBrain& brain, Done callback)
    : FlyNavAction(target, speed, distSqr, startDelay, brain, std::move(callback)), _autoRotate(autoRotate) {}

void SimpleFlyNavAction::Advance(float dt) {
    if (const auto ball = Brain().m_Character.As<BallAIController>(); ball && _autoRotate)
        _target.x > Position().x ? ball->FaceRight() : ball->FaceLeft();
    FlyTowards(_target, _navSpeed * dt, _distSqr);
}

// Along curves

FlyCurveNavAction::FlyCurveNavAction(float duration, Util::BezierCurve& curve, ZephAIBrain& brain,
                                     Done callback)
    : AbstractNavAction(brain, std::move(callback)),
      _duration(duration),
      _curve(curve),
      _lastPos(Position()) {}

void FlyCurveNavAction::Execute(float dt) {
    // With a duration of 2 and steps of 0.6 the shares are 0.3, 0.6 and 0.9; the next step, at
    // 2.4, only ends the flight.
    if ((_startTime += dt) <= _duration)
        return PlaceFacing(_curve->GetPoint(_startTime / _duration), _lastPos);
    SettleMotor();
    Report(true);
}

DizeJumpNavAction::DizeJumpNavAction(float duration, std::vector<Vector3> points, CharacterBrain& brain,
                                     Done callback)
    : AbstractNavAction(brain, std::move(callback)),
      _duration(duration),
      _pathPoints(std::move(points)),
      _lastPos(Position()) {}

void DizeJumpNavAction::Execute(float dt) {
    // Two clocks run here: _startTime begins to count only when _takenTime has reached the delay,
    // so the jump keeps its full duration. With a delay of 0.5 and steps of 0.25, the second step
    // is the first that moves him.
    if ((_takenTime += dt) < delayTime) return;
    if ((_startTime += dt) <= _duration)
        return PlaceFacing(PointOnCurve(_pathPoints, _startTime / _duration), _lastPos);
    SettleMotor();
    ReportAndLetGo(true);
}

} // namespace game
