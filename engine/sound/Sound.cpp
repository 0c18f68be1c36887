#include "engine/sound/Sound.h"

namespace engine::sound {

void Update() {}

} // namespace engine::sound
