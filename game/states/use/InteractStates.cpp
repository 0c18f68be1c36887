/*
 * Carries out the use of an object: it hears Activate at the start, the character's input on each
 * step and NoActivate at the end. Both states first look for a current object and go back to Idle
 * without one. They then keep their own reference, because the character's current object can
 * change during the use while the end must reach the one that began it. A general use ends by
 * distance or by the object's answer; a crank can be swapped for another on the way.
 */
#include "game/states/use/InteractStates.h"

#include "engine/type/Fields.h"
#include "game/characters/interact/Interact.h"
#include "game/characters/model/AnimaStateId.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/foundation/debugging/debug.h"
#include "game/frame/audio/AudioTool.h"
#include "game/interactives/consoles/ConsoleUser.h"

namespace game {

// Compared with the change since the start, nearer or farther: from 0.5 at the start, 1.6 is still
// in use and 1.8 is not.
constexpr float kMostDriftInUse = 1.2f;
constexpr Locked kStandingLocks = Locked::Rotate | Locked::Move;

COMPONENT_FIELDS(InteractState) {}
COMPONENT_FIELDS(RotateSwitchState) {}

void FailOnStart(const State& state) {
    debug::log("fail on start");
    state.SwitchState(StateType::Idle);
}

void ObjectUse::Begin(const State& user) {
    // Kept before Activate is sent, so that End finds the object even if that call already ends
    // the state.
    m_Used = user.Interaction().curInteractObj;
    m_LeastTime.Start(user.stateDuration);
    m_Used->StartInteract(InteractiveType::Activate, user.m_Character);
}

void ObjectUse::End(const State& user) {
    // Empty when the start failed, and then nobody hears an end. Clearing it before the call means
    // that a second End cannot send NoActivate twice.
    if (const Ref<IInteractive> used = std::exchange(m_Used, nullptr))
        used->StartInteract(InteractiveType::NoActivate, user.m_Character);
    user.Interaction().curInteractObj = nullptr;
}

// Needs a used object, which StateUpdate checks first. Canceled waits for the least time just as
// Finished does.
bool ObjectUse::IsDone() const {
    const InteractiveObjState answer = m_Used->GetInteractiveObjState();
    return (answer == InteractiveObjState::Canceled || answer == InteractiveObjState::Finished) &&
           IsLongEnough();
}

// Any object

void InteractState::StartState() {
    if (!Interaction().UpdateCurrentInteractObj()) return FailOnStart(*this);
    IInteractive& object = *Interaction().curInteractObj;
    if (object.PlayDefaultAnima()) {
        Util::AudioTool::Instance().PostSound(Character().Object(),
                                              Util::CharacterAudioType::zephButtonInteract);
        Show(Character().isInjured ? AnimaStateId::InjuredInteract : AnimaStateId::Interact);
    }
    // Measured before the object hears Activate, so any shift that it gives the character counts
    // as drift.
    InitDis = DistanceTo(object);
    m_Use.Begin(*this);
}

void InteractState::StateUpdate(float) {
    const Ref<IInteractive> object = m_Use.Used();
    if (!object || !Interaction().curInteractObj) {
        debug::log("交互null!");
        return Leave();
    }
    if (std::abs(DistanceTo(*object) - InitDis) > kMostDriftInUse) {
        debug::log("超出交互距离!");
        return Leave();
    }
    object->SetUserActionInfo(Actions());
    // The object may have ended this state in answer to the input; a Leave after that would
    // override its choice.
    if (!IsCurrent()) return;
    // Coerce ends the use at once, without the least time, but only in a state that allows it.
    const bool isCoerced = CanBeCoerced() && object->GetInteractiveObjState() == InteractiveObjState::Coerce;
    if (isCoerced || m_Use.IsDone()) Leave();
}

float InteractState::DistanceTo(IInteractive& object) const {
    return DriftMeasure(Vector2(object.InteractPos(Interaction(), m_Character) - Character().Position()));
}

void InteractState::Leave() const {
    SwitchState(HasSomethingInReach() ? StateType::PrepareInteract : StateType::Idle);
}

// A crank

void RotateSwitchState::StartState() {
    if (!Interaction().UpdateCurrentInteractObj()) return FailOnStart(*this);
    inter = Interaction().curInteractObj;
    Show(AnimaStateId::Idle);
    Lock(kStandingLocks);
    Motor().ResetVelocity();
    inter->StartInteract(InteractiveType::Activate, m_Character);
}

void RotateSwitchState::StateUpdate(float) {
    if (Actions().jumpPressed) return SwitchState(JumpAtThisGravity());
    // A new crank is looked for only when this one no longer turns, so a nearer one does not
    // interrupt the turning.
    if (!CanTurn(inter)) {
        Interaction().UpdateCurrentInteractObj();
        const Ref<IInteractive> next = Interaction().curInteractObj;
        if (!MayChangeTo(next)) return SwitchState(StateType::Idle);
        // The search may return the same crank, which must not be ended and begun again.
        if (next != inter) ChangeTo(next);
    }
    inter->SetUserActionInfo(Actions());
}

void RotateSwitchState::ChangeTo(const Ref<IInteractive>& next) {
    // The old crank is let go before the new one begins, so the character never holds two.
    if (inter) inter->StartInteract(InteractiveType::NoActivate, m_Character);
    inter = next;
    inter->StartInteract(InteractiveType::Activate, m_Character);
}

void RotateSwitchState::EndState() {
    Unlock(kStandingLocks);
    Motor().ResetVelocity();
    // After a failed start there is no crank here, and no NoActivate is sent.
    if (const Ref<IInteractive> crank = std::exchange(inter, nullptr))
        crank->StartInteract(InteractiveType::NoActivate, m_Character);
    ConsoleUser(m_Character).Relax();
}

bool RotateSwitchState::CanTurn(const Ref<IInteractive>& crank) const {
    return crank && crank->CanInteract(InteractiveType::Rotate, m_Character);
}

} // namespace game
