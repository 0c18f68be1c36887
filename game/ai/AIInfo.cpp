/*
 * Ties the enums and records that describe a room's enemies to the string keys by which their
 * fields are stored and found.
 */
#include "game/ai/AIInfo.h"

#include "engine/type/Fields.h"

ENUM_NAMES(game::Util::AIType, 0, 9);

ENUM_NAMES(game::Util::AIGenre, 0, 1);

namespace game {

RECORD_FIELDS(AIScenePointInfo) {
    FIELD(Pos, "Pos");
    FIELD(AiId, "AiId");
    FIELD(Id, "Id");
    FIELD(Genre, "Genre");
}

RECORD_FIELDS(AIInfo) {
    FIELD(Id, "Id");
    FIELD(CkpId, "CkpId");
    FIELD(SelfType, "SelfType");
    FIELD(ExBehavs, "ExBehavs");
}

} // namespace game
