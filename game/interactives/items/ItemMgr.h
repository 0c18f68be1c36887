#pragma once

#include "game/foundation/Singleton.h"

namespace game {

class Scenes;

// Spawns the items of a room's table.
class ItemMgr : public Singleton<ItemMgr> {
public:
    void DoLoad(Scenes& scene); // rooms behind the player get none
};

} // namespace game
