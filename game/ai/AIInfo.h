#pragma once

#include <string>
#include <vector>

#include "engine/type/Describe.h"
#include "game/frame/DataDefine.h"

namespace game {

// One enemy of a room.
struct AIInfo {
    RECORD(AIInfo)
    int Id = 0;    // in CharacterMgr
    int CkpId = 0; // the checkpoint that it belongs to
    Util::AIType SelfType = Util::AIType::Player;
    std::vector<std::string> ExBehavs; // names of its trees
};

} // namespace game
