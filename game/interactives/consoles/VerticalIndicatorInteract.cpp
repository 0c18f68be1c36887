/*
 * Turns a held lever's vertical input into floor counts for the objects behind send. Taking hold
 * announces activation and fetches the floor test. Each accepted stroke then swings the handle,
 * sends 1 or -1 on arrival and swings back. Letting go sends 0 and a deactivation. The tweens
 * share one handle, so HandleOffOver kills them together before it puts the handle at rest.
 */
#include "game/interactives/consoles/VerticalIndicatorInteract.h"

#include "engine/message/Messages.h"
#include "engine/type/Fields.h"
#include "game/foundation/debugging/debug.h"

namespace game {

constexpr float kStrokeTime = 0.2f; // s, each way

COMPONENT_FIELDS(VerticalIndicatorInteract) {
    FIELD(send, "send");
    FIELD(m_Activatelight, "m_Activatelight");
    FIELD(m_NoActivatelight, "m_NoActivatelight");
    FIELD(cd, "cd");
}

void VerticalIndicatorInteract::InitModule(CharacterController& character) {
    // The flag must be up before the base call, because InteractiveItem::InitModule reads it once
    // to decide whether to listen for "MSG_ACTIVATE".
    isActivateEvent = true;
    HeldConsole::InitModule(character);
}

void VerticalIndicatorInteract::OnStart() {
    OnEventActivate(isActivate);
    tc.Start(cd);
    AskElevator();
}

void VerticalIndicatorInteract::AskElevator() {
    // A living answer is kept and not asked for again. With no target, or no reply, the test stays
    // empty.
    if (IsDrag.IsAlive() || send.ExecuteObj.empty() || !send.ExecuteObj[0]) return;
    IsDrag = Messages::AskOne<FloorTest>(send.ExecuteObj[0], "MSG_IS_DRAG").value_or(FloorTest());
}

void VerticalIndicatorInteract::OnEventActivate(bool isACTIVATE) {
    isActivate = isACTIVATE;
    ShowLamp(isActivate, m_Activatelight, m_NoActivatelight);
}

void VerticalIndicatorInteract::ResetState() {
    HeldConsole::ResetState();
    OnEventActivate(false);
    HandleOffOver();
}

void VerticalIndicatorInteract::StartTrigger(InteractiveType contact, Sender sender) {
    HeldConsole::StartTrigger(contact, sender);
    if (contact == InteractiveType::TriggerEnd) HandleOffOver();
}

void VerticalIndicatorInteract::TakeHold() {
    HeldConsole::TakeHold();
    HandleOffOver();
    AskElevator(); // it may have started after this lever
    send.Send_ACTIVATE(true);
}

void VerticalIndicatorInteract::LetGo() {
    HeldConsole::LetGo();
    // The zero count goes out before the target is told to deactivate.
    Send({});
    send.Send_ACTIVATE(false);
    HandleOffOver();
}

void VerticalIndicatorInteract::SetUserActionInfo(const CharacterActionInfo& info) {
    if (!m_User) return;
    if (MayRelease() && (m_User.HasLetGoOfButton() || info.jumpAction || info.left || info.right)) {
        Release();
        // Start this move after Release: HandleOffOver, which LetGo runs, kills move1 too.
        MoveHandle(move1, 0).OnEnd({*this, [this] { Send({}); }});
        return;
    }
    if (StepsUp()) return;
    KeepToStandPoint();
    // The grip is level with the axis at rest and 0.2 below it at either end of a stroke, where
    // the local height is 1 or -1.
    Grip(m_Axis->Position().y - 0.2f * std::abs(m_Handle->LocalPosition().y), 0.5f);
    Stroke(Vector2(0, info.AxisMove.y).Normalised().y);
}

void VerticalIndicatorInteract::Stroke(float direction) {
    if (direction == 0 || !tc.IsOver() || (IsDrag.IsAlive() && !IsDrag(Sign(direction)))) return;
    // The cooldown counts from the start of the stroke. With the default cd of 1, the swing out
    // and back takes 0.4 s, which leaves 0.6 s of rest.
    tc.Start(cd);
    const auto arrive = [this, floors = Sign(direction)] {
        Send({0, floors});
        MoveHandle(move3, 0);
    };
    MoveHandle(move2, Sign(direction)).OnEnd({*this, arrive});
}

void VerticalIndicatorInteract::Send(Vector2 cv) {
    debug::log("拉杆", cv);
    send.Send_ACTIVATE_MULTI(int(cv.y));
}

Tween VerticalIndicatorInteract::MoveHandle(Tween& move, float height) {
    move.Kill();
    return move = Tween::MoveLocal(*m_Handle, {0, height, 0}, kStrokeTime).InStep();
}

void VerticalIndicatorInteract::HandleOffOver() {
    for (const Tween& move : {move1, move2, move3}) move.Kill();
    m_Handle->SetLocalPosition({});
}

} // namespace game
