/*
 * Keeps the game's wishes for the cursor in the run's InputState and reads the lock back from
 * there.
 */
#include "engine/input/Cursor.h"

#include "engine/input/InputState.h"

namespace engine {

void Cursor::SetPicture(Ref<Texture> picture) { InputState::Current().cursor = {std::move(picture), true}; }
void Cursor::SetLocked(bool locked) { InputState::Current().isLocked = locked; }
bool Cursor::IsLocked() { return InputState::Current().isLocked; }

} // namespace engine
