#include "engine/input/Touches.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace engine {

const std::vector<Touch>& Touches::All() {
    NotBuilt("Touches::All");
    static std::vector<Touch> none;
    return none;
}

} // namespace engine
