/*
 * Lets a robot drive a trolley that is itself a character, with its own input, motor and walking
 * ability. An activation stores the robot and turns the wall detectors on; from then on each
 * SetUserActionInfo clears the trolley's input, tries a step to either side, and then either takes
 * the robot along or keeps him locked at the handle with the trolley halted. Letting go,
 * EndInteract and NoActivate all pass through StopTrolley. The speed falls with the trolley's own
 * weight plus the weight that CarryWeightComp reports from its trigger.
 */
#include "game/mechanisms/elevators/ElevatorHandleController.h"

#include "engine/physics/Physics.h"
#include "engine/picture/scenery/ParticleSystem.h"
#include "engine/type/Fields.h"
#include "game/characters/AbilityManager.h"
#include "game/characters/hero/ZephHorizontalMove.h"
#include "game/characters/interact/Interact.h"
#include "game/characters/items/ItemController.h"
#include "game/characters/model/ExpressionController.h"
#include "game/characters/model/ModelController.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/senses/Detection.h"
#include "game/foundation/debugging/debug.h"
#include "game/frame/GlobalData.h"
#include "game/frame/LayerMgr.h"
#include "game/interactives/areas/EffectArea.h"
#include "game/mechanisms/elevators/Detectors.h"

namespace game {

constexpr Locked kAtTheHandle =
    Locked::Physics | Locked::Skill | Locked::Ability | Locked::Rotate | Locked::Jump | Locked::Move;
// He is held 0.25 to the side of the handle, 0.5 must be free there before he may take it, and the
// ground under him is sought 1.5 down.
constexpr float kHandleGap = 0.25f, kHandleRoom = 0.5f, kHandleGroundProbe = 1.5f;
constexpr float kTrolleyDustRate = 5;

COMPONENT_FIELDS(ElevatorHandleController) {
    FIELD(elevator, "elevator");
    FIELD(isCharacterFacingRight, "isCharacterFacingRight");
    FIELD(interactPos, "interactPos");
    FIELD(wallDetector, "wallDetector");
    FIELD(selfWallDetector, "selfWallDetector");
    FIELD(obstacleMask, "obstacleMask");
    FIELD(moveEffect, "moveEffect");
    FIELD(originalSpeedMax, "originalSpeedMax");
    FIELD(originalSpeedMin, "originalSpeedMin");
    FIELD(speedFactor, "speedFactor");
    FIELD(box, "box");
}

static ZephHorizontalMove& WalkOf(const CharacterController& character) {
    return *character.m_AbilityManager->FinAbility<ZephHorizontalMove>(AbilityType::HorizontalMove);
}

// Answers

Ref<CharacterController> ElevatorHandleController::GetCharacterInfo() { return elevator; }
int ElevatorHandleController::GetTotalWeight() const { return int(elevator->pressLv) + totaOtherlWeight; }

bool ElevatorHandleController::CanInteract(const Ref<Interact>& asker, const CharacterActionInfo&) {
    const bool isMech = asker && asker->Character().m_Type == CharacterType::Mecha; // it walks by other means
    return !isMech && !selfWallDetector->hasLeftWall && !selfWallDetector->hasRightWall && !HasObastcle();
}

bool ElevatorHandleController::CanInteract(InteractiveType question, Sender) {
    // Asked which way he faces, it answers with the configured side; any other question gets true.
    return question != InteractiveType::isCharacterFacingRight || isCharacterFacingRight;
}

bool ElevatorHandleController::HasObastcle() const {
    // Facing right means that he stands to the left of the handle, so the ray goes left, and the
    // other way round.
    const Vector2 side(isCharacterFacingRight ? -1 : 1, 0);
    const CastHit hit = Physics::RayCast(Vector2(GetTransform().Position()), side, kHandleRoom, obstacleMask);
    if (hit) debug::log("HasObastcle", hit.collider->Object().Name());
    return bool(hit);
}

// The hold

void ElevatorHandleController::StartInteract(InteractiveType request, Sender sender) {
    // A death or a fall ends his hold without a last step: the trolley would drive on by itself.
    if (request == InteractiveType::NoActivate) return StopTrolley();
    // A sender is required because TryMove, LockPlayer and TakeRobotAlong use _interactor without
    // checking it.
    if (request != InteractiveType::Activate || !sender) return;
    debug::log("ElevatorHandleController 执行");
    _state = InteractiveObjState::InAction;
    _interactor = sender;
    UpdateMoveSpeed();
    SetChecking(true);
}

void ElevatorHandleController::SetUserActionInfo(const CharacterActionInfo& action) {
    if (!_interactor) return;
    if (!action.Interact) return LetGo();
    // Friction and load can change during the hold, so the speed is worked out anew in each step.
    UpdateMoveSpeed();
    // The last step's direction is wiped first: the trolley drives on only if a TryMove below asks
    // for it again.
    elevator->m_Input->ResetActions();
    const CharacterActionInfo& steering = _interactor->m_Input->characterAction;
    if (const Ref<ExpressionController> face = _interactor->m_ModelController->expressionCtr)
        face->SetExpression(steering.right || steering.left ? ExpressionId::Hard : ExpressionId::Idle);
    // With both directions held both attempts run, the left one last.
    const bool movesRight = steering.right && TryMove(true), movesLeft = steering.left && TryMove(false);
    if (movesRight || movesLeft) return TakeRobotAlong();
    debug::log("Can not move", movesRight, movesLeft);
    ResetPlayerPos(true);
    PlayMoveEffect(false);
    // The next step that succeeds counts as a new start and locks him again.
    _started = false;
}

// The one ending here that also frees the robot. It needs an _interactor, which SetUserActionInfo
// has checked.
void ElevatorHandleController::LetGo() {
    debug::log("ResetActions");
    StopTrolley();
    ResetPlayerPos(false);
}

void ElevatorHandleController::EndInteract() { StopTrolley(); }

// Touches only the trolley, its dust and the detectors, so it also works when nobody has taken
// hold yet.
void ElevatorHandleController::StopTrolley() {
    _state = InteractiveObjState::Canceled;
    _started = false;
    elevator->m_Input->ResetActions();
    PlayMoveEffect(false);
    SetChecking(false);
}

void ElevatorHandleController::SetChecking(bool isChecking) const {
    wallDetector->isChecking = selfWallDetector->isChecking = isChecking;
}

// The trolley

void ElevatorHandleController::UpdateMoveSpeed() const {
    // With friction 0.5, weight 3 and a factor of 1 the loss is 1.5: the speeds 3.5 and 2.5 become
    // 2 and 1. With weight 6 the loss is 3, so they become 0.5 and, cut off at zero, 0.
    const float loss = Util::GlobalData().CurFrictionFactor() * float(GetTotalWeight()) * speedFactor;
    ZephHorizontalMove& walk = WalkOf(*elevator);
    walk.maxWalkSpeed = std::max(0.0f, originalSpeedMax - loss);
    walk.minWalkSpeed = std::max(0.0f, originalSpeedMin - loss);
}

bool ElevatorHandleController::TryMove(bool toRight) const {
    // Picks the flag for the wanted side, so that one body serves both directions and asks both
    // detectors.
    const auto wall = toRight ? &WallDetector::hasRightWall : &WallDetector::hasLeftWall;
    if ((*wallDetector).*wall || (*selfWallDetector).*wall) {
        debug::log(toRight ? "TryMoveRight fail" : "TryMoveLeft fail", (*wallDetector).*wall,
                   (*selfWallDetector).*wall);
        return false;
    }
    // A positive lead puts the robot to the right of the trolley. Driving right then pushes him
    // ahead of it, so a wall at his back must stop the trolley too; when he trails behind, that
    // wall doesn't matter.
    const float lead = _interactor->Position().x - elevator->Position().x;
    if ((toRight ? lead > 0 : lead < 0) && _interactor->m_Detection->IsWall(-_interactor->Dir())) {
        debug::log(toRight ? "Detect Right Wall" : "Detect Left Wall", -_interactor->Dir());
        return false;
    }
    elevator->m_Input->SetDirAction(toRight, !toRight);
    PlayMoveEffect(true);
    return true;
}

void ElevatorHandleController::PlayMoveEffect(bool isPlay) const {
    if (moveEffect) moveEffect->SetRate(isPlay ? kTrolleyDustRate : 0);
}

// The robot

void ElevatorHandleController::TakeRobotAlong() {
    // Locks him only on the first step of an unbroken run of moves; later steps just place him.
    if (!std::exchange(_started, true)) LockPlayer(true);
    Vector3 place =
        GetTransform().Position() + Vector3(isCharacterFacingRight ? -kHandleGap : kHandleGap, 0, 0);
    const CastHit ground = Physics::BoxCast(Vector2(_interactor->m_ModelController->Body1()->Position()), box,
                                            0, Vector2::Down, kHandleGroundProbe, LayerMgr::GroundMask());
    // The cast gives the centre of the box where it touches, so the ground lies half a box lower:
    // a centroid at 1.025 with a box 0.05 high gives 1.0. If nothing is hit he keeps the height of
    // the handle.
    if (ground) place.y = ground.centroid.y - box.y / 2;
    _interactor->GetTransform().SetPosition(place);
    _interactor->m_Motor2D->Teleport(place); // whatever ends the hold finds his motor where he is
}

void ElevatorHandleController::LockPlayer(bool isLock) const {
    _interactor->Lock(kAtTheHandle, isLock);
    // Cleared on locking and on unlocking alike, so that no old speed carries him into the hold or
    // out of it.
    _interactor->m_Motor2D->ResetVelocity();
    WalkOf(*_interactor).LockMoveLeft(isLock);
    WalkOf(*_interactor).LockMoveRight(isLock);
}

// Moves nobody: it sets his locks, restarts his ground tracking from where he stands and stops the
// trolley's motor.
void ElevatorHandleController::ResetPlayerPos(bool lockPlayer) const {
    LockPlayer(lockPlayer);
    _interactor->m_Motor2D->ResetDynamicGroundInfo(_interactor->Position());
    elevator->m_Motor2D->ResetVelocity();
}

namespace {

// Tells the handles what stands in its trigger.
class CarryWeightComp final : public EffectArea<CharacterController> {
    COMPONENT(CarryWeightComp, Component)
protected:
    void Enter(CharacterController&) override { Report(); }
    void Leave(CharacterController&) override { Report(); }

private:
    int GetAllTotalWeight() const {
        int sum = 0;
        for (const Ref<CharacterController>& character : m_Inside.All()) sum += int(character->pressLv);
        return sum;
    }
    // Sums everyone inside afresh at each change and overwrites the old value, so no running count
    // can drift. Two triggers that list the same handle would overwrite each other.
    void Report() const {
        for (const Ref<ElevatorHandleController>& handle : handleControllers)
            if (handle) handle->totaOtherlWeight = GetAllTotalWeight();
    }

    std::vector<Ref<ElevatorHandleController>> handleControllers;
};
COMPONENT_FIELDS(CarryWeightComp) { FIELD(handleControllers, "handleControllers"); }

} // namespace
} // namespace game
