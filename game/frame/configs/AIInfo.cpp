/*
 * Lists the fields of the enemy records under the names they are described by, and the value
 * ranges of two enums. The point and trigger records are described on their own because AIInfo
 * holds lists of them.
 */
#include "game/frame/configs/AIInfo.h"

#include "engine/type/Fields.h"
#include "game/characters/states/StateType.h"

ENUM_NAMES(game::Util::AIType, 0, 9);

ENUM_NAMES(game::Util::AIGenre, 0, 1);

namespace game {

RECORD_FIELDS(AIScenePointInfo) {
    FIELD(Pos, "Pos");
    FIELD(AiId, "AiId");
    FIELD(Id, "Id");
    FIELD(Genre, "Genre");
}

RECORD_FIELDS(AIStatePointInfo) {
    FIELD(CkpId, "CkpId");
    FIELD(Pos, "Pos");
    FIELD(AiIndex, "AiIndex");
    FIELD(AutoStart, "AutoStart");
    FIELD(IsReset, "IsReset");
    FIELD(NoReset, "NoReset");
    FIELD(ResetCkpId, "ResetCkpId");
    // The header only declares this enum, so the include of StateType.h brings in its values.
    FIELD(BaseStateType, "BaseStateType");
}

RECORD_FIELDS(AITriggerInfo) {
    FIELD(Pos, "Pos");
    FIELD(Scale, "Scale");
    FIELD(AiIndex, "AiIndex");
    FIELD(IsStop, "IsStop");
    FIELD(NoReset, "NoReset");
    FIELD(ResetCkpId, "ResetCkpId");
}

RECORD_FIELDS(AIInfo) {
    FIELD(Id, "Id");
    FIELD(CkpId, "CkpId");
    FIELD(SelfType, "SelfType");
    FIELD(ExBehavs, "ExBehavs");
    FIELD(StatePoints, "StatePoints");
    FIELD(Triggers, "Triggers");
    FIELD(MovePoints, "MovePoints");
}

} // namespace game
