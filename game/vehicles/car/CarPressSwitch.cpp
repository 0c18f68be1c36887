/*
 * Passes the name of its one method to NotBuilt, whichever way it's called.
 */
#include "game/vehicles/car/CarPressSwitch.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(CarPressSwitch) {}

void CarPressSwitch::AdjustLockPos(bool) { NotBuilt("CarPressSwitch::AdjustLockPos"); }

} // namespace game
