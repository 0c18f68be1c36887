#pragma once

#include "game/characters/states/StateType.h"
#include "game/states/dize/DizeState.h"

// A Dize has the plain states or those of type C, which run and tell jumps up from jumps down.
namespace game {

class DizeIdleState : public DizeState {
    COMPONENT(DizeIdleState, DizeState)
public:
    void StartState() override;
    void StateUpdate(float dt) override;

private:
    virtual bool IsAlarmed() const;
    void ShowStanding() const;

    float _highGrounding = 6; // the drop from which it lands hard
};

class DizeWalkState : public DizeState {
    COMPONENT(DizeWalkState, DizeState)
public:
    DizeWalkState() : DizeState(StateType::Move) {}

    void StartState() override;
    void StateUpdate(float dt) override;

protected:
    bool Leaves(StateType jump) const; // to land, jump or stand

private:
    void ShowWalking() const;
};

class DizeTypeCWalkState : public DizeWalkState {
    COMPONENT(DizeTypeCWalkState, DizeWalkState)
public:
    void StartState() override;
    void StateUpdate(float dt) override;
    void EndState() override;

protected:
    bool IsRunning() const;
    void SetRunSound(bool isPlay);

private:
    virtual AnimaStateId WalkAnimation() const;
    virtual void SoundGait(bool isRunning) { SetRunSound(isRunning); }
    void Run(float dt);

    float runSpeed = 2;            // from this speed on it runs
    float startRunDuration = 0.5f; // s
    Ref<SceneObject> runEffectR, runEffectL;
    bool _isPlayingWalkSound = false;
};

class DizeRunStopState final : public DizeState {
    COMPONENT(DizeRunStopState, DizeState)
public:
    DizeRunStopState() : DizeState(StateType::RunStop) {}

    void StartState() override;
    void Reason(float dt) override;
};

// Its brain moves it along a curve, and then it falls.
class DizeJumpState : public DizeState {
    COMPONENT(DizeJumpState, DizeState)
public:
    DizeJumpState() : DizeState(StateType::DizeJump) {}

    void StartState() override;
    void Reason(float dt) override;
    void Updata(float dt) override;
    void EndState() override { Unlock(Locked::Physics); }

protected:
    virtual void TakeOff();
    virtual StateType Landing() const { return StateType::Grounding; }
};

class DizeTypeCJumpState : public DizeJumpState {
    COMPONENT(DizeTypeCJumpState, DizeJumpState)
public:
    void Updata(float dt) override;
    void EndState() override;

private:
    void TakeOff() override;
    StateType Landing() const override { return StateType::JumpGrounding; }

    Ref<SceneObject> runEffectR, runEffectL;
    float _jumpUpTime = 0.3f, _jumpDownTime = 0.3f; // s of the take-off
    bool _isUp = false;
};

// A hop away from the robot, with him in view. It has spotted him afterwards, also where it cannot hop.
class DizeJumpBackState final : public DizeState {
    COMPONENT(DizeJumpBackState, DizeState)
public:
    DizeJumpBackState() : DizeState(StateType::JumpBack) {}

    void StartState() override;
    void Reason(float dt) override;
    void Updata(float dt) override;
    void EndState() override;

private:
    float jumpDistance = 1;
    float _jumpSpeed = 0; // to the right
};

} // namespace game
