/*
 * Moves two kinds of crushing machines and decides whom they kill. Hammers slide between two x
 * positions on frame time, and their faces mark the mech they touch until both marks are set.
 * PressMachine goes through a cycle of states, counting waits in seconds and strokes in frames,
 * and makes its face deadly for the way down. The face stays deadly until a physics step has seen
 * it at the bottom, since contacts are found there and not in the frame.
 */
#include "game/mechanisms/factory/Presses.h"

#include "engine/physics/Collider.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/characters/hero/Robot.h"
#include "game/foundation/maths/MathTool.h"
#include "game/vehicles/mecha/MechaController.h"

namespace game {

// Hammers

COMPONENT_FIELDS(HammerCtr) {
    FIELD(originalX, "originalX");
    FIELD(x1, "x1");
    FIELD(x2, "x2");
    FIELD(moveSpeed1, "moveSpeed1");
    FIELD(moveSpeed2, "moveSpeed2");
    FIELD(waitTime, "waitTime");
}

void HammerCtr::StarMove() {
    if (x1 == x2) return;
    // It starts where originalX lies on the way: with x1 at 0, x2 at 4 and originalX at 1, at a
    // quarter. Speeds of 10 and 5 then give 0.4 s and 0.8 s; neither may be zero.
    _progress = (originalX - x1) / (x2 - x1);
    _moveTime1 = std::abs(x2 - x1) / moveSpeed1;
    _moveTime2 = std::abs(x2 - x1) / moveSpeed2;
}

void HammerCtr::UpdateHammer(float dt) {
    // Zero means not started, for want of autoStart or because both ends are the same.
    if (_moveTime1 == 0) return;
    _progress += float(_factor) * dt / (_factor >= 1 ? _moveTime1 : _moveTime2);
    // Only the place is clamped. _progress runs on past the end, which is how the rest is told
    // from the way.
    SetX(Lerp(x1, x2, Clamp01(_progress)));
    if (_progress >= 0 && _progress <= 1) return;
    if ((_waitingTime += dt) <= waitTime) return;
    _waitingTime = 0;
    _factor = _progress > 1 ? -1 : 1;
    // Otherwise the way back would begin with the overshoot of the whole rest.
    _progress = Clamp01(_progress);
}

void HammerCtr::ResetState() { SetX(originalX); }

void HammerCtr::SetX(float x) const {
    Vector3 place = GetTransform().LocalPosition();
    place.x = x;
    GetTransform().SetLocalPosition(place);
}

COMPONENT_FIELDS(HammersController) {
    FIELD(hammers, "hammers");
    FIELD(autoStart, "autoStart");
}

void HammersController::OnStart() {
    if (!autoStart) return;
    for (const Ref<HammerCtr>& hammer : hammers) hammer->StarMove();
}

void HammersController::OnFrame() {
    for (const Ref<HammerCtr>& hammer : hammers) hammer->UpdateHammer(Clock::FrameTime());
}

void HammersController::ResetState() {
    for (const Ref<HammerCtr>& hammer : hammers) hammer->ResetState();
}

COMPONENT_FIELDS(HammerPress) { FIELD(isLeft, "isLeft"); }

// The two faces meet only through the mech's flags: the first to touch sets its own and stops, the
// second finds both set. Leaving clears one, so an exit never kills.
void HammerPress::Touch(Collider& other, bool touches) const {
    const Ref<MechaController> mech = other.Get<MechaController>();
    if (!mech) return;
    (isLeft ? mech->isLeftPress : mech->isRightPress) = touches;
    if (!mech->isLeftPress || !mech->isRightPress) return;
    if (const Ref<CharacterController> pilot = mech->Rider()) pilot->Die(DieType::Press);
}

// The press

COMPONENT_FIELDS(PressMachineHammer) { FIELD(detectMask, "detectMask"); }

void PressMachineHammer::OnTriggerEnter(Collider& other) {
    if (!isDown || !detectMask.Has(other.Object().Layer())) return;
    if (const auto robot = RobotIn(other)) robot->Die(DieType::Press);
}

COMPONENT_FIELDS(PressMachine) {
    FIELD(hammer, "hammer");
    FIELD(topPos, "topPos");
    FIELD(bottomPos, "bottomPos");
    FIELD(startDelayTime, "startDelayTime");
    FIELD(topWaitTime, "topWaitTime");
    FIELD(downSpeed, "downSpeed");
    FIELD(upSpeed, "upSpeed");
    FIELD(bottomWaitTime, "bottomWaitTime");
}

void PressMachine::OnFrame() {
    using enum InternalState;
    if (Clock::FrameTime() == 0) return; // its strokes count frames, which a pause has too
    switch (_state) {
        case Wait:
            // Passed once; the cycle goes back to TopWait.
            return WaitFor(startDelayTime, TopWait);
        case TopWait:
            return WaitFor(topWaitTime, Down);
        case Down:
            hammer->isDown = true;
            return MoveTo(bottomPos, downSpeed, BottomWait);
        case BottomWait:
            if (m_HasStruck) hammer->isDown = false; // a quick stroke may lie between two steps
            return WaitFor(bottomWaitTime, Up);
        case Up:
            // Needed again here, for a bottom wait that ended before a physics step came.
            hammer->isDown = false;
            return MoveTo(topPos, upSpeed, TopWait);
    }
}

void PressMachine::OnStep() { m_HasStruck = _state == InternalState::BottomWait; }

void PressMachine::WaitFor(float seconds, InternalState next) {
    // One clock serves the three waits, so each must leave it at zero.
    if ((_takeTime += Clock::FrameTime()) < seconds) return;
    _takeTime = 0;
    _state = next;
}

void PressMachine::MoveTo(Vector3 place, float step, InternalState next) {
    Transform& face = hammer->GetTransform();
    face.SetLocalPosition(Util::MathTool::toLine(face.LocalPosition(), place, step));
    if (face.LocalPosition() == place) _state = next;
}

} // namespace game
