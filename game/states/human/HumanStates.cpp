// All that the human does. Her states show it through the one number "StateId".

#include "engine/base/Random.h"
#include "engine/type/Fields.h"
#include "game/characters/human/HumanPlayerController.h"
#include "game/characters/interact/IInteractive.h"
#include "game/characters/model/AnimaStateId.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/foundation/debugging/debug.h"
#include "game/vehicles/dize/DizeBodyParts.h"

namespace game {

// s
constexpr float kFirstFidget[] = {15, 25}, kNextFidget[] = {15, 20}, kFidgetTime = 1.8f;
constexpr float kSettingOffTime = 0.26f, kLandingOnTheRunTime = 0.5f;
constexpr float kHumanTakeOffTime = 0.5f, kHumanJumpClipTime = 1.5f;
constexpr float kSoftLandingTime = 0.66f, kHardLandingTime = 1.25f;

constexpr float kHardDrop = 6;

// What her states have in common: reading the keys, the state before and the slope. In the derived
// states Reason decides when to leave, while StateUpdate moves her and picks clips.
class HumanState : public State {
    COMPONENT(HumanState, State)
public:
    using State::State;
    // Overrides do not call this and reset the time themselves where they use it; the sitting
    // state relies on it as it is.
    void StartState() override { _takeTime = 0; }

protected:
    using Id = AnimaStateId;

    // These states work only on a HumanPlayerController, since the cast is used without a check.
    HumanPlayerController& Human() const { return *m_Character.As<HumanPlayerController>(); }
    bool IsSteered() const { return Actions().right || Actions().left; }
    bool CameFrom(StateType type) const { return States().UpState->stateType == type; }
    void GoOnOr(StateType otherwise) const { SwitchState(IsSteered() ? StateType::Move : otherwise); }

    // Slopes rise to the right.
    Id BySlope(Id flat, Id up, Id down) const {
        // The slope clips are for walking only: when she runs, or on level ground, the flat one is
        // taken.
        if (!Human().IsWalk || !Human().IsOnSlope) return flat;
        return Human().IsFaceRight() ? up : down;
    }
    void ShowIdle() const { Human().Show(BySlope(Id::Idle, Id::IdleOnSlope_Up, Id::IdleOnSlope_Down)); }
};
COMPONENT_FIELDS(HumanState) {}

// She stands until a key or a landing moves her on, and fidgets now and then while in walking
// mode. The first fidget comes after 15 to 25 s, later ones after 15 to 20 s.
class HumanIdleState final : public HumanState {
    COMPONENT(HumanIdleState, HumanState)
public:
    void StartState() override {
        ShowIdle();
        AwaitFidget(kFirstFidget);
    }
    void Reason(float) override {
        if (IsSteered()) return SetOff();
        // The exchange stores this frame's contact and returns the last one, so only a change from
        // air to ground counts as a landing. The flag outlives the state: coming back from
        // Grounding does not set it off again. It starts as false, so the first check on the
        // ground counts as a landing too.
        const bool wasGrounded = std::exchange(_isGroundedLastFrame, Human().IsGounded());
        if (!wasGrounded && Human().IsGounded()) SwitchState(StateType::Grounding);
    }
    void StateUpdate(float dt) override {
        if (footIKCtr) footIKCtr->isActive = Human().IsGounded();
        _waitedTime += dt;
        if (Human().IsWalk && _waitedTime >= _randomIdleWaitTime) return Fidget(dt);
        ShowIdle();
    }

private:
    void SetOff() const {
        // A key in the direction she faces sets her off at once. If she faces right and only left
        // is pressed, she is turned first and goes through TurnRound.
        if (Human().IsFaceRight() ? Actions().right : Actions().left) return SwitchState(StateType::Move);
        Human().Face(Actions().right);
        SwitchState(StateType::TurnRound);
    }
    void AwaitFidget(const float (&range)[2]) {
        _randomIdleWaitTime = Random::Float(range[0], range[1]);
        _waitedTime = _randomPlayedTime = 0;
        _isPlayingRandomAnimation = false;
    }
    void Fidget(float dt) {
        // The first call starts the clip, and later ones add up its time. _waitedTime stays above
        // its limit meanwhile, so StateUpdate keeps coming here until AwaitFidget resets it after
        // 1.8 s.
        if (!std::exchange(_isPlayingRandomAnimation, true)) return Human().Show(Id::Idle_1);
        _randomPlayedTime += dt;
        if (_randomPlayedTime < kFidgetTime) return;
        AwaitFidget(kNextFidget);
        debug::log("Random Idle Wait Time", _randomIdleWaitTime);
    }

    Ref<DizeFootIKCtr> footIKCtr;
    bool _isGroundedLastFrame = false, _isPlayingRandomAnimation = false;
    float _randomIdleWaitTime = 0, _waitedTime = 0, _randomPlayedTime = 0;
};
COMPONENT_FIELDS(HumanIdleState) { FIELD(footIKCtr, "footIKCtr"); }

// A walk begins with 0.26 s without speed, whereas a run moves from the first update. After a jump
// the landing clip is kept for 0.5 s before the gait replaces it.
class HumanMoveState final : public HumanState {
    COMPONENT(HumanMoveState, HumanState)
public:
    HumanMoveState() : HumanState(StateType::Move) {}

    void StartState() override {
        _takeTime = 0;
        _isJumpGrounding = CameFrom(StateType::Jump);
        const Id walking = BySlope(Id::StartWalk, Id::StartMoveOnSlope_Up, Id::StartMoveOnSlope_Down);
        Human().Show(_isJumpGrounding ? Id::JumpFrontGround : Human().IsWalk ? walking : Id::StartRun);
    }
    void Reason(float) override {
        if (IsSteered()) return;
        SwitchState(StateType::Idle);
        // Idle sets no speed of its own, so the last one from moving is taken away here.
        Human().SetVelocityX(0, false);
    }
    void StateUpdate(float dt) override {
        // With both keys down, right wins.
        if (IsSteered()) Human().Face(Actions().right);
        _takeTime += dt;
        const bool isUnderWay = _takeTime >= (_isJumpGrounding ? kLandingOnTheRunTime : kSettingOffTime);
        if (isUnderWay || !_isJumpGrounding) Human().Show(Gait(isUnderWay));
        // A walker gets her speed only when the opening clip is over, so her feet do not slide; a
        // runner gets it even during the landing clip.
        if (isUnderWay || !Human().IsWalk) Human().SetVelocityX(Human().IsWalk ? walkSpeed : runSpeed, true);
    }

private:
    Id Gait(bool isUnderWay) const {
        if (Human().IsWalk) return BySlope(Id::Walk, Id::MoveOnSlope_Up, Id::MoveOnSlope_Down);
        return isUnderWay ? Id::Run : Id::StartRun;
    }

    float walkSpeed = 1.6f, runSpeed = 4;
    bool _isJumpGrounding = false;
};
COMPONENT_FIELDS(HumanMoveState) {
    FIELD(walkSpeed, "walkSpeed");
    FIELD(runSpeed, "runSpeed");
}

// Idle has already faced her the new way, so this only waits out stateDuration and then moves on
// or stands, depending on the keys.
class HumanTurnRoundState final : public HumanState {
    COMPONENT(HumanTurnRoundState, HumanState)
public:
    HumanTurnRoundState() : HumanState(StateType::TurnRound) {}

    void StartState() override {
        _takeTime = 0;
        ShowIdle();
    }
    void Reason(float) override {
        if (_takeTime >= stateDuration) GoOnOr(StateType::Idle);
    }
    void StateUpdate(float dt) override { _takeTime += dt; }
};
COMPONENT_FIELDS(HumanTurnRoundState) {}

// No key leads here.
class HumanJumpState final : public HumanState {
    COMPONENT(HumanJumpState, HumanState)
public:
    HumanJumpState() : HumanState(StateType::Jump) {}

    void StartState() override {
        _takeTime = 0;
        Human().AddForce({0, JumpForce});
        Human().Show(CameFrom(StateType::Move) ? Id::JumpFront : Id::Jump);
    }
    void Reason(float) override {
        // Just after the push she may still touch the ground, so contact counts only from 0.5 s
        // on; otherwise the jump could end as it begins.
        if (_takeTime >= kHumanTakeOffTime && Human().IsGounded()) GoOnOr(StateType::Grounding);
    }
    void StateUpdate(float dt) override {
        _takeTime += dt;
        if (_takeTime >= kHumanJumpClipTime) Human().Show(Id::Idle);
    }

private:
    float JumpForce = 50;
};
COMPONENT_FIELDS(HumanJumpState) { FIELD(JumpForce, "JumpForce"); }

// The height of the fall picks one of two landings. The keys are read only when it is over, so she
// cannot cut it short.
class HumanGroundingState final : public HumanState {
    COMPONENT(HumanGroundingState, HumanState)
public:
    HumanGroundingState() : HumanState(StateType::Grounding) {}

    void StartState() override {
        // A peak at 9 and a landing at 2 make a drop of 7, which is hard and takes 1.25 s; 5.9
        // would be soft and take 0.66 s.
        const float drop = Human().GetMaxInAirHeight() - Human().Position().y;
        const bool isHard = drop >= kHardDrop;
        // Cleared after it has been read, or the next landing would be measured from this old
        // peak.
        Human().ResetMaxInAirHeight();
        debug::log("Drop Height", drop);
        Human().Show(isHard ? Id::Ground_1 : Id::Ground);
        stateDuration = isHard ? kHardLandingTime : kSoftLandingTime;
        _takeTime = 0;
    }
    void Reason(float dt) override {
        _takeTime += dt;
        if (_takeTime >= stateDuration) GoOnOr(StateType::Idle);
    }
};
COMPONENT_FIELDS(HumanGroundingState) {}

// She works an object until it reports Finished. Her part is to start it and to pass her input on;
// the object decides when the state ends.
class HumanInteractState final : public HumanState {
    COMPONENT(HumanInteractState, HumanState)
public:
    HumanInteractState() : HumanState(StateType::Interact) {}

    void StartState() override {
        _interactiveObj = Human().GetInteractiveObj();
        // With no object there is nothing to start, and Reason leads back to idle.
        if (!_interactiveObj) return;
        const InteractiveType type = _interactiveObj->GetInteractiveType();
        // Objects of other types are not started from here, but still get her input and are waited
        // for.
        if (type != InteractiveType::Press && type != InteractiveType::Activate) return;
        _interactiveObj->StartInteract(type, m_Character);
        if (type == InteractiveType::Activate) Human().Show(Id::Interact);
    }
    void Reason(float) override {
        if (!_interactiveObj || _interactiveObj->GetInteractiveObjState() == InteractiveObjState::Finished)
            SwitchState(StateType::Idle);
    }
    void StateUpdate(float) override {
        // Passed on at every update, so the object can follow keys that change during the use.
        if (_interactiveObj) _interactiveObj->SetUserActionInfo(Actions());
    }

private:
    Ref<IInteractive> _interactiveObj;
};
COMPONENT_FIELDS(HumanInteractState) {}

// She stays seated until somebody else ends it.
class HumanSitState final : public HumanState {
    COMPONENT(HumanSitState, HumanState)
public:
    HumanSitState() : HumanState(StateType::Sit) {}

    void StateUpdate(float dt) override {
        _takeTime += dt;
        // The sitting down is shown for the first 2.5 s by default, then the seated clip for as
        // long as the state lasts.
        Human().Show(_takeTime < sitActionDuration ? Id::Sit : Id::SitIdle);
    }

private:
    float sitActionDuration = 2.5f; // s
};
COMPONENT_FIELDS(HumanSitState) { FIELD(sitActionDuration, "sitActionDuration"); }

// The task that switches to it shows the clip.
class HumanScenarioState final : public HumanState {
    COMPONENT(HumanScenarioState, HumanState)
public:
    // Nothing but the inherited start runs here, and it touches only the time, so this state never
    // replaces the task's clip.
    HumanScenarioState() : HumanState(StateType::Scenario) {}
};
COMPONENT_FIELDS(HumanScenarioState) {}

} // namespace game
