/*
 * Puts the objects of a room into their finished state from the saved progress. SceneStepRestorer
 * works out how far the room got, keeps that number and then replays its parts in order from the
 * first. SceneSelfRestorer asks for a single flag instead, and SceneAreaRestorer replays the steps
 * of one area. They share RestoreAll, which calls RestoreToSavedStatus on each object that offers
 * it. In developer mode the first two wait before touching objects, while areas are restored at
 * once.
 */
#include "game/levels/checkpoints/Restorers.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/type/Fields.h"
#include "game/foundation/IRestoreBase.h"
#include "game/foundation/debugging/debug.h"
#include "game/foundation/time/Timer.h"
#include "game/frame/GlobalData.h"
#include "game/frame/Milestones.h"
#include "game/frame/saves/SaveMgr.h"
#include "game/levels/streaming/Scenes.h"
#include "game/vehicles/car/CarController.h"

namespace game {

using Util::DataDefine;
using Util::GlobalData;
using Util::SaveMgr;

constexpr float kSelfRestoreDelay = 0.5f; // s, in developer mode

RECORD_FIELDS(RestorePart) {
    FIELD(Restores, "Restores");
    FIELD(CheckPoints, "CheckPoints");
    FIELD(CarStoneNum, "CarStoneNum");
}
COMPONENT_FIELDS(SceneStepRestorer) {
    FIELD(RestoreSteps, "RestoreSteps");
    FIELD(FormerSceneRestore, "FormerSceneRestore");
    FIELD(InitDelay, "InitDelay");
}
COMPONENT_FIELDS(SceneSelfRestorer) {
    FIELD(Id, "Id");
    FIELD(CheckPoints, "CheckPoints");
    FIELD(Restores, "Restores");
    FIELD(CarStone, "CarStone");
}
COMPONENT_FIELDS(SceneAreaRestorer) {
    FIELD(areaId, "areaId");
    FIELD(restores, "restores");
}

enum class Unrestorable { Skip, Report };

// Empty references are skipped. Each object has a tryCatch of its own instead of one around the
// loop. The last argument decides whether an object without IRestoreBase is passed over silently
// or logged.
static void RestoreAll(const std::vector<Ref<SceneObject>>& objects, int step, Unrestorable others) {
    for (const Ref<SceneObject>& object : objects) {
        if (!object) continue;
        if (const Ref<IRestoreBase> restorable = object->Get<IRestoreBase>())
            debug::tryCatch([&] { restorable->RestoreToSavedStatus(step); });
        else if (others == Unrestorable::Report)
            Log::Warning(object->Name() + "没有配置RestoreBase！");
    }
}

static bool ListsCurrentCheckPoint(const std::vector<int>& checkPoints) {
    return std::ranges::count(checkPoints, GlobalData().CurCheckPoint) > 0;
}

// In developer mode a room is opened by itself, and its objects have only just come.
static void RestoreWhenReady(float delay, const Callback<void()>& restore) {
    if (!GlobalData().IsDevMode) return restore();
    Timer::Adds(delay, restore);
}

// Steps of a room

void SceneStepRestorer::DoRestore(Scenes& scene) {
    // The room must be set first, because GetLastSavedStep reads its id. The step is fixed before
    // any delay, and DoAllSavedRestore later uses the stored number.
    m_scene = scene;
    GetLastSavedStep();
    RestoreWhenReady(InitDelay, Bind<&SceneStepRestorer::DoAllSavedRestore>(*this));
}

int SceneStepRestorer::GetLastSavedStep() {
    const int room = m_scene->id, current = GlobalData().CurScene;
    const int saved =
        SaveMgr::Instance().GetData(SaveMgr::SaveKey::Step, room, 0, DataDefine::SavePath_MaxProgress);
    // An earlier room gets its full saved step without asking the checkpoint, except for this one
    // pair of rooms, where step 1 is used whatever was saved.
    if (room < current && FormerSceneRestore)
        return m_lastSavedStep =
                   room == Milestone::kCarShelfRoom && current == Milestone::kDriveRoom ? 1 : saved;
    // Rooms after the current one give 0, and so do earlier rooms when FormerSceneRestore is off.
    return m_lastSavedStep = room == current ? StepAtCheckPoint(saved) : 0;
}

// Searches downwards, so the highest step that lists the checkpoint wins. With 5 saved, 3 parts,
// and the checkpoint listed by steps 1 and 2, it tries 3 and returns 2. If no step lists it,
// nothing is restored.
int SceneStepRestorer::StepAtCheckPoint(int saved) const {
    for (int step = std::min(saved, int(RestoreSteps.size())); step >= 1; --step)
        if (ListsCurrentCheckPoint(RestoreSteps[step - 1].CheckPoints)) return step;
    return 0;
}

void SceneStepRestorer::DoAllSavedRestore() {
    // The limit is needed again here, since the step of an earlier room comes straight from the
    // save and may exceed the number of parts.
    for (int step = 1; step <= std::min(m_lastSavedStep, int(RestoreSteps.size())); ++step) {
        const RestorePart& part = RestoreSteps[step - 1];
        RestoreAll(part.Restores, step, Unrestorable::Skip);
        if (part.CarStoneNum >= 1) CarController::Ins()->SetHangWeight(part.CarStoneNum);
    }
}

// Single objects

void SceneSelfRestorer::DoRestore() {
    if (!ListsCurrentCheckPoint(CheckPoints)) return;
    if (SaveMgr::Instance().GetData(SaveMgr::SaveKey::SelfSaved, Id, false, DataDefine::SavePath_Temp))
        RestoreWhenReady(kSelfRestoreDelay, Bind<&SceneSelfRestorer::Restore>(*this));
}

void SceneSelfRestorer::Restore() {
    RestoreAll(Restores, 0, Unrestorable::Report);
    // Done here and not in DoRestore, so that the weight waits for the same delay as the objects.
    if (CarStone) CarController::Ins()->AddHangWeight();
}

// Steps of an area

void SceneAreaRestorer::DoRestore(Scenes& scene) {
    // Areas count from 1, so 0 means that none was set. Rooms after the current one are left
    // alone.
    if (areaId < 1 || GlobalData().CurScene < scene.id) return;
    const int saved = SaveMgr::Instance().GetData(SaveMgr::SaveKey::Step, scene.id, areaId, 0,
                                                  DataDefine::SavePath_MaxProgress);
    for (int step = 1; step <= std::min(saved, int(restores.size())); ++step)
        RestoreAll(restores[step - 1].Restores, step, Unrestorable::Report);
}

} // namespace game
