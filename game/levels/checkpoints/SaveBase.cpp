/*
 * Writes progress to the lasting save file, first for the room's own steps and then for those of
 * an area. The two are compared separately, so an area step can rise even when the room step does
 * not.
 */
#include "game/levels/checkpoints/SaveBase.h"

#include "engine/type/Fields.h"
#include "game/frame/GlobalData.h"
#include "game/frame/saves/SaveMgr.h"
#include "game/frame/saves/StatisticsManager.h"

namespace game {

COMPONENT_FIELDS(SaveBase) {
    FIELD(Id, "Id");
    FIELD(CrossSceneId, "CrossSceneId");
    FIELD(sceneAreaId, "sceneAreaId");
    FIELD(areaStep, "areaStep");
}

void SaveBase::DoSave() {
    constexpr auto kStep = Util::SaveMgr::SaveKey::Step;
    constexpr const char* kFile = Util::DataDefine::SavePath_MaxProgress;
    Util::SaveMgr& saves = Util::SaveMgr::Instance();
    const int room = CrossSceneId != 0 ? CrossSceneId : Util::GlobalData().CurScene;
    // Saving step 2 when 3 is stored changes nothing and uploads nothing, so repeating an old step
    // is harmless to progress.
    if (saves.GetData(kStep, room, 0, kFile) < Id) {
        saves.SaveData(kStep, room, Id, kFile);
        Statistics::StatisticsManager::Instance().UploadSceneStep(room, Id);
    }
    if (sceneAreaId >= 1 && saves.GetData(kStep, room, sceneAreaId, 0, kFile) < areaStep)
        saves.SaveData(kStep, room, sceneAreaId, areaStep, kFile);
}

} // namespace game
