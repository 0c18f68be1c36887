#pragma once

#include "game/states/State.h"

namespace game {

class ZephAIBrain;

// A flyer takes off and leans into its way. Its brain moves it meanwhile, not the motor.
class ZephFlyState final : public State {
    COMPONENT(ZephFlyState, State)
public:
    ZephFlyState() : State(StateType::Fly) {}

    void StartState() override;
    void StateUpdate(float dt) override;
    void EndState() override;

private:
    void ForwardToTarget();
    void FlyRotate();
    void TurnViewTo(Vector2 right);
    void SetSound(bool on);
    void ShowEffects(bool on) const;

    float m_TakeoffTime = 1.65f; // s
    Ref<SceneObject> m_FlyEffect1, m_FlyEffect2;

    Ref<ZephAIBrain> m_AiBrain;
    bool m_IsFlying = false; // the take-off is over
    bool m_IsHeard = false;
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
