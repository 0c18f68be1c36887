#pragma once

#include "game/characters/states/StateType.h"
#include "game/states/vehicles/VehicleStates.h"

namespace game {

enum class MJumpState { Setout, InteriorUp, InteriorDow, Grounded, Over };

// A state in which the jets may burn. They go out at its end.
class MechaAirState : public MechaState {
    COMPONENT(MechaAirState, MechaState)
public:
    using MechaState::MechaState;

    void EndState() override { ShowJets(false); }

protected:
    void ShowJets(bool show) const;

private:
    Ref<SceneObject> effect1, effect2; // may be unset
};

// The phases of a jump, from the take-off to the end of the landing. The impulse is the abilities'.
class MechaFlightState : public MechaAirState {
    COMPONENT(MechaFlightState, MechaAirState)
public:
    struct Kind {
        StateType type, jet;
        AnimaStateId flying, landing;
    };
    explicit MechaFlightState(Kind kind = {}) : MechaAirState(kind.type), m_Kind(kind) {}

    void StartState() override { Enter(MJumpState::Setout); }
    void StateUpdate(float dt) override;
    void EndState() override;

protected:
    virtual bool HasTakenOff() = 0;
    virtual bool HasLandedEarly() const; // before it falls fast
    virtual void Finish() = 0;
    bool SlidesOn() const; // it is steered, on ground that does not hold it

    float t = 0; // s in this phase

private:
    void Enter(MJumpState phase);
    void SetOut();
    void Fly();
    void Land();

    Kind m_Kind;
    MJumpState jumpState = MJumpState::Setout;
};

class MechaJumpState final : public MechaFlightState {
    COMPONENT(MechaJumpState, MechaFlightState)
public:
    MechaJumpState();

    void StartState() override;

private:
    bool HasTakenOff() override;
    bool HasLandedEarly() const override;
    void Finish() override;
};

class MechaHoldJumpState : public MechaFlightState {
    COMPONENT(MechaHoldJumpState, MechaFlightState)
public:
    MechaHoldJumpState();

    void StartState() override;
    void StateUpdate(float dt) override;

protected:
    bool HasTakenOff() override;
    void Finish() override;
};

// A boost in the air, for stateDuration or until the button is let go.
class MechaJetState : public MechaAirState {
    COMPONENT(MechaJetState, MechaAirState)
public:
    using MechaAirState::MechaAirState;

    void StartState() override;
    void Updata(float dt) override;

protected:
    bool IsSpent(float dt);
    virtual float Thrust() const; // ahead

    float xAcceleration = 1.5f;

private:
    float initXSpeed = 1, initYSpeed = 1;
    float yAcceleration = 2;
    float xCoefficient = 1; // the share of the thrust that each level of weight takes
};

class MechaAirJetState : public MechaJetState {
    COMPONENT(MechaAirJetState, MechaJetState)
public:
    MechaAirJetState() : MechaJetState(StateType::AirJet) {}

    bool used = false; // since it last stood

    void StartState() override;
    void Reason(float dt) override;
};

class MechaHoldAirJetState : public MechaJetState {
    COMPONENT(MechaHoldAirJetState, MechaJetState)
public:
    MechaHoldAirJetState() : MechaJetState(StateType::HoldAirJet) {}

    void StartState() override;
    void Reason(float dt) override;
    void Updata(float dt) override;
    void EndState() override;
};

} // namespace game
