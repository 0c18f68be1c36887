#pragma once

#include "game/characters/states/State.h"
#include "game/characters/states/StateType.h"

namespace game {

// The eye looks up and down, with a rest at each end, unless it gazes at something.
class BallAiIdleState final : public State {
    COMPONENT(BallAiIdleState, State)
public:
    void StartState() override;
    void Updata(float dt) override;
    void EndState() override;

private:
    enum class RotateState { Rotate, Wait };

    void Sweep(float dt);

    float rotateSpeed = 10;                           // degrees a second
    float rotateRangeMax = 216, rotateRangeMin = 186; // degrees
    float waitRange = 3;                              // s, the longest rest

    RotateState rState = RotateState::Rotate;
    int _rotateDir = -1;
    float _r = 0;                // the eye's angle
    float _waitTime = 1, _t = 0; // s
};

class BallAiFlyState final : public State {
    COMPONENT(BallAiFlyState, State)
public:
    BallAiFlyState() : State(StateType::Fly) {}

    void StartState() override { SetFlying(true); }
    void EndState() override { SetFlying(false); }

private:
    void SetFlying(bool isFlying) const;
};

class BallAiDieState final : public State {
    COMPONENT(BallAiDieState, State)
public:
    BallAiDieState() : State(StateType::Die) {}

    void StartState() override;
    void Updata(float dt) override;
    void EndState() override { StopSparkSound(); }
    void StopSparkSound(); // it does not begin afterwards either

private:
    bool _playingSparkSound = false; // or it has played
};

// The controller does what happens in these two.

class BallAiCatchState final : public State {
    COMPONENT(BallAiCatchState, State)
public:
    BallAiCatchState() : State(StateType::Hold) {}
};

class BallAiDisappearState final : public State {
    COMPONENT(BallAiDisappearState, State)
public:
    BallAiDisappearState() : State(StateType::Disappear) {}
};

} // namespace game
