/*
 * Looks the driver up anew for each question, so a change of rider counts at once.
 */
#include "game/vehicles/RiderBrain.h"

#include "engine/type/Fields.h"
#include "game/vehicles/VehiclesController.h"

namespace game {

COMPONENT_FIELDS(RiderBrain) {}

Ref<CharacterBrain> RiderBrain::Driver() const {
    return m_Character.As<VehiclesController>()->DriversBrain();
}

} // namespace game
