/*
 * Steers a flyer along paths that it keeps asking the Seeker for, as its target may move. Each
 * Execute first lets PathFinding count towards the next request and then lets MoveOnPath
 * accelerate along the path in _interpolator. An answer arrives through OnPathComplete and
 * replaces the path, while _velocity2D carries over. Both the answer and the movement can find the
 * goal reached, and they finish through End.
 */
#include "game/ai/navigation/AStarNavAction.h"

#include <limits>

#include "engine/base/Maths.h"
#include "engine/navigation/Seeker.h"
#include "engine/navigation/Steering.h"

namespace game {

// At a speed of 4 the limit is 10, so full speed from rest takes 0.4 s at the least, whatever the
// speed.
constexpr float kAccelerationPerSpeed = 2.5f; // a second
constexpr float kSlowdownDistance = 0.6f;
constexpr float kPathFindingInterval = 0.5f; // s
constexpr float kLookAhead = 2;              // along the path

AStarNavAction::AStarNavAction(Ref<SceneObject> target, float speed, float dist, Seeker& seeker,
                               ZephAIBrain& brain, Done callback)
    : AbstractNavAction(brain, std::move(callback)),
      _targetObj(std::move(target)),
      _navSpeed(speed),
      _endReachedDistance(dist),
      _seeker(seeker) {}

void AStarNavAction::Execute(float dt) {
    if (!_targetObj) return End(false);
    PathFinding(dt);
    MoveOnPath(dt);
}

void AStarNavAction::Stop() {
    if (_seeker) _seeker->Cancel();
    _interpolator.SetPath();
}

float AStarNavAction::remainingDistance() const {
    if (!_interpolator.IsValid()) return std::numeric_limits<float>::infinity();
    return _interpolator.RemainingDistance() + Vector2(_interpolator.Position() - Position()).Length();
}

void AStarNavAction::PathFinding(float dt) {
    // The count starts at 0, so the first request goes out after half a second.
    if ((_pathFindingTime += dt) < kPathFindingInterval) return;
    _pathFindingTime = 0;
    // The count is already reset here, so a busy seeker costs a whole further interval.
    if (!_seeker->IsIdle()) return;
    _seeker->Request(Position(), _targetObj->GetTransform().Position(),
                     Bind<&AStarNavAction::OnPathComplete>(*this));
}

// The flyer has moved on since it asked.
void AStarNavAction::OnPathComplete(const PathResult& path) {
    // A failed search leaves the old path in use, and an answer after the end must not report
    // again.
    if (path.HasError() || IsFinished()) return;
    std::vector<Vector3> corners = path.Corners();
    if (corners.size() == 1) corners.push_back(corners[0]);
    _interpolator.SetPath(std::move(corners));
    // Asked at x 0 and answered at x 1, the cursor is led by way of 0.5 to 1, and only then ahead
    // to the look-ahead circle.
    _interpolator.MoveToClosest((Position() + path.StartPoint()) / 2);
    _interpolator.MoveToClosest(Position());
    _interpolator.MoveToCircle(Position(), kLookAhead);
    if (remainingDistance() <= _endReachedDistance) End(true);
}

void AStarNavAction::MoveOnPath(float dt) {
    if (!_interpolator.IsValid()) return; // it waits for its first path
    _interpolator.MoveToCircle(Position(), kLookAhead);
    const float distanceToEnd = remainingDistance();
    if (distanceToEnd <= _endReachedDistance) return End(true);
    Accelerate(Vector2(steeringTarget() - Position()), distanceToEnd, dt);
    // At a velocity of 4 and a dt of 0.1 the step is 0.4; with 0.3 left to go it is cut to 0.3.
    const Vector2 step = MoveTowards(Vector2::Zero, _velocity2D * dt, distanceToEnd);
    Character().GetTransform().SetPosition(Position() + step);
}

void AStarNavAction::Accelerate(Vector2 offset, float distanceToEnd, float dt) {
    const Vector2 wanted = offset.Normalised() * _navSpeed;
    const float limit = kAccelerationPerSpeed * _navSpeed;
    _velocity2D += AccelerationToReach(offset, wanted, _velocity2D, limit, _navSpeed) * dt;
    // At 0.15 from the end the ratio is 0.25 and the factor 0.5; from 0.6 outwards it is 1.
    const float slowdown = std::sqrt(std::min(distanceToEnd / kSlowdownDistance, 1.0f));
    _velocity2D = ClampVelocity(_velocity2D, _navSpeed, slowdown);
}

void AStarNavAction::End(bool arrived) {
    SettleMotor();
    Report(arrived);
}

} // namespace game
