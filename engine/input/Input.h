#pragma once

namespace engine {

enum class InputDevice { Keys, Touch, Pad }; // the mouse belongs to the keys

namespace input {

void Read(); // called by the frame. Reads the devices' events into the state that game code asks.

bool AnyDown(); // a key, a pointer button or a pad's button went down

// What the player has pressed something on last. A pad that comes counts as taken up; one that rests does
// not.
InputDevice LastUsed();

} // namespace input
} // namespace engine
