#include "game/levels/flow/LevelManager.h"

#include "engine/base/Log.h"
#include "engine/message/Messages.h"
#include "engine/resource/SceneLoader.h"
#include "engine/type/Enum.h"
#include "game/foundation/objects/ObjectTool.h"
#include "game/frame/GlobalData.h"
#include "game/frame/saves/SaveMgr.h"
#include "game/frame/settings/HardwareUtil.h"
#include "game/interactives/items/DestructableObj.h"
#include "game/levels/checkpoints/CheckPoint.h"
#include "game/levels/checkpoints/SaveBase.h"
#include "game/levels/flow/Furthest.h"
#include "game/levels/streaming/SeamlessMapManager.h"

ENUM_NAMES(game::Util::SceneId, 1, 3);

// The scenes around a level and what it keeps. The way in is LevelEntry.cpp, the way out LevelExit.cpp.
namespace game {

using Util::DataDefine;
using Util::GlobalData;
using Util::SaveMgr;

void LevelManager::GoToMenuScene() {
    Util::HardwareUtil::SetHardware();
    MenuSceneLoaded = true;
    SceneLoader::Load(NameOf(Util::SceneId::Menu));
    GlobalData().QuitingToMenu = false;
    GlobalData().HasInGame = false;
    GlobalData().IsEndGame = false;
}

void LevelManager::GoToEndScene() {
    SceneLoader::Load(NameOf(Util::SceneId::End));
    GlobalData().IsEndGame = true;
    GlobalData().HasInGame = false;
}

void LevelManager::UnloadAllMap() { SeamlessMapManager::Instance().UnloadAllMap(); }
bool LevelManager::IsUnloadOver() const { return SeamlessMapManager::Instance().IsReleaseOver(); }
bool LevelManager::IsLoading() const { return SeamlessMapManager::Instance().isLoading(); }

// Progress

void LevelManager::SetCheckPointId(int id) {
    GlobalData().CurCheckPoint = m_checkPointId = id;
    GlobalData().CurScene = m_sceneId = id / 10;
}

void LevelManager::SetCurrentCheckpoint(CheckPoint& newCheckPoint, bool needSave) {
    if (GlobalData().LoadLevelInGame) return; // behind the mask he still moves, but that level is over
    if (CurrentCheckPoint && CurrentCheckPoint->Id == newCheckPoint.Id) return;
    if (!CurrentCheckPoint || CurrentCheckPoint->Data->NotSave || newCheckPoint.Id > CurrentCheckPoint->Id)
        CurrentCheckPoint = newCheckPoint;
    SetCheckPointId(CurrentCheckPoint->Id);
    Messages::Send("MSG_NEW_CHECK_POINT");

    const auto row = CSV::DRCheckPoint::getline(m_checkPointId);
    if (needSave && row->IsSave) {
        Util::ExtendTool::DoSelfSave(newCheckPoint.Object());
        SaveProgress();
    }
    if (row->IsTempSave) SaveMgr::Instance().SaveInt(SaveMgr::SaveKey::TempSavePoint, m_checkPointId);
}

static void Raise(SaveMgr::SaveKey key, int value) {
    SaveMgr& saves = SaveMgr::Instance();
    if (saves.GetData(key, 0, DataDefine::SavePath_MaxProgress) < value)
        saves.SaveData(key, value, DataDefine::SavePath_MaxProgress);
}

void RaiseFurthest(int checkPointId) {
    Raise(SaveMgr::SaveKey::SceneMax, checkPointId / 10);
    Raise(SaveMgr::SaveKey::CheckPointMax, checkPointId);
}

void LevelManager::SaveProgress() const {
    RaiseFurthest(
        m_checkPointId); // first: whoever is killed in between still finds the checkpoint among the chapters
    SaveMgr::Instance().SaveInt(SaveMgr::SaveKey::Scene, m_sceneId);
    SaveMgr::Instance().SaveInt(SaveMgr::SaveKey::SavePoint, m_checkPointId);
    // Each time: nobody shall play a whole evening after a hint at the logo that he has missed.
    if (Saves::WorstTrouble() == Saves::Trouble::Unwritten)
        Messages::Send("MSG_SHOW_HINT", DataDefine::Hint_CannotSave);
}

Ref<CheckPoint> LevelManager::RevivalCheckPoint() const {
    if (CurrentCheckPoint) return CurrentCheckPoint;
    // A later one will do: where he started there may be no ground any more.
    Ref<CheckPoint> nearest;
    for (const auto& [id, checkPoint] : _checkPoints)
        if (checkPoint && (id <= m_checkPointId || !nearest)) nearest = checkPoint;
    return nearest;
}

// Registries

void LevelManager::RegistCheckPoint(CheckPoint& checkPoint) {
    if (GetCheckPoint(checkPoint.Id)) return;
    _checkPoints[checkPoint.Id] = checkPoint;
    const bool isBack = m_IsUnderWay && !CurrentCheckPoint && checkPoint.Id == m_checkPointId;
    if (isBack) CurrentCheckPoint = checkPoint; // its room had been unloaded
}

Ref<CheckPoint> LevelManager::GetCheckPoint(int id) const {
    const auto found = _checkPoints.find(id);
    return found == _checkPoints.end() ? nullptr : found->second;
}

void LevelManager::RegistDestrutableObj(DestructableObj& obj) {
    Ref<DestructableObj>& entry = _destructableObjs[obj.Id];
    if (entry) return Log::Warning("Destructable Object Has Same Id " + std::to_string(obj.Id));
    entry = obj;
}

static void WarnOfUnknownDestructable(int id) {
    Log::Warning("Destructable Object Not Has Id " + std::to_string(id));
}

void LevelManager::UnregistDestructableObj(int id) {
    // Between levels the registry is emptied before the rooms go.
    if (_destructableObjs.erase(id) == 0 && Player) WarnOfUnknownDestructable(id);
}

Ref<DestructableObj> LevelManager::GetDestructableObj(int id) const {
    const auto found = _destructableObjs.find(id);
    if (found != _destructableObjs.end()) return found->second;
    WarnOfUnknownDestructable(id);
    return {};
}

} // namespace game
