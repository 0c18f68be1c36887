#include "game/ai/AIInfo.h"

#include "engine/type/Fields.h"

ENUM_NAMES(game::Util::AIType, 0, 9);

namespace game {

RECORD_FIELDS(AIInfo) {
    FIELD(Id, "Id");
    FIELD(CkpId, "CkpId");
    FIELD(SelfType, "SelfType");
    FIELD(ExBehavs, "ExBehavs");
}

} // namespace game
