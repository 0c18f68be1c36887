#include "game/levels/streaming/SeamlessMapManager.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(SeamlessMapManager) {}

SeamlessMapManager& SeamlessMapManager::Instance() {
    if (const Ref<SeamlessMapManager> found = SceneObject::FindFirst<SeamlessMapManager>(true)) return *found;
    SceneObject& object = SceneObject::Create("_SeamlessMapManager_");
    KeepAcrossScenes(object);
    return object.Add<SeamlessMapManager>();
}

void SeamlessMapManager::Init() { NotBuilt("SeamlessMapManager::Init"); }

} // namespace game
