/*
 * Runs the hero's walk: each update looks for a reason to leave and, if there is none, fits
 * animation, footsteps and dust to the ground under him. NextState only decides, and StateUpdate
 * carries the switch out, so that it can first note whether the footsteps should outlast the
 * state. The time he has pushed a wall is counted through CountWallStep, both from Animate and
 * from StateUpdate.
 */
#include "game/states/hero/ZephWalkState.h"

#include "engine/type/Fields.h"
#include "game/characters/hero/ZephDetection.h"
#include "game/characters/hero/ZephEffectsController.h"
#include "game/characters/hero/ZephHorizontalMove.h"
#include "game/characters/hero/ZephrinCharacterController.h"
#include "game/characters/model/ModelController.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/foundation/playback/AnimationRelays.h"
#include "game/frame/audio/AudioTool.h"

namespace game {

namespace {
constexpr float kBriskShare = 0.8f; // of his speed at full gravity; below it he walks slowly
}

COMPONENT_FIELDS(ZephWalkState) { FIELD(m_AnimationEvents, "animationEvents"); }

void ZephWalkState::StartState() {
    OnAnimationEvent(m_AnimationEvents, "armUp", [this] {
        Util::AudioTool::Instance().PostSound(Character().Object(), Util::CharacterAudioType::zephMoveFast);
    });
    GraspChains();
    Character().Lock(Locked::Rotate, zephDetection->isSkill());
    m_Ground = GroundUnderfoot();
    SetExpression();
    Animate();
}

void ZephWalkState::StateUpdate(float) {
    SetExpression();
    m_Ground = GroundUnderfoot();
    const std::optional<StateType> next = NextState();
    // Set before the switch, because EndState runs within it and reads this to decide whether the
    // footsteps stop.
    m_WalksOn = next == StateType::PrepareInteract;
    if (next) return next == StateType::Jump ? StartJump(m_Ground) : SwitchState(*next);
    Animate();
    if (!Motor().IsSliding()) CountWallStep(); // walking counts double: he leans in after a quarter second
}

void ZephWalkState::EndState() {
    ZephGroundState::EndState();
    // The exchange also clears the flag, so a later walk does not inherit it.
    if (!std::exchange(m_WalksOn, false)) SetFootsteps(false);
    if (zephDetection->isSkill()) Unlock(Locked::Rotate);
    SetDust(false);
}

// The first condition that holds wins, so the order is the priority. Without input he goes idle
// even beside a usable object, unless he slides. An empty result means that he walks on.
std::optional<StateType> ZephWalkState::NextState() const {
    const CharacterMotor2D& motor = Motor();
    if (!motor.IsSliding() && motor.IsGrounding()) return StateType::Grounding;
    if (WantsToJump() && motor.IsGrounded())
        return IsTooHeavyToJump() ? StateType::JumpFail : StateType::Jump;
    if (Character().isShock) return StateType::Shock;
    if (!HasMoveInput() && !motor.IsSliding()) return StateType::Idle;
    if (FindsSomethingToUse(true)) return StateType::PrepareInteract;
    if (FindsZipLine()) return StateType::ZipLine;
    if (motor.isCrawling) return StateType::Crawl;
    return {};
}

void ZephWalkState::Animate() {
    const CharacterMotor2D& motor = Motor();
    SetSliding(motor.IsSliding(), m_Ground);
    SetDust(motor.IsGrounded() && !motor.IsOnDynamicGround());
    if (motor.IsGrounded() && !motor.IsSliding()) return SetFootsteps(ShowWalk());
    if (!motor.IsSliding() && !motor.isFarAwayGround) return; // down a low step he just walks on
    Show(motor.IsSliding() ? AnimaStateId::Sliding : AnimaStateId::InTheAir);
    SetFootsteps(false);
}

bool ZephWalkState::ShowWalk() {
    const std::optional<AnimaStateId> push = CountWallStep();
    if (push)
        Show(*push);
    else if (IsInStrongWind())
        ShowWindWalk();
    else
        Show(GetWalkStateId());
    return !push;
}

// A count that PushWall leaves unchanged means that he does not push now, so it starts again from
// 0 and separate short touches never add up. An injured hero does not push at all, which resets
// his count too.
std::optional<AnimaStateId> ZephWalkState::CountWallStep() {
    const float before = m_PushWallTime;
    const std::optional<AnimaStateId> push = Character().isInjured ? std::nullopt : PushWall();
    if (m_PushWallTime == before) m_PushWallTime = 0;
    return push;
}

AnimaStateId ZephWalkState::GetWalkStateId() const {
    if (Character().isInjured) return AnimaStateId::InjuredMove;
    const Ref<ZephHorizontalMove> walk = zeph->_horizontalMove;
    if (!walk) return AnimaStateId::Walk;
    if (IsEscaping()) return AnimaStateId::RunFast;
    // With a maxWalkSpeed of 5 the limit is 4: a target speed of 4 still shows Walk, 3.9 shows
    // WalkSlow.
    const bool isBrisk = walk->GetTargetWalkSpeed() >= kBriskShare * walk->maxWalkSpeed;
    return isBrisk ? AnimaStateId::Walk : AnimaStateId::WalkSlow;
}

void ZephWalkState::SetFootsteps(bool on) const { zeph->PlayWalkSound(on, m_Ground); }

void ZephWalkState::SetDust(bool on) const {
    if (Model().ModelEffects) Model().ModelEffects->PlayMoveEffect(on, m_Ground);
}

} // namespace game
