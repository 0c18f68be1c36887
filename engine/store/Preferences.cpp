#include "engine/store/Preferences.h"

#include "engine/base/Log.h"

namespace engine {

void Preferences::Clear(std::string_view) { NotBuilt("Preferences::Clear"); }

} // namespace engine
