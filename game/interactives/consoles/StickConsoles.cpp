/*
 * Passes the stick to a Derrick and shows it on the handle with tweens. In SetUserActionInfo a
 * deflected stick is sent and then tilts the handle; a stick at rest centres it, and the machine
 * hears zero once the handle is near the pivot. m_NewHandle, made in InitModule, marks the goal of
 * each move, so InitModule has to run before the handle is moved. StickIndicatorInteract replaces
 * just the tilt, the centring and the test for sideways.
 */
#include "game/interactives/consoles/StickConsoles.h"

#include "engine/object/SceneObject.h"
#include "engine/type/Enum.h"
#include "engine/type/Fields.h"
#include "game/mechanisms/derricks/Derrick.h"

ENUM_NAMES(game::Ways, 0, 15);

namespace game {

constexpr float kTiltTime = 0.2f, kCentringTime = 0.1f; // s
constexpr float kHandleAtRest = 0.1f;                   // its squared distance from the pivot
constexpr float kSidewaysPlay = 0.3f;                   // of the stick, up and down

COMPONENT_FIELDS(CrossIndicatorInteract) {
    FIELD(m_derrick, "m_derrick");
    FIELD(ActivateDot, "ActivateDot");
    FIELD(NoActivateDot, "NoActivateDot");
    FIELD(cd, "cd");
    FIELD(OffectPos, "OffectPos");
    FIELD(m_Ways, "Ways");
}
COMPONENT_FIELDS(StickIndicatorInteract) { FIELD(axisScale, "axisScale"); }

void CrossIndicatorInteract::InitModule(CharacterController& character) {
    isActivateEvent = true;
    HeldConsole::InitModule(character);
    m_NewHandle = SceneObject::Create("NewHandle", &m_Axis->Object()).GetTransform();
}

void CrossIndicatorInteract::OnStart() {
    if (!m_derrick) m_derrick = GetAbove<Derrick>();
    OnEventActivate(isActivate);
    tc.Start(cd);
}

void CrossIndicatorInteract::OnEventActivate(bool isACTIVATE) {
    isActivate = isACTIVATE;
    ShowLamp(isActivate, ActivateDot, NoActivateDot);
}

void CrossIndicatorInteract::ResetState() {
    HeldConsole::ResetState();
    OnEventActivate(false);
}

void CrossIndicatorInteract::LetGo() {
    HeldConsole::LetGo();
    Send({});
    MoveOver();
}

void CrossIndicatorInteract::SetUserActionInfo(const CharacterActionInfo& info) {
    if (!m_User) return;
    if (MayRelease() && (m_User.HasLetGoOfButton() || info.jumpAction)) {
        Release();
        // This comes after Release because MoveOver, which LetGo calls, kills move1. The second
        // zero at the end gives the machine the handle's final place as well.
        MoveHandle(move1, {}, kTiltTime).OnEnd({*this, [this] { Send({}); }});
        return;
    }
    if (StepsUp()) return;
    Hold(info.AxisMove);
    if (info.AxisMove.x != 0 || info.AxisMove.y != 0) {
        // Send goes first, since Tilt asks the machine whether it moves.
        Send(info.AxisMove);
        return Tilt(info.AxisMove);
    }
    Centre();
    // The limit is about 0.32 from the pivot. A handle tilted by 1 has to come most of the way
    // back first, while one that leans 0.3 has a square of 0.09 and passes at once.
    if (m_Handle->LocalPosition().LengthSquared() < kHandleAtRest) Send({});
}

void CrossIndicatorInteract::Hold(Vector2 stick) const {
    const bool isSideways = IsSideways(stick);
    isSideways ? FollowHandle(OffectPos) : KeepToStandPoint();
    const Vector3 lean = m_Handle->LocalPosition();
    // The further the handle leans, the lower the height passed on: a lean of 0.3 takes off 0.06.
    Grip(m_Axis->Position().y - 0.2f * std::abs(isSideways ? lean.x : lean.y), 0.5f);
}

void CrossIndicatorInteract::Send(Vector2 cv) {
    v = cv;
    if (!m_derrick) return;
    m_derrick->Change(cv.x, cv.y);
    m_derrick->ChangeIKPos(m_Handle->LocalPosition().x, m_Handle->LocalPosition().y);
}

// The handle

bool CrossIndicatorInteract::IsSideways(Vector2 stick) const {
    return stick.x != 0 && std::abs(stick.y) < kSidewaysPlay;
}

void CrossIndicatorInteract::Tilt(Vector2 stick) {
    if (!m_derrick || !m_derrick->IsRotate() || !tc.IsOver()) return;
    tc.Start(cd);
    const float across = std::abs(stick.x), along = std::abs(stick.y);
    // The stronger direction wins: (0.8, 0.3) tilts to (1, 0). On an exact diagonal both are 0,
    // and the handle goes to the middle.
    const Vector2 to(across > along ? Sign(stick.x) : 0, along > across ? Sign(stick.y) : 0);
    MoveHandle(move2, to, kTiltTime).InStep();
}

void CrossIndicatorInteract::MoveOver() {
    move1.Kill();
    move2.Kill();
    MoveHandle(move3, {}, kCentringTime);
}

// In its parent's space, so that it stays on a console that rides.
Tween CrossIndicatorInteract::MoveHandle(Tween& move, Vector2 to, float seconds) {
    m_NewHandle->SetLocalPosition(Vector3(to, 0));
    // An earlier move in the same slot would pull the handle towards its old goal. The other slots
    // are left running.
    move.Kill();
    return move = Tween::MoveLocal(*m_Handle, m_Handle->Parent()->ToLocal(m_NewHandle->Position()), seconds);
}

void StickIndicatorInteract::Centre() { MoveHandle(move3, {}, kTiltTime); }
// Normalised, a half pushed stick leans the handle as far as a full one: (0.5, 0) and (1, 0) both
// give (0.3, 0).
void StickIndicatorInteract::Tilt(Vector2 stick) {
    MoveHandle(move2, stick.Normalised() * axisScale, kTiltTime);
}

} // namespace game
