#pragma once

#include "engine/run/Tween.h"
#include "engine/ui/UiGroup.h"
#include "game/foundation/Names.h"

namespace game {

// To this opacity. An empty group takes its time, too.
Tween Fade(const Ref<UiGroup>& group, float alpha, float seconds);

} // namespace game
