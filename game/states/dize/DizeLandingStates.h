#pragma once

#include "game/characters/states/StateType.h"
#include "game/states/dize/DizeState.h"

// Each landing tells the brain, which attacks a robot who stands there.
namespace game {

// It crouches for stateDuration, unless it is told to go on.
class DizeLandingState : public DizeState {
    COMPONENT(DizeLandingState, DizeState)
public:
    void StateUpdate(float dt) override;

protected:
    explicit DizeLandingState(StateType type = StateType::Grounding) : DizeState(type) {}

    void Crouch(AnimaStateId animation, float seconds);
};

class DizeGroundingState final : public DizeLandingState {
    COMPONENT(DizeGroundingState, DizeLandingState)
public:
    void StartState() override;
    void EndState() override;
};

class DizeTypeCGroundingState : public DizeLandingState {
    COMPONENT(DizeTypeCGroundingState, DizeLandingState)
public:
    void StartState() override;
};

class DizeJumpGrounding final : public DizeLandingState {
    COMPONENT(DizeJumpGrounding, DizeLandingState)
public:
    DizeJumpGrounding() : DizeLandingState(StateType::JumpGrounding) {}

    void StartState() override;
    void EndState() override;
};

// After a short drop; it begins just above the ground.
class DizeLowGoundingState final : public DizeState {
    COMPONENT(DizeLowGoundingState, DizeState)
public:
    DizeLowGoundingState() : DizeState(StateType::LowGrounding) {}

    void StartState() override;
    void Reason(float dt) override;
    void EndState() override;

private:
    Ref<SceneObject> groundingEffect1, groundingEffect2;
};

// It lets itself fall after a flight, and drifts towards the brain's landTarget.
class DizeWaitingGroundingState final : public DizeState {
    COMPONENT(DizeWaitingGroundingState, DizeState)
public:
    DizeWaitingGroundingState() : DizeState(StateType::WaitGrounding) {}

    void StartState() override;
    void Reason(float dt) override;
    void StateUpdate(float dt) override;
    void EndState() override;

private:
    float highGrounding = 6; // the drop from which it lands hard
};

} // namespace game
