#pragma once

#include <map>
#include <vector>

#include "game/characters/CharacterController.h"
#include "game/foundation/Singleton.h"

namespace game {

class CheckPoint;
class DestructableObj;

namespace Util {
enum class SceneId { Menu = 1, Loading = 2, End = 3 }; // scenes beside the rooms, by these names
}

// Leads from the menu into a level and back, and keeps how far the player has come.
class LevelManager : public Singleton<LevelManager> {
public:
    virtual ~LevelManager() = default;

    bool MenuSceneLoaded = false;      // from GoToMenuScene until a level begins to load
    bool LevelLoaded = false;          // from the first time that a player was put into a level
    Ref<CheckPoint> CurrentCheckPoint; // empty while its room is not loaded
    Ref<CharacterController> Player;

    void GoToMenuScene();
    void GoToEndScene();

    // While a level is being entered or left, asking for another one does nothing.
    void EnterLevel(bool isContinue); // at the saved checkpoint; a temporary one counts when it continues
    void LoadLevelByCheckpointId(int id);
    void Restart();              // at the saved checkpoint; a room that is tried out, at its last one
    void QuitLevel(bool notEnd); // to the menu, else to the end scene
    bool IsUnderWay() const { return m_IsUnderWay; } // from the player's start until the level is left
    bool IsLeaving() const { return _isUnloading; }
    static void TellOfBrokenRoom(); // on the screen

    // The furthest one stays current. "MSG_NEW_CHECK_POINT" tells of it.
    virtual void SetCurrentCheckpoint(CheckPoint& newCheckPoint, bool needSave);
    // Where a death leads: the current one, else the last loaded one before it, else the first after it.
    Ref<CheckPoint> RevivalCheckPoint() const;

    // Of two with one id the first counts, while it exists. Unknown ids give an empty Ref.
    void RegistCheckPoint(CheckPoint& checkPoint);
    Ref<CheckPoint> GetCheckPoint(int id) const;
    void ClearCheckPointData() { _checkPoints.clear(); }
    void RegistDestrutableObj(DestructableObj& obj);
    void UnregistDestructableObj(int id);
    Ref<DestructableObj> GetDestructableObj(int id) const;
    void ClearDestructableObjData() { _destructableObjs.clear(); }

    void UnloadAllMap();
    bool IsUnloadOver() const;
    bool IsLoading() const;

private:
    bool IsBusy() const { return !m_Entering.IsDone() || _isUnloading; }
    void LoadLevel(int checkPointId, bool withLoadingScene);
    Routine Enter(int checkPointId);
    Routine LoadRooms(int checkPointId);
    void StartPlayer();
    Routine RevealLevel();
    Ref<CheckPoint> FindStart(int checkPointId) const;
    void GiveUp();

    void UnloadLevel(Callback<void()> callback, bool showLoading);
    Routine StartUnload(Callback<void()> callback);
    void TearDown();

    void SetCheckPointId(int id);
    void SaveProgress() const;

    int m_sceneId = 0, m_checkPointId = 0;
    std::map<int, Ref<CheckPoint>> _checkPoints;
    std::map<int, Ref<DestructableObj>> _destructableObjs;
    RoutineHandle m_Entering;
    bool m_IsUnderWay = false;
    bool _isUnloading = false;
};

} // namespace game
