/*
 * Makes the saves look as if the player had come as far as the given checkpoint, then starts the
 * services and enters the level by the ordinary way. EnterLevel finds its checkpoint in these
 * saves, so they must be filled first.
 */
#include "game/levels/flow/StartAt.h"

#include <limits>

#include "engine/base/Error.h"
#include "game/frame/GameSystemManager.h"
#include "game/frame/saves/SaveMgr.h"
#include "game/frame/tables/CSVReader.h"
#include "game/frame/tables/DataTables.h"
#include "game/levels/flow/LevelManager.h"
#include "game/ui/chapters/ReachedCheckPoints.h"
#include "game/ui/windows/UIManager.h"

namespace game {

using Util::DataDefine;
using Util::SaveMgr;

static void SaveWayTo(int checkPointId) {
    using Key = SaveMgr::SaveKey;
    SaveMgr& saves = SaveMgr::Instance();
    SaveChoice(checkPointId);
    saves.SaveData(Key::CheckPointMax, checkPointId, DataDefine::SavePath_MaxProgress);
    saves.SaveBool(Key::Played, true); // only a new game has the opening
    // In the checkpoint's own room, its restorer knows which of the steps lie before it.
    const CSVReader& rooms = CSV::DRScene::Instance();
    // For checkpoint 300102 the limit is room 30010. Rooms up to that number get the highest
    // possible step, so that each step in them counts as done.
    for (int row = 0; row < rooms.num(); ++row)
        if (const int room = rooms.getInt(row, "Id"); room <= checkPointId / 10)
            saves.SaveData(Key::Step, room, std::numeric_limits<int>::max(),
                           DataDefine::SavePath_MaxProgress);
}

void StartAt(int checkPointId) {
    // Tested before anything is saved, so a wrong id leaves the saves as they were.
    if (CSV::DRCheckPoint::getline(checkPointId)->IsMissing())
        throw Error("DRCheckPoint has no checkpoint " + std::to_string(checkPointId));
    // Must come before SaveWayTo, or the invented progress would be written over the player's own.
    Saves::StayInMemory();
    SaveWayTo(checkPointId);
    GameSystemManager::Instance().Init([] {
        GameSystemManager::Instance().SetHardware();
        UIManager::Instance().ShowMask(true, {}, true);
        LevelManager::Instance().EnterLevel(false);
    });
}

} // namespace game
