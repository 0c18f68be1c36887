/*
 * Moves a platform along curMovePoints at a steady speed. Drive makes each step; on arrival it
 * halts, and if there is a further leg _waitTp calls StartLeg after the rest. Only
 * SetOffForNextPoint moves the indices on, so a platform that was stopped takes up the same leg
 * again. The second class changes the list of points under the same machinery, at the start of a
 * round.
 */
#include "game/mechanisms/platforms/MovePlatformMotor.h"

#include "engine/base/Layers.h"
#include "engine/message/Messages.h"
#include "engine/type/Fields.h"
#include "game/foundation/debugging/debug.h"
#include "game/foundation/maths/MathTool.h"
#include "game/frame/audio/AudioTool.h"

namespace game {

constexpr float kOnWayPointSquared = 1e-10f;

COMPONENT_FIELDS(MovePlatformMotor) {
    FIELD(platformRoot, "platformRoot");
    FIELD(staticStateLayerName, "staticStateLayerName");
    FIELD(movingStateLayerName, "movingStateLayerName");
    FIELD(movePoints, "movePoints");
    FIELD(moveSpeed, "moveSpeed");
    FIELD(waitTime, "waitTime");
    FIELD(startWaitTime, "startWaitTime");
    FIELD(isLoop, "isLoop");
    FIELD(isAutoStart, "isAutoStart");
    FIELD(isLocalMove, "isLocalMove");
    FIELD(isResetToPoint, "isResetToPoint");
    FIELD(resetPos, "resetPos");
    CALL(StartMove);
    CALL(StopMove);
}

void MovePlatformMotor::CheckFields(ContentReader& reader) const {
    if (movePoints.size() < 2) reader.Error("a platform needs two movePoints or more");
}

void MovePlatformMotor::OnStart() {
    Messages::AddTo(*this, "MSG_ACTIVATE", Bind<&MovePlatformMotor::DoAction>(*this));
    if (isAutoStart) StartSoon();
}

void MovePlatformMotor::ResetState() {
    curPointIndex = 0;
    toPointIndex = 1;
    _isMoving = _hasStarted = false;
    // A call left over from before the reset would set the platform off again. It has to go before
    // StartSoon below, which does nothing while one is pending.
    _startTp.Cancel();
    _waitTp.Cancel();
    PlayTravelSound(false);
    SetLayer(false);
    Platform().PutAt(isResetToPoint ? resetPos : curMovePoints.at(0));
    if (isAutoStart) StartSoon();
}

// Starting and stopping

void MovePlatformMotor::DoAction(bool isActive) {
    if (isActive) return _hasStarted ? StartMove() : StartSoon();
    _startTp.Cancel();
    StopMove();
}

void MovePlatformMotor::StartSoon() {
    // Further activations during the delay neither restart it nor add a second start.
    if (!_startTp.IsPending()) _startTp.Start(startWaitTime, Bind<&MovePlatformMotor::StartMove>(*this));
}

void MovePlatformMotor::StartMove() {
    _hasStarted = true;
    _waitTp.Cancel(); // it arrives again at once; two rests would skip a way point
    SetLayer(true);
    SetOff();
}

void MovePlatformMotor::StopMove() {
    _waitTp.Cancel();
    Halt();
}

void MovePlatformMotor::SetOff() {
    _isMoving = true;
    Util::AudioTool::Instance().PostSound(Object(), Util::ObjectAudioType::susPlatformStart);
    PlayTravelSound(true);
}

void MovePlatformMotor::Halt() {
    _isMoving = false;
    SetLayer(false);
    PlayTravelSound(false);
    Util::AudioTool::Instance().PostSound(Object(), Util::ObjectAudioType::susPlatformStop);
}

void MovePlatformMotor::SetLayer(bool isMoving) {
    platformRoot->SetLayer(Layers::Number(isMoving ? movingStateLayerName : staticStateLayerName));
}

void MovePlatformMotor::PlayTravelSound(bool isPlay) {
    if (std::exchange(m_IsHeard, isPlay) == isPlay) return;
    Util::AudioTool::Instance().PostSound(Object(), Util::ObjectAudioType::susPlatformMove, isPlay);
}

// On its way

void MovePlatformMotor::Drive(float dt) {
    if (!_isMoving) return;
    const Carriage platform = Platform();
    const Vector3 target = curMovePoints.at(toPointIndex);
    const Vector3 place = Util::MathTool::toLine(platform.Place(), target, moveSpeed * dt);
    platform.TravelTo(place);
    if ((place - target).LengthSquared() >= kOnWayPointSquared) return;
    Halt();
    // With three points it goes on after index 1, as 2 < 3, but after index 2 only when it loops.
    if (isLoop || toPointIndex + 1 < std::ssize(curMovePoints)) NextRound();
}

void MovePlatformMotor::NextRound() { _waitTp.Start(waitTime, Bind<&MovePlatformMotor::StartLeg>(*this)); }

void MovePlatformMotor::StartLeg() {
    SetLayer(true);
    SetOffForNextPoint();
}

void MovePlatformMotor::SetOffForNextPoint() {
    curPointIndex = toPointIndex;
    // From the last point it heads straight for the first: with three points 1, 2, 0, 1.
    toPointIndex = (toPointIndex + 1) % int(curMovePoints.size());
    SetOff();
}

// With two ways

COMPONENT_FIELDS(MovePlatformDoubleDirMotor) {
    FIELD(StartDir, "StartDir");
    FIELD(movePoints1, "movePoints1");
    CALL(ChangeDir);
}

void MovePlatformDoubleDirMotor::CheckFields(ContentReader& reader) const {
    if (movePoints.size() < 2 || movePoints1.size() < 2) reader.Error("both ways need two points or more");
}

void MovePlatformDoubleDirMotor::TakeFirstWay() {
    // NextDir reads curDir, so this comes first.
    curDir = StartDir;
    curMovePoints = NextDir();
}

void MovePlatformDoubleDirMotor::ChangeDir() {
    // Only notes the wish; StartLeg acts on it. Two changes within one round cancel each other
    // out.
    curDir = (curDir + 1) % 2;
    debug::log("改变当前朝向为: ", curDir == 0 ? "方向组0" : "方向组1");
}

void MovePlatformDoubleDirMotor::StartLeg() {
    SetOffForNextPoint();
    // The lists may differ in length, so they are swapped only when it leaves point 0. The target
    // is then index 1, which CheckFields guarantees in both; a swap further on could leave
    // toPointIndex outside the new list.
    if (curPointIndex == 0) curMovePoints = NextDir();
}

void MovePlatformDoubleDirMotor::ResetState() {
    MovePlatformMotor::ResetState();
    TakeFirstWay();
}

} // namespace game
