#pragma once

#include "game/ui/windows/UIBase.h"

namespace game {

// The pause menu.
class PauseUI : public UIBase {
    COMPONENT(PauseUI, UIBase)
public:
    void DoClose(); // plays its closing animation and lets the game go on
};

} // namespace game
