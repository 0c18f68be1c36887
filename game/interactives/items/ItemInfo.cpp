/*
 * Registers the fields of an item's record under their names, together with the two enums that it
 * uses for type and restoring.
 */
#include "game/interactives/items/ItemInfo.h"

#include "engine/type/Fields.h"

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

} // namespace game
