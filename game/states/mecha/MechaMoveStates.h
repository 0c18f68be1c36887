#pragma once

#include "game/characters/interact/InteractiveType.h"
#include "game/characters/states/StateType.h"
#include "game/foundation/time/Cooldown.h"
#include "game/states/vehicles/VehicleStates.h"

namespace game {

// What standing and walking share.
class MechaGroundState : public MechaState {
    COMPONENT(MechaGroundState, MechaState)
public:
    using MechaState::MechaState;

    std::optional<InteractiveType> Offers() const override { return InteractiveType::DownCar; }

protected:
    void RefillJetOnGround() const;
    void FireJetOnce() const;
};

class MechaIdleState : public MechaGroundState {
    COMPONENT(MechaIdleState, MechaGroundState)
public:
    MechaIdleState() : MechaGroundState(StateType::Idle) {}

    void StartState() override;
    void StateUpdate(float dt) override;

private:
    bool m_WasInteractHeld = true; // only a fresh press lets the pilot out
};

class MechaMoveState : public MechaGroundState {
    COMPONENT(MechaMoveState, MechaGroundState)
public:
    MechaMoveState() : MechaGroundState(StateType::Move) {}

    void StartState() override;
    void StateUpdate(float dt) override;
    void LookAt(bool isRight);
    bool TakePress(); // of the interact button, on the way here

private:
    virtual void Walk(); // or stop

    Cooldown m_Pressed;
    bool m_WasInteractHeld = true;

    Ref<AnimationTransferEvents> animationEvents;
};

// The answer to a jump at full gravity: it stumbles on, slowly, and cannot turn back.
class MechaJumpFailState final : public FootState {
    COMPONENT(MechaJumpFailState, FootState)
public:
    MechaJumpFailState() : FootState(StateType::JumpFail) {}

    void StartState() override;
    void StateUpdate(float dt) override;
    void EndState() override;

private:
    void Blend() const;

    float speedMutiplier = 0.5f;
};

// A heavy landing.
class MechaGroundingState : public MechaState {
    COMPONENT(MechaGroundingState, MechaState)
public:
    MechaGroundingState() : MechaState(StateType::Grounding) {}

    void StartState() override;
};

// It charges while the button is held, and dashes ahead when that is let go in time.
class MechaSprintState final : public MechaState {
    COMPONENT(MechaSprintState, MechaState)
public:
    enum class SprintState { Charge, Sprint, SprintIn, SprintEnd, SlowDown, ChargeLimit, Stop };

    MechaSprintState() : MechaState(StateType::Sprint) {}

    void StartState() override;
    void StateUpdate(float dt) override;
    void EndState() override;
    void Collide(bool damaged) { Enter(damaged ? SprintState::SlowDown : SprintState::SprintEnd); }

private:
    SprintState RunPhase(float dt);
    SprintState Charge(float dt);
    SprintState SlowDown() const;
    void Enter(SprintState phase);

    float ChargeTime = 1, ChargeLimitTime = 3;             // s: the least charge, and too much of it
    float LimitDizzinessTime = 2, SprintDizzinessTime = 2; // s after too much, and after a collision
    float SprintTime = 1, SprintForce = 15;
    float SlowDownDebility = 0.09f; // the share of its speed that a step takes

    SprintState m_Phase = SprintState::Charge;
    float CurChargeTime = 0, CurSprintTime = 0;
};

} // namespace game
