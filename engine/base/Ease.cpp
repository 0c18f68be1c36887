#include "engine/base/Ease.h"

#include "engine/type/Enum.h"

ENUM_NAMES(engine::Ease, 0, 30);

namespace engine {

float Eased(Ease, float time) { return time; }

} // namespace engine
