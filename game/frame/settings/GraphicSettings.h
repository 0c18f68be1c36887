#pragma once

#include "game/frame/settings/SettingTypes.h"

namespace game::Util::ExtendTool {

// Both take effect at once and are saved.
void SetQuality(GraphicQuality q); // sends "MSG_QUALITY_CHANGE"
void SetFrameRate(FrameRate f);

} // namespace game::Util::ExtendTool
