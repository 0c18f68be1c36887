#pragma once

#include "game/ui/windows/UIBase.h"

namespace game {

// A window for content that needs no more than a window does.
class MenuUI final : public UIBase {
    COMPONENT(MenuUI, UIBase)
};

} // namespace game
