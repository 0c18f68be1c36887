/*
 * Covers the times when nobody is at the controls yet or any more: switched off, awake and empty,
 * being boarded or left, and destroyed. The vehicle's own answers to IsActivate, IsDrive and Rider
 * choose the way, and the states poll them instead of being told. Boarding and leaving share one
 * state, which ends in Idle or Activated. The interact object is switched on while the mech waits
 * empty and off once a pilot sits in it.
 */
#include "game/states/mecha/MechaBoardingStates.h"

#include "engine/picture/scenery/ParticleSystem.h"
#include "engine/type/Fields.h"
#include "game/characters/CharacterBrain.h"
#include "game/characters/interact/Interact.h"
#include "game/characters/model/AnimaStateId.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/foundation/objects/UtilEngine.h"
#include "game/interactives/vehicles/MechaInteract.h"
#include "game/states/hero/ZephSteerState.h"
#include "game/vehicles/mecha/MechaController.h"

namespace game {

using RidePhase = ZephSteerState::SteerType;

constexpr float kWakingTime = 4, kWakingEffectTime = 5;         // s
constexpr Locked kBoardingLocks = Locked::Move | Locked::Input; // no jump or turn with him half in

COMPONENT_FIELDS(MechaUnactivated) {
    FIELD(WalksLayerMask, "WalksLayerMask");
    FIELD(particle, "particle");
}

void MechaUnactivated::StartState() {
    // Only a mech that starts off the ground can be woken by touching it; one already standing
    // there waits for IsActivate.
    InTheAir = !TouchesGround();
    Show(AnimaStateId::Unactivated);
}

void MechaUnactivated::StateUpdate(float) {
    if (InTheAir && TouchesGround()) WakeUp();
    if (m_Mecha->IsActivate()) SwitchState(StateType::Activated);
}

bool MechaUnactivated::TouchesGround() const {
    // Asking also writes the answer into the motor, so this is more than a query.
    return Motor().isWalksGrounded = Interaction().IsCollisionLayerMask(WalksLayerMask);
}

void MechaUnactivated::WakeUp() {
    UpdataWait = true;
    Unlock(Locked::Animat);
    Show(AnimaStateId::DownActivate);
    if (particle)
        Util::UtilEngine::toInstantiate(particle, GetTransform(), kWakingEffectTime).Object().SetActive(true);
    After(kWakingTime, [this] {
        InTheAir = UpdataWait = false;
        m_Mecha->Activate(true);
    });
}

COMPONENT_FIELDS(MechaActivated) {}

void MechaActivated::StartState() {
    Show(AnimaStateId::Nopilot);
    m_Mecha->interact->Object().SetActive(true);
}

void MechaActivated::StateUpdate(float) {
    if (m_Mecha->IsDrive()) SwitchState(StateType::Idle);
}

COMPONENT_FIELDS(MechaSteerState) {
    FIELD(SteerUpTime, "SteerUpTime");
    FIELD(SteerDow, "SteerDow");
}

void MechaSteerState::StartState() {
    Lock(kBoardingLocks);
    Motor().SetVelocityX(0);
    const bool isIn = m_Mecha->IsDrive();
    // Not driven but with a rider still known means he climbs out; with none he was thrown out,
    // and there is nobody to notify at the end.
    const bool isThrownOut = !isIn && !m_Mecha->Rider();
    Show(isIn ? AnimaStateId::PilotUp : isThrownOut ? AnimaStateId::Nopilot : AnimaStateId::PilotDown);
    const Ref<CharacterController> rider = isThrownOut ? nullptr : m_Zephrin();
    m_Finish.Start(isIn ? SteerUpTime : SteerDow, {*this, [=, this] { Finish(rider, isIn); }});
}

void MechaSteerState::Finish(const Ref<CharacterController>& rider, bool isIn) {
    // If he boards and IsDrive turns false after 1 s, the call at 2.25 s finds true against false
    // and starts over as getting out, with the full SteerDow.
    if (isIn != m_Mecha->IsDrive()) return StartState(); // he turned back half way
    if (rider) ZephSteerState::SetPhase(*rider, isIn ? RidePhase::SteerIn : RidePhase::Over);
    SwitchState(isIn ? StateType::Idle : StateType::Activated);
    m_Mecha->interact->Object().SetActive(!isIn);
}

void MechaSteerState::EndState() { Unlock(kBoardingLocks); }

COMPONENT_FIELDS(MechaDieState) {}

void MechaDieState::StartState() {
    // Fetched before Unseat, because Drive still needs him afterwards. The state changes in
    // between, so Drive already finds an empty vehicle.
    const Ref<CharacterController> rider = m_Mecha->Rider();
    if (rider) m_Mecha->Unseat();
    SwitchState(m_Mecha->IsActivate() ? StateType::Activated : StateType::Unactivated);
    if (rider) m_Mecha->Drive(false, rider);
    Data().RemoveHoldObj(InteractiveType::PutDown);
    Brain().ResetActions();
    Motor().ResetVelocity();
    Data().IsDies = false;
}

} // namespace game
