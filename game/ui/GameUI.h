#pragma once

#include "game/ui/UIBase.h"

namespace game {

// The buttons and displays of a running level.
class GameUI : public UIBase {
    COMPONENT(GameUI, UIBase)
public:
    void SetShowLock(bool lock) { m_isLocked = lock; } // while it is set, Show(true) does nothing
    void Show(bool show) override;

private:
    bool m_isLocked = false;
};

} // namespace game
