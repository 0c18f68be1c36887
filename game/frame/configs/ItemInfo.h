#pragma once

#include <string>
#include <vector>

#include "engine/base/Vector.h"
#include "engine/type/Describe.h"
#include "game/foundation/Names.h"

namespace game {

class SaveItem;

namespace Util {
enum class SaveItemType { NormalBox, ExBox, LevelLogic };
enum class ItemRestoreType { Destroy, Position };
} // namespace Util

// A row of a room's table of items: something whose place depends on how far the player has come.
struct ItemInfo {
    RECORD(ItemInfo)
    ItemInfo() = default;
    explicit ItemInfo(const SaveItem& marker); // as it stands now

    std::string Name() const; // of its blueprint and of its object: "NormalBox_1"

    std::vector<int> CkpIds;
    int StepId = 0;
    Util::SaveItemType ItemType = Util::SaveItemType::NormalBox;
    int ItemId = 1; // of the template within its type
    Util::ItemRestoreType RestoreType = Util::ItemRestoreType::Destroy;
    std::vector<Vector3> ResetPos; // one for each checkpoint
    Vector3 Pos, EndPos;
};

} // namespace game
