#pragma once

#include "game/ui/UIBase.h"

namespace game {

// The pause, screenshot and control buttons of touch screens.
class TouchUI : public UIBase {
    COMPONENT(TouchUI, UIBase)
public:
};

} // namespace game
