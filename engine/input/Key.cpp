#include "engine/input/Key.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace engine {} // namespace engine
