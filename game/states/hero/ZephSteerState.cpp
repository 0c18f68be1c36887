/*
 * Keeps the hero in a vehicle from boarding to getting out. Board names the seat and enters the
 * state, StartState tells the seat and locks his own controls, and the phase in steerType then
 * decides what each update does. Others move the ride on through SetPhase: SteerIn lets him get
 * out, Over or NoActivate ends the state. EndState takes him off the vehicle and frees his
 * controls again.
 */
#include "game/states/hero/ZephSteerState.h"

#include "engine/type/Fields.h"
#include "game/characters/interact/Interact.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateManager.h"
#include "game/foundation/debugging/debug.h"
#include "game/vehicles/car/CarController.h"
#include "game/vehicles/mecha/MechaController.h"

namespace game {

constexpr Locked kRideLocks = Locked::Move | Locked::Rotate | Locked::Animat | Locked::Jump |
                              Locked::Gravity | Locked::Physics | Locked::Ability;
constexpr float kLeastRideTime = 1; // s

COMPONENT_FIELDS(ZephSteerState) {}

static ZephSteerState& SteerStateOf(const CharacterController& hero) {
    return *hero.m_StateManager->FinState<ZephSteerState>(StateType::Steer);
}

void ZephSteerState::Board(CharacterController& hero, IInteractive& seat, CharacterType vehicle) {
    // Set before the switch, since StartState would otherwise take the object he is interacting
    // with.
    SteerStateOf(hero).Vehicles = seat;
    hero.m_StateManager->SwitchState(StateType::Steer);
    hero.Data->m_VehiclesType = vehicle;
}

void ZephSteerState::Seat(CharacterController& hero, Transform& place) {
    // Parent, motor and transform are all brought to the seat, so that none of them holds on to
    // his old place.
    hero.SetParent(place);
    hero.m_Motor2D->Teleport(place.Position());
    hero.GetTransform().SetPosition(place.Position());
}

void ZephSteerState::SetPhase(const CharacterController& hero, SteerType phase) {
    SteerStateOf(hero).steerType = phase;
}

void ZephSteerState::StartState() {
    if (!Vehicles) Vehicles = Interaction().curInteractObj;
    if (!Vehicles) return SwitchState(StateType::Idle);
    Vehicles->StartInteract(InteractiveType::UpCar, m_Character);
    debug::log("主角", "上车");
    // Set after the seat's StartInteract, so the ride begins with SteerUp whatever that call did
    // to the phase.
    steerType = SteerType::SteerUp;
    Drive(true);
    // Keeps the button press that got him in from getting him out again at once.
    inCd.Start(kLeastRideTime);
}

void ZephSteerState::StateUpdate(float) {
    if (!Vehicles || steerType == SteerType::NoActivate) return SwitchState(StateType::Idle);
    if (steerType == SteerType::SteerIn) return OfferDismount();
    if (steerType != SteerType::Over) return;
    SwitchState(StateType::Idle);
    Motor().ResetHighFalling();
}

void ZephSteerState::OfferDismount() {
    Vehicles->CanInteract(Interaction(), Actions()); // keeps the seat's light up to date
    if (!inCd.IsOver() || !Actions().Interact) return;
    // The vehicle itself must be at rest in its Idle state before he may leave.
    if (!Vehicles->GetCharacterInfo()->m_StateManager->IsIn(StateType::Idle)) return;
    if (!Vehicles->CanInteract(InteractiveType::NoSteerCar, m_Character)) return;
    // Set before the seat is told, so that a phase set during that call is not overwritten.
    steerType = SteerType::SteerDow;
    Motor().ResetVelocity();
    debug::log("主角", "下车");
    Vehicles->StartInteract(InteractiveType::NoSteerCar, m_Character);
    Motor().ResetHighFalling();
}

void ZephSteerState::EndState() {
    steerType = SteerType::Over;
    // Must come before the type is put back below, because WreckVehicle reads it to find the
    // vehicle. If he died, the vehicle dies the same way.
    Character().IsDie() ? WreckVehicle() : VehiclesController::LetGoOf(Character());
    Data().m_VehiclesType = CharacterType::Zephrin;
    Drive(false);
}

void ZephSteerState::WreckVehicle() const {
    const CharacterType type = Data().m_VehiclesType;
    if (type == CharacterType::Car && CarController::ins) CarController::ins->Die(Data().dieType);
    if (type == CharacterType::Mecha && MechaController::ins) MechaController::ins->Die(Data().dieType);
}

// The same set is locked and unlocked, so nothing of it stays behind after the ride.
void ZephSteerState::Drive(bool isActivate) const { Character().Lock(kRideLocks, isActivate); }

} // namespace game
