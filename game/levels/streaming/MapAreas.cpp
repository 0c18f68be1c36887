/*
 * Loads and unloads rooms as the camera moves over the map. MapArea tests in each frame whether
 * the camera is in its rectangle and calls OnCameraEnter once per entry. A loader then starts a
 * routine that asks SeamlessMapManager for its rooms in turn; an unloader has one room removed.
 */
#include "game/levels/streaming/MapAreas.h"

#include "engine/message/Messages.h"
#include "engine/run/Routine.h"
#include "engine/type/Fields.h"
#include "game/characters/hero/Robot.h"
#include "game/foundation/callbacks/Arrival.h"
#include "game/frame/GlobalData.h"
#include "game/frame/camera/GameCameraManager.h"
#include "game/levels/flow/LevelManager.h"
#include "game/levels/streaming/Scenes.h"
#include "game/levels/streaming/SeamlessMapManager.h"

namespace game {

constexpr float kWaitInPlay = 1; // s between the templates of a room that comes while the player walks

COMPONENT_FIELDS(MapArea) { FIELD(rect, "rect"); }
COMPONENT_FIELDS(MapLoader) { FIELD(sceneIds, "sceneIds"); }
COMPONENT_FIELDS(MapUnloader) { FIELD(sceneId, "sceneId"); }

void MapArea::OnFrame() {
    const Ref<SceneObject> camera = GameCameraManager::Instance().MainCam();
    if (!camera || Util::GlobalData().IsDevMode || !LevelManager::Instance().IsUnderWay()) return;
    // Centred anew in each frame, so the rectangle follows its object: at (50, 30) with a size of
    // 20 by 10 it begins at (40, 25).
    rect.min = Vector2(GetTransform().Position()) - rect.size / 2;
    if (!rect.Contains(Vector2(camera->GetTransform().Position()))) return void(_isIn = false);
    // While busy, _isIn stays false, so the entry is tried again in the next frame if the camera
    // is still inside.
    if (_isIn || IsBusy()) return;
    _isIn = true;
    OnCameraEnter();
}

// Takes the ids by value, because the routine goes on after the call and must not depend on the
// loader's own list.
static Routine LoadRoomsInPlay(std::vector<int> sceneIds) {
    SeamlessMapManager& maps = SeamlessMapManager::Instance();
    maps.LoadingWait = kWaitInPlay;
    for (const int sceneId : sceneIds) {
        const Arrival<Ref<Scenes>> room;
        maps.LoadMap(MapData(sceneId), room.Receiver());
        co_await room;
        if (!LevelManager::Instance().IsUnderWay()) co_return;
        if (!room.Value()) LevelManager::TellOfBrokenRoom();
    }
    // Sent once after the last room, even if some were broken; rooms that are initialised already
    // ignore it.
    Messages::Send("MSG_SCENE_INIT");
}

// The rooms are to initialise even when this loader's own one has gone meanwhile.
void MapLoader::OnCameraEnter() {
    if (!sceneIds.empty()) m_Loading = StartFreeRoutine(LoadRoomsInPlay(sceneIds));
}

void MapUnloader::OnCameraEnter() { SeamlessMapManager::Instance().UnloadMap(MapData(sceneId)); }

// What carries the player out of that room would take him along.
bool MapUnloader::IsBusy() const {
    const SeamlessMapManager& maps = SeamlessMapManager::Instance();
    const Ref<Scenes> room = maps.RootOf(sceneId);
    const Ref<CharacterController> player = Player();
    // UnloadMap does nothing to a room that is still loading, so acting now would use up the entry
    // without effect.
    return maps.StateOf(sceneId) == MapData::MapState::Loading ||
           (room && player && player->GetTransform().IsBelow(room->GetTransform()));
}

} // namespace game
