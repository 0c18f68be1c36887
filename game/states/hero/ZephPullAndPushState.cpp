#include "game/states/hero/ZephPullAndPushState.h"

#include "engine/type/Fields.h"
#include "game/characters/hero/ZephDetection.h"
#include "game/characters/hero/ZephrinCharacterController.h"
#include "game/characters/model/ExpressionController.h"
#include "game/characters/model/IKManager.h"
#include "game/characters/model/ModelController.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/frame/GlobalData.h"
#include "game/frame/LayerMgr.h"
#include "game/frame/audio/AudioTool.h"
#include "game/interactives/core/Interact.h"
#include "game/interactives/core/PullAndPushObj.h"

namespace game {

using Grip = PullAndPushType;

constexpr Locked kPushingLocks =
    Locked::Physics | Locked::Collide | Locked::Ability | Locked::Rotate | Locked::Jump | Locked::Move;
constexpr int kStepsUp = 4;
constexpr float kStepUpInterval = 0.01f; // s
constexpr float kSlipForce = 10;     // on the object, for each unit between them, when he loses his footing
constexpr float kLeastDrift = 0.01f; // units a second

COMPONENT_FIELDS(ZephPullAndPushState) {}

void ZephPullAndPushState::StartState() {
    inter = zephDetection->iInteract.As<PullAndPushObj>();
    if (!inter) return SwitchState(StateType::Idle);
    Util::AudioTool::Instance().PostSound(Character().Object(), Util::CharacterAudioType::zephGrabItem);
    inter->StartInteract(InteractiveType::ExecuteStr, m_Character);
    Motor().Look(inter->GetTransform().Position().x > Character().Position().x);
    ActionLovk(true);
    executeType = Grip::MoveReadyPos;
    zeph->PlayWalkSound(false, Util::GroundType::Ground);
}

void ZephPullAndPushState::StateUpdate(float) {
    if (!inter || !inter->IsActive()) return SwitchState(StateType::Idle);
    if (inter->independent || IsJump()) return;
    inter->executeType = executeType;
    executeType = RunPhase();
}

void ZephPullAndPushState::EndState() {
    LetGo();
    zephDetection->tcPull().Reset();
    zephDetection->tcPush().Reset();
    if (const Ref<PullAndPushObj> held = std::exchange(inter, nullptr)) {
        held->executeType = Grip::Idle;
        held->StartInteract(InteractiveType::ExecuteEnd, m_Character);
    }
    zephDetection->iInteract = nullptr;

    const CastHit ground = Physics::BoxCast(Vector2(Character().Position()) + Vector2(0, 0.5f), {0.4f, 0.1f},
                                            0, Vector2::Down, 0.6f, LayerMgr::GroundMask());
    const Vector3 place = ground ? ground.centroid : Character().Position();
    PutAt(place);
    ActionLovk(false);
    Motor().ResetDynamicGroundInfo(place);
    Interaction().curInteractObj = nullptr;
    zeph->PlayWalkSound(false, Util::GroundType::Ground);
}

bool ZephPullAndPushState::IsUseSkill(SkillType skillType) const {
    if (!IsArmSkill(skillType) || !zephDetection->Standby()) return false;
    SwitchState(StateType::Idle);
    return true;
}

void ZephPullAndPushState::ActionLovk(bool isact) const {
    Motor().ResetVelocity();
    Character().Lock(kPushingLocks, isact);
}

bool ZephPullAndPushState::IsJump() const {
    if (!Actions().jumpPressed || Actions().Interact) return false;
    const bool isLight = Util::GlobalData().GravityPercent() < 1;
    if (!isLight && !zephDetection->IsGround()) return false;
    SwitchState(isLight ? StateType::Jump : StateType::JumpFail);
    return true;
}

void ZephPullAndPushState::LetGo() const {
    zephDetection->UpdateBoxInteractUI(false);
    if (inter) return inter->SetIkAct(false);
    for (const IKType hand : {IKType::Left, IKType::Right}) Model().m_ikMgr->SetIkAct(hand, false);
}

void ZephPullAndPushState::PutAt(Vector3 place) const {
    Character().GetTransform().SetPosition(place);
    Motor().Teleport(place);
}

// The phases

Grip ZephPullAndPushState::RunPhase() {
    switch (executeType) {
        case Grip::Idle: // he has let go, but could not leave the state
            return !IsLock(Locked::Interact) && zephDetection->IsInPullAndPushState() ? Grip::MoveReadyPos
                                                                                      : Grip::Idle;
        case Grip::MoveReadyPos:
            return StateMoveReadyPos();
        case Grip::Ready:
            return StateReady();
        case Grip::Execute:
            return StateExecute();
        case Grip::Over:
            return StateOver();
        default:
            return executeType;
    }
}

Grip ZephPullAndPushState::StateMoveReadyPos() {
    if (!zephDetection->iInteract) return Grip::Over;
    Show(AnimaStateId::Idel_Rs);
    m_StepsUp = kStepsUp;
    After(kStepUpInterval, [this] { StepUp(); });
    return Grip::MoveReadyPosIn;
}

// Each step but the last halves his way.
void ZephPullAndPushState::StepUp() {
    if (!inter) return;
    const Vector3 target = inter->InteractPos(Interaction(), m_Character);
    const Vector3 halfway = Lerp(Character().Position(), target, 0.5f);
    const bool isLast = --m_StepsUp == 0;
    PutAt(isLast ? target : Vector3(halfway.x, target.y, halfway.z));
    zephDetection->SyncPos();
    if (isLast)
        executeType = Grip::Ready;
    else
        After(kStepUpInterval, [this] { StepUp(); });
}

Grip ZephPullAndPushState::StateReady() const {
    ZephDetection& senses = *zephDetection;
    const bool moves = inter->IsMove();
    if (!moves) {
        if (senses.IsTrapped()) {
            senses.SyncPos();
            return Grip::Over;
        }
        if (!senses.isPullOrPushWall()) return senses.isPush() ? StandReady() : Grip::Over;
        Show(senses.Pull ? AnimaStateId::Pull : AnimaStateId::Push);
    }
    inter->SetIk();
    inter->ZephMove();
    return moves ? Grip::Execute : Grip::Ready;
}

Grip ZephPullAndPushState::StandReady() const {
    RigidBody& body = inter->Rig();
    const Vector2 toObject(inter->GetTransform().Position() - Character().Position());
    const bool hasFooting = bool(zephDetection->ZRayhit);
    if (!hasFooting) body.AddForce(toObject * kSlipForce);
    inter->SetIk();
    zephDetection->SyncPos();
    Show(AnimaStateId::Idel_Rs);

    const float drift = body.Velocity().x;
    const bool comesAtHim = std::abs(drift) > kLeastDrift && (drift > 0) != (toObject.x > 0);
    if (comesAtHim && zephDetection->IsWall(Vector3::Right * drift))
        body.SetVelocity({});
    else
        inter->ZephMove();
    return hasFooting ? Grip::Ready : Grip::Over;
}

Grip ZephPullAndPushState::StateExecute() const {
    if (!inter->IsMove()) {
        const Grip next = Halt();
        ShowFace(ExpressionId::Idle);
        zephDetection->SyncPos();
        zeph->PlayWalkSound(false, Util::GroundType::Ground);
        return next;
    }
    if (Motor().isCrawling) return Grip::Over;
    inter->SetIk(); // before the move: what his hands reach for goes along with him
    Show(zephDetection->GetPull() ? AnimaStateId::Pull : AnimaStateId::Push);
    inter->UpdataMoveSpeed();
    inter->Move();
    inter->ZephMove();
    ShowFace(ExpressionId::Hard);
    zeph->PlayWalkSound(true, Util::GroundType::Ground);
    return Grip::Execute;
}

Grip ZephPullAndPushState::Halt() const {
    if (zephDetection->isPullOrPushWall()) {
        if (zephDetection->GetPush()) inter->CollideWall();
        return Grip::Ready;
    }
    if (!zephDetection->isHangPull())
        return zephDetection->mGround() && !Motor().isCrawling ? Grip::Ready : Grip::Over;
    inter->HangPull();
    return Grip::Over;
}

Grip ZephPullAndPushState::StateOver() const {
    LetGo();
    const bool staysAtIt = zephDetection->mGround() && zephDetection->yGround() && !Motor().isCrawling;
    SwitchState(staysAtIt ? StateType::PrepareInteract : StateType::Idle);
    zephDetection->SyncPos();
    return Grip::Idle;
}

} // namespace game
