/*
 * Refuses to show the level's interface while it is locked, but lets hiding through.
 */
#include "game/ui/GameUI.h"

#include "engine/type/Fields.h"
#include "game/foundation/debug.h"

namespace game {

COMPONENT_FIELDS(GameUI) {}

void GameUI::Show(bool show) {
    if (show && m_isLocked) return debug::log("GAME UI的隐藏状态被锁定，不予显示！");
    UIBase::Show(show);
}

} // namespace game
