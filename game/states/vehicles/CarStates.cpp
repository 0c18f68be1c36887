/*
 * Moves the car through its states by polling two flags, whether it is activated and whether it is
 * driven. Boarding goes from Activated through Steer to Idle, getting out from Idle through Steer
 * back to Activated. Steer takes the boarding time in both directions and is where the rider
 * learns of his own phase and environment. A leap interrupts Idle and returns to it.
 */
#include "game/states/vehicles/CarStates.h"

#include "engine/physics/RigidBody.h"
#include "engine/type/Fields.h"
#include "game/foundation/debugging/debug.h"
#include "game/foundation/time/PendingCall.h"
#include "game/states/hero/ZephSteerState.h"
#include "game/vehicles/car/CarController.h"

namespace game {
namespace {

constexpr float kCarBoardingTime = 2; // s, in and out

class CarUnActivateState final : public CarState {
    COMPONENT(CarUnActivateState, CarState)
public:
    CarUnActivateState() : CarState(StateType::Unactivated) {}
    void StateUpdate(float) override {
        if (m_Car->IsActivate()) SwitchState(StateType::Activated);
    }
};
COMPONENT_FIELDS(CarUnActivateState) {}

// Empty, and ready to be boarded.
class CarActivateState final : public CarState {
    COMPONENT(CarActivateState, CarState)
public:
    CarActivateState() : CarState(StateType::Activated) {}
    void StateUpdate(float) override {
        if (m_Car->IsDrive()) SwitchState(StateType::Steer);
    }
};
COMPONENT_FIELDS(CarActivateState) {}

// Being driven.
class CarIdleState final : public CarState {
    COMPONENT(CarIdleState, CarState)
public:
    CarIdleState() : CarState(StateType::Idle) {}
    void StartState() override {
        // The flags may have changed during the boarding time or a leap, so they are sorted out on
        // entry. An empty car goes straight to Activated here, without the wait that StateUpdate
        // brings about through Steer.
        if (!m_Car->IsActivate()) return SwitchState(StateType::Unactivated);
        if (!m_Car->IsDrive()) SwitchState(StateType::Activated);
    }
    void StateUpdate(float) override {
        if (!m_Car->IsDrive()) SwitchState(StateType::Steer);
    }
};
COMPONENT_FIELDS(CarIdleState) {}

// He has just got in or out. What it waits for also comes when it was left meanwhile.
class CarSteerState final : public CarState {
    COMPONENT(CarSteerState, CarState)
public:
    CarSteerState() : CarState(StateType::Steer) {}
    void StartState() override {
        // The drive flag tells the direction. On the way in, the rider hears of it when the time
        // is up; on the way out he is told at once, and only the car waits before it can be
        // boarded again.
        if (m_Car->IsDrive()) return m_Wait.Start(kCarBoardingTime, {*this, [this] { EndBoarding(); }});
        TellRider(ZephSteerState::SteerType::Over, false);
        m_Wait.Start(kCarBoardingTime, {*this, [this] { SwitchState(StateType::Activated); }});
    }

private:
    void EndBoarding() const {
        SwitchState(StateType::Idle);
        if (m_Car->IsDrive()) TellRider(ZephSteerState::SteerType::SteerIn, true); // he may have died
    }
    void TellRider(ZephSteerState::SteerType phase, bool isInCar) const {
        const Ref<CharacterController> rider = m_Zephrin();
        if (!rider) return;
        ZephSteerState::SetPhase(*rider, phase);
        rider->SetEnvironment(Environment::Car, isInCar);
    }

    PendingCall m_Wait;
};
COMPONENT_FIELDS(CarSteerState) {}

} // namespace

COMPONENT_FIELDS(CarLeapState) { FIELD(speed, "speed"); }

// After a death before the leap nothing else would end it, and nobody could board.
void CarLeapState::Reason(float) {
    // With the drive flag off, Steer takes its way out and reaches Activated after the boarding
    // time.
    if (!m_Car->IsDrive()) SwitchState(StateType::Steer);
}

void CarLeapState::Leap() {
    // Adds to the present velocity instead of replacing it: with a speed of 10, a car rolling at
    // -4 leaves at 6, one at 6 leaves at 16.
    Rig().SetVelocity(Rig().Velocity() + Vector2::Right * speed);
    debug::log("加速");
    SwitchState(StateType::Idle);
}

} // namespace game
