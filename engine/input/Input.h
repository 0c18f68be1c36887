#pragma once

namespace engine::input {

void Read(); // called by the frame. Reads the devices' events into the state that game code asks.

} // namespace engine::input
