#include "engine/base/Layers.h"

#include "engine/base/Log.h"

namespace engine {

int Layers::Number(std::string_view) { return -1; }
const std::string& Layers::Name(int) {
    static const std::string none;
    return none;
}
LayerMask Layers::Mask(std::initializer_list<std::string_view>) {
    NotBuilt("Layers::Mask");
    return {};
}

} // namespace engine
