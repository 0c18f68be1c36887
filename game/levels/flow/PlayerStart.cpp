/*
 * Loads the player, puts him on the ground at a checkpoint, turns him and lets the camera follow.
 * The human and the robot take different ways, told apart by the HumanPlayerController. Place
 * belongs before FollowWithCamera, which does nothing without the rig of a loaded camera.
 */
#include "game/levels/flow/PlayerStart.h"

#include "engine/camera/CameraRig.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "game/characters/human/HumanPlayerController.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/foundation/debugging/debug.h"
#include "game/frame/LayerMgr.h"
#include "game/frame/camera/GameCameraManager.h"
#include "game/levels/checkpoints/CheckPoint.h"

namespace game::PlayerStart {

constexpr float kCameraDelay = 0.1f; // s

void Load(bool isHuman, CharacterMgr::Loaded loaded) {
    CharacterMgr& characters = CharacterMgr::Instance();
    isHuman ? characters.LoadHumanCharacter(std::move(loaded))
            : characters.LoadMainCharacter(std::move(loaded));
}

Vector3 Place(CharacterController& player, const CheckPoint& checkPoint, float reach) {
    Vector3 place = checkPoint.GetTransform().Position();
    // The ray starts at the checkpoint itself and meets only ground layers. If it hits nothing
    // within reach, the checkpoint's own position stands.
    if (const CastHit ground = Physics::RayCast(Vector2(place), Vector2::Down, reach, LayerMgr::GroundMask()))
        place = ground.point;
    if (player.Get<HumanPlayerController>()) {
        player.GetTransform().SetPosition(place);
        player.Get<RigidBody>()->SetVelocity({}); // she has been falling since she was made
    } else {
        player.Init();
        player.m_Motor2D->Teleport(place);
    }
    GameCameraManager& camera = GameCameraManager::Instance();
    // If the camera fails to load, the player is still placed and the caller still gets the place.
    if (!camera.HasLoadMainCamera()) debug::tryCatch([&] { camera.LoadMainCamera(place); });
    return place;
}

void FaceAsAsked(CharacterController& player, const CheckPoint& checkPoint) {
    if (!checkPoint.isFaceToLeft) return;
    if (const Ref<HumanPlayerController> human = player.Get<HumanPlayerController>())
        return human->FaceLeft();
    player.m_Motor2D->LookToTheLeft();
}

// The player is held as a Ref by value, as the routine outlives the call that started it.
Routine FollowWithCamera(Ref<CharacterController> player, Vector2 from, float height) {
    const Ref<CameraRig> rig = GameCameraManager::Instance().Rig();
    if (rig) rig->MoveTo(from.x, from.y);
    co_await Seconds(kCameraDelay);
    // Either may have gone during the wait, for instance when the level was left.
    if (!rig || !player) co_return;
    rig->AddTarget(player->GetTransform());
    rig->SetFirstTargetHeight(height);
}

} // namespace game::PlayerStart
