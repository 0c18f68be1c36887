#pragma once

#include "engine/base/Layers.h"
#include "game/characters/states/StateType.h"
#include "game/foundation/time/PendingCall.h"
#include "game/states/vehicles/VehicleStates.h"

namespace engine {
class ParticleSystem;
}

namespace game {

// Switched off. It wakes up when it comes down on walkable ground, or when somebody activates it.
class MechaUnactivated final : public MechaState {
    COMPONENT(MechaUnactivated, MechaState)
public:
    MechaUnactivated() : MechaState(StateType::Unactivated) {}

    void StartState() override;
    void StateUpdate(float dt) override;

private:
    bool TouchesGround() const;
    void WakeUp();

    LayerMask WalksLayerMask;
    Ref<ParticleSystem> particle; // a copy shows its waking
    bool InTheAir = false;
};

// Empty and waiting: only now it can be boarded.
class MechaActivated final : public MechaState {
    COMPONENT(MechaActivated, MechaState)
public:
    MechaActivated() : MechaState(StateType::Activated) {}

    void StartState() override;
    void StateUpdate(float dt) override;
};

// The pilot gets in or out, as the vehicle is driven or not.
class MechaSteerState final : public MechaState {
    COMPONENT(MechaSteerState, MechaState)
public:
    MechaSteerState() : MechaState(StateType::Steer) {}

    float SteerUpTime = 2.25f, SteerDow = 2.25f; // s of getting in, and of getting out

    void StartState() override;
    void EndState() override;

private:
    void Finish(const Ref<CharacterController>& rider, bool isIn);

    PendingCall m_Finish; // outlasts the visit, but not the next one
};

// It throws its pilot out and drops its load, all within the start; then it is an empty vehicle again.
class MechaDieState final : public MechaState {
    COMPONENT(MechaDieState, MechaState)
public:
    MechaDieState() : MechaState(StateType::Die) {}

    void StartState() override;
};

} // namespace game
