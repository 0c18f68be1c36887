/*
 * Lets the hero use objects, either through the general interaction, which adds a few steps around
 * its base class, or by holding a handle that he walks with. The handle state claims the object
 * through m_Use in StartState, passes the player's input on to it with each update and gives it up
 * in EndState. Reason ends the use when the object is gone, when the use is done or when he has
 * lost the ground.
 */
#include "game/states/hero/ZephInteractStates.h"

#include "engine/type/Fields.h"
#include "game/characters/AbilityManager.h"
#include "game/characters/hero/ZephDetection.h"
#include "game/characters/hero/ZephHorizontalMove.h"
#include "game/characters/hero/ZephrinCharacterController.h"
#include "game/characters/interact/Interact.h"
#include "game/characters/model/SpriteAnimators.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/frame/audio/AudioTool.h"

namespace game {

constexpr float kHandleGripTime = 0.8f; // s before he can walk with it
constexpr Locked kStandingLocks = Locked::Rotate | Locked::Move;

COMPONENT_FIELDS(ZephInteractState) {}
COMPONENT_FIELDS(ZephRotateSwitchState) {}
COMPONENT_FIELDS(ZephUseHandleState) { FIELD(isMoveSound, "isMoveSound"); }
COMPONENT_FIELDS(ZephStageInteract) {}

void ZephInteractState::StartState() {
    Character().m_Detection.As<ZephDetection>()->SyncPos();
    m_Character.As<ZephrinCharacterController>()->PlayWalkSound(false, Util::GroundType::Ground);
    InteractState::StartState();
}

void ZephInteractState::EndState() {
    Character().m_Detection.As<ZephDetection>()->SyncPos();
    InteractState::EndState();
}

// A handle

void ZephUseHandleState::StartState() {
    // The lines below work on the current object, so without a handle he gives up before a lock is
    // taken.
    if (!Interaction().FindInteractCharacter(CharacterType::Handle)) return FailOnStart(*this);
    Motor().Look(
        Interaction().curInteractObj->CanInteract(InteractiveType::isCharacterFacingRight, m_Character));
    Lock(kStandingLocks);
    // Only Move is freed after the grip. Rotate stays locked until EndState, so he keeps facing
    // the handle and can pull it backwards.
    After(kHandleGripTime, [this] { Unlock(Locked::Move); });
    m_Use.Begin(*this);
    Animat().SetAnimatorState(AnimaStateId::PPStart_low);
    Motor().ResetVelocity();
}

void ZephUseHandleState::Reason(float) {
    const bool isGone = !m_Use.Used() || !Interaction().curInteractObj;
    // Losing the ground right after the grab does not end the use; it counts only once
    // IsLongEnough holds.
    if (isGone || m_Use.IsDone() || (!Motor().IsGrounded() && m_Use.IsLongEnough()))
        SwitchState(StateType::Idle);
}

void ZephUseHandleState::StateUpdate(float) {
    const CharacterActionInfo& action = Actions();
    const bool moves = action.right || action.left;
    // Input towards his facing pushes, the other way pulls. Facing left with left held compares
    // false with false, which is equal, and so gives a push.
    if (moves)
        Animat().SetAnimatorState(action.right == IsFacingRight() ? AnimaStateId::Push_low
                                                                  : AnimaStateId::Pull_low);
    // The wall test looks behind him: with his back to a wall the sound stops, even while a
    // direction is held.
    PlayLiftMoveSound(moves && !Senses().IsWall(-Character().Dir()));
    m_Use.Used()->SetUserActionInfo(action);
}

void ZephUseHandleState::EndState() {
    // This frees more than StartState locked, so that other locks and one-sided walking limits set
    // during the use end with it.
    Unlock(kStandingLocks | Locked::Physics | Locked::Skill | Locked::Ability | Locked::Jump);
    if (const auto walk = Abilities().Find(AbilityType::HorizontalMove).As<ZephHorizontalMove>()) {
        walk->LockMoveLeft(false);
        walk->LockMoveRight(false);
    }
    m_Use.End(*this);
    PlayLiftMoveSound(false);
}

void ZephUseHandleState::PlayLiftMoveSound(bool isPlay) {
    // A sound is posted only when the wanted value changes. With isMoveSound off, the test stops
    // before isAudioPlay is touched.
    if (!isMoveSound || std::exchange(isAudioPlay, isPlay) == isPlay) return;
    Util::AudioTool::Instance().PostSound(Object(), Util::ObjectAudioType::liftMove, isPlay);
}

} // namespace game
