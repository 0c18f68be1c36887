/*
 * Moves a lift between its first two movePoints along a curve and fits a folding support under it.
 * While a cycle runs, each update changes _takeTime, derives the progress _p from it and places
 * the lift by the curve's value at _p; going back is the same with the time counted down. A pause
 * holds _takeTime, so the cycle goes on or back from there. After a cycle the weight trigger is
 * asked again, as activations during it are dropped.
 */
#include "game/mechanisms/platforms/MovePlatformCurveMotor.h"

#include <cmath>

#include "engine/message/Messages.h"
#include "engine/physics/BoxCollider.h"
#include "engine/run/Clock.h"
#include "engine/run/Routine.h"
#include "engine/type/Fields.h"
#include "game/foundation/debugging/debug.h"
#include "game/frame/GlobalData.h"
#include "game/frame/audio/AudioTool.h"
#include "game/mechanisms/elevators/WeightObjEventTrigger.h"

namespace game {

// With a moveDuration of 10 s the rising sound lasts for the first 1.5 s after the delay, and the
// sinking one starts at 8.5 s.
constexpr float kRisenAt = 0.15f, kSinksAt = 0.85f; // of the cycle, as its sounds take it
constexpr float kLeastRise = 0.001f;                // of a step that counts as moving
constexpr float kPlateRecheckDelay = 1;             // s

// The support

COMPONENT_FIELDS(ZephSpringNode) {
    FIELD(springTransform1, "springTransform1");
    FIELD(springTransform2, "springTransform2");
    CALL(Test);
}

void ZephSpringNode::SetRotation(float angle) {
    springTransform1->SetLocalEulerAngles({0, 0, angle});
    springTransform2->SetLocalEulerAngles({0, 0, -angle});
}

COMPONENT_FIELDS(ZephSpring) {
    FIELD(nodes, "nodes");
    FIELD(nodeWidth, "nodeWidth");
    FIELD(blockCollider, "blockCollider");
    FIELD(_height, "_height");
    CALL(SetSpringHeight);
    CALL(Test);
}

void ZephSpring::SetSpringHeight(float h) {
    constexpr float kDegrees = 57.29578f;
    _height = h;
    for (size_t i = 0; i < nodes.size(); ++i) {
        // Each node gets an equal share of the height and sits in the middle of it. With four
        // nodes, a height of 2 and a nodeWidth of 1, the share is 0.5, the places are 0.25, 0.75,
        // 1.25 and 1.75, and the bars turn by asin(0.5), 30 degrees.
        const float share = h / float(nodes.size());
        nodes[i]->GetTransform().SetLocalPosition({0, share * 0.5f + share * float(i), 0});
        // A share longer than a bar would make asin give NaN; clamped, the bars stand upright.
        nodes[i]->SetRotation(std::asin(std::clamp(share / nodeWidth, -1.0f, 1.0f)) * kDegrees);
    }
    if (!blockCollider) return;
    blockCollider->GetTransform().SetLocalPosition({0, h * 0.5f, 0});
    blockCollider->SetSize({blockCollider->Size().x, std::abs(h)});
}

// The motor

COMPONENT_FIELDS(MovePlatformCurveMotor) {
    FIELD(moveCurve, "moveCurve");
    FIELD(elevatorRoot, "elevatorRoot");
    FIELD(movePoints, "movePoints");
    FIELD(spring, "spring");
    FIELD(moveDuration, "moveDuration");
    FIELD(delayTime, "delayTime");
    FIELD(weightTrigger, "weightTrigger");
    FIELD(IsMoveEvent, "IsMoveEvent");
    FIELD(OnTopEvent, "OnTopEvent");
    CALL(StartMotor);
    CALL(StopMotor);
    CALL(Pause);
    CALL(Continue);
    CALL(GoBack);
}

void MovePlatformCurveMotor::CheckFields(ContentReader& reader) const {
    if (movePoints.size() < 2 || moveDuration <= 0) reader.Error("needs two movePoints and a moveDuration");
}

void MovePlatformCurveMotor::OnStart() {
    Messages::AddTo(*this, "MSG_ACTIVATE", Bind<&MovePlatformCurveMotor::EventHandler>(*this));
}

void MovePlatformCurveMotor::ResetState() {
    _pauseTime = 3;
    curPointIndex = 0;
    toPointIndex = 1;
    _takeTime = _p = _pausedTime = 0;
    IsMoving = _isGoBack = _isPause = false;
    Silence();
    Carriage(elevatorRoot, true).PutAt(movePoints.at(0));
    FitSpring();
    OnTopEvent.Send_ACTIVATE(false);
    IsMoveEvent.Send_ACTIVATE(false);
}

// Commands

void MovePlatformCurveMotor::EventHandler(bool isActive) {
    if (!isActive) return StopMotor();
    // StartMotor looks only at IsMoving, which is false in a pause too: without this test an
    // activation would put _p back to 0 in a paused cycle.
    if (!_isPause) StartMotor();
}

void MovePlatformCurveMotor::StartMotor() {
    if (IsMoving) return;
    debug::log("StartMotor");
    _p = 0;
    _isGoBack = false;
    IsMoving = StartMoving = true;
}

void MovePlatformCurveMotor::StopMotor() {
    if (_takeTime > delayTime) return;
    _takeTime = 0;
    IsMoving = false;
}

void MovePlatformCurveMotor::Pause() {
    IsMoving = false;
    _isPause = true;
    _pausedTime = 0;
    // Way out, wait and way back add up to one moveDuration. With 10 s, paused 2 s after the
    // delay, it waits 10 - 4 = 6 s and takes 2 s to return. From the middle of the cycle on this
    // is 0 or less, and it turns back in the next update.
    _pauseTime = moveDuration - 2 * (_takeTime - delayTime);
    if (PlayUpSound(false))
        Util::AudioTool::Instance().PostSound(Object(), Util::ObjectAudioType::liftCollide);
}

void MovePlatformCurveMotor::Continue() {
    _pausedTime = 0;
    IsMoving = true;
    _isPause = false;
}

void MovePlatformCurveMotor::GoBack() {
    debug::log("GoBack");
    // _takeTime is kept, so RunBackward counts down from the moment that was reached.
    IsMoving = _isGoBack = true;
    _isPause = false;
    _pauseTime = 0;
    PlayUpSound(false);
    PlayDownSound(true);
}

// The cycle

void MovePlatformCurveMotor::OnStep() {
    if (Util::GlobalData().UseFixedUpdate) UpdateFunc(Clock::StepTime());
}

void MovePlatformCurveMotor::OnFrame() {
    if (!Util::GlobalData().UseFixedUpdate) UpdateFunc(Clock::FrameTime());
}

void MovePlatformCurveMotor::UpdateFunc(float dt) {
    if (!IsMoving) {
        if (_isPause && (_pausedTime += dt) > _pauseTime) GoBack();
        return;
    }
    _isGoBack ? RunBackward(dt) : RunForward(dt);
    // Also needed in the update that ends a cycle, to take the place for exactly 0 or 1.
    UpdatePosition();
}

void MovePlatformCurveMotor::RunForward(float dt) {
    if ((_takeTime += dt) <= delayTime) return;
    _p = (_takeTime - delayTime) / moveDuration;
    const bool rises = _p < kRisenAt;
    // True only in the update in which the rising sound goes off, so the arrival is not posted
    // again in every later one.
    if (PlayUpSound(rises) && !rises)
        Util::AudioTool::Instance().PostSound(Object(), Util::ObjectAudioType::liftArrive);
    if (_p >= kSinksAt) PlayDownSound(true);
    if (_p >= 1) EndCycle(1);
}

void MovePlatformCurveMotor::RunBackward(float dt) {
    _takeTime -= dt;
    _p = (_takeTime - delayTime) / moveDuration;
    if (_p >= 0) return;
    _isGoBack = StartMoving = false;
    EndCycle(0);
}

void MovePlatformCurveMotor::EndCycle(float progress) {
    _p = progress;
    _takeTime = 0;
    IsMoving = false;
    PlayDownSound(false);
    Util::AudioTool::Instance().PostSound(Object(), Util::ObjectAudioType::liftArrive);
    StartRoutine(AskPlateAgain());
}

Routine MovePlatformCurveMotor::AskPlateAgain() {
    co_await Seconds(kPlateRecheckDelay);
    if (weightTrigger) weightTrigger->SendMsg();
}

void MovePlatformCurveMotor::UpdatePosition() {
    const Carriage platform(elevatorRoot, true);
    const float share = moveCurve.At(_p);
    // The place stays between the two points even if the curve overshoots; OnTopEvent takes the
    // raw value.
    const Vector3 place = Lerp(movePoints.at(curPointIndex), movePoints.at(toPointIndex), Clamp01(share));
    OnTopEvent.Send_ACTIVATE(share >= 1);
    // Has to be asked before TravelTo, while the old height can still be compared with the new
    // one. Only height counts, not a move sideways.
    IsMoveEvent.Send_ACTIVATE(std::abs(platform.Place().y - place.y) >= kLeastRise && _p != 0 && _p != 1);
    platform.TravelTo(place);
    FitSpring();
}

void MovePlatformCurveMotor::FitSpring() const {
    if (spring)
        spring->SetSpringHeight(elevatorRoot->GetTransform().LocalPosition().y -
                                movePoints.at(curPointIndex).y);
}

// Sounds

bool MovePlatformCurveMotor::PlayUpSound(bool isPlay) {
    if (std::exchange(_isPlayingUpSound, isPlay) == isPlay) return false;
    Util::AudioTool::Instance().PostSound(Object(), Util::ObjectAudioType::liftUp, isPlay);
    return true;
}

void MovePlatformCurveMotor::PlayDownSound(bool isPlay) {
    if (std::exchange(_isPlayingDownSound, isPlay) != isPlay)
        Util::AudioTool::Instance().PostSound(Object(), Util::ObjectAudioType::liftDown, isPlay);
}

void MovePlatformCurveMotor::Silence() {
    PlayUpSound(false);
    PlayDownSound(false);
}

} // namespace game
