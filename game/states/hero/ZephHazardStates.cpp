/*
 * Covers the states in which the hero is gripped, flees, hides, is shocked or lies in his capsule.
 * Each shows its animation on starting, and those that take locks give the same ones back on
 * ending. Hiding and shock share a helper for the jump button, which may switch the state in the
 * middle of Reason, so they check IsCurrent before they try their own way out. The capsule's
 * message handler is bound in GetModule and therefore has to check the same thing.
 */
#include "game/states/hero/ZephHazardStates.h"

#include "engine/message/Messages.h"
#include "engine/type/Fields.h"
#include "game/characters/hero/ZephDetection.h"
#include "game/characters/hero/ZephrinCharacterController.h"
#include "game/characters/model/SpriteAnimators.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/frame/GlobalData.h"
#include "game/frame/audio/AudioTool.h"
#include "game/skills/SkillManager.h"

namespace game {

constexpr Locked kCabinLocks =
    Locked::Move | Locked::Collide | Locked::Jump | Locked::Gravity | Locked::Physics | Locked::Ability;
constexpr Locked kCaughtLocks =
    kCabinLocks | Locked::Interact | Locked::Rotate | Locked::Input | Locked::Skill;
constexpr float kStartledTime = 1; // s

COMPONENT_FIELDS(ZephCatchedState) {}
COMPONENT_FIELDS(ZephDownFlee) {}
COMPONENT_FIELDS(ZephHideState) { FIELD(_startDuration, "_startDuration"); }
COMPONENT_FIELDS(ZephShockState) {}
COMPONENT_FIELDS(ZephInBirthCabinState) {}

// Below full gravity a press starts a jump even without footing. At full gravity it leads to a
// failed jump, and only when he stands.
static void JumpIfPressed(const State& state, bool stands) {
    if (!state.Actions().jumpPressed) return;
    if (Util::GlobalData().GravityPercent() < 1) return state.SwitchState(StateType::Jump);
    if (stands) state.SwitchState(StateType::JumpFail);
}

void ZephCatchedState::StartState() {
    Animat().SetAnimatorState(AnimaStateId::Struggle, true);
    Skills().Interrupt();
    Motor().ResetVelocity();
    DoLock(Character(), true);
    ShowButtons(false);
}

void ZephCatchedState::EndState() {
    DoLock(Character(), false);
    ShowButtons(true);
}

void ZephCatchedState::DoLock(CharacterController& controller, bool isLock) {
    controller.Lock(kCaughtLocks, isLock);
}

void ZephDownFlee::StartState() {
    Lock(Locked::Rotate);
    Show(AnimaStateId::DownFlee);
}

// Hiding

void ZephHideState::StartState() {
    Show(AnimaStateId::HideStart);
    _takeTime = 0;
}

void ZephHideState::Reason(float) {
    JumpIfPressed(*this, Motor().IsGrounded());
    // The line above may already have switched to a jump. Without IsCurrent, a held direction
    // would replace that jump with Move.
    if (IsCurrent() && HasMoveInput() && !Motor().IsSliding()) SwitchState(StateType::Move);
}

void ZephHideState::StateUpdate(float dt) {
    if ((_takeTime += dt) >= _startDuration) Show(AnimaStateId::Hide);
}

// Shocked

void ZephShockState::StartState() { Show(AnimaStateId::Shock); }

void ZephShockState::Reason(float) {
    JumpIfPressed(*this, Motor().IsGrounded() && zephDetection->IsGround());
    if (IsCurrent() && !Character().isShock) WalkOrStand();
}

void ZephShockState::Updata(float dt) {
    // StartState does not reset the time, so it adds up over several shocks: after one of 0.6 s,
    // the next shows the startled animation for 0.4 s more.
    if ((_takenTime += dt) >= kStartledTime)
        Show(HasMoveInput() ? AnimaStateId::Shock_Run : AnimaStateId::Shock_Idle);
}

// In the capsule

void ZephInBirthCabinState::GetModule() {
    ZephFootState::GetModule();
    Messages::Add("MSG_PlAYER_IN_CABIN_ACTIVE", Bind<&ZephInBirthCabinState::ActiveMsgHandle>(*this));
}

void ZephInBirthCabinState::StartState() {
    Show(AnimaStateId::FrozeInCabin_Idle);
    Lock(true);
    ShowButtons(false);
}

void ZephInBirthCabinState::EndState() {
    Lock(false);
    ShowButtons(true);
}

// This overload hides the inherited Lock that takes a Locked value, so the locks are set through
// Character(). The graphic's roll is switched along with them and cannot be left on by itself.
void ZephInBirthCabinState::Lock(bool isLock) const {
    Character().Lock(kCabinLocks, isLock);
    zeph->EnableGraphicRoll(isLock);
}

void ZephInBirthCabinState::ActiveMsgHandle() {
    if (!IsCurrent()) return;
    Show(AnimaStateId::FrozeInCabin_Active);
    Util::AudioTool::Instance().PostSound(Character().Object(), Util::CharacterAudioType::zephLightOn);
}

} // namespace game
