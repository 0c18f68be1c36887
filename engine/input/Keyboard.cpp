/*
 * Reads the key latches of InputState; a key not seen before gets a fresh latch, which is up.
 */
#include "engine/input/Keyboard.h"

#include "engine/input/InputState.h"

namespace engine {

bool Keyboard::Held(Key key) { return InputState::Current().keys[key].Held(); }
bool Keyboard::WentDown(Key key) { return InputState::Current().keys[key].WentDown(); }

} // namespace engine
