/*
 * Brings the Dize down and tells its brain about the landing. The waiting state lets it fall,
 * drifts it sideways and chooses between the low landing and the ordinary one. The crouching
 * landings share an exit that is timed by stateDuration and _takeTime, so both must be set on
 * entry, which Crouch does. Those landings report to the brain as they start, the low one as it
 * ends.
 */
#include "game/states/dize/DizeLandingStates.h"

#include "engine/type/Fields.h"
#include "game/ai/AIComponent.h"
#include "game/ai/CharacterAIController.h"
#include "game/ai/ZephAIBrain.h"
#include "game/characters/CharacterPlayerBrain.h"
#include "game/characters/input/InputMgr.h"
#include "game/characters/model/AnimaStateId.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/frame/audio/AudioNames.h"

namespace game {

constexpr float kPlainLandingTime = 1.5f, kHardLandingTime = 0.8f, kLowLandingTime = 1; // s
constexpr float kLandingSoundAt = 0.1f; // of the landing's time
constexpr float kRumblingDrop = 2;
constexpr float kDriftSlack = 0.5f;

COMPONENT_FIELDS(DizeLandingState) {}

void DizeLandingState::Crouch(AnimaStateId animation, float seconds) {
    stateDuration = seconds;
    _takeTime = 0;
    Show(animation);
}

void DizeLandingState::StateUpdate(float dt) {
    // The order matters: a jump goes before a move, and either cuts the crouch short at once. The
    // clock decides only when neither is asked for.
    if (Actions().jumpPressed) return SwitchState(StateType::Jump);
    if (HasMoveInput()) return SwitchState(StateType::Move);
    if ((_takeTime += dt) > stateDuration) SwitchState(StateType::Idle);
}

COMPONENT_FIELDS(DizeGroundingState) {}

void DizeGroundingState::StartState() {
    Crouch(AnimaStateId::Ground, kPlainLandingTime);
    // The landing is shown in the same way without a brain; there is just nobody to tell.
    if (AIBrain()) AIBrain()->LandFinish();
}

void DizeGroundingState::EndState() {
    // Where the input is a CharacterPlayerBrain, its use of the AI ends with the landing; other
    // inputs are left alone.
    if (const auto brain = Character().m_Input.As<CharacterPlayerBrain>()) brain->UseAI(false);
}

COMPONENT_FIELDS(DizeTypeCGroundingState) {}

void DizeTypeCGroundingState::StartState() {
    Crouch(AnimaStateId::Ground_1, kHardLandingTime);
    Sound(Util::AiAudioType::dizeGroundHigh);
    if (AIBrain()) AIBrain()->LandFinish2();
    // A character without an enemy controller raises dust too; only the type Dize_Mid does not.
    if (!Enemy() || Enemy()->m_aiComp->aiType != Util::AIType::Dize_Mid) RaiseDust();
    if (Motor().airDropHeight > kRumblingDrop) GameLogicFuncs::SetJoyStickVibration(1, 1);
}

COMPONENT_FIELDS(DizeJumpGrounding) {}

void DizeJumpGrounding::StartState() {
    // The clip and the time are those that DizeTypeCJumpState::TakeOff left on the enemy
    // controller, so one must exist.
    Crouch(Enemy()->jumpGroundingId, Enemy()->JumpGroundingTime);
    // The sound waits for a tenth of the landing: with a time of 0.5 s it comes after 0.05 s.
    After(stateDuration * kLandingSoundAt, [this] { Sound(Util::AiAudioType::dizeGroundJump); });
    if (AIBrain()) AIBrain()->LandFinish2();
    Silence(Util::AiAudioType::dizeFly);
    RaiseDust();
}

void DizeJumpGrounding::EndState() { Silence(Util::AiAudioType::dizeGroundJump); }

COMPONENT_FIELDS(DizeLowGoundingState) {
    FIELD(groundingEffect1, "groundingEffect1");
    FIELD(groundingEffect2, "groundingEffect2");
}

// This is no DizeLandingState, so neither jump nor move input cuts it short.
void DizeLowGoundingState::StartState() {
    stateDuration = kLowLandingTime;
    _takeTime = 0;
    Show(AnimaStateId::Ground);
    Motor().ResetVelocity();
    ShowEffects({groundingEffect1, groundingEffect2}, true);
}

void DizeLowGoundingState::Reason(float dt) {
    // It starts above the ground, so the time alone is not enough: if it is still in the air after
    // 1 s, it waits for contact.
    if ((_takeTime += dt) < stateDuration || !Motor().IsGrounded()) return;
    SwitchState(StateType::Idle);
    Sound(Util::AiAudioType::dizeGroundLow);
}

// One that is put back or dies in the air has not landed, and attacks nobody.
void DizeLowGoundingState::EndState() {
    if (AIBrain()) _takeTime >= stateDuration ? AIBrain()->LandFinish2() : AIBrain()->DoLandCallback();
    ShowEffects({groundingEffect1, groundingEffect2}, false);
}

COMPONENT_FIELDS(DizeWaitingGroundingState) { FIELD(highGrounding, "highGrounding"); }

void DizeWaitingGroundingState::StartState() {
    Motor().ResetVelocity();
    Sound(Util::AiAudioType::dizeFly);
    // Velocity and position are put right before physics is unlocked, so the fall starts at rest
    // from where the character stands.
    Motor().Teleport(Character().Position());
    Motor().HangHighFallings();
    Unlock(Locked::Physics);
}

void DizeWaitingGroundingState::Reason(float) {
    if (Motor().IsGrounded()) return SwitchState(StateType::Grounding);
    if (IsAboutToLandLow(highGrounding)) SwitchState(StateType::LowGrounding);
}

void DizeWaitingGroundingState::StateUpdate(float dt) {
    const Ref<ZephAIBrain> brain = AIBrain();
    if (!brain || !brain->landTarget) return;
    const float way = brain->landTarget->GetTransform().Position().x - Motor().Position().x;
    // Within half a unit of the target it stops drifting, which keeps it from trembling about the
    // spot.
    if (std::abs(way) < kDriftSlack) return;
    // The step never passes the target. At a speed of 3 and a dt of 0.1, a target 2 to the left
    // moves it 0.3 left, and 1.7 remain. The height is left to the fall.
    const float step = std::min(brain->landAdjustSpeed * dt, std::abs(way));
    Motor().Teleport(Motor().Position() + Vector3::Right * (Sign(way) * step));
}

void DizeWaitingGroundingState::EndState() {
    // A target left behind would pull the next fall towards an old place.
    if (AIBrain()) AIBrain()->landTarget = nullptr;
    Silence(Util::AiAudioType::dizeFly);
}

} // namespace game
