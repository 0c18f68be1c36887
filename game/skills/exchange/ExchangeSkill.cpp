/*
 * Runs the exchange arm as a state machine, one state per update: charge, aim, launch, change
 * places, end. Releasing the button ends the aiming, and Selection().Stop() sets off the effect.
 * In Launch and ExchangeIn the update does nothing; OnBallArrived() and OnEffectClosed() move
 * those on. A use ends in EndUse(), by Over() or Interrupt(), which returns time scale, locks and
 * sounds to normal.
 */
#include "game/skills/exchange/ExchangeSkill.h"

#include "engine/camera/CameraRig.h"
#include "engine/message/Messages.h"
#include "engine/type/Fields.h"
#include "game/characters/input/InputMgr.h"
#include "game/characters/interact/IInteractive.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/frame/camera/GameCameraManager.h"
#include "game/skills/SkillManager.h"
#include "game/skills/aiming/Selects.h"
#include "game/skills/magnetic/MagneticSkill.h"

namespace game {

using Util::CharacterAudioType;

constexpr float kSlowMotionDelay = 0.1f; // s
constexpr float kCameraTime = 0.5f;      // s in which it comes to his new place
constexpr Locked kFreedAfterExchange = Locked::Animat | Locked::Physics | Locked::Ability;
// The hang needs these locks itself, so EndUse() frees them only when he is not hanging.
constexpr Locked kKeptWhileHanging = Locked::Gravity | Locked::Move | Locked::Rotate;

COMPONENT_FIELDS(ExchangeSkill) {
    FIELD(m_SlowDownRate, "_SlowDownRate");
    FIELD(m_CdTime, "_CdTime");
}

void ExchangeSkill::InitModule(CharacterController& character) {
    ArmSkill::InitModule(character);
    Tc = Timer::AddClocks(m_CdTime, 0);
}

void ExchangeSkill::GetModule() {
    ArmSkill::GetModule();
    state = ExchangeState::Null;
}

void ExchangeSkill::Updata(float dt) {
    // Set before the switch, so a use is wound up in the same update in which he is found dying.
    if (IsDying() && state != ExchangeState::Null) state = ExchangeState::Over;
    switch (state) {
        case ExchangeState::Null:
            return TryToStart(dt);
        case ExchangeState::SelectsStr:
            return BeginAiming();
        case ExchangeState::SelectsIn:
            return Aim();
        case ExchangeState::SelectsEnd:
            return EndAiming();
        case ExchangeState::ExchangeStr:
            return ChangePlaces();
        case ExchangeState::ExchangeEnd:
            state = ExchangeState::Over;
            return;
        case ExchangeState::Over:
            return Over();
        default:
            return; // the effect moves it on
    }
}

// Aiming

void ExchangeSkill::TryToStart(float dt) {
    Run = false;
    if (!Actions().Select2 || !IsReady(Tc->isok)) return;
    if (!Skills().Await()) {
        // Charging starts over once the skills can no longer wait for this one.
        ccd = 0;
        return;
    }
    if (!Charge(dt)) return;
    _IsInState = true;
    state = ExchangeState::SelectsStr;
    // The slow motion waits 0.1 s; EndAiming() cancels it if he lets go before that.
    InTc.Start(kSlowMotionDelay, {*this, [this] { SetTimeScale(m_SlowDownRate); }});
}

void ExchangeSkill::BeginAiming() {
    Run = true;
    PlaySwapArmSound(true);
    // In the air the whole input is locked, on the ground only the turning. The flag remembers
    // which, so that Interrupt() frees the input only if this skill locked it.
    m_HoldsInput = !Motor().IsGrounded();
    Lock(m_HoldsInput ? Locked::Input : Locked::Rotate);
    Selection().SelectsStart();
    state = ExchangeState::SelectsIn;
}

void ExchangeSkill::Aim() {
    // Asked before the selection moves, so the choice of the last update is the one that counts on
    // release.
    if (!IsHeld(InputBtnType::Select2)) {
        state = ExchangeState::SelectsEnd;
        return;
    }
    SteerChoice();
    Selection().SelectsIn();
    PlaySwapArmSelect(Selection().Status() == Selects::SelectsStatr::Succeed);
}

void ExchangeSkill::EndAiming() {
    // The effect starts the ball inside this call, while the state is still SelectsEnd.
    // OnBallArrived() is accepted only in Launch, so the arrival must come after this method has
    // set it.
    Selection().Stop();
    InTc.Cancel();
    PlaySwapArmSound(false);
    // Without a target the use goes straight to Over, and no cooldown begins.
    state = Target() ? ExchangeState::Launch : ExchangeState::Over;
    if (!Target()) return;
    // A hang must end before the places change, or the magnet would go on holding him.
    if (const Ref<Skill> magnet = Skills().FinAbility<MagneticSkill>(SkillType::Magnetic);
        magnet && IsHanging())
        magnet->Interrupt();
    States().SwitchState(StateType::Idle);
    Lock(Locked::Ability | Locked::Physics);
    Target()->StartInteract(InteractiveType::ExchangeLock, m_Character);
}

// Changing places

void ExchangeSkill::OnBallArrived() {
    if (state == ExchangeState::Launch) state = ExchangeState::ExchangeStr;
}

void ExchangeSkill::ChangePlaces() {
    // If the target is lost, the state stays ExchangeStr and this is tried again at each update,
    // until the effect closes.
    if (!Target()) return;
    Motor().ResetVelocity();
    Target()->StartInteract(InteractiveType::ExchangeExec, m_Character);
    // Lets the camera glide to his new place over 0.5 s instead of jumping there.
    if (const Ref<CameraRig> rig = GameCameraManager::Instance().Rig()) rig->EaseOver(kCameraTime);
    state = ExchangeState::ExchangeIn;
    Selection().Execute();
    // The cooldown starts here, so an aim that came to nothing costs none.
    Tc->Reset();
    _IsInState = false;
    PostSound(CharacterAudioType::swapArmUse);
    Messages::Send("MSG_EXCHANGE_STR");
}

void ExchangeSkill::OnEffectClosed() {
    // ExchangeStr is accepted too, for an exchange that never found its target again. In other
    // states the report is ignored, so an effect that outlives an interrupted use does not disturb
    // a new aim.
    if (state == ExchangeState::ExchangeStr || state == ExchangeState::ExchangeIn)
        state = ExchangeState::ExchangeEnd;
}

// The end of a use

void ExchangeSkill::Over() { EndUse(Locked::Input); }

// A lock of the input that is not its own stays.
void ExchangeSkill::Interrupt() {
    // A dying robot keeps the input locked even if the lock came from this skill.
    if (state != ExchangeState::Null) EndUse(m_HoldsInput && !IsDying() ? Locked::Input : Locked{});
}

void ExchangeSkill::EndUse(Locked alsoFreed) {
    RestoreTimeScale();
    InTc.Cancel();
    // The target is asked for before Selection().Over() ends the selection.
    if (Target()) Motor().HangHighFallings();
    Selection().Over();
    state = ExchangeState::Null;
    _IsInState = m_HoldsInput = false;
    Unlock(kFreedAfterExchange | alsoFreed);
    // Also frees the turning locked by BeginAiming(), unless a hang still needs it.
    if (!IsHanging()) Unlock(kKeptWhileHanging);
    PlaySwapArmSound(false);
    PlaySwapArmSelect(false);
}

void ExchangeSkill::PlaySwapArmSound(bool isAudio) {
    SwitchSound(CharacterAudioType::swapArm, isPlaySwapArmSound, isAudio);
}
void ExchangeSkill::PlaySwapArmSelect(bool isAudio) {
    SwitchSound(CharacterAudioType::swapArmSelect, isSwapArmSelect, isAudio);
}

} // namespace game
