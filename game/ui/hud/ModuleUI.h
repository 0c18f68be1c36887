#pragma once

#include "game/ui/windows/UIBase.h"

namespace game {

// Explains the robot's arms.
class ModuleUI final : public UIBase {
    COMPONENT(ModuleUI, UIBase)
public:
    void DoInit(bool openFromUI, bool isMag); // right after it is loaded
};

} // namespace game
