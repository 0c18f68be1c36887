// The commands of an enemy, which its brain carries out.
#include "game/ai/CharacterAIController.h"
#include "game/ai/ZephAIBrain.h"

namespace game {

// Moving

void CharacterAIController::MoveTo(Vector2 target, float speed, float distSqr, Done callback) {
    // Like the other commands that go straight to the brain, this needs _aiBrain to be set, since
    // it is used without a check. The new walk takes the place of the navigation action under way.
    _aiBrain->MoveTo(target, speed, distSqr, callback);
}
void CharacterAIController::OneDirMoveTo(Vector3 target, float speed, float distSqr, bool isLeftMove,
                                         Done callback) {
    // The target's z is lost on the way, as the brain hands its action a Vector2.
    _aiBrain->OneDirMoveTo(target, speed, distSqr, isLeftMove, callback);
}
void CharacterAIController::MoveToByX(Vector2 target, float speed, float distSqr, Done callback) {
    _aiBrain->MoveToByX(target, speed, distSqr, callback);
}
void CharacterAIController::MoveToObject(Target target, float speed, float distSqr, Done callback) {
    // Target is a Ref to a SceneObject, so this picks the brain's overload for objects. That one
    // gives the speed to its action too, besides setting the walk's cap.
    _aiBrain->MoveTo(target, speed, distSqr, callback);
}
void CharacterAIController::MoveToObjectByX(Target target, float speed, float distSqr, Done callback) {
    _aiBrain->MoveToByX(target, speed, distSqr, callback);
}
void CharacterAIController::MoveToObjectByPathPoint(Target target, float speed, Vector2 distSqr,
                                                    bool needYArrived, bool isForceMove, Done callback) {
    _aiBrain->MoveToByPathPoint(target, speed, distSqr, needYArrived, isForceMove, callback);
}
void CharacterAIController::MoveToObjectByAStar(Target target, float speed, float dist, Done callback) {
    // The brain switches to the Fly state before it starts, so this is a flight, though it is
    // called a move like the walks above.
    _aiBrain->MoveToByAStar(target, speed, dist, callback);
}
void CharacterAIController::FlyTo(Vector3 target, float speed, float rotateSpeed, float distSqr,
                                  float startDelay, bool isSuspension, bool autoRotate, float rotationAngle,
                                  Done callback) {
    // isSuspension chooses the state, SuspensionFly or Fly. The rotation values do not reach the
    // navigation action; the brain keeps them for the states.
    _aiBrain->FlyTo(target, speed, rotateSpeed, distSqr, startDelay, isSuspension, autoRotate, rotationAngle,
                    callback);
}
void CharacterAIController::FlyWithCurve(float duration, const std::vector<Vector3>& curvePoints,
                                         Done callback) {
    // With fewer than four points the callback hears false within this call, and the enemy's state
    // stays as it was.
    _aiBrain->FlyWithCurve(duration, curvePoints, callback);
}
void CharacterAIController::JumpToPoint(std::vector<Vector3> points, float duration, Done callback) {
    // The path is copied before the next line moves the points away; in the other order _jumpPath
    // would end up empty.
    SetJumpPath(points);
    // The brain keeps the callback itself and gives the action none, so the end of the flight
    // through the points is not yet the report.
    _aiBrain->JumpTo(std::move(points), duration, callback);
}
void CharacterAIController::Land(Callback<void()> callback) { _aiBrain->Land(callback); }
void CharacterAIController::landOnTarget(Target target, float adjustSpeed, Callback<void()> callback) {
    _aiBrain->LandOnTarget(target, adjustSpeed, callback);
}
void CharacterAIController::Patrol(std::vector<Vector2> points, std::vector<float> waitDurations, float speed,
                                   float distSqr, bool isLoop) {
    // The first walk goes to point 1. With three points and waits of 0 and 2 seconds, the enemy
    // stands 2 seconds at point 1 and does not wait at points 2 and 0.
    _aiBrain->Patrol(points, waitDurations, speed, distSqr, isLoop);
}
// This ends whatever navigation action is under way, not just a patrol's, because the brain goes
// through StopMove before it cancels the wait.
void CharacterAIController::StopPatrol() { _aiBrain->StopPatrol(); }
// The action is dropped without a report and the pressed inputs are reset. A wait at a patrol
// point is not cancelled by this; that is left to StopPatrol.
void CharacterAIController::StopMove() { _aiBrain->StopMove(); }
// The brain resets its inputs first, so a jump also clears a pressed direction, and false leaves
// nothing pressed.
void CharacterAIController::Jump(bool isJump) { _aiBrain->SetUserActionJump(isJump); }
void CharacterAIController::JumpPressed(bool isPressed) { _aiBrain->SetUserActionJumpPressed(isPressed); }
void CharacterAIController::JumpBack() { _aiBrain->JumpBack(); }
// The factor is for the turning: the brain stores it in _suspensionRotateSpeedFactor and then
// switches the state.
void CharacterAIController::Suspension(float speedFactor) { _aiBrain->Suspension(speedFactor); }
void CharacterAIController::SetJumpPath(std::vector<Vector3> points) { _jumpPath = std::move(points); }
void CharacterAIController::ResetNavCommand() {
    // Unlike the commands, this may be called while there is no brain, and then does nothing.
    if (!_aiBrain) return;
    _aiBrain->flyCommand.reset();
    _aiBrain->jumpCommand.reset();
    // The flag goes with the two commands, as a leftover true would make a later chase give up.
    _aiBrain->navEnd = false;
}

// Watching

void CharacterAIController::Scan(Vector3 direction, Target target, float duration, Done callback) {
    _aiBrain->Scan(direction, target, duration, callback);
}
void CharacterAIController::StopScan() { _aiBrain->StopScan(); }
bool CharacterAIController::IsInScanZone(const Target& target) const {
    return _aiBrain->IsInScanZone(target);
}
void CharacterAIController::PatrolScan(Target target, float checkTime, float resumeTime,
                                       Callback<void()> callback) {
    _aiBrain->PatrolScan(target, checkTime, resumeTime, callback);
}
void CharacterAIController::StartAlertCheck(float checkTime, float checkRange, std::vector<int> targetIds,
                                            Callback<void()> callback) {
    _aiBrain->StartAlertCheck(checkTime, checkRange, targetIds, callback);
}
// The base brain's DetectEnemy is empty, so this has an effect just where a derived brain
// overrides it.
void CharacterAIController::SetDetectEnemyStart(bool isStart) { _aiBrain->DetectEnemy(isStart); }

// Attacking

void CharacterAIController::LaunchHook(Target target, bool needKillPlayer, Done callback) {
    _aiBrain->LaunchHook(target, needKillPlayer, callback);
}
void CharacterAIController::ShootStinger(Target target, Done callback) {
    _aiBrain->ShootStinger(target, callback);
}
void CharacterAIController::Shoot(Target target, float time) { _aiBrain->Shoot(target, time); }
void CharacterAIController::ShootFixation(float angle, float time, float distance, bool isTriggerDestroy,
                                          int destroyId) {
    _aiBrain->ShootFixation(angle, time, distance, isTriggerDestroy, destroyId);
}
void CharacterAIController::UseUltrasonicWeapon(Target target, bool isForce, Done callback) {
    _aiBrain->UseUltrasonicWeapon(target, isForce, callback);
}
void CharacterAIController::CloseAttack(Ref<ZephrinCharacterController> hero, Done callback) {
    _aiBrain->CloseAttack(hero, callback);
}
void CharacterAIController::PunctureAttack(Ref<ZephrinCharacterController> hero, Done callback) {
    _aiBrain->PunctureAttack(hero, callback);
}

// Handling and looks

void CharacterAIController::Activate() { _aiBrain->Activate(); }
// Nothing happens if no box is found within reach, and the caller is not told.
void CharacterAIController::Hold() { _aiBrain->Hold(); }
void CharacterAIController::ThrowBox() { _aiBrain->ThrowBox(); }
// The brain presses Hold for half a second and then resets its inputs, so the drop is not over
// when this returns.
void CharacterAIController::Drop() { _aiBrain->Drop(); }
void CharacterAIController::SetPolitExpression(ExpressionId expression) {
    _aiBrain->SetPolitExpresstion(expression);
}
// Light and expression commands end in empty virtual methods of the base brain, so an enemy
// without lights or a pilot can be given them too.
void CharacterAIController::SetLightColor(Colour colour) { _aiBrain->SetLightColor(colour); }
void CharacterAIController::EnableLight(bool isEnable) { _aiBrain->EnableLight(isEnable); }

} // namespace game
