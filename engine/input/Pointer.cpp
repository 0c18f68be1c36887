/*
 * Answers from InputState, which holds one position and one set of latches for mouse and finger.
 * Asking for a button not used before creates its latch, which is up.
 */
#include "engine/input/Pointer.h"

#include "engine/input/InputState.h"

namespace engine {

Vector2 Pointer::Position() { return InputState::Current().position; }
Vector2 Pointer::Movement() { return InputState::Current().movement; }
Vector2 Pointer::Wheel() { return InputState::Current().wheel; }

bool Pointer::Held(PointerButton button) { return InputState::Current().buttons[button].Held(); }
bool Pointer::WentDown(PointerButton button) { return InputState::Current().buttons[button].WentDown(); }
bool Pointer::WentUp(PointerButton button) { return InputState::Current().buttons[button].WentUp(); }

} // namespace engine
