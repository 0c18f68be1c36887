/*
 * Gathers from the saves the checkpoints that can be offered, and starts the game again at one of
 * them. FromSaves builds the list up to the furthest point reached. RestartAt settles an
 * achievement, writes the choice, unpauses and enters the level from the mask's callback.
 * EnterLevel is given no id, so the choice travels through the saves and has to be written before
 * it.
 */
#include "game/ui/chapters/ReachedCheckPoints.h"

#include "game/frame/GameSystemManager.h"
#include "game/frame/GlobalData.h"
#include "game/frame/Milestones.h"
#include "game/frame/saves/SaveMgr.h"
#include "game/frame/store/SdkManager.h"
#include "game/frame/tables/DataTables.h"
#include "game/levels/flow/LevelManager.h"
#include "game/ui/chapters/ChapterSpriteCache.h"
#include "game/ui/windows/UIManager.h"

namespace game {

using Util::DataDefine;
using Util::SaveMgr;

ReachedCheckPoints ReachedCheckPoints::FromSaves() {
    const int savePoint = SaveMgr::Instance().GetInt(SaveMgr::SaveKey::SavePoint);
    const int last = savePoint == 0 ? DataDefine::FirstCkpID : savePoint;
    const int furthest = SaveMgr::Instance().GetMaxCkpId();
    ReachedCheckPoints reached;
    for (const auto& [sceneId, scene] : GameSystemManager::Instance().AllScene)
        for (const int id : scene.Ckps) {
            // Ends the whole walk, not just this scene, so it relies on scenes and their ids
            // coming in ascending order.
            if (id > furthest) return reached;
            if (!CSV::DRCheckPoint::getline(id)->IsSave) continue;
            // Taken before the push: with two ids already in the list, the saved one gets place 2.
            if (id == last) reached.saved = int(reached.ids.size());
            reached.ids.push_back(id);
        }
    return reached;
}

bool ShowCheckPointPicture(UiImage& image, int checkPointId) {
    // The result is read back from the image, so a picture left from before would pass for a found
    // one.
    image.SetSprite({});
    Util::ExtendTool::SetPic(image, checkPointId, "Sprites/ChapterPic/{0}", false);
    return bool(image.GetSprite());
}

// Whole division: 9 / 10 is 0 and refused, 10 / 10 is 1 and accepted.
bool CanRestartAt(int checkPointId) { return checkPointId / 10 >= 1 && !Util::GlobalData().ShowingMask; }

void SaveChoice(int checkPointId) {
    using Key = SaveMgr::SaveKey;
    SaveMgr& saves = SaveMgr::Instance();
    saves.DeleteData(Key::TempSavePoint, DataDefine::SavePath_InGame);
    saves.SaveInt(Key::SavePoint, checkPointId);
    saves.SaveInt(Key::Scene, checkPointId);
    saves.SaveBool(Key::UnlockedExchangeSkill, checkPointId > Milestone::kExchangeArmMachine);
    if (checkPointId == DataDefine::FirstCkpID) saves.DeleteData(Key::Played, DataDefine::SavePath_InGame);
}

void RestartAt(int checkPointId) {
    // Has to come before SaveChoice, which overwrites the saved point that is compared here.
    if (SaveMgr::Instance().GetInt(SaveMgr::SaveKey::SavePoint) < checkPointId)
        AchievementUtil::SetRoriVedAchievementFail();
    else if (checkPointId == DataDefine::FirstCkpID)
        AchievementUtil::ResetRoriVedAchievementFlag();
    SaveChoice(checkPointId);
    GameSystemManager::Instance().PauseGame(false, true, true);
    const auto enter = [checkPointId] {
        SaveChoice(checkPointId); // behind the fade he may have reached another one
        LevelManager::Instance().EnterLevel(false);
    };
    UIManager::Instance().ShowMask(true, enter, true);
}

} // namespace game
