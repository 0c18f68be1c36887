#include "engine/input/Keyboard.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace engine {

bool Keyboard::Held(Key) {
    NotBuilt("Keyboard::Held");
    return {};
}
bool Keyboard::WentDown(Key) {
    NotBuilt("Keyboard::WentDown");
    return {};
}

} // namespace engine
