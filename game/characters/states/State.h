#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/characters/ModelClueInfo.h"

namespace game {

class AnimationTransferEvents;
enum class InteractiveType;
enum class StateType;

// One thing that a character does. It is a component below the StateRoot, and names its type to this base:
//
//     JumpState() : State(StateType::Jump) {}
//
// Fields keep their values between visits: StartState sets what it needs.
class State : public ModelClueInfo {
    COMPONENT(State, ModelClueInfo)
public:
    explicit State(StateType type = {}, float duration = 0) // Idle
        : stateType(type), stateDuration(duration) {}

    StateType stateType;
    float stateDuration;     // s, for states that time themselves
    bool UpdataWait = false; // a delayed switch is pending: no StateUpdate until the next visit

    virtual void StartState() {}
    virtual void Reason(float) {}      // first in each step: only decides what comes next
    virtual void StateUpdate(float) {} // then, on whichever state is current by now
    virtual void EndState() {}
    virtual bool IsUseSkill(SkillType) const { return false; }           // this skill may fire meanwhile
    virtual std::optional<InteractiveType> Offers() const { return {}; } // the interact button's; else none
    virtual bool GivesWayTo(StateType) const { return true; }            // false refuses the switch

    // Called by the manager.
    void Starts();
    void Ends();
    void Updata(float dt) override;

    bool IsCurrent() const { return m_IsCurrent; } // ask after a call that may have switched
    Ref<State> CurState() const;
    bool IsFacingRight() const;

    void SwitchState(StateType type) const;
    // After so many seconds, also when the state was left meanwhile; but it never ends a death.
    void SwitchState(float time, StateType type);

protected:
    // These end with this visit of the state, just before EndState.
    void After(float seconds, Callback<void()> call); // scaled time
    void OnAnimationEvent(const Ref<AnimationTransferEvents>& relay, const std::string& name,
                          Callback<void()> call); // nothing without a relay
    void OnChainCollision(Callback<void()> call); // the body hits a link that can be held
    void AtEnd(Callback<void()> undo);            // for anything else; the newest is undone first

    float _takeTime = 0; // s; those who time themselves reset and count it

private:
    bool m_IsCurrent = false;
    int m_Visit = 0;
    std::vector<Callback<void()>> m_Undo;
};

// For characters that need a default state and nothing else.
class IdleState : public State {
    COMPONENT(IdleState, State)
};

class EnergyCubeIdleState final : public IdleState {
    COMPONENT(EnergyCubeIdleState, IdleState)
};

} // namespace game
