#include "engine/input/Input.h"

#include "engine/base/Log.h"

namespace engine::input {

void Read() {}
bool AnyDown() {
    NotBuilt("input::AnyDown");
    return false;
}

} // namespace engine::input
