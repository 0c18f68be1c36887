#pragma once

#include "game/states/mecha/MechaAirStates.h"
#include "game/states/mecha/MechaHoldStates.h"
#include "game/states/mecha/MechaMoveStates.h"
#include "game/states/mecha/MechaUseStates.h"

// The states of a mech that a tree drives, where they differ from those of one with a pilot. Its brain
// presses left and right, but moves no stick; and it minds no walls.
namespace game {

class MechaAIIdleState final : public MechaIdleState {
    COMPONENT(MechaAIIdleState, MechaIdleState)
public:
    void StateUpdate(float dt) override;

private:
    bool HasLanded() const;
    bool ChoosesAhead() const;
};

class MechaAIMoveState final : public MechaMoveState {
    COMPONENT(MechaAIMoveState, MechaMoveState)
private:
    void Walk() override;
};

class MechaAIAirJetState final : public MechaAirJetState {
    COMPONENT(MechaAIAirJetState, MechaAirJetState)
public:
    float xAccelerationFactor = 1;

private:
    float Thrust() const override { return xAccelerationFactor * xAcceleration; }
};

class MechaAIHoldAirJetState final : public MechaHoldAirJetState {
    COMPONENT(MechaAIHoldAirJetState, MechaHoldAirJetState)
public:
    float xAccelerationFactor = 1;

    void Reason(float dt) override;
    void Updata(float dt) override { MechaJetState::Updata(dt); }

private:
    float Thrust() const override { return xAccelerationFactor * xAcceleration; }
};

// It shows a landing itself, and may walk on meanwhile.
class MechaAIHoldDefaultState final : public MechaHoldDefaultState {
    COMPONENT(MechaAIHoldDefaultState, MechaHoldDefaultState)
public:
    void StartState() override;
    void StateUpdate(float dt) override;

private:
    void ShowPose(float dt);

    bool _isGrounding = false;
    float _groudingTime = 0; // s
};

class MechaAIHoldJumpState final : public MechaHoldJumpState {
    COMPONENT(MechaAIHoldJumpState, MechaHoldJumpState)
public:
    void StartState() override;
    void StateUpdate(float dt) override { MechaFlightState::StateUpdate(dt); }

private:
    void Finish() override;
};

// It pushes no box.
class MechaAIPrepareInteractState final : public MechaPrepareInteractState {
    COMPONENT(MechaAIPrepareInteractState, MechaPrepareInteractState)
public:
    void StateUpdate(float) override { Attend(); }
};

class MechaAITossState final : public MechaHoldToss {
    COMPONENT(MechaAITossState, MechaHoldToss)
public:
    void StateUpdate(float dt) override;

private:
    void TossStr() override;
};

} // namespace game
