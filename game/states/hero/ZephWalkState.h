#pragma once

#include "game/characters/states/StateType.h"
#include "game/states/hero/ZephGroundState.h"

namespace game {

// The hero is steered along the ground, against a wall or off a ledge. A slide that begins so stays here.
class ZephWalkState final : public ZephGroundState {
    COMPONENT(ZephWalkState, ZephGroundState)
public:
    ZephWalkState() : ZephGroundState(StateType::Move) {}

    void StartState() override;
    void StateUpdate(float dt) override;
    void EndState() override;

private:
    std::optional<StateType> NextState() const;
    void Animate();
    bool ShowWalk(); // false while he only pushes a wall
    std::optional<AnimaStateId> CountWallStep();
    AnimaStateId GetWalkStateId() const;
    void SetFootsteps(bool on) const;
    void SetDust(bool on) const;

    Ref<AnimationTransferEvents> m_AnimationEvents;
    Util::GroundType m_Ground = Util::GroundType::Ground;
    bool m_WalksOn = false; // to something that he can use: his steps go on without a gap
};

} // namespace game
