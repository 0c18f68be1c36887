// The states of the alert bot. Its tree and its skill decide; they only show and sound.
#include "engine/type/Fields.h"
#include "game/characters/model/SpriteAnimators.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateType.h"
#include "game/states/enemies/EnemyState.h"

namespace game {

// Either direction will do; the states need to know that it walks, not where to.
static bool AsksToWalk(const State& state) { return state.Actions().left || state.Actions().right; }

class AlertBotStart final : public State {
    COMPONENT(AlertBotStart, State)
public:
    AlertBotStart() : State(StateType::Activated) {}

    void StartState() override { Animat().SetAnimatorState(AnimaStateId::Activate); }
    void Reason(float) override {
        // There is no time limit: the activation pose lasts until the first wish to walk, and then
        // leads straight to Move, not through Idle.
        if (AsksToWalk(*this)) SwitchState(StateType::Move);
    }
};
COMPONENT_FIELDS(AlertBotStart) {}

class AlertBotIdleState final : public EnemyState {
    COMPONENT(AlertBotIdleState, EnemyState)
public:
    AlertBotIdleState() : EnemyState(StateType::Idle) {}

    void StartState() override {
        Animat().SetAnimatorState(AnimaStateId::Idle);
        PlayMeanwhile(Util::AiAudioType::alarmBotIdle);
    }
    void StateUpdate(float) override {
        // A wish to walk alone is not enough: in the air or sliding it stays in Idle.
        if (Motor().IsGrounded() && !Motor().IsSliding() && AsksToWalk(*this)) SwitchState(StateType::Move);
    }
};
COMPONENT_FIELDS(AlertBotIdleState) {}

class AlertBotMoveState final : public EnemyState {
    COMPONENT(AlertBotMoveState, EnemyState)
public:
    AlertBotMoveState() : EnemyState(StateType::Move) {}

    void StartState() override {
        Animat().SetAnimatorState(AnimaStateId::Walk);
        PlayMeanwhile(Util::AiAudioType::alarmBotMove);
        // Both sounds run together, and each books its own stop for the end of the visit.
        PlayMeanwhile(Util::AiAudioType::alarmBotAlarm);
    }
    void StateUpdate(float) override {
        // The counterpart of the test in Idle: a slide keeps it in Move even without input. If it
        // went to Idle then, Idle could not return to Move before the slide ended.
        if (!AsksToWalk(*this) && !Motor().IsSliding()) SwitchState(StateType::Idle);
    }
};
COMPONENT_FIELDS(AlertBotMoveState) {}

// Somebody is in its ring. The first animation lasts until the first step.
class AlertCheckState final : public EnemyState {
    COMPONENT(AlertCheckState, EnemyState)
public:
    AlertCheckState() : EnemyState(StateType::AlertCheck) {}

    void StartState() override {
        Animat().SetAnimatorState(AnimaStateId::StartAlertCheck);
        PlayMeanwhile(Util::AiAudioType::alarmBotScan);
        PlayMeanwhile(Util::AiAudioType::alarmBotIdle);
    }
    // Repeats the same animation on each update and holds no switch of its own, so the check lasts
    // until something outside this class changes the state.
    void StateUpdate(float) override { Animat().SetAnimatorState(AnimaStateId::AlertCheck); }
};
COMPONENT_FIELDS(AlertCheckState) {}

} // namespace game
