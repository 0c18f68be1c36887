#include "game/interactives/items/ItemMgr.h"

#include "engine/base/Log.h"
#include "game/frame/GameSystemManager.h"
#include "game/frame/GlobalData.h"
#include "game/levels/streaming/Scenes.h"

namespace game {

void ItemMgr::DoLoad(Scenes& scene) {
    if (scene.id < Util::GlobalData().CurScene) return;
    const auto& rooms = GameSystemManager::Instance().AllScene;
    const auto room = rooms.find(scene.id);
    if (room != rooms.end() && !room->second.Info.Items.empty()) NotBuilt("ItemMgr::DoLoad");
}

} // namespace game
