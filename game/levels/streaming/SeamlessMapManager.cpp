/*
 * Keeps the state of each room and takes it from a request to a complete room and back. LoadMap
 * queues requests, and one routine serves them in order: it loads the room's scene, whose root
 * reports itself through Place, and then puts the templates under that root one by one. Unloading
 * removes the scene first and hands the templates to a queue that OnFrame empties. The state in
 * m_Rooms decides which of these steps may happen, so it has to be set before a step that can call
 * back.
 */
#include "game/levels/streaming/SeamlessMapManager.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/object/World.h"
#include "engine/resource/Template.h"
#include "engine/run/Routine.h"
#include "engine/type/Fields.h"
#include "game/effects/backgrounds/OutdoorBgManager.h"
#include "game/foundation/callbacks/Arrival.h"
#include "game/foundation/debugging/debug.h"
#include "game/frame/camera/GameCameraManager.h"
#include "game/frame/tables/CSVReader.h"
#include "game/frame/tables/DataTables.h"
#include "game/levels/streaming/Scenes.h"

namespace game {

using MapState = MapData::MapState;

COMPONENT_FIELDS(SeamlessMapManager) {}

SeamlessMapManager& SeamlessMapManager::Instance() {
    static Ref<SeamlessMapManager> instance;
    // Searches again whenever the reference is empty, and creates an object only when the search
    // finds none.
    if (!instance) instance = SceneObject::FindFirst<SeamlessMapManager>(true);
    if (instance) return *instance;
    SceneObject& object = SceneObject::Create("_SeamlessMapManager_");
    KeepAcrossScenes(object);
    return *(instance = object.Add<SeamlessMapManager>());
}

// What the rooms are

void SeamlessMapManager::Init() {
    const CSVReader& table = CSV::DRScene::Instance();
    // An id that is already there keeps its configuration, so a repeated row or a second Init
    // changes nothing.
    for (int row = 0; row < table.num(); ++row)
        _mapResData.try_emplace(table.getInt(row, "Id"),
                                SceneResConfigs::Read(std::string(table.get(row, "AssetName"))));
}

std::string SeamlessMapManager::GetRunTimeSceneName(int sceneId) {
    return CSV::DRScene::getline(sceneId)->AssetName + "_b";
}

std::vector<SceneResData> SeamlessMapManager::GetSceneResDataList(int sceneId) const {
    const auto found = _mapResData.find(sceneId);
    return found == _mapResData.end() ? std::vector<SceneResData>() : found->second.dataList;
}

// Looks up with find, because operator[] would add an entry for each room that is merely asked
// about.
MapState SeamlessMapManager::StateOf(int sceneId) const {
    const auto found = m_Rooms.find(sceneId);
    return found == m_Rooms.end() ? MapState::Unloaded : found->second.state;
}

Ref<Scenes> SeamlessMapManager::RootOf(int sceneId) const {
    const auto found = m_Rooms.find(sceneId);
    return found == m_Rooms.end() ? nullptr : found->second.root;
}

// Loading

void SeamlessMapManager::LoadMap(const MapData& mapData, Done callback) {
    const int sceneId = mapData.SceneId;
    const auto known = std::ranges::find(m_Requests, sceneId, &Request::sceneId);
    // A second request for a waiting room joins the first, so the room is loaded once and all its
    // callbacks are called together.
    if (known != m_Requests.end()) return known->callbacks.push_back(std::move(callback));
    Room& room = m_Rooms[sceneId];
    if (room.state == MapState::Loaded) return callback(room.root);
    // A room on its way out keeps its state, since LoadRoom has to wait until its old scene is
    // gone.
    if (room.state == MapState::Unloaded) room.state = MapState::WaitLoading;
    m_Requests.push_back({sceneId, {std::move(callback)}});
    if (m_Serving.IsDone()) m_Serving = StartRoutine(ServeRequests());
}

Routine SeamlessMapManager::ServeRequests() {
    while (!m_Requests.empty()) {
        const int sceneId = m_Requests.front().sceneId;
        co_await LoadRoom(sceneId);
        // Taken out of the queue before the callbacks run, because a callback may call LoadMap. A
        // new request for the same room then gets its own place instead of growing the list that
        // is being walked through.
        const Request served = std::move(m_Requests.front());
        m_Requests.pop_front();
        const Ref<Scenes> root = StateOf(sceneId) == MapState::Loaded ? RootOf(sceneId) : nullptr;
        for (const Done& callback : served.callbacks) debug::tryCatch([&] { callback(root); });
    }
}

// Leaves the room loaded, or on its way out when something that it needs is missing.
Routine SeamlessMapManager::LoadRoom(int sceneId) {
    // This reference is held across waits. That works because a std::map does not move its entries
    // and rooms are only emptied here, never erased.
    Room& room = m_Rooms[sceneId];
    while (room.state == MapState::Unloading) co_await NextFrame();
    // Has to come before the scene is loaded, since Place accepts a root only while its room is in
    // this state.
    room.state = MapState::Loading;
    const Arrival<SceneHandle> scene;
    SceneLoader::LoadAdditive(GetRunTimeSceneName(sceneId), scene.Receiver());
    if (const int background = CSV::DRScene::getline(sceneId)->BgResId; background > 0)
        OutdoorBgManager::Instance().LoadBg(background);
    co_await scene;
    room.scene = scene.Value();
    // The root is entered by Place when the scene creates it, so it has to be there once the scene
    // has arrived.
    if (room.scene && !room.root) Log::Error("Not found Map Root(Scenes) " + std::to_string(sceneId));
    if (room.root)
        co_await FillRoom(sceneId);
    else
        UnloadRoom(sceneId);
}

void SeamlessMapManager::Place(Scenes& root) {
    // Ignores a root whose room is not being loaded, and a second root for the same room.
    if (StateOf(root.id) != MapState::Loading || RootOf(root.id)) return;
    m_Rooms[root.id].root = root;
    Transform& place = root.GetTransform();
    place.SetRotation({});
    // With the previous root at x 100 and a preOffset of 40, this room comes to x 140. In the last
    // case below the offset is subtracted: a neighbour at 100 that names this room as its previous
    // one puts it at 60. Without a neighbour it keeps its position.
    if (const Ref<Scenes> previous = RootOf(root.preId))
        return place.SetPosition(previous->GetTransform().Position() + root.preOffset);
    if (const Ref<Scenes> next = RootOf(root.nextId))
        return place.SetPosition(next->GetTransform().Position() + root.nextOffset);
    // A border need not be written down twice: the room behind it knows it too.
    for (const auto& [id, other] : m_Rooms)
        if (other.root && other.root->preId == root.id)
            return place.SetPosition(other.root->GetTransform().Position() - other.root->preOffset);
}

static void PutInto(const Template& original, SceneObject& root) {
    World::Batch batch; // its hooks find it in its place
    Transform& place = Instantiate(original, &root).GetTransform();
    place.SetLocalPosition({});
    place.SetLocalRotation({});
}

Routine SeamlessMapManager::FillRoom(int sceneId) {
    Room& room = m_Rooms[sceneId];
    GameCameraManager& camera = GameCameraManager::Instance();
    if (!camera.HasLoadMainCamera()) debug::tryCatch([&] { camera.LoadMainCamera({}); });
    const std::vector<SceneResData> list = GetSceneResDataList(sceneId);
    for (const SceneResData& entry : list) {
        const LoadHandle<Template> load = Resources::LoadAsync<Template>(entry.resPath);
        // Noted before the wait, so that a room given up halfway still hands this template over
        // for release.
        room.templates.push_back(load);
        co_await load;
        if (!load.Get())
            Log::Error("Room " + std::to_string(sceneId) + " lacks its template " + entry.resPath);
        // The root may have gone during the wait. A room without it or without its ground is given
        // up as a whole.
        if (!room.root || (!load.Get() && entry.IsGround())) co_return UnloadRoom(sceneId);
        if (!load.Get()) continue; // it can be played without its looks
        debug::tryCatch([&] { PutInto(*load.Get(), room.root->Object()); });
        // Also waits after the last template: three templates at 0.5 s take at least 1.5 s before
        // the room counts as loaded. The value is read anew each time, so a change affects a room
        // that is already coming.
        co_await Seconds(LoadingWait);
    }
    room.state = MapState::Loaded;
}

// Unloading

void SeamlessMapManager::UnloadMap(const MapData& mapData) {
    if (StateOf(mapData.SceneId) == MapState::Loaded) UnloadRoom(mapData.SceneId);
}

void SeamlessMapManager::UnloadAllMap() {
    _isUnloading = true;
    // UnloadRoom may empty an entry during this loop but neither adds nor removes one, so the
    // iteration stays valid.
    for (const auto& [id, room] : m_Rooms) UnloadMap(MapData(id));
}

void SeamlessMapManager::UnloadRoom(int sceneId) {
    Room& room = m_Rooms[sceneId];
    // Set before the unloading begins, because OnSceneUnloaded may run inside this call and its
    // Unloaded must be the last word.
    room.state = MapState::Unloading;
    if (room.scene.IsLoaded())
        SceneLoader::Unload(room.scene, {*this, [this, sceneId](SceneHandle) { OnSceneUnloaded(sceneId); }});
    else
        OnSceneUnloaded(sceneId);
    if (const int background = CSV::DRScene::getline(sceneId)->BgResId; background > 0)
        OutdoorBgManager::Instance().UnloadBg(background);
}

void SeamlessMapManager::OnSceneUnloaded(int sceneId) {
    // The fresh Room is Unloaded and has no root, which lets a LoadRoom that waits for this go on.
    // The templates are queued only now, when the scene that used them is gone.
    const Room gone = std::exchange(m_Rooms[sceneId], {});
    _templatesToUnload.insert(_templatesToUnload.end(), gone.templates.begin(), gone.templates.end());
}

void SeamlessMapManager::OnFrame() {
    if (_templatesToUnload.empty()) return;
    _templatesToUnload.front().Release();
    // One release per frame spreads the work: twelve templates take twelve frames.
    _templatesToUnload.pop_front();
}

bool SeamlessMapManager::IsReleaseOver() const {
    const auto isGone = [](const auto& room) { return room.second.state == MapState::Unloaded; };
    // Both tests are needed, since a room counts as Unloaded while its templates still wait in the
    // queue. With no rooms at all the answer is true.
    return _templatesToUnload.empty() && std::ranges::all_of(m_Rooms, isGone);
}

} // namespace game
