/*
 * Takes the hero through one hang on a lamp, as a state machine that Updata drives. Aiming runs
 * through SelectsStr, SelectsIn and SelectsEnd in slowed time; Hang then asks the chosen target to
 * pull, ToHang waits for it, and HangIns opens HangIn. Ordinary ends go through StateOver and cuts
 * through Interrupt; both finish in LetGo, which frees locks and returns to Null. SetState keeps
 * the previous state in m_UpState, and LetGo judges by it whether a cool-down is due.
 */
#include "game/skills/magnetic/MagneticSkill.h"

#include "engine/animation/Animator.h"
#include "engine/run/Routine.h"
#include "engine/type/Fields.h"
#include "game/characters/hero/ZephDetection.h"
#include "game/characters/input/InputMgr.h"
#include "game/characters/interact/IInteractive.h"
#include "game/characters/model/SpriteAnimators.h"
#include "game/characters/motor/CharacterGraphics.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/skills/SkillManager.h"
#include "game/skills/aiming/Selects.h"
#include "game/skills/effects/SkillCameEffect.h"
#include "game/skills/exchange/ExchangeSkill.h"

namespace game {

using Util::CharacterAudioType;

constexpr Locked kPullLocks =
    Locked::Physics | Locked::Ability | Locked::Animat | Locked::Rotate | Locked::Gravity;
// Leaves out Physics and Rotate, which a pull locks too. StateOver adds both, Interrupt only under
// its own conditions.
constexpr Locked kFreedByInterrupt =
    Locked::Gravity | Locked::Animat | Locked::Ability | Locked::Move | Locked::Input;
constexpr float kUprightWithin = 1;  // degrees
constexpr float kLongestPull = 1.5f; // of the time that a lamp takes

COMPONENT_FIELDS(MagneticSkill) {
    FIELD(MyMoverSpeed, "MyMoverSpeed");
    FIELD(SlowDownRate, "SlowDownRate");
    FIELD(CdTime, "CdTime");
    FIELD(HangMaxTimer, "HangMaxTimer");
    FIELD(HangPos, "HangPos");
}

void MagneticSkill::InitModule(CharacterController& character) {
    ArmSkill::InitModule(character);
    // TryToStart and LetGo use tc unchecked, so this must run before the first update or
    // interrupt.
    tc = Timer::AddClocks(CdTime, 0);
    SkillCameEffect::Instance().Init(*this);
}

void MagneticSkill::GetModule() {
    ArmSkill::GetModule();
    // Both are set, as a HangIn left in m_UpState would make the next LetGo start the cool-down.
    state = m_UpState = MagneticState::Null;
    exchangeSkill = Skills().FinAbility<ExchangeSkill>(SkillType::Exchange);
}

void MagneticSkill::Updata(float dt) {
    // Death ends a use at whatever stage it is: the switch then finds Over and cleans up in this
    // same update.
    if (IsDying() && state != MagneticState::Null) SetState(MagneticState::Over);
    switch (state) {
        case MagneticState::Null:
            return TryToStart(dt);
        case MagneticState::SelectsStr:
            return BeginAiming();
        case MagneticState::SelectsIn:
            return Aim();
        case MagneticState::SelectsEnd:
            return EndAiming();
        case MagneticState::Hang:
            return Launch();
        case MagneticState::ToHang:
            return AwaitLamp(dt);
        case MagneticState::HangIn:
            if (Brain().GetButton(InputBtnType::Jump)) JumpOff();
            return;
        case MagneticState::Over:
            return StateOver();
        default:
            return;
    }
}

bool MagneticSkill::HurriesInSlowMotion() const { return !Await() && state != MagneticState::ToHang; }

// Aiming

void MagneticSkill::TryToStart(float dt) {
    Run = false;
    // One failed condition clears the charge, so they must all hold without a break until Charge
    // agrees.
    if (!Actions().Select || !IsReady(tc->isok) || !Skills().Await()) {
        ccd = 0;
        return;
    }
    if (!Charge(dt)) return;
    // Comes before the slow-down and the new state, because this skill's own Interrupt would undo
    // both.
    Skills().Interrupt();
    SetTimeScale(SlowDownRate);
    SetState(MagneticState::SelectsStr);
    PostSound(CharacterAudioType::magneticArm);
}

void MagneticSkill::BeginAiming() {
    Run = true;
    // In the air he loses his input while he aims. Both sets of locks that reach LetGo contain
    // Input, so each way out gives it back.
    if (!Motor().IsGrounded()) {
        States().SwitchState(StateType::Idle);
        Lock(Locked::Input);
    }
    Lock(Locked::Rotate);
    Selection().SelectsStart();
    PlayMagneticArmSelectSound(true);
    SetState(MagneticState::SelectsIn);
}

void MagneticSkill::Aim() {
    // On the update of the release the selection still gets its SelectsIn, but no steering;
    // EndAiming follows one update later.
    const bool isHeld = IsHeld(InputBtnType::Select);
    if (isHeld) SteerChoice();
    Selection().SelectsIn();
    if (!isHeld) SetState(MagneticState::SelectsEnd);
}

void MagneticSkill::EndAiming() {
    SetState(MagneticState::Hang);
    Selection().Stop();
    PlayMagneticArmSelectSound(false);
}

// Hanging

void MagneticSkill::Launch() {
    RestoreTimeScale();
    // Without a target in the Finished state the use ends here, before a pull lock is taken and
    // without a cool-down.
    if (!Target() || Target()->GetInteractiveObjState() != InteractiveObjState::Finished)
        return SetState(MagneticState::Over);
    Motor().ResetVelocity();
    Lock(kPullLocks);
    if (const auto senses = Character().m_Detection.As<ZephDetection>()) senses->HideButtons();
    Target()->StartInteract(InteractiveType::MagneticExec, m_Character);
    SetState(MagneticState::ToHang);
    m_PullTime = 0;
    Animat().SetAnimatorState(AnimaStateId::Idle, true);
    PostSound(CharacterAudioType::magneticArmDraw);
    ShowHanging(true);
}

// It pulls him, and tells when he is there. One that refuses or drops him never does.
void MagneticSkill::AwaitLamp(float dt) {
    m_PullTime += dt;
    // At a MyMoverSpeed of 4 a pull takes 1 / 4 = 0.25 s, so the wait is given up after 1.5 / 4 =
    // 0.375 s.
    if (m_PullTime > kLongestPull / MyMoverSpeed) SetState(MagneticState::Over);
}

void MagneticSkill::HangIns() {
    SetState(MagneticState::HangIn);
    Selection().Execute();
}

void MagneticSkill::JumpOff() {
    // Going from HangIn to Over leaves HangIn in m_UpState, which earns the cool-down. The direct
    // call to StateOver frees him in the update of the jump, not in the next.
    SetState(MagneticState::Over);
    Motor().ResetHighFalling();
    PostSound(CharacterAudioType::magneticArmDetach);
    StateOver();
}

void MagneticSkill::ShowHanging(bool isHanging) const {
    Character().SetEnvironment(Environment::Hang, isHanging);
    Animat().GetAnimatorIfNeeds().SetInt("Hanging", isHanging);
}

// The end of a use

void MagneticSkill::StateOver() {
    // An exchange that is under way may have slowed time for itself, and must keep that.
    if (!exchangeSkill || exchangeSkill->state == ExchangeState::Null) RestoreTimeScale();
    Graphics().enableRoll = true;
    StartRoutine(RollUpright());
    LetGo(kFreedByInterrupt | Locked::Physics | Locked::Rotate);
}

// Some other thing has locked what an idle arm would free.
bool MagneticSkill::OthersHoldHim() const {
    constexpr StateType kHolds[] = {StateType::Catched, StateType::ZipLine, StateType::OnChain,
                                    StateType::PullAndPush};
    const auto isIn = [this](StateType type) { return States().IsIn(type); };
    return Character().GetTransform().Parent() || std::ranges::any_of(kHolds, isIn); // also seats and hooks
}

void MagneticSkill::Interrupt() {
    // An idle arm also runs the clean-up below, which frees locks whoever took them; hence the
    // exception.
    if (state == MagneticState::Null && OthersHoldHim()) return;
    RestoreTimeScale();
    if (state != MagneticState::Null) Unlock(Locked::Rotate); // in the air nobody else would
    LetGo(States().IsIn(StateType::PlayerInBirthCabin) ? kFreedByInterrupt
                                                       : kFreedByInterrupt | Locked::Physics);
}

void MagneticSkill::LetGo(Locked locks) {
    if (Character().IsEnvironment(Environment::Hang)) ShowHanging(false);
    Unlock(locks);
    Motor().Teleport(Character().Position());
    if (Target()) Target()->StartInteract(InteractiveType::NoActivate, m_Character);
    Selection().Over();
    // Must come before SetState, which overwrites m_UpState. An interrupted hang has HangIn in
    // state and an earlier stage in m_UpState, so it starts no cool-down.
    if (m_UpState == MagneticState::HangIn) tc->Reset();
    SetState(MagneticState::Null);
    PlayMagneticArmSelectSound(false);
}

// He leant towards the lamp.
Routine MagneticSkill::RollUpright() {
    // He must be on the ground and less than 1 degree off upright: landing with a tilt of 3
    // degrees keeps the wait going, 0.5 ends it.
    do co_await NextFrame();
    while (!Motor().IsGrounded() || Angle(Graphics().GetTransform().Up(), Vector3::Up) >= kUprightWithin);
    if (!States().IsIn(StateType::Scenario)) Graphics().enableRoll = false;
}

void MagneticSkill::PlayMagneticArmSelectSound(bool play) {
    SwitchSound(CharacterAudioType::magneticArmSelect, isplay, play);
}

} // namespace game
