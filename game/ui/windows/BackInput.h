#pragma once

#include "game/foundation/Names.h"

namespace game::Util::ExtendTool {

bool GetBackInput(); // the quit or the pause button went down in this frame

} // namespace game::Util::ExtendTool
