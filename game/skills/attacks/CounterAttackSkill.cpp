/*
 * Fills in the stages of a StingerSkill for the walker's counterattack: a long wind-up, the shot,
 * a brief stick, the return and a rest. Shoot starts it, and the base class calls the overrides
 * stage by stage. The way back and a break both reset the time scale, so slow motion does not
 * outlast the attack.
 */
#include "game/skills/attacks/CounterAttackSkill.h"

#include "engine/type/Fields.h"
#include "game/ai/enemies/BallAIController.h"
#include "game/characters/model/AnimaStateId.h"
#include "game/frame/GlobalData.h"
#include "game/vehicles/dize/DizeVehicleController.h"

namespace game {

constexpr float kCounterSwingAt = 3, kCounterAimAt = 3.5f, kCounterShotAt = 4, kCounterRestTime = 1; // s

COMPONENT_FIELDS(CounterAttackSkill) {}

void CounterAttackSkill::Shoot(Ref<SceneObject> target, Done callback) {
    if (!Accept(std::move(callback), target)) return;
    TurnToTarget();
    Hold(Locked::State);
    Enter(Transition::ShootStingerStartTransition);
}

void CounterAttackSkill::SetOwnerAIState(AIState aiState) {
    m_Character.As<DizeVehicleController>()->SetAIState(aiState);
}

void CounterAttackSkill::BeginWindUp() { Show(AnimaStateId::Defend); }

void CounterAttackSkill::WindUp() {
    // The latest limit is tested first, so the step that fires does nothing else. Before it, the
    // clip changes after 3 s and the arm follows the target after 3.5 s.
    if (PhaseTime() > kCounterShotAt) return Enter(Transition::ShootStingerFlyingTransition);
    if (PhaseTime() > kCounterSwingAt) Show(AnimaStateId::Counterattack);
    if (PhaseTime() > kCounterAimAt) AimArm();
}

void CounterAttackSkill::StickInBall() {
    // Has to stand before Die, since the ball struck may be the target itself.
    ForgetTarget(); // its end is no failure
    const Ref<SceneObject> struck = Head()->struck;
    if (const auto ball = struck ? struck->Get<BallAIController>() : nullptr) ball->Die();
}

void CounterAttackSkill::BeginReturn() {
    EndSlowMotion();
    StingerSkill::BeginReturn();
}

void CounterAttackSkill::BeginRest() {
    RelaxArm();
    StingerSkill::BeginRest();
    Head()->ResetPos();
    Show(AnimaStateId::CounterattackFinish);
}

void CounterAttackSkill::Rest() {
    if (PhaseTime() >= kCounterRestTime) Finish(true);
}

void CounterAttackSkill::BreakOff() {
    EndSlowMotion();
    StingerSkill::BreakOff();
}

// Goes back to the game's own time scale, which need not be 1.
void CounterAttackSkill::EndSlowMotion() const { SetTimeScale(Util::GlobalData().TimeScale); }

} // namespace game
