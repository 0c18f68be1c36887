#pragma once

#include "game/ui/windows/UIPanel.h"

namespace game {

// The page of the documents that the player has found.
class DocPanel final : public UIPanel {
    COMPONENT(DocPanel, UIPanel)
public:
    void OnGetComp() override;
};

} // namespace game
