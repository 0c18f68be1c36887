#pragma once

#include <deque>
#include <map>

#include "engine/object/SceneObject.h"
#include "engine/resource/Resources.h"
#include "engine/resource/SceneLoader.h"
#include "game/foundation/Names.h"
#include "game/levels/streaming/SceneResConfigs.h"

namespace game {

class Scenes;

struct MapData {
    enum class MapState { Unloaded, Unloading, Loading, Loaded, WaitLoading };

    explicit MapData(int sceneId) : SceneId(sceneId) {}

    MapState State = MapState::Unloaded;
    int SceneId;
};

// Loads the rooms around the player, one at a time, and places them against each other.
class SeamlessMapManager final : public Component {
    COMPONENT(SeamlessMapManager, Component)
public:
    using Done = Callback<void(Ref<Scenes>)>;

    static SeamlessMapManager& Instance(); // the one in a loaded scene, else a lasting one

    float LoadingWait = 0.5f; // s after each template of a room

    void Init(); // reads the rooms' configurations

    // Calls back exactly once, when the room is complete: inside the call when it is so already, and with an
    // empty root when it cannot be loaded.
    void LoadMap(const MapData& mapData, Done callback);
    void UnloadMap(const MapData& mapData); // nothing unless the room is complete
    void UnloadAllMap();
    void UnloadFinish() { _isUnloading = false; }
    void Place(Scenes& root); // of the room that is coming, against a neighbour

    bool isLoading() const { return !m_Requests.empty(); }
    bool isUnloading() const { return _isUnloading; } // from UnloadAllMap to UnloadFinish
    bool IsReleaseOver() const;                       // nothing is left of any room
    MapData::MapState StateOf(int sceneId) const;
    Ref<Scenes> RootOf(int sceneId) const; // empty unless it is loaded

    static std::string GetRunTimeSceneName(int sceneId);
    static std::string GetScenePath(const std::string& name) { return name; }
    std::vector<SceneResData> GetSceneResDataList(int sceneId) const;

protected:
    void OnFrame() override;

private:
    struct Room {
        MapData::MapState state = MapData::MapState::Unloaded;
        SceneHandle scene;
        Ref<Scenes> root;
        std::vector<Loading> templates;
    };
    struct Request {
        int sceneId;
        std::vector<Done> callbacks;
    };

    Routine ServeRequests();
    Routine LoadRoom(int sceneId);
    Routine FillRoom(int sceneId);
    void UnloadRoom(int sceneId);
    void OnSceneUnloaded(int sceneId);

    std::map<int, Room> m_Rooms; // all that were ever asked for
    std::map<int, SceneResConfigs> _mapResData;
    std::deque<Request> m_Requests; // the first one is being served
    RoutineHandle m_Serving;
    std::deque<Loading> _templatesToUnload; // one goes in each frame
    bool _isUnloading = false;
};

} // namespace game
