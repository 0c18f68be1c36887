/*
 * Parks scene objects below this component's transform and hands them out again, oldest first.
 */
#include "game/foundation/unused/GameObjPool.h"

#include "engine/type/Fields.h"
#include "game/foundation/objects/UtilEngine.h"

namespace game::Util {

COMPONENT_FIELDS(GameObjPool) {}

SceneObject& GameObjPool::Create() {
    while (!pool.empty()) {
        const Ref<SceneObject> oldest = pool.front();
        pool.pop_front();
        // The reference is empty when the object was destroyed while parked; such entries are
        // dropped.
        if (oldest) return *oldest;
    }
    return SceneObject::Create("Pooled");
}

void GameObjPool::Destroy(SceneObject& go) {
    go.GetTransform().SetParent(GetTransform());
    UtilEngine::toResetLocal(go.GetTransform());
    pool.push_back(go);
}

} // namespace game::Util
