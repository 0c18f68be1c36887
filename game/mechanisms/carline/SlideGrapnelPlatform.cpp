/*
 * Runs a crane as a state machine, one state a step. From Move an activation leads, perhaps
 * through AdjustX, to CaptureDow; a miss goes through UncaptureWait and CaptureUp back to Move. A
 * catch comes from the hook's trigger instead, and leads through CaptureWait, Capture, MoveToCar,
 * MoveToCarY, RemoveGemWait and MoveToCarYUp to Null, where it rests. Winch changes the line's
 * length and Travel the carriage's x, and both report arrival so that the state can change.
 */
#include "game/mechanisms/carline/SlideGrapnelPlatform.h"

#include "engine/animation/Animator.h"
#include "engine/physics/HingeJoint.h"
#include "engine/physics/RigidBody.h"
#include "engine/picture/lines/LineRenderer.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/foundation/debugging/debug.h"
#include "game/foundation/time/RxUtil.h"
#include "game/frame/audio/AudioTool.h"
#include "game/vehicles/car/CarController.h"

namespace game {

// Each slack is how near counts as there. A loaded line has the widest of the lengths: with
// MiniLen 2 it is up once it is down to 3, an empty one only at 2.1.
constexpr float kRailEndSlack = 0.2f, kGrapnelSlack = 0.1f, kLoadedSlack = 1, kOverCarSlack = 0.25f;
constexpr float kParkingSlack = 1.5f, kParkedSpeed = 0.2f;
constexpr float kGrapnelWait = 0.5f; // s
constexpr auto kRailSound = Util::ObjectAudioType::hanHookHoriMove;
constexpr auto kLineSound = Util::ObjectAudioType::hanHookVertMove;
constexpr const char *kGrab = "RoomHook_Start", *kLetGo = "RoomHook_End";

COMPONENT_FIELDS(SlideGrapnelPlatform) {
    FIELD(line, "line");
    FIELD(Lpos, "Lpos");
    FIELD(Rpos, "Rpos");
    FIELD(hj, "hj");
    FIELD(ghj, "ghj");
    FIELD(hookTrans, "hookTrans");
    FIELD(hookAnimator, "hookAnimator");
    FIELD(crystal, "crystal");
    FIELD(selfXOffset, "selfXOffset");
    FIELD(crystalOffset, "crystalOffset");
    FIELD(movespeed, "movespeed");
    FIELD(extendspeed, "extendspeed");
    FIELD(MaxLen, "MaxLen");
    FIELD(CarLen, "CarLen");
    FIELD(MiniLen, "MiniLen");
    FIELD(send, "send");
    FIELD(hookEvent, "hookEvent");
    FIELD(restorePos, "restorePos");
}

static void GrapnelSound(const Component& grapnel, Util::ObjectAudioType sound, bool isPlay) {
    Util::AudioTool::Instance().PostSound(grapnel.Object(), sound, isPlay);
}

void SlideGrapnelPlatform::OnStart() {
    if (ghj) ghj->SetEnabled(false);
    curtag = Lpos;
    Util::RxUtil::OnTrigger2DEnter(*hookTrans, {*this, [this](Collider& other) { OnHJTriggrt(other); }});
    if (state == State::Move) GrapnelSound(*this, kRailSound, true); // a restore may have come first
}

// Enters the sequence just after the delivery: the crystal is hidden, and what remains is the
// wait, hauling the line up and Null.
void SlideGrapnelPlatform::RestoreToSavedStatus(int) {
    state = State::RemoveGemWait;
    crystal->SetActive(false);
    GetTransform().SetLocalPosition(restorePos);
    GrapnelSound(*this, kRailSound, false);
}

// Here, because both ends are shown between their steps.
void SlideGrapnelPlatform::OnLateFrame() {
    line->SetPoints({hj->ConnectedBody()->GetTransform().Position(), GetTransform().Position()});
}

void SlideGrapnelPlatform::OnStep() {
    switch (state) {
        case State::Move:
            return Shuttle();
        case State::AdjustX:
            return LineUp();
        case State::CaptureDow:
            return Fish();
        case State::UncaptureWait:
            return WaitFor(State::CaptureUp);
        case State::CaptureUp:
            return HaulEmpty();
        case State::CaptureWait:
            return WaitFor(State::Capture);
        case State::Capture:
            return void(state = Winch(MiniLen, kLoadedSlack) ? State::MoveToCar : state);
        case State::MoveToCar:
            return GoToCar();
        case State::MoveToCarY:
            return Deliver();
        case State::RemoveGemWait:
            return WaitFor(State::MoveToCarYUp);
        case State::MoveToCarYUp:
            return Retire();
        case State::Null:
            return;
    }
}

// Its motions

bool SlideGrapnelPlatform::Winch(float length, float slack) {
    // Only y changes, up or down alike. Arrival is tested before moving and the length is not
    // snapped, so it may stay off by up to the slack.
    const Vector2 anchor = hj->ConnectedAnchor();
    if (std::abs(anchor.y - length) <= slack) return true;
    hj->SetConnectedAnchor({anchor.x, MoveTowards(anchor.y, length, extendspeed * Clock::StepTime())});
    return false;
}

bool SlideGrapnelPlatform::Travel(float x, float slack) {
    Vector3 place = GetTransform().Position();
    if (std::abs(place.x - x) <= slack) return true;
    place.x = MoveTowards(place.x, x, movespeed * Clock::StepTime());
    GetTransform().SetPosition(place);
    return false;
}

void SlideGrapnelPlatform::WaitFor(State next) {
    // The sum is shared by all the waits, so it has to be back at 0 before the next one begins.
    if ((_waitTime += Clock::StepTime()) < kGrapnelWait) return;
    _waitTime = 0;
    state = next;
}

// Fishing

void SlideGrapnelPlatform::Shuttle() {
    Transform& carriage = GetTransform();
    const Vector3 way = curtag->Position() - carriage.Position();
    // On the step that turns it round the carriage neither moves nor looks at isActivate; a
    // request then waits for the next step.
    if (way.Length() <= kRailEndSlack) return void(curtag = curtag == Lpos ? Rpos : Lpos);
    // The share of the way is capped at 1, so it can't pass the end. With 4 units to go, a speed
    // of 1 and a step of 0.02 s, it moves 0.005 of the way, which is 0.02. The check above keeps
    // the length from being 0.
    carriage.SetPosition(carriage.Position() +
                         way * std::min(1.0f, movespeed * Clock::StepTime() / way.Length()));
    // The request is used up here. OnEventActivate accepts one only in Move, so messages during
    // fishing are not saved for later.
    if (!std::exchange(isActivate, false)) return;
    GrapnelSound(*this, kRailSound, false);
    GrapnelSound(*this, kLineSound, true);
    // Within crystalOffset the carriage first lines up exactly; farther away it fishes where it
    // is, and may miss.
    const bool isNear =
        std::abs(carriage.Position().x - crystal->GetTransform().Position().x) <= crystalOffset;
    state = isNear ? State::AdjustX : State::CaptureDow;
}

void SlideGrapnelPlatform::LineUp() {
    const float x = crystal->GetTransform().Position().x;
    if (!Travel(x, kGrapnelSlack)) return;
    // Travel stops up to 0.1 short, so the rest is set here, and z with it.
    GetTransform().SetPosition({x, GetTransform().Position().y, 0});
    state = State::CaptureDow;
}

void SlideGrapnelPlatform::Fish() {
    // A catch on the way down changes the state, so reaching MaxLen here means that the hook has
    // met no crystal yet.
    if (!Winch(MaxLen, kGrapnelSlack)) return;
    hookAnimator->Play(kGrab);
    state = State::UncaptureWait;
}

void SlideGrapnelPlatform::HaulEmpty() {
    if (!Winch(MiniLen, kGrapnelSlack)) return;
    hookAnimator->Play(kLetGo);
    GrapnelSound(*this, kRailSound, true);
    GrapnelSound(*this, kLineSound, false);
    state = State::Move;
}

void SlideGrapnelPlatform::OnHJTriggrt(Collider& other) {
    debug::log("OnHJTriggrt", other.Object().Name());
    // The name is tested first, so that other things touching the hook don't use up _catched. It
    // is never cleared, which allows a single catch.
    if (other.Object().Name() != "Crystle" || std::exchange(_catched, true)) return;
    // The catch may interrupt the wait after a miss. With 0.3 s already counted, only 0.2 s would
    // be left for this one.
    _waitTime = 0;
    state = State::CaptureWait;
    other.GetTransform().SetParent(hookTrans);
    StartRoutine(AdjustLocalX(other.GetTransform()));
    GrapnelSound(*this, kRailSound, false); // it may have caught it in passing
    GrapnelSound(*this, Util::ObjectAudioType::hanHookAttach, true);
    hookEvent.Send_Fsm();
    hookAnimator->Play(kGrab);
}

// Centres the crystal under the hook at 1 unit a second: from 0.6 it slides for about half a
// second to 0.1 and is then set to 0. y and z keep their values from the catch. trans is tested
// again after each frame, as the crystal may go meanwhile.
Routine SlideGrapnelPlatform::AdjustLocalX(Ref<Transform> trans) {
    Vector3 place = trans->LocalPosition();
    while (trans && std::abs(place.x) > kGrapnelSlack) {
        place.x = MoveTowards(place.x, 0, Clock::FrameTime());
        trans->SetLocalPosition(place);
        co_await NextFrame();
    }
    if (trans) trans->SetLocalPosition({0, place.y, place.z});
}

// Delivering

// A death may have taken the car away. The rail ends over its plate, where it has to come back.
void SlideGrapnelPlatform::GoToCar() {
    if (!CarController::isExist()) {
        GrapnelSound(*this, kLineSound, false);
        return void(state = State::Null);
    }
    const CarController& car = *CarController::ins;
    // The world x of restorePos, which is local. At world 50 and local -20 the parent adds 70, so
    // -10.68 becomes 59.32. This holds for a parent that is neither turned nor scaled.
    const float plate = (GetTransform().Position() + restorePos - GetTransform().LocalPosition()).x;
    const float x = car.Position().x + selfXOffset;
    const bool isHere =
        std::abs(x - plate) < kParkingSlack && car.m_rigidbody->Velocity().Length() < kParkedSpeed;
    // It goes to the car only while that stands near the plate, almost still; else it heads for
    // the plate. The choice is made anew each step, so a car that drives off sends it back.
    const bool isOver = Travel(isHere ? x : plate, kOverCarSlack);
    if (std::exchange(m_Waits, isOver && !isHere) != m_Waits) GrapnelSound(*this, kLineSound, !m_Waits);
    if (isOver && isHere) state = State::MoveToCarY;
}

void SlideGrapnelPlatform::Deliver() {
    if (!Winch(CarLen, kGrapnelSlack)) return;
    hookAnimator->Play(kLetGo);
    // Set before the event is sent, so that whatever the event sets off finds the new state.
    state = State::RemoveGemWait;
    send.Send_Fsm();
}

void SlideGrapnelPlatform::Retire() {
    if (!Winch(MiniLen, kGrapnelSlack)) return;
    GrapnelSound(*this, kLineSound, false);
    state = State::Null;
}

} // namespace game
