#pragma once

#include "game/characters/states/StateType.h"
#include "game/states/hero/ZephFootState.h"

namespace game {

struct GroundingConfig;

// A landing. By the height of the drop it is over at once, slows him for a while, holds him, or kills him.
class ZephLandingState : public ZephFootState {
    COMPONENT(ZephLandingState, ZephFootState)
public:
    ZephLandingState() : ZephFootState(StateType::Grounding) {}

    void StartState() override;
    void StateUpdate(float dt) override;

protected:
    virtual bool IsCushioned() const { return false; } // a hard landing is none
    virtual AnimaStateId AnimationOf(const GroundingConfig& landing) const;
    virtual bool TakeEarlyJump() { return false; } // one that was asked for just before the end

private:
    float DropHeight() const;
    void LandHard(const GroundingConfig& landing);
    void PlaySound(int index) const;
};

class ZephGroundingState final : public ZephLandingState {
    COMPONENT(ZephGroundingState, ZephLandingState)
protected:
    bool IsCushioned() const override;
    AnimaStateId AnimationOf(const GroundingConfig& landing) const override;
    bool TakeEarlyJump() override;
};

// Of the hero's hostile copy.
class ZephEnemyGroundingState final : public ZephLandingState {
    COMPONENT(ZephEnemyGroundingState, ZephLandingState)
};

} // namespace game
