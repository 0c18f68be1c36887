#pragma once

#include "engine/resource/Template.h"
#include "game/foundation/Singleton.h"

namespace game {

class Scenes;

// Spawns the items of a room's table.
class ItemMgr : public Singleton<ItemMgr> {
public:
    void DoLoad(Scenes& scene); // rooms behind the player get none
};

// Makes one object when content calls it, and another only after that one's end.
class ItemLoader final : public Component {
    COMPONENT(ItemLoader, Component)
public:
    void LoadItem();

private:
    Ref<Template> itemTemplate;
    Vector3 loadOffset;
    Ref<SceneObject> _go;
};

} // namespace game
