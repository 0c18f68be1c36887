/*
 * Marks where the player comes back to, and prepares the level for starting or reviving there.
 * Touching the trigger leads to CheckImp(), which makes this the current checkpoint in
 * LevelManager. Starting a level here uses EnterGameDataInit(); a death uses the two reset
 * methods, which go through separate object lists. Both ways call UpdataPlayerSkill(), which
 * derives the arms mainly from Id, so ids have to rise with the progress of the game.
 */
#include "game/levels/checkpoints/CheckPoint.h"

#include <algorithm>

#include "engine/message/Messages.h"
#include "engine/physics/BoxCollider.h"
#include "engine/type/Fields.h"
#include "game/characters/hero/Robot.h"
#include "game/characters/model/ArmAppearanceCtr.h"
#include "game/effects/backgrounds/Planet.h"
#include "game/effects/lights/BaseLightController.h"
#include "game/frame/LayerMgr.h"
#include "game/frame/Milestones.h"
#include "game/frame/audio/AudioTool.h"
#include "game/frame/camera/GameCameraManager.h"
#include "game/frame/saves/SaveMgr.h"
#include "game/frame/saves/StatisticsManager.h"
#include "game/levels/checkpoints/ResetableList.h"
#include "game/levels/flow/LevelManager.h"
#include "game/levels/flow/PlayerStart.h"
#include "game/vehicles/car/CarController.h"
#include "game/vehicles/dize/DizeVehicleController.h"

namespace game {

using Util::AudioTool;
using Util::DataDefine;
using Util::SaveMgr;

COMPONENT_FIELDS(CheckPoint) {
    FIELD(Id, "Id");
    FIELD(managedObjects, "managedObjects");
    FIELD(managedPreObjects, "managedPreObjects");
    FIELD(CarPoint, "CarPoint");
    FIELD(isFaceToLeft, "isFaceToLeft");
    FIELD(initClose, "initClose");
    FIELD(audioEvent, "audioEvent");
    FIELD(music, "music");
    FIELD(isCar, "isCar");
    FIELD(PlaneMoveSpeeds, "PlaneMoveSpeeds");
    CALL(CheckImp);
    CALL(DoEnable);
    CALL(ResetPreObjectsState);
    CALL(ResetObjectsState);
}

void CheckPoint::OnCreated() {
    Data = CSV::DRCheckPoint::getline(Id);
    // Drops the last digit: 10001 gives scene 1000.
    SceneId = Id / 10;
}

void CheckPoint::OnStart() {
    LevelManager::Instance().RegistCheckPoint(*this);
    if (initClose) Get<BoxCollider>()->SetEnabled(false);
    Messages::Add("MSG_STOP_SCENARIO_MUSIC", Bind<&CheckPoint::StopScenarioMusic>(*this));
}

// Reaching it

void CheckPoint::DoEnable() {
    initClose = false; // a restore may come before its first frame
    Get<BoxCollider>()->SetEnabled(true);
}

// The row decides who counts: a car checkpoint reacts only to the vehicle layer, the others only
// to the detect layer.
void CheckPoint::OnTriggerEnter(Collider& other) {
    if (other.Object().Layer() == (Data->IsCar ? LayerMgr::Vehicles() : LayerMgr::Detect())) CheckImp();
}

void CheckPoint::CheckImp() {
    LevelManager::Instance().SetCurrentCheckpoint(*this, Data->IsSave);
    Planet::Ins().SetTimeIndexToBg(Data->TimeIndex, Data->PlanetAlpha, PlaneMoveSpeeds);
    // Passing again makes it current again, but the statistics are sent only the first time in
    // this object's life.
    if (std::exchange(_hasUploadEvent, true)) return;
    Statistics::StatisticsManager::Instance().UploadCheckPointPlayTime(Id, Data->IsSave);
    Statistics::StatisticsManager::Instance().UploadCheckPointDieCount(Id);
}

// Starting at it

Vector3 CheckPoint::VehiclePlace() const { return (CarPoint ? *CarPoint : GetTransform()).Position(); }

void CheckPoint::EnterGameDataInit() {
    GameCameraManager::Instance().InitGlobalFilterAndWindow();
    BaseLightController::Instance().InitBaseLight();
    AudioTool::Instance().StartAmientSound();
    Planet::Ins().SetTimeIndexToBgPos(Data->TimeIndex, Data->PlanetAlpha);
    if (Data->IsCar)
        CarController::Ins()->SetInitPos(VehiclePlace());
    else if (Id == Milestone::kWalker)
        DizeVehicleController::SeatHeroAt(VehiclePlace());
    UpdataPlayerSkill();

    const Ref<CharacterController> robot = Robot();
    // From kWalker on, the coating on his arms is hidden; only past it is he marked as injured
    // too.
    if (!robot || Id < Milestone::kWalker) return;
    if (const Ref<ArmAppearanceCtr> arms = robot->GetBelow<ArmAppearanceCtr>(true))
        arms->UnActiveCoatingMesh();
    if (Id > Milestone::kWalker) robot->isInjured = true;
}

// Magnetic lasts from kMagneticArm until just before kNoArms. Before the exchange machine the
// saved unlock is cleared, so that playing on from an earlier place doesn't bring a later success
// along. Past the machine the saved flag decides, and from kBothArms on he has Exchange whatever
// it says, until kNoArms takes both.
void CheckPoint::UpdataPlayerSkill() {
    const Ref<CharacterController> player = Player();
    if (!player) return;
    constexpr auto kUnlocked = SaveMgr::SaveKey::UnlockedExchangeSkill;
    SaveMgr& saves = SaveMgr::Instance();
    player->SetZephCom(SkillType::Magnetic, Id >= Milestone::kMagneticArm && Id < Milestone::kNoArms);
    if (Id < Milestone::kExchangeArmMachine) return saves.SaveBool(kUnlocked, false);
    const bool isUnlocked =
        Id > Milestone::kExchangeArmMachine && saves.GetData(kUnlocked, false, DataDefine::SavePath_InGame);
    player->SetZephCom(SkillType::Exchange,
                       (isUnlocked || Id >= Milestone::kBothArms) && Id < Milestone::kNoArms);
}

// Coming back to it

// A copy of the list: objects may join it or leave it as they are reset.
static void ResetEach(std::vector<Ref<SceneObject>> objects) {
    for (const Ref<SceneObject>& object : objects)
        if (object) Util::ResetComponentsOf(*object);
}

void CheckPoint::ResetPreObjectsState() { ResetEach(managedPreObjects); }

void CheckPoint::ResetObjectsState() {
    ResetEach(managedObjects);
    // Comes after the objects, so that this place wins if a listed one has moved the car in its
    // own reset.
    if (Data->IsCar || isCar) CarController::Ins()->SetInitPos(VehiclePlace());
    if (!audioEvent.empty()) AudioTool::Instance().PostSound(AudioTool::Root(), audioEvent);
    if (music != Util::MusicType::Null) AudioTool::Instance().PlayMusic(music);
    UpdataPlayerSkill();
    // Sent last, when objects, vehicle and skills have been dealt with; ScanLight, for one, breaks
    // off its shot on it.
    Messages::Send("MSG_CHECK_POINT_RESET", Id);
}

void CheckPoint::StopScenarioMusic() {
    if (!audioEvent.empty()) AudioTool::Instance().StopSound(AudioTool::Root(), audioEvent);
}

// Keeps an object that is added again from being reset twice in one revival.
static void AddOnce(std::vector<Ref<SceneObject>>& objects, SceneObject& object) {
    if (std::ranges::count(objects, Ref<SceneObject>(object)) == 0) objects.push_back(object);
}

void CheckPoint::AddObjectIntoPreManage(SceneObject& obj) { AddOnce(managedPreObjects, obj); }
void CheckPoint::AddObjectIntoManage(SceneObject& obj) { AddOnce(managedObjects, obj); }
// Searches managedObjects only; an object in the early list stays there.
void CheckPoint::RemoveObjectFromManage(SceneObject& obj) {
    std::erase(managedObjects, Ref<SceneObject>(obj));
}

} // namespace game
