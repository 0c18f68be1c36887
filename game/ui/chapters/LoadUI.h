#pragma once

#include "game/ui/windows/UIBase.h"

namespace game {

// The checkpoints that the player has reached.
class LoadUI final : public UIBase {
    COMPONENT(LoadUI, UIBase)
public:
    void OnGetComp() override;
};

} // namespace game
