/*
 * Moves a ring of segments from point to point in step, and tells a listener when they set off and
 * arrive. The places where the segments begin form the loop; each segment then runs by its own
 * OnStep, reading points, direction and localTimeScale from its controller. The conveyor's OnStep
 * moves nothing: it keeps a clock beside them and sends from that. MeasureLoop has to run before a
 * segment is started, turned or reset, since it also gives the segment its controller.
 */
#include "game/mechanisms/factory/PlatformConveyor.h"

#include "engine/base/Log.h"
#include "engine/message/Messages.h"
#include "engine/run/Clock.h"
#include "engine/run/Routine.h"
#include "engine/type/Fields.h"
#include "game/foundation/maths/MathTool.h"
#include "game/frame/audio/AudioTool.h"

namespace game {

constexpr float kShortestRamp = 0.001f; // s

// Segments

COMPONENT_FIELDS(PlatformConveyorComp) {}

void PlatformConveyorComp::StartMove(int curIndex, float moveTime, float waitTime) {
    _curIndex = curIndex;
    _moveTime = moveTime;
    _waitTime = waitTime;
    SetMoveData();
    // A segment that moves or stands has posted its sound already.
    if (!_isMove && !_isWaiting)
        Util::AudioTool::Instance().PostSound(Object(), Util::ObjectAudioType::recycleLine);
    _isMove = true;
    _isWaiting = m_HasTurnedInStand = false;
}

void PlatformConveyorComp::ResetState(const Point& start) {
    // A turn still running would go on changing the rotation that is set below.
    _rotateTweener.Kill();
    Carriage(Object(), true).PutAt(start.place);
    GetTransform().SetLocalRotation(start.rotation);
    _isMove = _isWaiting = false; // after a stand it would cut across the loop
    Util::AudioTool::Instance().PostSound(Object(), Util::ObjectAudioType::recycleLine, false);
}

// Turns a forward leg round where it is. With four points, on the way from 1 to 2, it now aims at
// 1 and counts 2 as left, so the leg after that ends at 0. The speed comes from the whole leg.
void PlatformConveyorComp::Backward() {
    Aim(_target.place, controller->Points().at(_curIndex));
    _curIndex = NextIndex(false);
    // In a stand the way back is chosen here, and Stand must not move the index on once more.
    m_HasTurnedInStand = _isWaiting;
}

void PlatformConveyorComp::SetMoveData() {
    const std::vector<Point>& points = controller->Points();
    Aim(points.at(_curIndex).place, points.at(NextIndex(controller->isBackward)));
}

void PlatformConveyorComp::Aim(Vector3 from, const Point& to) {
    _target = to;
    // The floor of one step keeps a move time of zero from dividing by zero.
    _moveSpeed = Distance(from, to.place) / std::max(_moveTime, Clock::StepTime());
}

// Goes to a place outside the controller's list. Here t has no floor and must be above zero.
void PlatformConveyorComp::MoveTo(Vector3 from, Vector3 to, Quaternion toRotation, float t, float waitTime) {
    _target = {to, toRotation};
    _isMove = true;
    _rotateTime = waitTime * 0.5f;
    _moveSpeed = Distance(to, from) / t;
}

int PlatformConveyorComp::moveIndex(int cur, int, int up, bool isBackward) {
    const int next = isBackward ? cur - 1 : cur + 1;
    // The loop closes at both ends: with up at 3, forward from 3 gives 0, and backward from 0
    // gives 3.
    if (next > up) return 0;
    return next < 0 ? up : next;
}

int PlatformConveyorComp::NextIndex(bool isBackward) const {
    return moveIndex(_curIndex, 0, int(controller->Points().size()) - 1, isBackward);
}

void PlatformConveyorComp::OnStep() {
    // The comparison is exact, so toLine has to end on the target itself.
    if (_isMove) GetTransform().LocalPosition() == _target.place ? Arrive() : MoveImp();
    if (_isWaiting) Stand();
}

void PlatformConveyorComp::MoveImp() {
    // A scale of 0 holds it in mid leg with _isMove still set, so it goes on from there when the
    // scale rises.
    const float step = _moveSpeed * Clock::StepTime() * controller->localTimeScale;
    Transform& own = GetTransform();
    own.SetLocalPosition(Util::MathTool::toLine(own.LocalPosition(), _target.place, step));
}

void PlatformConveyorComp::Arrive() {
    if (GetTransform().LocalRotation() != _target.rotation)
        _rotateTweener = Tween::Rotate(GetTransform(), _target.rotation, _rotateTime);
    if (_waitTime <= 0) {
        // Without a wait the next leg begins in this same step, or it would lose a step at each
        // point.
        BeginNextLeg();
        return MoveImp();
    }
    _isWaiting = true;
    _isMove = false;
    _waitingTime = 0;
}

void PlatformConveyorComp::Stand() {
    if ((_waitingTime += Clock::StepTime()) < _waitTime) return;
    _isMove = true;
    _isWaiting = false;
    if (!std::exchange(m_HasTurnedInStand, false)) BeginNextLeg(); // turning has chosen the leg already
}

void PlatformConveyorComp::BeginNextLeg() {
    _curIndex = NextIndex(controller->isBackward);
    SetMoveData();
}

// The conveyor

COMPONENT_FIELDS(PlatformConveyor) {
    FIELD(comps, "comps");
    FIELD(moveTime, "moveTime");
    FIELD(waitTime, "waitTime");
    FIELD(conveyorId, "conveyorId");
    FIELD(sender, "sender");
    FIELD(isBackward, "isBackward");
    FIELD(autoStart, "autoStart");
    FIELD(targetLocalTimeScale, "targetLocalTimeScale");
    CALL(TestStart);
    CALL(TestStop);
    CALL(ResetTest);
    CALL(PauseTest);
    CALL(ResumeTest);
}

void PlatformConveyor::OnCreated() {
    // A message to this object needs no id; the global one is held against conveyorId.
    Messages::AddTo(*this, "MSG_ACTIVATE", Bind<&PlatformConveyor::MsgHandle>(*this));
    Messages::Add("MSG_ACTIVATE", Bind<&PlatformConveyor::GlobalMsgHandle>(*this));
}

void PlatformConveyor::OnStart() {
    localTimeScale = targetLocalTimeScale;
    MeasureLoop();
    if (autoStart) StartMove();
}

// Once. A restorer may come before the first frame.
void PlatformConveyor::MeasureLoop() {
    // Measured again later, the points would be wherever the segments had got to.
    if (!m_Points.empty()) return;
    for (const Ref<PlatformConveyorComp>& segment : comps) {
        segment->controller = *this;
        const Transform& start = segment->GetTransform();
        m_Points.push_back({start.LocalPosition(), start.LocalRotation()});
    }
}

void PlatformConveyor::StartMove() {
    PlatformMove();
    _takeTime = 0;
    _moveDone = _isAcitve = true;
}

void PlatformConveyor::PlatformMove() {
    Log::Note("PlatformConveyor PlatformMove");
    MeasureLoop();
    for (int i = 0; i < int(comps.size()); ++i) comps[i]->StartMove(i, moveTime, waitTime);
}

void PlatformConveyor::MsgHandle(bool isActive) {
    if (isActive) return StartMove();
    _isAcitve = false;
}

void PlatformConveyor::GlobalMsgHandle(std::string id, bool isActive) {
    if (id == conveyorId) MsgHandle(isActive);
}

// With a move time of 3 and a wait of 1, off goes out once the clock passes 3; once it passes 4,
// the next step sets it to 0 and sends on. With no wait, off still goes out first, and on a step
// later.
void PlatformConveyor::OnStep() {
    if (!_isAcitve) return;
    if (!std::exchange(_moveDone, true)) {
        _takeTime = 0;
        _sendStopMsg = false;
        return sender.Send_ACTIVATE(true);
    }
    _takeTime += Clock::StepTime() * localTimeScale;
    if (_takeTime > moveTime + waitTime) _moveDone = false;
    if (_takeTime > moveTime && !std::exchange(_sendStopMsg, true)) sender.Send_ACTIVATE(false);
}

void PlatformConveyor::Backward() {
    MeasureLoop();
    isBackward = true;
    for (const Ref<PlatformConveyorComp>& segment : comps) segment->Backward();
    // The way back is as long as the way already gone: 1 s into a move of 4, the clock jumps to 3.
    _takeTime = moveTime - _takeTime;
}

void PlatformConveyor::ResetState() {
    Log::Note("PlatformConveyor ResetState");
    MeasureLoop();
    // A ramp under way would go on changing the scale that is set below.
    m_Ramp.Stop();
    for (size_t i = 0; i < comps.size(); ++i) comps[i]->ResetState(m_Points[i]);
    _takeTime = 0;
    _moveDone = true;
    _sendStopMsg = isBackward = false;
    _isAcitve = autoStart;
    localTimeScale = targetLocalTimeScale;
}

void PlatformConveyor::Pause(float inTime) { Ramp(RampDown(RateFor(inTime))); }
void PlatformConveyor::Resume(float resumeTime) { Ramp(RampUp(RateFor(resumeTime))); }

void PlatformConveyor::Ramp(Routine ramp) {
    // Two ramps at once would pull localTimeScale both ways.
    m_Ramp.Stop();
    m_Ramp = StartRoutine(std::move(ramp));
}

Routine PlatformConveyor::RampDown(float rate) {
    while (localTimeScale > 0) {
        localTimeScale = std::max(localTimeScale - rate * Clock::FrameTime(), 0.0f);
        Util::AudioTool::Instance().SetRTPCValue(Util::RTPCType::Gear_Volume, SpeedPercent());
        co_await NextFrame();
    }
}

Routine PlatformConveyor::RampUp(float rate) {
    while (localTimeScale < targetLocalTimeScale) {
        localTimeScale = std::min(localTimeScale + rate * Clock::FrameTime(), targetLocalTimeScale);
        for (const auto parameter : {Util::RTPCType::Gear_Volume, Util::RTPCType::Gear_Pitch})
            Util::AudioTool::Instance().SetRTPCValue(parameter, SpeedPercent());
        co_await NextFrame();
    }
}

float PlatformConveyor::RateFor(float seconds) const {
    // The seconds are for the full change of speed. With a target of 1, Pause(6) takes off 1/6
    // each second, so from half speed it is done in 3 s.
    return targetLocalTimeScale / std::max(seconds, kShortestRamp);
}

float PlatformConveyor::SpeedPercent() const {
    return targetLocalTimeScale > 0 ? localTimeScale / targetLocalTimeScale * 100 : 0;
}

COMPONENT_FIELDS(PlatformConveyorRestoreController) {
    FIELD(platformConveyor, "platformConveyor");
    FIELD(startMoveStep, "startMoveStep");
}

void PlatformConveyorRestoreController::RestoreToSavedStatus(int lastStep) {
    // Only an equal step starts it; a later one does not.
    if (lastStep == startMoveStep) platformConveyor->StartMove();
}

} // namespace game
