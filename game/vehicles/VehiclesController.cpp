/*
 * Keeps a vehicle's state flags in step with its locks and lends it the rider's input. Activate
 * and Drive each change one flag and one separate set of locks, so neither undoes the other.
 * UpdateBehaviour then copies the driver's actions into the vehicle's own brain. LetGoOf is the
 * way out from any situation: it finds the vehicle through the rider's parent, vacates the seat
 * and puts him back where he was.
 */
#include "game/vehicles/VehiclesController.h"

#include "engine/type/Fields.h"
#include "game/characters/CharacterBrain.h"
#include "game/characters/model/ModelController.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/senses/Detection.h"
#include "game/characters/states/State.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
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
    // With no ground in reach he is left at his present height.
    if (!senses.RayGroundCast(kDismountReach, kDismountSideOffset)) return rider.Position();
    return senses.GroundRayhit.point;
}

void VehiclesController::Drive(bool isActivate, Ref<CharacterController> character) {
    character->m_Motor2D->Teleport(isActivate ? character->Position() : GroundBelowRider(*character));
    // Set on getting out as well, so a filled m_Zephrin does not mean that someone drives;
    // DriversBrain checks IsDrive too.
    m_Zephrin = character;
    SetFlags(m_State, VehiclesState::Drive, isActivate);
    Lock(kUntilDriven, !isActivate);
}

Ref<VehiclesController> VehiclesController::Around(const CharacterController& rider) {
    const Ref<Transform> seat = rider.GetTransform().Parent();
    if (!seat) return {};
    const Ref<ModelController> model = seat->GetAbove<ModelController>(); // follows from outside its object
    // A seat inside a model leads to the vehicle through the model's character, as the model is
    // not below the vehicle's object.
    return model ? model->m_Character.As<VehiclesController>() : seat->GetAbove<VehiclesController>();
}

void VehiclesController::LetGoOf(CharacterController& rider) {
    const Ref<VehiclesController> vehicle = Around(rider);
    if (!vehicle) return;
    const State& state = *rider.m_StateManager->CurState;
    if (state.stateType == StateType::Steer && state.IsCurrent()) // its end comes here again
        return rider.m_StateManager->SwitchState(StateType::Idle);
    // Read before the seat is vacated, so he can be put back here even if LoseRider moves him.
    const Vector3 place = rider.Position();
    vehicle->LoseRider();
    rider.GetTransform().SetPosition(place);
    rider.m_Motor2D->Teleport(place); // it has stood still where he got in
    rider.m_Motor2D->ResetHighFalling();
}

Ref<CharacterBrain> VehiclesController::DriversBrain() const {
    return IsDrive() && m_Zephrin && !IsLock(Locked::Input) ? m_Zephrin->m_Input : nullptr;
}

void VehiclesController::UpdateBehaviour(float dt) {
    const Ref<CharacterBrain> driver = DriversBrain();
    // Without a driver an empty action is written, so the last one he gave does not go on working.
    // This comes before the base update, which then runs with this frame's actions.
    if (m_Input) m_Input->SetAction(driver ? driver->CharacterAction() : CharacterActionInfo{});
    ItemController::UpdateBehaviour(dt);
}

void VehiclesController::StandOnGround(Vector3 position) {
    // The ray starts at the given position: with ground at height 0, a vehicle at 3 is set down on
    // it, while one at 5 stays where it is.
    const CastHit ground =
        Physics::RayCast(Vector2(position), Vector2::Down, kParkingReach, LayerMgr::GroundMask());
    if (!ground) return;
    GetTransform().SetPosition(ground.point);
    m_Motor2D->Teleport(ground.point);
    m_Motor2D->ResetHighFalling();
    m_Motor2D->ResetDynamicGroundInfo(ground.point);
}

} // namespace game
