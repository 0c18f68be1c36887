#include "game/mechanisms/platforms/MovePlatformCurveMotor.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(ZephSpring) { FIELD(_height, "_height"); }
COMPONENT_FIELDS(MovePlatformCurveMotor) {}

void MovePlatformCurveMotor::Pause() { NotBuilt("MovePlatformCurveMotor::Pause"); }
void MovePlatformCurveMotor::Continue() { NotBuilt("MovePlatformCurveMotor::Continue"); }

} // namespace game
