#pragma once

#include "game/characters/states/StateType.h"
#include "game/states/hero/ZephGroundState.h"

namespace game {

// The hero stands, or slides or falls unsteered. Left alone for a while, he finds something to do.
class ZephIdleState final : public ZephGroundState {
    COMPONENT(ZephIdleState, ZephGroundState)
public:
    ZephIdleState() : ZephGroundState(StateType::Idle) {}

    void StartState() override;
    void StateUpdate(float dt) override;
    void EndState() override;

    bool IsUsingSkill() const;

private:
    std::optional<StateType> NextState(bool grounded) const;
    void ShowSlide() const;
    void ShowInWind();
    void ShowStanding() const;
    void Stand(float dt);
    void PushBoxAway() const;

    void WaitAnew();
    void PlayRandomAnimation(float dt);
    void StopRandomAnimation();

    float m_WaitedTime = 0, m_RandomIdleWaitTime = 0; // s
    int m_Pastime = -1;                               // the last one's row
    std::optional<float> m_PastimeLeft;               // s, while it plays
};

} // namespace game
