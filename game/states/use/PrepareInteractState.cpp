/*
 * Gives the building blocks for a character who stands at an object and has not used it yet:
 * showing him idle, walking or reaching out, moving him closer, and leaving for a jump, a push or
 * a use. Each check that may switch the state tells its caller so by its result, and the caller
 * should then end its step. Several helpers go through the current object, so something must be in
 * reach before they run.
 */
#include "game/states/use/PrepareInteractState.h"

#include "engine/animation/Animator.h"
#include "engine/type/Fields.h"
#include "game/characters/CharacterData.h"
#include "game/characters/interact/Interact.h"
#include "game/characters/model/SpriteAnimators.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/senses/PushDetection.h"
#include "game/characters/states/StateManager.h"
#include "game/foundation/debugging/debug.h"
#include "game/frame/GlobalData.h"
#include "game/frame/audio/AudioTool.h"

namespace game {

constexpr float kApproachSpeed = 2;        // units a second
constexpr float kTouchReadyDamping = 0.1f; // s

COMPONENT_FIELDS(PrepareInteractState) { FIELD(PrepareInteractAnimatorCd, "PrepareInteractAnimatorCd"); }

bool PrepareInteractState::IsUseSkill(SkillType skillType) const {
    if (!IsArmSkill(skillType) || !UserSenses().Standby()) return false;
    debug::log("技能打断");
    Over();
    SwitchState(StateType::Idle);
    return true;
}

void PrepareInteractState::Over() const {
    SwitchState(Actions().AxisMove.x != 0 ? StateType::Move : StateType::Idle);
}

// Below full gravity it tries Jump even in the air; at full gravity a press in the air switches
// nothing. The result is then false, and the caller's step goes on.
bool PrepareInteractState::isJump() {
    if (!Actions().jumpPressed) return false;
    if (Util::GlobalData().GravityPercent() < 1)
        SwitchState(StateType::Jump);
    else if (Motor().IsGrounded())
        SwitchState(StateType::JumpFail);
    return !IsCurrent();
}

bool PrepareInteractState::IsPullAndPush() {
    // Not every character has a push state, so ask for it before the senses.
    if (!States().Has(StateType::PullAndPush) || !UserSenses().IsInPullAndPushState()) return false;
    SwitchState(StateType::PullAndPush);
    return true;
}

// What is seen and heard

bool PrepareInteractState::Animator() {
    // The reaching pose replaces standing and walking, so the walking sound must stop with it.
    if (TouchReadyAnimator()) {
        MoveSound(false);
        return false;
    }
    const CharacterMotor2D& motor = Motor();
    if (motor.IsSliding() || (!motor.IsGrounded() && motor.isFarAwayGround)) {
        Over();
        return true;
    }
    // Just above the ground, as on a small ledge, the last clip and sound are kept instead of
    // leaving the state.
    if (!motor.IsGrounded()) return false;
    if (HasMoveInput()) {
        WaitBeforeReaching();
        Show(WalkAnimation());
    } else {
        Show(Character().isInjured ? AnimaStateId::InjuredIdle : AnimaStateId::Idle);
    }
    MoveSound(HasMoveInput());
    return false;
}

AnimaStateId PrepareInteractState::WalkAnimation() const {
    // Wind goes before injury: in a wind area an injured character gets the wind clip.
    if (Data().IsInWindArea()) return SpriteAnimators::GetWindAreaMoveAnimaId(Motor(), Data());
    return Character().isInjured ? AnimaStateId::InjuredMove : AnimaStateId::Walk;
}

bool PrepareInteractState::TouchReadyAnimator() {
    using enum InteractiveType;
    // He reaches out only at rest. These tests also come before the ones that go through the
    // current object.
    if (!tcPrepareInteractAnimator.IsOver() || Actions().AxisMove.x != 0 || Actions().Interact) return false;
    if (!Faces(WayToObject())) return false;
    const InteractiveType offer = Interaction().curInteractObj->GetInteractiveType();
    if (offer != Activate && offer != Push && offer != Pull && offer != Rests) return false;
    // Rests blends towards 0 and the other three offers towards 1; the damping makes the pose
    // glide between them.
    Animat().GetAnimatorIfNeeds().SetFloat("TouchReadyId", offer == Rests ? 0 : 1, kTouchReadyDamping,
                                           Clock::StepTime());
    Show(Character().isInjured ? AnimaStateId::InjuredTouchReady : AnimaStateId::TouchReady);
    return true;
}

void PrepareInteractState::Grab(StateType use) const {
    Util::AudioTool::Instance().PostSound(Character().Object(), Util::CharacterAudioType::zephGrabItem);
    SwitchState(use);
}

void PrepareInteractState::Near() {
    if (!HasSomethingInReach()) return;
    const Vector3 way = WayToObject().Normalised();
    // Only the horizontal share of the way counts: a way of (3, 4) has 0.6 of its length sideways,
    // which gives 1.2 units a second. He does not back towards an object behind him.
    if (Faces(way)) Motor().SetVelocityX(kApproachSpeed * way.x);
}

// Measured to the point from which the object is used, which need not be its own position.
Vector3 PrepareInteractState::WayToObject() const {
    return Interaction().curInteractObj->InteractPos(Interaction(), m_Character) - Character().Position();
}

} // namespace game
