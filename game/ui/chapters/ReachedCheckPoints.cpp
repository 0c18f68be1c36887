#include "game/ui/chapters/ReachedCheckPoints.h"

#include "game/frame/GameSystemManager.h"
#include "game/frame/GlobalData.h"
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
            if (id > furthest) return reached;
            if (!CSV::DRCheckPoint::getline(id)->IsSave) continue;
            if (id == last) reached.saved = int(reached.ids.size());
            reached.ids.push_back(id);
        }
    return reached;
}

bool ShowCheckPointPicture(UiImage& image, int checkPointId) {
    image.SetSprite({});
    Util::ExtendTool::SetPic(image, checkPointId, "Sprites/ChapterPic/{0}", false);
    return bool(image.GetSprite());
}

bool CanRestartAt(int checkPointId) { return checkPointId / 10 >= 1 && !Util::GlobalData().ShowingMask; }

void RestartAt(int checkPointId) {
    using Key = SaveMgr::SaveKey;
    SaveMgr& saves = SaveMgr::Instance();
    const bool isFirst = checkPointId == DataDefine::FirstCkpID;
    if (saves.GetInt(Key::SavePoint) < checkPointId)
        AchievementUtil::SetRoriVedAchievementFail();
    else if (isFirst)
        AchievementUtil::ResetRoriVedAchievementFlag();
    saves.DeleteData(Key::TempSavePoint, DataDefine::SavePath_InGame);
    saves.SaveInt(Key::SavePoint, checkPointId);
    saves.SaveInt(Key::Scene, checkPointId);
    GameSystemManager::Instance().PauseGame(false, true, true);
    if (isFirst) saves.DeleteData(Key::Played, DataDefine::SavePath_InGame);
    UIManager::Instance().ShowMask(
        true, [] { LevelManager::Instance().EnterLevel(false); }, true);
}

} // namespace game
