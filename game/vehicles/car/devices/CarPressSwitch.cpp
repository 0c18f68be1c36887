/*
 * Decides whether a car stands fully on the plate and is heavy enough, and sends on when that has
 * lasted for examTime. Each node counts the wheels on it and reports a change to Switch, which
 * works out the two conditions; OnFrame then times them. Locking is a separate path: LockCar binds
 * the car to the plate, plays the lock animations and slides the locks to the wheels.
 */
#include "game/vehicles/car/devices/CarPressSwitch.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/physics/CircleCollider.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/WheelJoint.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/foundation/debugging/debug.h"
#include "game/frame/audio/AudioTool.h"
#include "game/vehicles/car/CarController.h"
#include "game/vehicles/car/CarMoveAbility.h"

namespace game {

constexpr float kNodeTravelTime = 0.4f; // s

COMPONENT_FIELDS(CarWheelPressNode) {
    FIELD(m_spring, "m_spring");
    FIELD(uppos, "uppos");
    FIELD(dowpos, "dowpos");
}

void CarWheelPressNode::init(CarPressSwitch& cps) { mgr = cps; }

void CarWheelPressNode::Count(const Collider& other, int change) {
    if (!other.Get<CircleCollider>()) return;
    // Never below zero, so a leave without a matching entry can't cancel out the next wheel.
    m_Wheels = std::max(0, m_Wheels + change);
    // The old movement has to end first, or two tweens would pull the spring to different places.
    m_Move.Kill();
    m_Move = Tween::MoveLocal(*m_spring, isCarWheelPress() ? dowpos : uppos, kNodeTravelTime)
                 .SetEase(Ease::OutQuad);
    // Told last, because Switch asks every node for its state, including this new count.
    if (mgr) mgr->Switch();
}

COMPONENT_FIELDS(CarPressSwitch) {
    FIELD(send, "send");
    FIELD(m_light, "m_light");
    FIELD(isPressLevel, "isPressLevel");
    FIELD(NeedPressLevel, "NeedPressLevel");
    FIELD(IsOn, "IsOn");
    FIELD(examTime, "examTime");
    FIELD(isActivate, "isActivate");
    FIELD(frontCarLock, "frontCarLock");
    FIELD(frontCarLockAnimator, "frontCarLockAnimator");
    FIELD(frontLockOffset, "frontLockOffset");
    FIELD(backCarLock, "backCarLock");
    FIELD(backCarLockAnimator, "backCarLockAnimator");
    FIELD(backLockOffset, "backLockOffset");
    CALL(LockCar);
    CALL(AdjustLockPos);
    CALL(Activate);
    CALL(NoActivate);
}

// Not at its start: a restore may come before that.
void CarPressSwitch::OnCreated() {
    InteractiveComponent::OnCreated();
    m_WheelPress = GetAllBelow<CarWheelPressNode>(true);
    for (const Ref<CarWheelPressNode>& node : m_WheelPress) node->init(*this);
    if (m_light) m_light->Object().SetActive(false);
    // The places as built, before any locking has moved them, for ResetState to return to.
    if (frontCarLock) _frontLockOrignialPos = frontCarLock->LocalPosition();
    if (backCarLock) _backLockOrignialPos = backCarLock->LocalPosition();
}

void CarPressSwitch::Switch() {
    if (!isActivate) return;
    _isAllOn = std::ranges::all_of(m_WheelPress, [](const auto& node) { return node->isCarWheelPress(); });
    // Off is sent again at each wheel change while some node is still free.
    if (!_isAllOn) return SwitchOff();
    const Ref<CarController> car = CarController::ins;
    // The weight is read when a wheel comes or goes, not each frame. Without isPressLevel any
    // weight will do.
    _cisPressLevel = !isPressLevel || (car && int(car->pressLv) >= NeedPressLevel);
    if (isPressLevel && !car) SwitchOff();
}

void CarPressSwitch::SwitchOff() {
    Send(false);
    m_light->Object().SetActive(false);
}

void CarPressSwitch::OnFrame() {
    if (!isActivate) return;
    if (!_isAllOn || !_cisPressLevel) {
        // One frame without both conditions loses all the time gathered, and allows a new message.
        _t = 0;
        _hasSendSuccessMsg = false;
        return;
    }
    // The flag is touched only once the time is up, since the left side is tested first. That
    // frame sends, and later ones return here.
    if ((_t += Clock::FrameTime()) < examTime || std::exchange(_hasSendSuccessMsg, true)) return;
    Util::AudioTool::Instance().PostSound(Object(), Util::ObjectAudioType::carPressLight);
    m_light->Object().SetActive(true);
    Send(true);
}

void CarPressSwitch::Send(bool on) {
    debug::log("car press switch Send", on);
    send.Send_ACTIVATE(on);
    // With IsOn the first success is final: Switch and OnFrame then do nothing until ResetState.
    if (IsOn && on) isActivate = false;
}

void CarPressSwitch::LockCar(bool isLock) {
    CarController::Ins()->PlatformLock(isLock ? &GetTransform() : nullptr, isLock, false);
    for (const Ref<Animator>& lock : {frontCarLockAnimator, backCarLockAnimator})
        if (lock) lock->Play(isLock ? "CarLock_Start" : "CarLock_Unlock");
    AdjustLockPos(isLock);
}

void CarPressSwitch::AdjustLockPos(bool isLock) {
    // Unlocking leaves the locks where they are.
    if (!isLock) return;
    MoveLock(frontCarLock, 0, frontLockOffset);
    MoveLock(backCarLock, 1, backLockOffset);
}

void CarPressSwitch::MoveLock(const Ref<Transform>& lock, int wheel, Vector3 offset) const {
    if (!lock) return;
    // The first wheel belongs to the front lock and the second to the back one, so the car needs
    // at least two; at() throws otherwise.
    const WheelJoint& joint = *CarController::Ins()->carMove->m_WheelColliders.at(wheel);
    Vector3 place = lock->LocalPosition();
    // Only x follows the wheel. One at 2 in the plate's own space with an offset of 0.5 puts the
    // lock at 2.5, its height unchanged.
    place.x = GetTransform().ToLocal(joint.ConnectedBody()->GetTransform().Position()).x + offset.x;
    lock->SetLocalPosition(place);
}

void CarPressSwitch::ResetState() {
    isActivate = true;
    if (frontCarLock) frontCarLock->SetLocalPosition(_frontLockOrignialPos);
    if (backCarLock) backCarLock->SetLocalPosition(_backLockOrignialPos);
}

void CarPressSwitch::RestoreToSavedStatus(int) {
    m_light->Object().SetActive(true);
    // Counts the message as already sent, so a plate that is still pressed doesn't send it again.
    // A frame that finds it not pressed clears this.
    _hasSendSuccessMsg = true;
}

} // namespace game
