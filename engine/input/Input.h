#pragma once

namespace engine::input {

void Read(); // called by the frame. Reads the devices' events into the state that game code asks.

bool AnyDown(); // a key, a pointer button or a pad's button went down

} // namespace engine::input
