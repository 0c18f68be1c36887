#pragma once

#include "game/ui/windows/UIPanel.h"

namespace game {

// The page of the credits.
class CreditsPanel final : public UIPanel {
    COMPONENT(CreditsPanel, UIPanel)
public:
    void OnGetComp() override;
};

} // namespace game
