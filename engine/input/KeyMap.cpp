#include "engine/input/KeyMap.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace engine {

std::string Binding::KeyName() const {
    NotBuilt("Binding::KeyName");
    return {};
}
std::string Binding::ElementName() const {
    NotBuilt("Binding::ElementName");
    return {};
}
const Binding* KeyMap::Find(int) const {
    NotBuilt("KeyMap::Find");
    return {};
}

} // namespace engine
