#include "engine/input/KeyListener.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace engine {

void KeyConflict::Replace() { NotBuilt("KeyConflict::Replace"); }
void KeyConflict::Cancel() { NotBuilt("KeyConflict::Cancel"); }
KeyListener::KeyListener() { NotBuilt("KeyListener::KeyListener"); }
KeyListener::~KeyListener() = default;
bool KeyListener::Start(int, AxisSide, Ref<KeyMap>, int) {
    NotBuilt("KeyListener::Start");
    return {};
}
void KeyListener::Stop() { NotBuilt("KeyListener::Stop"); }
bool KeyListener::Take(Key) {
    NotBuilt("KeyListener::Take");
    return {};
}
void KeyListener::Advance() { NotBuilt("KeyListener::Advance"); }
void KeyListener::Bind(Key) { NotBuilt("KeyListener::Bind"); }

} // namespace engine
