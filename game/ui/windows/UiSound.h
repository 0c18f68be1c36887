#pragma once

#include "game/frame/audio/AudioNames.h"

namespace game {

void PlayUiSound(Util::UiAudioType sound); // on the root of the user interface

} // namespace game
