#pragma once

#include "engine/object/Callback.h"
#include "engine/object/Component.h"
#include "engine/run/Tween.h"
#include "game/foundation/Names.h"

namespace game {

// Calls when a window has played its way out: so much later, in real time. It ends with the window.
Tween AfterClosingAnimation(Component& window, Callback<void()> call, float seconds = 0.34f);

} // namespace game
