// How an enemy comes down, and what it does to a robot who stands there.
#include "engine/run/Routine.h"
#include "game/ai/AIBlackBoard.h"
#include "game/ai/AIUtil.h"
#include "game/ai/CharacterAIController.h"
#include "game/ai/ZephAIBrain.h"
#include "game/characters/hero/Robot.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/frame/audio/AudioTool.h"
#include "game/frame/camera/GameCameraManager.h"
#include "game/skills/SkillManager.h"
#include "game/skills/scans/ScanSkill.h"

namespace game {

// The limits are squared, one for each axis: 9 lets the attack reach 3 units to either side, and
// 0.5 about 0.7 units up or down.
constexpr Vector2 kLandAttackRangeSqr{9, 0.5f};
constexpr int kLandAttackShake = 1;                                   // the camera's preset
constexpr float kSpearDelay = 1, kRoarDelay = 1.1f, kRoarTime = 1.0f; // s

void ZephAIBrain::Land(Callback<void()> callback) {
    _landCallBack = std::move(callback);
    States().SwitchState(StateType::WaitGrounding);
    ResetActions();
}

void ZephAIBrain::LandOnTarget(Target target, float adjustSpeed, Callback<void()> callback) {
    landTarget = std::move(target);
    landAdjustSpeed = adjustSpeed;
    Land(std::move(callback));
}

void ZephAIBrain::LandFinish() { FinishLanding(&ZephAIBrain::SpearAfterLanding); }
void ZephAIBrain::LandFinish2() { FinishLanding(&ZephAIBrain::RoarAfterLanding); }

void ZephAIBrain::FinishLanding(Routine (ZephAIBrain::*attack)()) {
    const Ref<ZephrinCharacterController> hero = Robot();
    // The range test has to come first: it is false when there is no robot, so a null reference is
    // not asked whether it can be attacked.
    if (!HasPlayerInRange(kLandAttackRangeSqr.x, kLandAttackRangeSqr.y) || !hero->beAttackable())
        return DoLandCallback();
    m_Victim = hero;
    // An attack still running from an earlier landing is stopped, or both would work on the same
    // victim and callback.
    m_LandAttack.Stop();
    m_LandAttack = StartRoutine((this->*attack)());
}

void ZephAIBrain::DoLandCallback() {
    if (_landCallBack) {
        ResetActions();
        // The member is emptied before the call, so a callback that starts another landing can
        // store a new one without losing it.
        std::exchange(_landCallBack, nullptr)();
    }
    if (_jumpCallback) {
        ResetActions();
        std::exchange(_jumpCallback, nullptr)(true);
    }
}

bool ZephAIBrain::HasPlayerInRange(float xRangeSqr, float yRangeSqr) const {
    const Ref<ZephrinCharacterController> hero = Robot();
    if (!hero || AIBlackBoard::IsPlayerHidden) return false;
    const Vector3 way = hero->Position() - Character().Position();
    // With limits 9 and 0.5, a robot 2 across and 0.5 up is in range (4 and 0.25), while one 1
    // straight up is not (1 is over 0.5).
    return way.x * way.x <= xRangeSqr && way.y * way.y <= yRangeSqr;
}

// The attack

void ZephAIBrain::ShowLandingAlarm() {
    const Colour red = AIUtil::GetLightColor(AIUtil::AiLight::Spotted);
    SetLightColor(red);
    if (Enemy().GetAIState() != AIState::Spotted)
        Util::AudioTool::Instance().PostSound(Object(), Util::AiAudioType::dizeAlert);
    if (const auto scan = Skills().FinAbility<ScanSkill>(SkillType::Scan)) scan->SetLightColor(red);
}

void ZephAIBrain::ThrowDown(ZephrinCharacterController& hero) {
    m_Victim = hero;
    hero.FallDown();
}

void ZephAIBrain::KnockVictimDown() {
    m_Victim->FallDown();
    GameCameraManager::Instance().Shake(kLandAttackShake);
}

// He never gets up by himself, so an attack that comes to nothing has to let him.
void ZephAIBrain::LetVictimUp() {
    // Taking the victim out of the member makes a second call do nothing. He is set to idle only
    // from FallDown, so a state he has entered since is left alone.
    const Ref<ZephrinCharacterController> hero = std::exchange(m_Victim, nullptr);
    if (hero && hero->m_StateManager && hero->m_StateManager->IsIn(StateType::FallDown)) hero->BackToIdle();
}

Routine ZephAIBrain::SpearAfterLanding() {
    ShowLandingAlarm();
    KnockVictimDown();
    co_await Seconds(kSpearDelay);
    const Done finish(*this, [this](bool) {
        LetVictimUp();
        DoLandCallback();
    });
    // He may have died or gone during the delay. finish(false) still has to run then, as the
    // landing is reported from there.
    m_Victim && !m_Victim->IsDie() ? PunctureAttack(m_Victim, finish) : finish(false);
}

Routine ZephAIBrain::RoarAfterLanding() {
    ShowLandingAlarm();
    // This must follow the alarm, which posts no sound once the state is Spotted.
    Enemy().SetAIState(AIState::Spotted);
    KnockVictimDown();
    co_await Seconds(kRoarDelay);
    // Unlike the spear's, this one only releases the victim. The routine itself reports the
    // landing, 1.1 + 1.0 = 2.1 s after the knock-down, whether or not the weapon has called back.
    const Done finish(*this, [this](bool) { LetVictimUp(); });
    m_Victim && !m_Victim->IsDie() ? UseUltrasonicWeapon(m_Victim->Object(), true, finish) : finish(false);
    co_await Seconds(kRoarTime);
    DoLandCallback();
}

} // namespace game
