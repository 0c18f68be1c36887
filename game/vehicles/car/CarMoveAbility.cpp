#include "game/vehicles/car/CarMoveAbility.h"

#include "engine/base/Log.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(CarMoveAbility) { FIELD(m_light, "m_light"); }

void CarMoveAbility::Process(float) { NotBuilt("CarMoveAbility::Process"); }

} // namespace game
