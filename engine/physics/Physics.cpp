#include "engine/physics/Physics.h"

namespace engine::physics {

void Step() {}

} // namespace engine::physics
