#pragma once

#include "game/ui/windows/UIBase.h"

namespace game {

// A window for settings that need no more than a window does.
class SettingUI final : public UIBase {
    COMPONENT(SettingUI, UIBase)
};

} // namespace game
