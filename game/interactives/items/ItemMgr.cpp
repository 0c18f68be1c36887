/*
 * Fills a room with the items that its data lists, and lets an ItemLoader make a single one on
 * call. DoLoad finds the room's rows and creates a holder below the scene. Each row then loads its
 * blueprint by name, and the finished item is put below that holder.
 */
#include "game/interactives/items/ItemMgr.h"

#include "engine/object/World.h"
#include "engine/type/Fields.h"
#include "game/foundation/objects/ObjectTool.h"
#include "game/frame/GameSystemManager.h"
#include "game/frame/GlobalData.h"
#include "game/frame/resources/ResourceManager.h"
#include "game/levels/checkpoints/SaveItem.h"
#include "game/levels/streaming/Scenes.h"

namespace game {

static void PlaceSceneItem(SceneObject& item, Transform& holder, const ItemInfo& row) {
    item.GetTransform().SetParent(holder);
    // SaveItem sets the item up from its row. Without one the item still appears, but only its
    // position is applied.
    if (const Ref<SaveItem> marker = item.Get<SaveItem>()) return marker->Init(row, true);
    Log::Error("Blueprints/" + row.Name() + " has no SaveItem");
    item.GetTransform().SetLocalPosition(row.Pos);
}

// Bound to the holder: for a room that has gone meanwhile nothing is made.
static void SpawnSceneItem(const Ref<Transform>& holder, const ItemInfo& row) {
    // The row is captured by value, so the callback does not depend on the caller's data.
    const auto place = [holder, row](Ref<SceneObject> item) {
        if (item) PlaceSceneItem(*item, *holder, row);
    };
    ResourceManager::Instance().LoadInstantiate("Blueprints/" + row.Name(), {*holder, place});
}

void ItemMgr::DoLoad(Scenes& scene) {
    // Rooms numbered below the current one get no items.
    if (scene.id < Util::GlobalData().CurScene) return;
    const auto& rooms = GameSystemManager::Instance().AllScene;
    const auto room = rooms.find(scene.id);
    if (room == rooms.end() || room->second.Info.Items.empty()) return;
    SceneObject& holder = Util::ExtendTool::CreateNewObj(Util::DataDefine::ItemHolder, scene.GetTransform());
    for (const ItemInfo& row : room->second.Info.Items) SpawnSceneItem(holder.GetTransform(), row);
}

COMPONENT_FIELDS(ItemLoader) {
    FIELD(itemTemplate, "itemTemplate");
    FIELD(loadOffset, "loadOffset");
    CALL(LoadItem);
}

void ItemLoader::LoadItem() {
    // A second call while _go is set makes no second item.
    if (_go || !itemTemplate) return;
    _go = Instantiate(*itemTemplate, GetTransform().Position() + loadOffset);
    World::Current().SetScene(*_go, World::Current().SceneOf(Object())); // it goes with the room
    _go->SetActive(true);
}

} // namespace game
