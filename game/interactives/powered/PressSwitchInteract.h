#pragma once

#include "game/foundation/IRestoreBase.h"
#include "game/foundation/callbacks/SendEvent.h"
#include "game/interactives/core/InteractiveItem.h"

namespace engine {
class Animator;
}

namespace game {

// A floor plate. While enough weight lies on it, its targets are on.
class PressSwitchInteract final : public InteractiveItem, public IRestoreBase {
    COMPONENT(PressSwitchInteract, InteractiveItem)
public:
    enum class State { Null, DownStr, Down, DownEnd, Over, UpStr, Up, UpEnd }; // Null is up, Over is down

    using InteractiveItem::CanInteract;
    bool CanInteract(const Ref<Interact>&, const CharacterActionInfo&) override { return false; }
    void StartTrigger(InteractiveType contact, Sender sender) override;
    void RestoreToSavedStatus(int step) override; // down, until somebody has been on it

    bool IsPressed() const { return state == State::Over; }

protected:
    void OnFrame() override;

private:
    State Advance();
    bool HasWaited(float seconds);
    void OnIsOper();
    void Show(bool isDown);
    void Tell() const;
    void OperAudio(bool pressed);

    Util::SendEvent send;
    PressLv Need = PressLv::Lv0;
    Ref<Transform> Bearing; // the plate that moves
    Ref<Animator> animator;
    std::string _startAnimStateName = "Start", _endAnimStateName = "End";
    float inCd = 0.3f;         // s that the weight must stay
    float activeDelayTime = 0; // s from a move of the plate to the message
    float outCd = 1.5f;        // s of rest after it has come up
    float m_StayTime = 0;      // s that it stays down without them, for who only jumps

    std::vector<Ref<CharacterController>> abilities; // those on it
    bool isOper = false;                             // they were heavy enough when the last one came or went
    State state = State::Null;
    float ct = 0; // s in this state
    bool isOperAudio = false;
};

} // namespace game
