#include "game/ai/AiMgr.h"

#include "engine/base/Log.h"
#include "game/frame/GameSystemManager.h"
#include "game/frame/GlobalData.h"
#include "game/levels/streaming/Scenes.h"

namespace game {

void AiMgr::DoLoad(Scenes& scene) {
    if (scene.id < Util::GlobalData().CurScene) return;
    const auto& rooms = GameSystemManager::Instance().AllScene;
    const auto room = rooms.find(scene.id);
    if (room == rooms.end()) return Log::Error("场景表中没有这个场景" + std::to_string(scene.id) + "的配置");
    if (!room->second.Info.AiInfos.empty()) NotBuilt("AiMgr::DoLoad");
}

void AiMgr::ClearAiList() {
    for (const Ref<Component>& ai : std::exchange(_aiList, {}))
        if (ai) Destroy(ai->Object());
}

void AiMgr::AlertAiByBoxInRange(Vector3, float, float) { NotBuilt("AiMgr::AlertAiByBoxInRange"); }

} // namespace game
