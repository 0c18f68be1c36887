/*
 * Gives the hero's states typed access to his controller, data, senses and model, which GetModule
 * looks up once for all methods, and to the HUD, which is fetched on first need.
 */
#include "game/states/hero/ZephState.h"

#include "engine/type/Fields.h"
#include "game/characters/hero/Robot.h"
#include "game/characters/hero/ZephDetection.h"
#include "game/characters/hero/ZephrinCharacterController.h"
#include "game/characters/hero/ZephrinCharacterData.h"
#include "game/characters/model/PlayerModelController.h"
#include "game/ui/hud/GameUI.h"
#include "game/ui/windows/UIManager.h"

namespace game {

COMPONENT_FIELDS(ZephState) {}

void ZephState::GetModule() {
    zeph = m_Character.As<ZephrinCharacterController>();
    zephdata = dynamic_cast<ZephrinCharacterData*>(&Data());
    zephDetection = Character().m_Detection.As<ZephDetection>();
    model = Character().m_ModelController.As<PlayerModelController>();
}

Ref<GameUI> ZephState::GetGameUIIfNeeds() {
    // Tried again on each call while it is empty, so a HUD that appears later is still found.
    if (!_gameUI) _gameUI = UIManager::Instance().GetUI<GameUI>();
    return _gameUI;
}

// They are the player's: a copy leaves them alone.
void ZephState::ShowButtons(bool show) {
    if (Player() != m_Character) return;
    if (const Ref<GameUI> hud = GetGameUIIfNeeds()) hud->ShowActionButtons(show);
}

} // namespace game
