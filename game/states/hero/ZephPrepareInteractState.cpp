#include "game/states/hero/ZephPrepareInteractState.h"

#include "engine/animation/Animator.h"
#include "engine/type/Fields.h"
#include "game/characters/hero/ZephDetection.h"
#include "game/characters/hero/ZephrinCharacterController.h"
#include "game/characters/hero/ZephrinCharacterData.h"
#include "game/characters/model/SpriteAnimators.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/foundation/debugging/debug.h"
#include "game/frame/GlobalData.h"
#include "game/frame/audio/AudioTool.h"
#include "game/interactives/core/Interact.h"

namespace game {

constexpr float kDoorGuardTime = 1;        // s from one use of a hatch or a mech to the next
constexpr float kCentredStick = 0.1f;      // they are used only below this
constexpr float kApproachSpeed = 2;        // units a second
constexpr float kTouchReadyDamping = 0.1f; // s

COMPONENT_FIELDS(ZephPrepareInteractState) { FIELD(PrepareInteractAnimatorCd, "PrepareInteractAnimatorCd"); }

void ZephPrepareInteractState::GetModule() {
    ZephFootState::GetModule();
    tcPrepareInteractAnimator.Start(PrepareInteractAnimatorCd);
    tcCabinDoor.Start(kDoorGuardTime);
}

void ZephPrepareInteractState::StateUpdate(float) {
    if (isJump()) return;
    if (!zephDetection->IsInPrepareInteractState(true)) {
        m_WalksOn = Actions().AxisMove.x != 0;
        return Over();
    }
    if (Animator() || IsPullAndPush()) return;
    if (Actions().Interact && !OnInteract()) Near();
}

void ZephPrepareInteractState::EndState() {
    tcPrepareInteractAnimator.Start(PrepareInteractAnimatorCd);
    if (!m_WalksOn) MoveSound(false);
}

bool ZephPrepareInteractState::IsUseSkill(SkillType skillType) const {
    if (!IsArmSkill(skillType) || !zephDetection->Standby()) return false;
    debug::log("技能打断");
    Over();
    SwitchState(StateType::Idle);
    return true;
}

void ZephPrepareInteractState::Over() const {
    SwitchState(Actions().AxisMove.x != 0 ? StateType::Move : StateType::Idle);
}

bool ZephPrepareInteractState::isJump() {
    if (!Actions().jumpPressed) return false;
    if (Util::GlobalData().GravityPercent() < 1)
        SwitchState(StateType::Jump);
    else if (Motor().IsGrounded())
        SwitchState(StateType::JumpFail);
    return !IsCurrent();
}

bool ZephPrepareInteractState::IsPullAndPush() {
    if (!zephDetection->IsInPullAndPushState()) return false;
    SwitchState(StateType::PullAndPush);
    return true;
}

// What is seen and heard

bool ZephPrepareInteractState::Animator() {
    if (TouchReadyAnimator()) {
        MoveSound(false);
        return false;
    }
    const CharacterMotor2D& motor = Motor();
    if (motor.IsSliding() || (!motor.IsGrounded() && motor.isFarAwayGround)) {
        Over();
        return true;
    }
    if (!motor.IsGrounded()) return false;
    if (HasMoveInput()) {
        tcPrepareInteractAnimator.Start(PrepareInteractAnimatorCd);
        Show(WalkAnimation());
    } else {
        Show(Character().isInjured ? AnimaStateId::InjuredIdle : AnimaStateId::Idle);
    }
    MoveSound(HasMoveInput());
    return false;
}

AnimaStateId ZephPrepareInteractState::WalkAnimation() const {
    if (Data().IsInWindArea()) return SpriteAnimators::GetWindAreaMoveAnimaId(Motor(), Data());
    return Character().isInjured ? AnimaStateId::InjuredMove : AnimaStateId::Walk;
}

bool ZephPrepareInteractState::TouchReadyAnimator() {
    using enum InteractiveType;
    if (!tcPrepareInteractAnimator.IsOver() || Actions().AxisMove.x != 0 || Actions().Interact) return false;
    if (!Faces(WayToObject())) return false;
    const InteractiveType offer = Interaction().curInteractObj->GetInteractiveType();
    if (offer != Activate && offer != Push && offer != Pull && offer != Rests) return false;
    Animat().GetAnimatorIfNeeds().SetFloat("TouchReadyId", offer == Rests ? 0 : 1, kTouchReadyDamping,
                                           Clock::StepTime());
    Show(Character().isInjured ? AnimaStateId::InjuredTouchReady : AnimaStateId::TouchReady);
    return true;
}

void ZephPrepareInteractState::MoveSound(bool isSound) const {
    zeph->PlayWalkSound(isSound, Util::GroundType::Ground);
}

// The button

bool ZephPrepareInteractState::OnInteract() {
    const auto isAt = [this](CharacterType type) { return Interaction().FindInteractCharacter(type); };
    if (isAt(CharacterType::Handle)) {
        Grab(StateType::UseHandle);
    } else if (isAt(CharacterType::Car)) {
        Board();
    } else if (isAt(CharacterType::Ragdoll)) {
        return false;
    } else if (isAt(CharacterType::Mecha)) {
        if (PassesDoorGuard()) Board();
    } else if (isAt(CharacterType::CabinDoor)) {
        if (PassesDoorGuard()) SwitchState(StateType::Interact);
    } else if (isAt(CharacterType::RotateIndicator)) {
        Grab(StateType::RotateSwitch);
    } else if (isAt(CharacterType::EnergyCube) || isAt(CharacterType::PowerConsole)) {
        Grab(StateType::Take);
    } else {
        if (!Interaction().UpdateCurrentInteractObj()) return false;
        SwitchState(StateType::Interact);
    }
    return true;
}

void ZephPrepareInteractState::Grab(StateType use) const {
    Util::AudioTool::Instance().PostSound(Character().Object(), Util::CharacterAudioType::zephGrabItem);
    SwitchState(use);
}

void ZephPrepareInteractState::Board() const {
    Interaction().curInteractObj->StartInteract(InteractiveType::InteractiveCar, m_Character);
}

bool ZephPrepareInteractState::PassesDoorGuard() {
    if (std::abs(Actions().AxisMove.x) >= kCentredStick || !tcCabinDoor.IsOver()) return false;
    tcCabinDoor.Start(kDoorGuardTime);
    return true;
}

void ZephPrepareInteractState::Near() {
    if (!zephDetection->IsInPrepareInteractState(true)) return;
    const Vector3 way = WayToObject().Normalised();
    if (Faces(way)) Motor().SetVelocityX(kApproachSpeed * way.x);
}

Vector3 ZephPrepareInteractState::WayToObject() const {
    return Interaction().curInteractObj->InteractPos(Interaction(), m_Character) - Character().Position();
}

} // namespace game
