#include "game/vehicles/VehiclesController.h"

#include "engine/type/Fields.h"
#include "game/characters/CharacterBrain.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/senses/Detection.h"
#include "game/frame/LayerMgr.h"

namespace game {

constexpr Locked kUntilActivated = Locked::Physics | Locked::Gravity | Locked::Animat;
constexpr Locked kUntilDriven = Locked::Move | Locked::Rotate | Locked::Jump;
constexpr float kDismountReach = 5, kDismountSideOffset = 0.2f;
constexpr float kParkingReach = 4;

COMPONENT_FIELDS(VehiclesController) {
    CALL(Activate);
    CALL(EActivate);
}

void VehiclesController::StartModule() {
    ItemController::StartModule();
    Lock(kUntilActivated | kUntilDriven, true);
}

void VehiclesController::Activate(bool isActivate) {
    SetFlags(m_State, VehiclesState::Activate, isActivate);
    Lock(kUntilActivated, !isActivate);
}

static Vector3 GroundBelowRider(CharacterController& rider) {
    rider.m_Motor2D->ResetDynamicGroundInfo(rider.Position());
    Detection& senses = *rider.m_Detection;
    if (!senses.RayGroundCast(kDismountReach, kDismountSideOffset)) return rider.Position();
    return senses.GroundRayhit.point;
}

void VehiclesController::Drive(bool isActivate, Ref<CharacterController> character) {
    character->m_Motor2D->Teleport(isActivate ? character->Position() : GroundBelowRider(*character));
    m_Zephrin = character;
    SetFlags(m_State, VehiclesState::Drive, isActivate);
    Lock(kUntilDriven, !isActivate);
}

Ref<CharacterBrain> VehiclesController::DriversBrain() const {
    return IsDrive() && m_Zephrin && !IsLock(Locked::Input) ? m_Zephrin->m_Input : nullptr;
}

void VehiclesController::UpdateBehaviour(float dt) {
    const Ref<CharacterBrain> driver = DriversBrain();
    if (m_Input) m_Input->SetAction(driver ? driver->CharacterAction() : CharacterActionInfo{});
    ItemController::UpdateBehaviour(dt);
}

void VehiclesController::StandOnGround(Vector3 position) {
    const CastHit ground =
        Physics::RayCast(Vector2(position), Vector2::Down, kParkingReach, LayerMgr::GroundMask());
    if (!ground) return;
    GetTransform().SetPosition(ground.point);
    m_Motor2D->Teleport(ground.point);
    m_Motor2D->ResetHighFalling();
    m_Motor2D->ResetDynamicGroundInfo(ground.point);
}

} // namespace game
