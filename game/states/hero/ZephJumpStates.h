#pragma once

#include "game/characters/states/StateType.h"
#include "game/states/hero/ZephFootState.h"

namespace game {

// The flight after a jump. The jump itself is ZephVerticalMove's.
class ZephJumpState final : public ZephFootState {
    COMPONENT(ZephJumpState, ZephFootState)
public:
    ZephJumpState() : ZephFootState(StateType::Jump) {}

    void StartState() override;
    void StateUpdate(float dt) override;
    void EndState() override { Unlock(Locked::Rotate); }
    bool IsUseSkill(SkillType skill) const override { return IsArmSkill(skill); }
};

// At full gravity he tries and stays down: meanwhile he is slow and cannot go back.
class ZephJumpFailState final : public ZephFootState {
    COMPONENT(ZephJumpFailState, ZephFootState)
public:
    ZephJumpFailState() : ZephFootState(StateType::JumpFail, 0.55f) {}

    void StartState() override;
    void StateUpdate(float dt) override;
    void EndState() override;

private:
    float m_SpeedFactor = 0.5f;
};

// Knocked down, until somebody else switches the state.
class ZephFallDownState final : public ZephFootState {
    COMPONENT(ZephFallDownState, ZephFootState)
public:
    ZephFallDownState() : ZephFootState(StateType::FallDown) {}

    void StartState() override;
    void EndState() override;
};

} // namespace game
