/*
 * Lets the robot in and out of a mech: InitModule() keeps the owner as a vehicle, CanInteract()
 * offers the seat only to Zephrin while IsWaiting(), and StartInteract() passes the request on to
 * Drive().
 */
#include "game/interactives/vehicles/MechaInteract.h"

#include "engine/type/Fields.h"
#include "game/characters/interact/Interact.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/states/hero/ZephSteerState.h"
#include "game/vehicles/VehiclesController.h"

namespace game {

COMPONENT_FIELDS(MechaInteract) { FIELD(UpPos, "UpPos"); }

void MechaInteract::InitModule(CharacterController& character) {
    InteractiveItem::InitModule(character);
    vehicles = m_Character.As<VehiclesController>();
}

bool MechaInteract::IsWaiting() const {
    return vehicles && vehicles->IsActivate() && States().IsIn(StateType::Activated);
}

bool MechaInteract::CanInteract(const Ref<Interact>& asker, const CharacterActionInfo&) {
    return asker && asker->Character().m_Type == CharacterType::Zephrin && IsWaiting();
}

void MechaInteract::StartInteract(InteractiveType request, Sender sender) {
    if (!sender) return;
    if (request == InteractiveType::NoSteerCar) return vehicles->Drive(false, sender);
    if (request != InteractiveType::InteractiveCar) return;
    // A mech that is not activated only puts the robot into the NoActivate phase. One that is
    // activated but not in the Activated state ignores the request.
    if (!vehicles->IsActivate())
        ZephSteerState::SetPhase(*sender, ZephSteerState::SteerType::NoActivate);
    else if (IsWaiting())
        vehicles->Drive(true, sender);
}

} // namespace game
