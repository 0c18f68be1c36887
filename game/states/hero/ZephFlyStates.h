#pragma once

#include "game/characters/states/State.h"
#include "game/characters/states/StateType.h"

namespace game {

class ZephAIBrain;

// The base of the states in which a flyer's brain moves it, not the motor.
class ZephAloftState : public State {
    COMPONENT(ZephAloftState, State)
public:
    using State::State;

    void PlaySound(bool isPlay);

protected:
    void FindBrain();
    void FlyRotate(); // leans towards the side of its target
    void TurnViewTo(Vector2 right);
    void RollView(float degrees);

    Ref<ZephAIBrain> m_AiBrain;

private:
    bool m_IsHeard = false;
};

// A flyer takes off and leans into its way.
class ZephFlyState final : public ZephAloftState {
    COMPONENT(ZephFlyState, ZephAloftState)
public:
    ZephFlyState() : ZephAloftState(StateType::Fly) {}

    void StartState() override;
    void StateUpdate(float dt) override;
    void EndState() override;

private:
    void ForwardToTarget();
    void ShowEffects(bool on) const;

    float m_TakeoffTime = 1.65f; // s
    Ref<SceneObject> m_FlyEffect1, m_FlyEffect2;

    bool m_IsFlying = false; // the take-off is over
};

// A flyer rights itself, and then falls; towards a target, if its brain has one.
class ZephWaitGroundingState final : public State {
    COMPONENT(ZephWaitGroundingState, State)
public:
    ZephWaitGroundingState() : State(StateType::WaitGrounding) {}

    void GetModule() override;
    void StartState() override;
    void Reason(float dt) override;
    void StateUpdate(float dt) override;
    void EndState() override;

private:
    void RollUpright(float dt);
    void StartLanding();
    void DriftToTarget(float dt);

    float m_RotateSpeed = 2;     // degrees a second
    float m_TargetRollAngle = 0; // after so many degrees it is set upright

    Ref<ZephAIBrain> m_AiBrain;
    float m_Rolled = 0; // degrees, in all its landings together
    bool m_HasStartedLanding = false;
};

} // namespace game
