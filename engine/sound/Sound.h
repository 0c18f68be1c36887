#pragma once

namespace engine::sound {

void Update(); // called by the frame. Mixes on, reports the sounds that ended.

} // namespace engine::sound
