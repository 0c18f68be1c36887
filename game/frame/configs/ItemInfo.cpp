/*
 * Turns a SaveItem into a row that can be stored. The constructor takes the marker's values as
 * they are at that moment, and Name() builds the item's name from the row alone, so the marker is
 * no longer needed.
 */
#include "game/frame/configs/ItemInfo.h"

#include "engine/type/Fields.h"
#include "game/levels/checkpoints/SaveItem.h"

ENUM_NAMES(game::Util::SaveItemType, 0, 2);
ENUM_NAMES(game::Util::ItemRestoreType, 0, 1);

namespace game {

RECORD_FIELDS(ItemInfo) {
    FIELD(CkpIds, "CkpIds");
    FIELD(StepId, "StepId");
    FIELD(ItemType, "ItemType");
    FIELD(ItemId, "ItemId");
    FIELD(RestoreType, "RestoreType");
    FIELD(ResetPos, "ResetPos");
    FIELD(Pos, "Pos");
    FIELD(EndPos, "EndPos");
}

// Id 0 counts as 1, and 3 stays 3. Name() applies this again, because a row filled from its fields
// may still hold 0.
static int ItemNumber(int id) { return id == 0 ? 1 : id; }

// EndPos tests the member RestoreType, which is set by then only because the struct declares it
// earlier.
ItemInfo::ItemInfo(const SaveItem& marker)
    : CkpIds(marker.CheckPointIds),
      StepId(marker.StepId),
      ItemType(marker.ItemType),
      ItemId(ItemNumber(marker.ItemId)),
      RestoreType(marker.RestoreType),
      ResetPos(marker.ResetPos),
      Pos(marker.GetTransform().LocalPosition()),
      EndPos(RestoreType == Util::ItemRestoreType::Position ? marker.EndPos : Vector3()) {}

std::string ItemInfo::Name() const { return NameOf(ItemType) + "_" + std::to_string(ItemNumber(ItemId)); }

} // namespace game
