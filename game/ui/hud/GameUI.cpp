#include "game/ui/hud/GameUI.h"

#include "engine/type/Fields.h"
#include "game/characters/input/PressButton.h"
#include "game/foundation/debugging/debug.h"

namespace game {

COMPONENT_FIELDS(GameUI) {
    FIELD(jumpBtn, "jumpBtn");
    FIELD(interactBtn, "interactBtn");
    FIELD(boxInteractBtn, "boxInteractBtn");
    FIELD(magBtn, "magBtn");
    FIELD(exchangeBtn, "exchangeBtn");
    FIELD(vehicleAttackBtn, "vehicleAttackBtn");
    FIELD(dpad, "dpad");
}

void GameUI::Show(bool show) {
    if (show && m_isLocked) return debug::log("GAME UI的隐藏状态被锁定，不予显示！");
    UIBase::Show(show);
}

} // namespace game
