#include "game/levels/streaming/Scenes.h"

#include "engine/message/Messages.h"
#include "engine/type/Fields.h"
#include "game/ai/AiMgr.h"
#include "game/interactives/items/ItemMgr.h"
#include "game/levels/checkpoints/Restorers.h"
#include "game/levels/streaming/SeamlessMapManager.h"

namespace game {

COMPONENT_FIELDS(Scenes) {
    FIELD(id, "id");
    FIELD(preId, "preId");
    FIELD(preOffset, "preOffset");
    FIELD(nextId, "nextId");
    FIELD(nextOffset, "nextOffset");
}

// The root is created first, so whatever is in the room notes its right place.
void Scenes::OnCreated() {
    SeamlessMapManager::Instance().Place(*this);
    Messages::Add("MSG_SCENE_INIT", Bind<&Scenes::SceneInit>(*this));
}

void Scenes::SceneInit() {
    // A room that still waits for templates would miss what they bring; its loader tells again.
    // One that is on its way out is to spawn nothing.
    const MapData::MapState state = SeamlessMapManager::Instance().StateOf(id);
    if (state == MapData::MapState::Loading || state == MapData::MapState::Unloading) return;
    if (std::exchange(m_inited, true)) return;
    if (const Ref<SceneStepRestorer> steps = GetBelow<SceneStepRestorer>()) steps->DoRestore(*this);
    for (const Ref<SceneSelfRestorer>& restorer : GetAllBelow<SceneSelfRestorer>()) restorer->DoRestore();
    for (const Ref<SceneAreaRestorer>& restorer : GetAllBelow<SceneAreaRestorer>())
        restorer->DoRestore(*this);
    AiMgr::Instance().DoLoad(*this);
    ItemMgr::Instance().DoLoad(*this);
}

} // namespace game
