#include "engine/animation/Animation.h"

namespace engine::animation {

void Advance() {}

} // namespace engine::animation
