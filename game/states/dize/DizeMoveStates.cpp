/*
 * Moves the Dize on foot and through the air: standing, walking, running, jumping and hopping
 * back. On each update the states read the motor, the input and the senses, and either show a clip
 * or switch state. The two walks share their exits through Leaves. A jump holds physics locked,
 * and one that is broken off moves the motor to the character before unlocking it. The jump also
 * leaves its landing's clip and time on the enemy controller for the landing state.
 */
#include "game/states/dize/DizeMoveStates.h"

#include "engine/base/Log.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/ai/CharacterAIController.h"
#include "game/ai/ZephAIBrain.h"
#include "game/ai/navigation/SafeGround.h"
#include "game/characters/hero/Robot.h"
#include "game/characters/hero/WalkAbility.h"
#include "game/characters/interact/Interact.h"
#include "game/characters/model/SpriteAnimators.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/senses/Detection.h"
#include "game/frame/audio/AudioNames.h"

namespace game {

constexpr float kWalkClipSpeed = 5;      // at which the clip plays as it is
constexpr float kJumpLandingTime = 0.5f; // s

// Standing

COMPONENT_FIELDS(DizeIdleState) { FIELD(_highGrounding, "_highGrounding"); }

void DizeIdleState::StartState() {
    if (Motor().IsGrounded()) return ShowStanding();
    // Just above the ground no clip is chosen, so the one already playing stays.
    if (Motor().isFarAwayGround) Show(AnimaStateId::InTheAir);
}

void DizeIdleState::StateUpdate(float) {
    // While physics is locked, the senses tell whether there is ground below, not the motor.
    const bool isGrounded = IsLock(Locked::Physics) ? Senses().IsGround() : Motor().IsGrounded();
    // A landing goes before a jump, and a jump before walking; a later test would otherwise skip
    // the landing's clip.
    if (isGrounded && Motor().IsGrounding()) return SwitchState(StateType::Grounding);
    if (WantsToJump()) return SwitchState(StateType::DizeJump);
    if (isGrounded) return HasMoveInput() ? SwitchState(StateType::Move) : ShowStanding();
    // From here on it is in the air. Close to the ground it keeps its clip, and no low landing is
    // begun.
    if (!Motor().isFarAwayGround) return;
    Show(AnimaStateId::InTheAir);
    if (IsAboutToLandLow(_highGrounding)) SwitchState(StateType::LowGrounding);
}

// Without an enemy controller it counts as calm.
bool DizeIdleState::IsAlarmed() const { return Enemy() && Enemy()->IsAlarmed(); }

// An injury shows only while it is calm; the alarmed clips have a version for each side and none
// for injury.
void DizeIdleState::ShowStanding() const {
    if (!IsAlarmed())
        return ShowInWindOr(Character().isInjured ? AnimaStateId::InjuredIdle : AnimaStateId::Idle);
    ShowInWindOr(IsFacingRight() ? AnimaStateId::Idle_Alert : AnimaStateId::Idle_Alert_L);
}

// Walking

COMPONENT_FIELDS(DizeWalkState) {}

void DizeWalkState::StartState() {
    GraspChains();
    ShowWalking();
}

void DizeWalkState::StateUpdate(float) {
    // Leaves has already switched state when it returns true, so nothing more may be shown or
    // switched here.
    if (Leaves(JumpAtThisGravity())) return;
    if (Interaction().FindInteractType(InteractiveType::ZipLine)) return SwitchState(StateType::ZipLine);
    if (Motor().IsGrounded()) return ShowWalking();
    if (Motor().isFarAwayGround) Show(AnimaStateId::InTheAir);
}

// Tests the exits in order: landing, jump, stop. Sliding holds back the landing and the stop, but
// a jump from the ground is still allowed. Without move input it goes to idle even in the air, and
// the idle state takes care of the fall.
bool DizeWalkState::Leaves(StateType jump) const {
    const CharacterMotor2D& motor = Motor();
    if (!motor.IsSliding() && motor.IsGrounded() && motor.IsGrounding())
        SwitchState(StateType::Grounding);
    else if (WantsToJump() && motor.IsGrounded())
        SwitchState(jump);
    else if (!HasMoveInput() && !motor.IsSliding())
        SwitchState(StateType::Idle);
    else
        return false;
    return true;
}

void DizeWalkState::ShowWalking() const {
    if (Motor().IsSliding()) return Show(AnimaStateId::Sliding);
    ShowInWindOr(AnimaStateId::Walk);
    // The clip follows the speed limit: a maxWalkSpeed of 2.5 plays it at 0.5, and a negative one
    // is held at 0. In strong wind the value is left as it is.
    if (!IsInStrongWind()) Animat().SetSpeedValue(std::max(0.0f, Walking().maxWalkSpeed / kWalkClipSpeed));
}

COMPONENT_FIELDS(DizeTypeCWalkState) {
    FIELD(runSpeed, "runSpeed");
    FIELD(startRunDuration, "startRunDuration");
    FIELD(runEffectR, "runEffectR");
    FIELD(runEffectL, "runEffectL");
}

// The limit on the walk decides, not the actual speed: with a runSpeed of 8, a maxWalkSpeed of 8
// is a run and 5 is a walk.
bool DizeTypeCWalkState::IsRunning() const { return runSpeed <= Walking().maxWalkSpeed; }

AnimaStateId DizeTypeCWalkState::WalkAnimation() const { return AnimaStateId::Walk; }

void DizeTypeCWalkState::StartState() {
    // The clock measures how long the starting clip of the run has been shown, so each entry
    // begins it anew.
    _takeTime = 0;
    if (Motor().IsSliding()) return Show(AnimaStateId::Sliding);
    IsRunning() ? ShowByFacing(AnimaStateId::StartRun, AnimaStateId::StartRunL) : Show(WalkAnimation());
    ShowEffects({runEffectR, runEffectL}, IsRunning());
}

void DizeTypeCWalkState::StateUpdate(float dt) {
    if (Leaves(StateType::DizeJump)) return;
    if (Motor().IsGrounded()) {
        ShowEffects({runEffectR, runEffectL}, IsRunning());
        if (IsRunning()) return Run(dt);
        Show(WalkAnimation());
        return SoundGait(false);
    }
    // A small gap below the feet changes neither clip nor sound, so a bump does not interrupt the
    // run.
    if (!Motor().isFarAwayGround) return;
    Show(AnimaStateId::InTheAir);
    SetRunSound(false);
}

void DizeTypeCWalkState::Run(float dt) {
    // Until startRunDuration has passed, the clip already shown stays. The clock advances only
    // while it runs on the ground.
    if ((_takeTime += dt) < startRunDuration) return;
    ShowByFacing(AnimaStateId::Run, AnimaStateId::RunL);
    SoundGait(true);
}

void DizeTypeCWalkState::EndState() {
    // The state can end in the middle of a run, with sound and effects still on.
    SetRunSound(false);
    ShowEffects({runEffectR, runEffectL}, false);
}

void DizeTypeCWalkState::SetRunSound(bool isPlay) {
    // This may be called on every update in the air, so it posts only when the sound has to
    // change.
    if (std::exchange(_isPlayingWalkSound, isPlay) == isPlay) return;
    isPlay ? Sound(Util::AiAudioType::dizeFastMove) : Silence(Util::AiAudioType::dizeFastMove);
}

COMPONENT_FIELDS(DizeRunStopState) {}

void DizeRunStopState::StartState() {
    _takeTime = 0;
    ShowByFacing(AnimaStateId::RunStopR, AnimaStateId::RunStopL);
}

void DizeRunStopState::Reason(float dt) {
    if ((_takeTime += dt) >= stateDuration) SwitchState(StateType::Idle);
}

// Jumping

COMPONENT_FIELDS(DizeJumpState) {}

void DizeJumpState::StartState() {
    if (!AIBrain()) Log::Error(Object(), "Not has AI Brain");
    Lock(Locked::Physics);
    // The old ground contact is cleared; Reason would otherwise see it and land before the jump
    // has begun.
    Motor().ResetGroundedState();
    TakeOff();
}

// The part that a derived jump replaces; the lock and the reset in StartState apply to both.
void DizeJumpState::TakeOff() { Show(AnimaStateId::Jump); }

void DizeJumpState::Reason(float) {
    if (Motor().IsGrounded()) SwitchState(Landing());
}

// A jump that the tree has broken off leaves it in the air: it falls from there.
void DizeJumpState::Updata(float) {
    if (!IsLock(Locked::Physics) || (AIBrain() && AIBrain()->IsInJump())) return;
    // The motor takes the character's place before physics is unlocked, or the fall would start
    // from where the motor was left.
    Motor().Teleport(Character().Position());
    Unlock(Locked::Physics);
}

COMPONENT_FIELDS(DizeTypeCJumpState) {
    FIELD(runEffectR, "runEffectR");
    FIELD(runEffectL, "runEffectL");
    FIELD(_jumpUpTime, "_jumpUpTime");
    FIELD(_jumpDownTime, "_jumpDownTime");
}

void DizeTypeCJumpState::TakeOff() {
    CharacterAIController& enemy = *Enemy();
    const std::vector<Vector3>& path = enemy.GetJumpPath();
    // Only the ends of the path count: from a height of 0 to 3 is a jump up. A level or empty path
    // counts as down.
    _isUp = !path.empty() && path.back().y > path.front().y;
    _takeTime = 0;
    Sound(Util::AiAudioType::dizeFlyStart);
    Show(_isUp ? AnimaStateId::JumpUpStart : AnimaStateId::JumpDownStart);
    // DizeJumpGrounding reads these two when it starts, so they must be set before the landing.
    enemy.jumpGroundingId = _isUp ? AnimaStateId::JumpUpEnd : AnimaStateId::JumpDownEnd;
    enemy.JumpGroundingTime = kJumpLandingTime;
    ShowEffects({runEffectR, runEffectL}, true);
}

void DizeTypeCJumpState::Updata(float dt) {
    // The base has to run too, as it lets a broken-off jump fall.
    DizeJumpState::Updata(dt);
    // The starting clip gives way to the flying one after a time of its own for up and for down,
    // counted in frame time rather than dt.
    if ((_takeTime += Clock::FrameTime()) >= (_isUp ? _jumpUpTime : _jumpDownTime))
        Show(_isUp ? AnimaStateId::JumpUp : AnimaStateId::JumpDown);
}

void DizeTypeCJumpState::EndState() {
    DizeJumpState::EndState();
    ShowEffects({runEffectR, runEffectL}, false);
}

// The hop back

COMPONENT_FIELDS(DizeJumpBackState) { FIELD(jumpDistance, "jumpDistance"); }

void DizeJumpBackState::StartState() {
    const Vector2 place(Character().Position());
    // It turns to the robot first, because the hop goes against the facing. A robot at the same x
    // counts as on the right.
    if (const auto hero = Robot()) Motor().Look(hero->Position().x >= place.x);
    const float way = IsFacingRight() ? -jumpDistance : jumpDistance;
    // The first test also keeps the division below from a zero duration. The whole hop is checked
    // beforehand, since Updata tests nothing on the way.
    if (stateDuration <= 0 || !CanStepTo(place, place + Vector2(way, 0))) return SwitchState(StateType::Idle);
    ShowByFacing(AnimaStateId::JumpBackR, AnimaStateId::JumpBackL);
    Sound(Util::AiAudioType::dizeJumpBack);
    _takeTime = 0;
    // With the robot on the right, a jumpDistance of 4 and a stateDuration of 0.5, way is -4 and
    // the speed -8.
    _jumpSpeed = way / stateDuration;
}

void DizeJumpBackState::Reason(float dt) {
    if ((_takeTime += dt) >= stateDuration) SwitchState(StateType::Idle);
}

void DizeJumpBackState::Updata(float dt) {
    // Only x changes, at an even speed; the height of the hop is not moved here.
    Motor().Teleport(Motor().Position() + Vector3::Right * (_jumpSpeed * dt));
}

// However the hop ends, the enemy is set to Spotted.
void DizeJumpBackState::EndState() { Enemy()->SetAIState(AIState::Spotted); }

} // namespace game
