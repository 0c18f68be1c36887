#pragma once

#include "game/characters/states/StateType.h"
#include "game/states/hero/ZephFlyStates.h"

namespace game {

class BossAI_Air_JetEffects;

// The base of the two states in which a flyer hovers. They leave Locked::Physics for its landing to release.
class ZephHoverState : public ZephAloftState {
    COMPONENT(ZephHoverState, ZephAloftState)
public:
    using ZephAloftState::ZephAloftState;

    bool useIdleFlyAnimation = false;

    void StartState() override;
    void EndState() override { PlaySound(false); }

protected:
    Ref<BossAI_Air_JetEffects> Jets() const; // only the air boss has them
};

// It hovers where it is, and rolls level.
class ZephSuspensionState final : public ZephHoverState {
    COMPONENT(ZephSuspensionState, ZephHoverState)
public:
    ZephSuspensionState() : ZephHoverState(StateType::Suspension) {}

    void StartState() override;
    void StateUpdate(float dt) override;

private:
    float _targetRollAngle = 0, _progress = 0; // degrees
    float _rotateSpeed = 0;
};

// It hovers along, and struggles in the wind that a carrier meets.
class ZephSuspensionFlyState final : public ZephHoverState {
    COMPONENT(ZephSuspensionFlyState, ZephHoverState)
public:
    ZephSuspensionFlyState() : ZephHoverState(StateType::SuspensionFly) {}

    void InitModule(CharacterController& character) override;
    void StartState() override;
    void StateUpdate(float dt) override;
    void EndState() override;
    void OnWindArea(int phase, float velocity);

private:
    void ReadWindAccelerate() const;
    void SetInWind(bool isIn) const;
};

} // namespace game
