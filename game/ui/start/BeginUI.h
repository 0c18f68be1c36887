#pragma once

#include "game/ui/windows/UIBase.h"

namespace game {

// The start screen: a few notices, then the menu.
class BeginUI final : public UIBase {
    COMPONENT(BeginUI, UIBase)
public:
    void Init() override;
    void GoToMenuScene();

private:
    Ref<UiGroup> Logos, Age, Hardware;
};

} // namespace game
