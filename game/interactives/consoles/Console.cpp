/*
 * Runs the use of things that a character holds on to. StartInteract puts the sender into m_User
 * and calls TakeHold, and at the end calls LetGo before setting him free. HandleConsole first
 * notes on which side he stands, which then decides the stand point, the facing and the offset
 * from the handle. HeldConsole adds a finished state, a rest between uses and the steps that move
 * him into place.
 */
#include "game/interactives/consoles/Console.h"

#include <utility>

#include "engine/type/Fields.h"
#include "game/characters/model/AnimaStateId.h"
#include "game/foundation/time/Timer.h"

namespace game {

constexpr float kLeastHoldTime = 1;   // s before a release counts
constexpr float kConsoleRestTime = 1; // s after a release
constexpr float kOnStandPoint = 0.05f, kNearStandPoint = 0.1f;
// Glide multiplies these by the step time: in a step of 0.02 s he covers a tenth of the remaining
// way at 5, and three tenths at 15.
constexpr float kStepUpRate = 5, kFollowHandleRate = 15; // shares of the way a second

COMPONENT_FIELDS(Console) { CALL(ResetState); }

void Console::StartInteract(InteractiveType request, Sender sender) {
    if (request == InteractiveType::Activate && sender) {
        // A user who is still there is set free first, or his locks would be forgotten with the
        // old record.
        m_User.Leave();
        m_User = ConsoleUser(sender);
        TakeHold();
    } else if (request == InteractiveType::NoActivate && m_User) {
        LetGo();
        m_User.Leave();
    }
}

void Console::ResetState() { CancelLater(); }

Timer::ProcHandle Console::Later(float seconds, Callback<void()> call) {
    // Calls that are over leave expired handles behind; clearing them here keeps the list from
    // growing with each use.
    std::erase_if(m_Pending, [](const auto& pending) { return pending.expired(); });
    const Timer::ProcHandle pending = Timer::Adds(*this, seconds, std::move(call));
    m_Pending.push_back(pending);
    return pending;
}

void Console::CancelLater() {
    for (const auto& pending : std::exchange(m_Pending, {}))
        if (!pending.expired()) Timer::Instance().Remove(pending.lock());
}

void Console::ShowLamp(bool isOn, const Ref<Transform>& on, const Ref<Transform>& off) {
    if (on) on->Object().SetActive(isOn);
    if (off) off->Object().SetActive(!isOn);
}

// With a handle

COMPONENT_FIELDS(HandleConsole) {
    FIELD(m_Axis, "m_Axis");
    FIELD(m_Handle, "m_Handle");
    FIELD(m_RPos, "m_RPos");
    FIELD(m_LPos, "m_LPos");
}

Vector3 HandleConsole::InteractPos(const Ref<Interact>&, Sender sender) {
    if (sender) isRPos = StandsRight(*sender);
    return StandPoint();
}

bool HandleConsole::StandsRight(const CharacterController& character) const {
    return character.Position().x > GetTransform().Position().x;
}

void HandleConsole::StartInteract(InteractiveType request, Sender sender) {
    if (request != InteractiveType::Activate && request != InteractiveType::NoActivate) return;
    if (request == InteractiveType::Activate) {
        // Called for its side effect: it sets isRPos from where the sender stands now, before
        // TakeHold may ask for the stand point.
        InteractPos({}, sender);
        DelayRelease();
    }
    Console::StartInteract(request, sender);
    isActivateClick = true;
}

void HandleConsole::DelayRelease() { tcActionCd.Start(kLeastHoldTime); }

// Held

COMPONENT_FIELDS(HeldConsole) { FIELD(isActivate, "isActivate"); }

bool HeldConsole::CanInteract(const Ref<Interact>&, const CharacterActionInfo&) {
    return isActivate && m_Rest.IsOver();
}

void HeldConsole::StartTrigger(InteractiveType contact, Sender) {
    if (contact == InteractiveType::TriggerStr || contact == InteractiveType::TriggerEnd)
        _state = InteractiveObjState::Null;
}

void HeldConsole::ResetState() {
    HandleConsole::ResetState();
    // After a reset the console can be used at once, without waiting out the rest.
    m_Rest.Cancel();
}

void HeldConsole::TakeHold() {
    m_User.Lock(kHeld);
    m_User.Stop();
    _state = InteractiveObjState::Null; // or a second use would end as soon as the first has
    initMove = true;
}

// He may have followed the handle away from the stand point, so he is put back there before he is
// freed.
void HeldConsole::LetGo() { m_User.Teleport(StandPoint()); }

void HeldConsole::Release() {
    _state = InteractiveObjState::Finished;
    isActivateClick = false;
    m_Rest.Start(kConsoleRestTime);
}

bool HeldConsole::StepsUp() {
    // The exchange comes first, so the chance is used up even if he already stands close enough.
    // At 0.03 off nothing happens, at 0.08 he is put there at once, and at 0.5 he begins to glide.
    if (!std::exchange(initMove, false) || OffStandPoint() <= kOnStandPoint) return false;
    OffStandPoint() < kNearStandPoint ? m_User.Teleport(StandPoint()) : KeepToStandPoint();
    return true;
}

void HeldConsole::KeepToStandPoint() const {
    if (OffStandPoint() > kOnStandPoint) m_User.Glide(StandPoint(), kStepUpRate);
}

void HeldConsole::FollowHandle(float distance) const {
    Vector3 place = StandPoint();
    place.x = m_Handle->Position().x + (isRPos ? distance : -distance);
    m_User.Glide(place, kFollowHandleRate);
}

void HeldConsole::Grip(float lookHeight, float lookWeight) const {
    const Vector3 handle = m_Handle->Position();
    m_User.Face(!isRPos);
    m_User.LookAt({handle.x, lookHeight, handle.z}, lookWeight);
    m_User.Reach(handle);
    m_User.Show(AnimaStateId::Idel_Rs);
}

} // namespace game
