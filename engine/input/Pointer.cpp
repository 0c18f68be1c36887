#include "engine/input/Pointer.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace engine {

Vector2 Pointer::Position() {
    NotBuilt("Pointer::Position");
    return {};
}
Vector2 Pointer::Movement() {
    NotBuilt("Pointer::Movement");
    return {};
}
Vector2 Pointer::Wheel() {
    NotBuilt("Pointer::Wheel");
    return {};
}
bool Pointer::Held(PointerButton) {
    NotBuilt("Pointer::Held");
    return {};
}
bool Pointer::WentDown(PointerButton) {
    NotBuilt("Pointer::WentDown");
    return {};
}
bool Pointer::WentUp(PointerButton) {
    NotBuilt("Pointer::WentUp");
    return {};
}

} // namespace engine
