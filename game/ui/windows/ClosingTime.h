#pragma once

#include "engine/object/Callback.h"
#include "engine/object/Component.h"
#include "game/foundation/Names.h"

namespace game {

// Calls when a pop-up has played its way out: 0.34 s later, in real time. It ends with the window.
void AfterClosingAnimation(Component& window, Callback<void()> call);

} // namespace game
