/*
 * Turns a crank and passes its direction on to a Derrick. While he holds it, SetUserActionInfo
 * reads the stick: keys and a game pad's cross turn the wheels at once, whereas a pad's stick adds
 * to _targetAngle, which OnStep works off at RotateSpeed. Both ways go through Drive, and v keeps
 * the direction that was told. The direction events and the sound go out on a change, not in every
 * step.
 */
#include "game/interactives/consoles/RotateIndicatorInteract.h"

#include <algorithm>

#include "engine/base/Maths.h"
#include "engine/type/Fields.h"
#include "game/characters/hero/ZephrinCharacterController.h"
#include "game/frame/GlobalData.h"
#include "game/frame/audio/AudioTool.h"
#include "game/mechanisms/derricks/Derrick.h"

namespace game {

constexpr float kMostPendingTurn = 180, kLeastAudibleTurn = 5, kTremble = 3; // degrees
constexpr float kStraight = 50; // degrees by which a cross may stray: a thumb slips to the diagonal

static bool IsTheRobot(IInteractive::Sender sender) { return bool(sender.As<ZephrinCharacterController>()); }

static void TurnWheel(const Ref<Transform>& wheel, float degrees) {
    if (wheel) wheel->Rotate({0, 0, degrees});
}

COMPONENT_FIELDS(RotateIndicatorInteract) {
    FIELD(m_derrick, "m_derrick");
    FIELD(m_Axis2, "m_Axis2");
    FIELD(m_Axiss, "m_Axiss");
    FIELD(RotateSpeed, "RotateSpeed");
    FIELD(RotateSpeed2, "RotateSpeed2");
    FIELD(affectedByWind, "affectedByWind");
    FIELD(RSend, "RSend");
    FIELD(LSend, "LSend");
    FIELD(StopSend, "StopSend");
    FIELD(MoveOffect, "MoveOffect");
    FIELD(seeOffect, "seeOffect");
    CALL(OnActivate);
    CALL(OnActivates);
}

void RotateIndicatorInteract::OnStart() {
    if (!m_derrick) m_derrick = GetAbove<Derrick>();
    if (m_derrick) RotateSpeed = m_derrick->RotateSpeed;
    Util::ExtendTool::AddActivateEvent(*this, Bind<&RotateIndicatorInteract::OnActivate>(*this));
    baseisActivate = isActivate;
    if (m_Axis) baseR = m_Axis->LocalRotation();
}

void RotateIndicatorInteract::ResetState() {
    HeldConsole::ResetState();
    // OnStart sets baseR, and only when there is an axis. Past this line m_Axis can be used and
    // the saved values are known.
    if (!baseR) return;
    isActivate = baseisActivate;
    m_Axis->SetLocalRotation(*baseR);
    _preInput.reset();
    _targetAngle = 0;
    m_IsShaken = false;
    PlayZephSpinConsoleSound(false);
}

// The use

bool RotateIndicatorInteract::CanInteract(InteractiveType question, Sender sender) {
    return IsTheRobot(sender) && HeldConsole::CanInteract(question, sender);
}

void RotateIndicatorInteract::StartTrigger(InteractiveType contact, Sender sender) {
    if (IsTheRobot(sender)) HeldConsole::StartTrigger(contact, sender);
}

void RotateIndicatorInteract::StartInteract(InteractiveType request, Sender sender) {
    if (IsTheRobot(sender)) HeldConsole::StartInteract(request, sender);
}

// The grip follows a game pad's stick all around.
Ways RotateIndicatorInteract::SteeredBy() {
    return Util::GlobalData().ControllerInUse() ? Ways::All : HeldConsole::SteeredBy();
}

void RotateIndicatorInteract::TakeHold() {
    HeldConsole::TakeHold();
    if (!affectedByWind) m_User.Shelter();
}

void RotateIndicatorInteract::LetGo() {
    HeldConsole::LetGo();
    // A tremble may have left the wheel 3 degrees off, and nobody would turn it back after he has
    // gone.
    Steady();
    m_Push = {};
    Halt();
}

void RotateIndicatorInteract::SetUserActionInfo(const CharacterActionInfo& info) {
    if (!m_User) return;
    if (MayRelease() && (!m_User.HoldsButton() || info.jumpAction)) {
        Release();
        return PlayZephSpinConsoleSound(false);
    }
    if (StepsUp()) return;
    Hold();
    // IsCross keeps a state from step to step, so it is asked just while a pad is in use.
    const bool circles = Util::GlobalData().ControllerInUse() && !IsCross(info.AxisMove);
    circles ? UpdateJoystickInput(info.AxisMove) : UpdateKeyboardInput(info.AxisMove);
}

// A game pad's cross can't go round, and works like the keys. Only a cross is there at once.
bool RotateIndicatorInteract::IsCross(Vector2 stick) {
    // The step of the release still answers for the push that ends here, so that the same method
    // that drove the wheel also halts it.
    if (stick == Vector2::Zero) return std::exchange(m_Push, {}).isCross; // the keys are let go of
    // The first deflection decides: (0, 1) is a cross, while (0, 0.4) is a stick on its way out.
    if (m_Push.way == Vector2::Zero) m_Push = {stick, stick.Length() == 1 && stick.x * stick.y == 0};
    // Once lost, the cross does not come back in this push. From (0, 1), a slip to (0.7, 0.7) is
    // 45 degrees and passes, but (1, 0) is 90 and makes it a stick.
    m_Push.isCross &= Angle(m_Push.way, stick) <= kStraight;
    return m_Push.isCross;
}

// His head nods with the grip: down when it is far from him.
void RotateIndicatorInteract::Hold() const {
    const Vector3 grip = m_Handle->Position();
    const float nod = 2 * (grip.x - m_Axis->Position().x);
    FollowHandle(MoveOffect);
    Grip(grip.y + (isRPos ? nod : -nod) - seeOffect, 0.4f);
}

// Turning

void RotateIndicatorInteract::UpdateKeyboardInput(Vector2 stick) {
    // Without _preInput OnStep does nothing, so the two ways never turn the wheel in the same
    // step.
    _preInput.reset();
    const bool wasShaken = Steady();
    // Up and down must be more than half of sideways: (1, 0.5) halts, (1, 0.6) drives. A stick at
    // rest halts here too.
    if (std::abs(stick.y) <= 0.5f * std::abs(stick.x)) return Halt();
    const float push = stick.y * Clock::StepTime();
    // Steady has just undone the last tremble. Shaking only when there was none makes the blocked
    // wheel jump 3 degrees off in one step and back in the next.
    if (!Drive(Sign(stick.y), int(RotateSpeed * push))) return Strain(!wasShaken);
    TurnWheel(m_Axis, RotateSpeed * push);
    TurnWheel(m_Axis2, RotateSpeed2 * push);
    for (const Ref<Transform>& wheel : m_Axiss)
        if (wheel) TurnWheel(wheel, wheel->LocalScale().z * push);
    PlayZephSpinConsoleSound(true);
    SendFsm(v);
}

void RotateIndicatorInteract::UpdateJoystickInput(Vector2 stick) {
    const bool isAtRest = stick.x == 0 && stick.y == 0;
    if (!_preInput) {
        // The first step only notes the grip's direction. The next one measures from there to the
        // stick, so the crank comes round to the stick instead of keeping its offset.
        if (!isAtRest) _preInput = -Vector2(m_Axis->Right()); // where the grip is
    } else if (isAtRest) {
        _preInput.reset();
        _targetAngle = 0;
        Halt();
    } else {
        // The limit keeps the crank from trailing by more than half a turn: with 170 degrees
        // pending, another 20 give 180.
        _targetAngle =
            std::clamp(_targetAngle + SignedAngle(*_preInput, stick), -kMostPendingTurn, kMostPendingTurn);
        _preInput = stick;
    }
}

// The wheel catches up with the game pad's stick, also after he has let go.
void RotateIndicatorInteract::OnStep() {
    if (!_preInput) return;
    if (_targetAngle == 0) return Halt();
    // Drive stores the direction in v, and the lines below rely on it. With -30 degrees pending, v
    // is 1; a turn of 0.06 rotates m_Axis by -0.06 and leaves -29.94.
    const bool moves = Drive(_targetAngle < 0 ? 1 : -1, int(_targetAngle));
    const float turn = moves ? std::abs(RotateSpeed) * Clock::StepTime() : 0;
    TurnWheel(m_Axis, -turn * v);
    TurnWheel(m_Axis2, turn * v);
    // Less than one step's turn is left, or the machine is blocked: what is pending is dropped,
    // lest the wheel swing to and fro about its goal. The machine hears its stop in the next step,
    // from the Halt above, unless the stick has moved on.
    if (!moves || std::abs(_targetAngle) <= turn) {
        _targetAngle = 0;
        return FallSilent();
    }
    _targetAngle += turn * v;
    // Small corrections start no sound. One that is already playing goes on through the last 5
    // degrees, until FallSilent.
    if (std::abs(_targetAngle) > kLeastAudibleTurn) PlayZephSpinConsoleSound(true);
    SendFsm(v);
}

// Those who hear of it

void RotateIndicatorInteract::Send(float cv, int aV) {
    v = cv;
    if (m_derrick) m_derrick->Change(cv, aV);
}

bool RotateIndicatorInteract::Drive(float direction, int strength) {
    // The machine has to hear the direction before it is asked whether it moves. Without a machine
    // the answer is false, and the wheel just trembles.
    Send(direction, strength);
    return m_derrick && m_derrick->IsRotate();
}

// What the wheel works is blocked: it trembles in his hands.
void RotateIndicatorInteract::Strain(bool shakes) {
    m_IsShaken = shakes;
    if (shakes) TurnWheel(m_Axis, -kTremble);
    FallSilent();
}

// True when it was shaken.
bool RotateIndicatorInteract::Steady() {
    if (m_IsShaken) TurnWheel(m_Axis, kTremble);
    return std::exchange(m_IsShaken, false);
}

void RotateIndicatorInteract::Halt() {
    Send(0, 0);
    FallSilent();
}

void RotateIndicatorInteract::FallSilent() {
    SendFsm(0);
    PlayZephSpinConsoleSound(false);
}

void RotateIndicatorInteract::SendFsm(float value) {
    const int direction = (value > 0) - (value < 0);
    // SendState is empty at first, so the first call sends even a stop. After that a direction is
    // sent only when it differs from the last.
    if (std::exchange(SendState, direction) == direction) return;
    (direction > 0 ? RSend : direction < 0 ? LSend : StopSend).Send_Fsm();
}

void RotateIndicatorInteract::PlayZephSpinConsoleSound(bool on) {
    if (std::exchange(isSpinConsoleSound, on) != on)
        Util::AudioTool::Instance().PostSound(Object(), Util::CharacterAudioType::zephSpinConsole, on);
}

} // namespace game
