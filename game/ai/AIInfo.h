#pragma once

#include <string>
#include <vector>

#include "engine/base/Vector.h"
#include "engine/type/Describe.h"
#include "game/frame/DataDefine.h"

namespace game {

namespace Util {
enum class AIGenre { Enemy, Player };
}

// A place to which an enemy, or the robot in a scene, can be sent.
struct AIScenePointInfo {
    RECORD(AIScenePointInfo)
    Vector3 Pos;
    int AiId = 0;
    int Id = 0;
    Util::AIGenre Genre = Util::AIGenre::Enemy;
};

// One enemy of a room.
struct AIInfo {
    RECORD(AIInfo)
    int Id = 0;    // in CharacterMgr
    int CkpId = 0; // the checkpoint that it belongs to
    Util::AIType SelfType = Util::AIType::Player;
    std::vector<std::string> ExBehavs; // names of its trees
};

} // namespace game
