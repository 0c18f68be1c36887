#pragma once

#include <string>
#include <vector>

#include "engine/base/Vector.h"
#include "engine/type/Describe.h"
#include "game/frame/DataDefine.h"

// The enemies of a room, as "Configs/SceneConfig" has them. Places count from the room's origin.
namespace game {

enum class StateType;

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

// Where an enemy begins, and begins again after a death.
struct AIStatePointInfo {
    RECORD(AIStatePointInfo)
    int CkpId = 0; // of the first point: a player who is further on meets the enemy no more
    Vector3 Pos;
    int AiIndex = 0; // the tree, if it starts one
    bool AutoStart = false;
    bool IsReset = false; // counts only after a death or a start at ResetCkpId
    bool NoReset = false; // counts only at the beginning
    int ResetCkpId = 0;
    StateType BaseStateType{}; // Idle
};

// An area that starts one of its trees, or destroys it.
struct AITriggerInfo {
    RECORD(AITriggerInfo)
    Vector3 Pos;                  // the middle
    Vector3 Scale = Vector3::One; // width and height
    int AiIndex = 0;
    bool IsStop = false;
    bool NoReset = false;
    int ResetCkpId = 0; // a death at this one fires it
};

struct AIInfo {
    RECORD(AIInfo)
    int Id = 0;    // in CharacterMgr
    int CkpId = 0; // the checkpoint that it belongs to
    Util::AIType SelfType = Util::AIType::Player;
    std::vector<std::string> ExBehavs; // names of its trees
    std::vector<AIStatePointInfo> StatePoints;
    std::vector<AITriggerInfo> Triggers;
    std::vector<AIScenePointInfo> MovePoints;
};

} // namespace game
