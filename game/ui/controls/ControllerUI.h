#pragma once

#include "game/ui/windows/UIBase.h"

namespace game {

// Shows what the buttons of the connected pad do.
class ControllerUI final : public UIBase {
    COMPONENT(ControllerUI, UIBase)
public:
    void Init() override;

private:
    Ref<SceneObject> Xbox, Ps, sel;
};

} // namespace game
