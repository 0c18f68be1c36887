/*
 * Runs a weight-operated plate as a chain of states. Contacts keep the list of those on it and
 * renew isOper; OnFrame asks Advance for the next state once a frame and sets ct back to 0 at each
 * change, so the waits share one clock. Tell sends isOper as it stands at that moment, after the
 * plate has moved.
 */
#include "game/interactives/powered/PressSwitchInteract.h"

#include "engine/animation/Animator.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/frame/audio/AudioTool.h"

namespace game {

constexpr float kPlateTravel = 0.2f;

COMPONENT_FIELDS(PressSwitchInteract) {
    FIELD(send, "send");
    FIELD(Need, "Need");
    FIELD(Bearing, "Bearing");
    FIELD(animator, "animator");
    FIELD(activeDelayTime, "activeDelayTime");
    FIELD(_startAnimStateName, "_startAnimStateName");
    FIELD(_endAnimStateName, "_endAnimStateName");
    FIELD(outCd, "outCd");
    FIELD(inCd, "inCd");
    FIELD(m_StayTime, "StayTime");
}

void PressSwitchInteract::StartTrigger(InteractiveType contact, Sender sender) {
    if (contact != InteractiveType::TriggerStr && contact != InteractiveType::TriggerEnd) return;
    // Taken out first, so a second entry without an exit does not count a character twice.
    std::erase(abilities, sender);
    if (sender && contact == InteractiveType::TriggerStr) abilities.push_back(sender);
    OnIsOper();
}

void PressSwitchInteract::OnIsOper() {
    int weight = 0;
    for (const Ref<CharacterController>& load : abilities) weight += load ? int(load->pressLv) : 0;
    isOper = weight >= int(Need);
}

void PressSwitchInteract::RestoreToSavedStatus(int) {
    state = State::Over;
    isOper = true;
    Show(true);
    send.Send_RESTORE(); // heard by scripts only
    Tell();
}

void PressSwitchInteract::OnFrame() {
    if (std::erase(abilities, nullptr) > 0) OnIsOper(); // who is destroyed on it does not leave
    if (const State next = Advance(); next != state) {
        state = next;
        ct = 0;
    }
}

PressSwitchInteract::State PressSwitchInteract::Advance() {
    switch (state) {
        case State::Null:
            // Lifting the weight for a moment starts the wait over: 0.2 s on, a frame off and 0.2
            // s on do not reach 0.3.
            if (!isOper) ct = 0;
            return isOper && HasWaited(inCd) ? State::DownStr : state;
        case State::DownStr:
            if (animator) OperAudio(true);
            Show(true);
            return State::Down;
        case State::Down:
            if (isOper) return HasWaited(activeDelayTime) ? State::DownEnd : state;
            // If the weight goes during the delay, the plate comes up without a message, since its
            // targets were not yet told that it was on.
            Show(false);
            return State::UpEnd;
        case State::DownEnd:
            Tell();
            return State::Over;
        case State::Over:
            if (isOper) ct = 0;
            return !isOper && HasWaited(m_StayTime) ? State::UpStr : state;
        case State::UpStr:
            OperAudio(false);
            Show(false);
            return State::Up;
        case State::Up:
            if (!HasWaited(activeDelayTime)) return state;
            Tell();
            return State::UpEnd;
        case State::UpEnd:
            return HasWaited(outCd) ? State::Null : state;
    }
    return state;
}

// Adds a frame's time at each call, so a state may call it once a frame at the most. The limit
// itself is not enough: with frames of 0.5 s, an outCd of 1.5 passes on the fourth.
bool PressSwitchInteract::HasWaited(float seconds) { return (ct += Clock::FrameTime()) > seconds; }

void PressSwitchInteract::Show(bool isDown) {
    // Sets a fixed local position and not an offset, so the plate's raised place has to be its
    // parent's origin.
    if (Bearing) Bearing->SetLocalPosition({0, isDown ? -kPlateTravel : 0});
    if (animator) animator->Play(isDown ? _startAnimStateName : _endAnimStateName);
}

void PressSwitchInteract::Tell() const {
    send.Send_SWITCH(isOper);
    send.Send_ACTIVATE(isOper);
}

void PressSwitchInteract::OperAudio(bool pressed) {
    using enum Util::ObjectAudioType;
    if (std::exchange(isOperAudio, pressed) != pressed)
        Util::AudioTool::Instance().PostSound(Object(), pressed ? exFloorPower : exFloorButtonUp);
}

} // namespace game
