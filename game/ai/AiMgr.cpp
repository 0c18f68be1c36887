/*
 * Fills a room with enemies when its scene loads, and keeps a list of the registered ones. DoLoad
 * finds the room's data by scene id and makes a holder; SpawnEnemy then asks CharacterMgr for each
 * character, and the callback runs SetUpEnemy, which places it, initialises its AIComponent and
 * adds its points and triggers. The current scene and checkpoint in GlobalData decide what is left
 * out. The list serves box alerts and the clearing of a level.
 */
#include "game/ai/AiMgr.h"

#include <fmt/format.h>

#include <algorithm>
#include <set>

#include "engine/base/Log.h"
#include "engine/resource/Resources.h"
#include "engine/resource/Template.h"
#include "game/ai/AIComponent.h"
#include "game/ai/AIScenePoints.h"
#include "game/ai/LocationPoint.h"
#include "game/characters/CharacterMgr.h"
#include "game/foundation/objects/ObjectTool.h"
#include "game/frame/GameSystemManager.h"
#include "game/frame/GlobalData.h"
#include "game/levels/checkpoints/CharacterInitPosComp.h"
#include "game/levels/checkpoints/CheckPoint.h"
#include "game/levels/streaming/Scenes.h"

namespace game {

using Util::DataDefine;
using Util::ExtendTool::CreateNewObj;

// These templates have no pictures, so they come at once, and no enemy runs before its points are there.
template <class T>
static T& MakeRoomPart(const char* path, SceneObject& holder) {
    // Nothing is checked here: the path must lead to a template that carries a T.
    return *Instantiate(*Resources::Load<Template>(path), &holder).Get<T>();
}

static void MakeLocationPoints(const std::vector<AIScenePointInfo>& points, SceneObject& holder) {
    for (const AIScenePointInfo& point : points)
        MakeRoomPart<LocationPoint>("Templates/AIScenePoint", holder).Init(point);
}

static void MakeStatePoint(const AIStatePointInfo& info, AIComponent& ai, SceneObject& holder) {
    AIStatePoint& point = MakeRoomPart<AIStatePoint>("Templates/AIStatePoint", holder);
    point.Init(info, ai, true);
    // A reset point for another checkpoint is made but not applied. With checkpoint 5 current, one
    // for 5 moves the enemy now and one for 7 waits for its reset.
    if (info.IsReset && info.ResetCkpId != Util::GlobalData().CurCheckPoint) return;
    const auto start = info.IsReset ? nullptr : ai.Get<CharacterInitPosComp>();
    if (start) start->SetInitPos(point.GetTransform());
    // Points are applied in the order of the data, so a later one that applies overrides an
    // earlier one.
    point.ResetState();
}

static void SetUpEnemy(CharacterController& enemy, const AIInfo& info, SceneObject& aiHolder) {
    SceneObject& holder = CreateNewObj(fmt::format("AI_{}", info.Id), aiHolder.GetTransform());
    enemy.GetTransform().SetParent(holder.GetTransform());
    // SpawnEnemy has turned away enemies without state points, so there is a first one.
    enemy.GetTransform().SetLocalPosition(info.StatePoints.front().Pos);
    enemy.Init();
    AIComponent& ai = *enemy.Get<AIComponent>();
    // This comes before the points and triggers, whose Init reads the enemy's aiId for their names
    // and its ckpId for their checkpoint.
    ai.Init(info, false);
    for (const AIStatePointInfo& point : info.StatePoints) MakeStatePoint(point, ai, holder);
    for (const AITriggerInfo& trigger : info.Triggers)
        MakeRoomPart<AIEventTrigger>("Templates/AITrigger", holder).Init(trigger, ai, true);
    MakeLocationPoints(info.MovePoints, holder);
}

// With a slip there no death would put it back.
static void CheckItsCheckPoints(const AIInfo& info) {
    // Whatever is left in the set at the end is unknown. An enemy of checkpoint 3 with reset ids 0
    // and 7 gives 0, 3 and 7; 0 means none and goes, and if just 3 exists, 7 is reported.
    std::set<int> named{info.CkpId};
    for (const AIStatePointInfo& point : info.StatePoints) named.insert({point.CkpId, point.ResetCkpId});
    for (const AITriggerInfo& trigger : info.Triggers) named.insert(trigger.ResetCkpId);
    named.erase(0);
    for (const Ref<CheckPoint>& checkPoint : SceneObject::FindAll<CheckPoint>(true))
        named.erase(checkPoint->Id);
    for (const int id : named)
        Log::Warning(fmt::format(
            "Configs/SceneConfig: the enemy {} names the checkpoint {}, which is not there", info.Id, id));
}

// Bound to the holder: for a room that has gone meanwhile nothing is made.
static void SpawnEnemy(const AIInfo& info, SceneObject& aiHolder) {
    // The first state point decides. With checkpoint 5 current, an enemy whose first point belongs
    // to 4 is left out, while 5 and 6 are spawned.
    if (info.StatePoints.empty() || info.StatePoints.front().CkpId < Util::GlobalData().CurCheckPoint) return;
    CheckItsCheckPoints(info);
    // The callback may run after this function has returned, so it holds its own copy of info and
    // not the reference.
    const auto setUp = [info, holder = Ref(aiHolder)](Ref<CharacterController> enemy) {
        // Without a character nothing is set up.
        if (enemy) SetUpEnemy(*enemy, info, *holder);
    };
    CharacterMgr::Instance().LoadAI({aiHolder, setUp}, info);
}

void AiMgr::DoLoad(Scenes& scene) {
    if (scene.id < Util::GlobalData().CurScene) return;
    const auto& rooms = GameSystemManager::Instance().AllScene;
    const auto room = rooms.find(scene.id);
    if (room == rooms.end()) return Log::Error(fmt::format("场景表中没有这个场景{}的配置", scene.id));
    const SceneInfo& info = room->second.Info;
    // A room with neither enemies nor player points gets no holder.
    if (info.AiInfos.empty() && info.PlayerPoints.empty()) return;

    SceneObject& holder = CreateNewObj(DataDefine::AiHolder, scene.GetTransform());
    for (const AIInfo& enemy : info.AiInfos) SpawnEnemy(enemy, holder);
    if (!info.PlayerPoints.empty())
        MakeLocationPoints(info.PlayerPoints, CreateNewObj(DataDefine::PlayerPoints, holder.GetTransform()));
}

void AiMgr::Register(AIComponent& ai) {
    // Registering twice leaves one entry, so a box grants its seconds once.
    if (std::ranges::count(_aiList, Ref(ai)) == 0) _aiList.push_back(ai);
}

void AiMgr::Unregister(AIComponent& ai) { std::erase(_aiList, Ref(ai)); }

void AiMgr::ClearAiList() {
    // The list is emptied before anything is destroyed: an enemy that unregisters as it goes would
    // otherwise change the list during the walk.
    for (const Ref<AIComponent>& ai : std::exchange(_aiList, {}))
        if (ai) Destroy(ai->Object());
}

void AiMgr::AlertAiByBoxInRange(Vector3 center, float range, float t) {
    // The edge counts as inside: with range 5, an enemy at distance 5 is alerted.
    for (const Ref<AIComponent>& ai : _aiList)
        if (ai && Distance(ai->GetTransform().Position(), center) <= range) ai->SetBoxAlertedStatus(true, t);
}

} // namespace game
