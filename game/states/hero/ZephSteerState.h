#pragma once

#include "game/characters/interact/IInteractive.h"
#include "game/characters/states/State.h"
#include "game/characters/states/StateType.h"
#include "game/foundation/time/Cooldown.h"

namespace game {

// The hero sits still in a vehicle, which moves by his actions and tells him the phase of the ride.
class ZephSteerState final : public State {
    COMPONENT(ZephSteerState, State)
public:
    enum class SteerType { SteerUp, SteerIn, SteerDow, Over, NoActivate };

    ZephSteerState() : State(StateType::Steer) {}

    SteerType steerType = SteerType::SteerUp;
    Ref<IInteractive> Vehicles; // unset: the object that he has chosen

    // What vehicles do to their rider.
    static void Board(CharacterController& hero, IInteractive& seat, CharacterType vehicle);
    static void Seat(CharacterController& hero, Transform& place);
    static void SetPhase(const CharacterController& hero, SteerType phase);

    void StartState() override;
    void StateUpdate(float dt) override;
    void EndState() override;

private:
    void Drive(bool isActivate) const;
    void OfferDismount();
    void WreckVehicle() const;

    Cooldown inCd; // no dismount meanwhile
};

} // namespace game
