/*
 * Sends on and off messages when a switch is used or something crosses a trigger, or switches
 * listed objects directly through SetEachActive. Each use of a switch goes through Flip, which
 * checks the cooldown, turns the state over and sends it. The area triggers differ in what they
 * remember: pending sends, the colliders inside, or nothing. Resets and restores send as well, so
 * that the targets follow the sender's state.
 */
#include "game/interactives/areas/EventTriggers.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/message/Messages.h"
#include "engine/physics/Collider.h"
#include "engine/type/Fields.h"
#include "game/characters/CharacterController.h"
#include "game/foundation/debugging/debug.h"
#include "game/foundation/time/TimedMoves.h"
#include "game/interactives/areas/EventRelays.h"

namespace game {

// InteractiveOjbEventTrigger

COMPONENT_FIELDS(InteractiveOjbEventTrigger) {
    FIELD(send, "send");
    FIELD(isOneTime, "isOneTime");
    FIELD(triggerState, "triggerState");
    FIELD(SendEventWhenRestore, "SendEventWhenRestore");
    FIELD(lockJump, "lockJump");
    FIELD(hasCd, "hasCd");
    FIELD(cd, "cd");
    CALL(SendText);
}

void InteractiveOjbEventTrigger::OnCreated() {
    InteractiveComponent::OnCreated();
    // Without hasCd the handle stays null, which the other methods take as no cooldown.
    if (hasCd) _cd = Timer::AddClocks(cd, 0);
}

void InteractiveOjbEventTrigger::OnDestroyed() {
    // The clock was added to Timer without an owner, so it has to be removed by hand.
    if (_cd) _cd->Destroy();
}

void InteractiveOjbEventTrigger::StartInteract(InteractiveType request, Sender sender) {
    // Flip does its work inside the condition: another request never reaches it, and a refused
    // flip locks no jump.
    if (request != InteractiveType::Activate || !Flip("StartInteract send: ")) return;
    if (lockJump && sender) sender->Lock(Locked::Jump, true);
}

bool InteractiveOjbEventTrigger::Flip(const char* logText) {
    // A refusal changes and sends nothing.
    if (_cd && !_cd->isok) return false;
    // Turned over before sending, so targets get the new state: the first use from false sends
    // true, the next one false.
    triggerState = !triggerState;
    if (_cd) _cd->Reset();
    debug::log(logText, triggerState);
    send.Send_ACTIVATE(triggerState);
    _state = InteractiveObjState::Finished;
    return true;
}

// Sends false even if the switch was off already, which brings stray targets back in line.
// isOneTime is kept, so a spent switch can be used once more.
void InteractiveOjbEventTrigger::ResetState() {
    triggerState = false;
    _state = InteractiveObjState::Null;
    send.Send_ACTIVATE(false);
}

void InteractiveOjbEventTrigger::RestoreToSavedStatus(int) {
    // A switch that can be used again has no final state to return to, so it is left alone.
    if (!isOneTime) return;
    triggerState = true;
    if (SendEventWhenRestore) send.Send_ACTIVATE(true);
    _state = InteractiveObjState::Finished;
}

COMPONENT_FIELDS(ManualInteractiveTrigger) { FIELD(_isActive, "_isActive"); }

void ManualInteractiveTrigger::OnCreated() {
    // The base creates the cooldown clock; without this call there would be none.
    InteractiveOjbEventTrigger::OnCreated();
    Messages::AddTo(*this, "MSG_ACTIVATE", Bind<&ManualInteractiveTrigger::ActiveHandle>(*this));
}

// ObjEventTrigger

COMPONENT_FIELDS(ObjEventTrigger) {
    FIELD(send, "send");
    FIELD(triggerState, "triggerState");
    FIELD(startDelay, "startDelay");
}

void ObjEventTrigger::EnterTriggerAct(Collider&) {
    if (startDelay <= 0) return;
    // A count of 1 means that only this list still holds the handle and the timer has let go of
    // it. Without this the list would grow with each entry.
    std::erase_if(m_Pending,
                  [](const Timer::ProcHandle& call) { return call.use_count() == 1; }); // were made
    // The state is read when the call is made, not on entry. Two entries that get here at 0 s and
    // 1 s with a delay of 2 send at 2 s and 3 s.
    m_Pending.push_back(Timer::Adds(*this, startDelay, [this] { send.Send_ACTIVATE(triggerState); }));
}

void ObjEventTrigger::ResetState() {
    SimpleTriggerBase::ResetState();
    // A send still waiting would otherwise arrive after the opposite below and undo the reset.
    for (const Timer::ProcHandle& pending : std::exchange(m_Pending, {})) Timer::Instance().Remove(pending);
    send.Send_ACTIVATE(!triggerState);
    // So that who stands inside comes in anew.
    Object().SetActive(false);
    Util::ExtendTool::NextFrameAction({*this, [this] { Object().SetActive(true); }});
}

void ObjEventTrigger::RestoreToSavedStatus(int) {
    if (TriggerOnce) send.Send_ACTIVATE(!triggerState);
}

// EnterObjEventTrigger

COMPONENT_FIELDS(EnterObjEventTrigger) {
    FIELD(send, "send");
    FIELD(sendInactiveMsg, "sendInactiveMsg");
    FIELD(enterMgs, "enterMgs");
    FIELD(TriggerOnce, "TriggerOnce");
}

bool EnterObjEventTrigger::IsOccupied() {
    // A collider destroyed inside leaves an empty reference behind, which would keep the area
    // occupied for good.
    std::erase_if(_colliders, [](const Ref<Collider>& collider) { return !collider; });
    return !_colliders.empty();
}

void EnterObjEventTrigger::Trigger(bool value) {
    Log::Note("Triggered");
    _hasTriggered = true;
    send.Send_ACTIVATE(value);
}

void EnterObjEventTrigger::OnTriggerEnter(Collider& other) {
    const std::string& tag = other.Object().Tag();
    const bool counts = tag == "Player" || tag == "Power" || tag == "Player_Vehicle";
    // Each collider is listed once. If the player comes in, then a cube, and the player leaves,
    // only his entry sends; the opposite waits for the cube to go.
    if (counts && std::ranges::count(_colliders, Ref<Collider>(other)) == 0) _colliders.push_back(other);
    if (IsOccupied() && !_hasTriggered) Trigger(enterMgs);
}

void EnterObjEventTrigger::OnTriggerExit(Collider& other) {
    // Keeps things that were never counted from sending the opposite when they leave an empty
    // area.
    if (_colliders.empty()) return;
    std::erase(_colliders, Ref<Collider>(other));
    if (IsOccupied()) return;
    // With TriggerOnce the flag stays up until a reset, so later entries send nothing. Emptying
    // the area still sends the opposite.
    if (!TriggerOnce) {
        Log::Note("Triggered false");
        _hasTriggered = false;
    }
    if (sendInactiveMsg) send.Send_ACTIVATE(!enterMgs);
}

void EnterObjEventTrigger::ResetState() {
    _hasTriggered = false;
    // Whoever already stands inside causes no new entry, so he is counted here.
    if (IsOccupied()) Trigger(true);
}

// ActivateObjTrigger, ObjectActivator

COMPONENT_FIELDS(ActivateObjTrigger) {
    FIELD(Objs, "Objs");
    FIELD(EnterActive, "EnterActive");
}

// With the default EnterActive of false, entry hides the objects and leaving shows them.
void ActivateObjTrigger::EnterTriggerAct(Collider&) { SetEachActive(Objs, EnterActive); }
void ActivateObjTrigger::ExitTriggerAct(Collider&) { SetEachActive(Objs, !EnterActive); }

COMPONENT_FIELDS(ObjectActivator) {
    FIELD(initInactivate, "initInactivate");
    FIELD(activatorTag, "activatorTag");
    FIELD(deactivateOnExit, "deactivateOnExit");
    FIELD(objects, "objects");
}

void ObjectActivator::OnStart() {
    if (initInactivate) SetEachActive(objects, false);
}

void ObjectActivator::OnTriggerEnter(Collider& other) {
    if (other.Object().Tag() == activatorTag) SetEachActive(objects, true);
}

void ObjectActivator::OnTriggerExit(Collider& other) {
    // Nothing is counted: the first tagged collider to leave switches the objects off. Without
    // deactivateOnExit they stay on.
    if (deactivateOnExit && other.Object().Tag() == activatorTag) SetEachActive(objects, false);
}

} // namespace game
