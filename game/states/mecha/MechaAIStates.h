#pragma once

#include "game/states/mecha/MechaAirStates.h"

// The states of a mech that a tree drives.
namespace game {

class MechaAIAirJetState final : public MechaAirJetState {
    COMPONENT(MechaAIAirJetState, MechaAirJetState)
public:
    float xAccelerationFactor = 1;

    void Updata(float dt) override;
};

class MechaAIHoldAirJetState final : public MechaHoldAirJetState {
    COMPONENT(MechaAIHoldAirJetState, MechaHoldAirJetState)
public:
    float xAccelerationFactor = 1;

    void Updata(float dt) override;
};

} // namespace game
