/*
 * Takes a stinger attack through wind-up, flight, return and rest, adding animations, sound, arm
 * and the owner's states to what StingerSkill does. Shoot puts the owner into its attacking state
 * and enters the wind-up, which can still be called off; a struck hero is caught at the start of
 * the return and killed at the rest. CleanUp undoes the sound, the lock and the attacking state.
 * The vehicle's variant differs only in the controller that receives the AI state.
 */
#include "game/skills/attacks/ShootStingerSkill.h"

#include "engine/type/Fields.h"
#include "game/ai/AIBlackBoard.h"
#include "game/ai/CharacterAIController.h"
#include "game/characters/hero/ZephrinCharacterController.h"
#include "game/characters/model/AnimaStateId.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/frame/audio/AudioTool.h"
#include "game/vehicles/dize/DizeVehicleController.h"

namespace game {

constexpr float kRestAfterKill = 1; // s

COMPONENT_FIELDS(ShootStingerSkill) {
    FIELD(shootStartTime, "shootStartTime");
    FIELD(shootIkTime, "shootIkTime");
}

void ShootStingerSkill::Shoot(Ref<SceneObject> target, Done callback) {
    // A null target skips this check and is left to Accept.
    if (target && !CanBeAttacked(*target)) return callback(false);
    if (!Accept(std::move(callback), target)) return;
    States().SwitchState(StateType::Attacking);
    TurnToTarget();
    Hold(Locked::Jump);
    Enter(Transition::ShootStingerStartTransition);
}

void ShootStingerSkill::SetOwnerAIState(AIState aiState) {
    m_Character.As<CharacterAIController>()->SetAIState(aiState);
}

void ShootStingerSkill::BeginWindUp() {
    ShowBySide(AnimaStateId::ShootStingerStartR, AnimaStateId::ShootStingerStartL);
    ShowEffect(true);
    Sound(Util::AiAudioType::dizePreShoot);
}

void ShootStingerSkill::WindUp() {
    if (!CanBeAttacked(Target()) || IsTooClose(GetTransform().Position()) || AIBlackBoard::IsPlayerHidden)
        return Finish(false);
    // The arm is aimed in a single step, so shootIkTime has to lie before shootStartTime;
    // otherwise the phase is over before it is reached.
    if (Passes(shootIkTime)) AimArm();
    if (PhaseTime() > shootStartTime) Enter(Transition::ShootStingerFlyingTransition);
}

void ShootStingerSkill::BeginFlight() {
    Sound(Util::AiAudioType::dizePreShoot, false);
    ShowBySide(AnimaStateId::ShootStingerR, AnimaStateId::ShootStingerL);
    StingerSkill::BeginFlight();
}

void ShootStingerSkill::BeginReturn() {
    if (HasStruckHero()) {
        ShowBySide(AnimaStateId::ShootStingerBackR1, AnimaStateId::ShootStingerBackL1);
        Catch(Head()->GetTransform(), true);
    } else {
        ShowBySide(AnimaStateId::ShootStingerBackR, AnimaStateId::ShootStingerBackL);
        // After a hit the arm is not relaxed here.
        RelaxArm();
    }
    StingerSkill::BeginReturn();
}

void ShootStingerSkill::BeginRest() {
    KillStruck();
    StingerSkill::BeginRest();
}

void ShootStingerSkill::Rest() {
    // A miss answers in the first step of the rest; a kill holds the answer back for a second.
    if (HasStruckHero() && PhaseTime() < kRestAfterKill) return;
    const auto hero = Target().Get<ZephrinCharacterController>();
    // A target of type Zephrin leaves the AI state alone; after any other, or none, the owner goes
    // back to Spotted.
    if (!hero || hero->m_Type != CharacterType::Zephrin) SetOwnerAIState(AIState::Spotted);
    Finish(HasStruckHero());
}

void ShootStingerSkill::CleanUp() {
    StingerSkill::CleanUp();
    // Needed for a wind-up that is cut short, since otherwise BeginFlight stops this sound.
    Sound(Util::AiAudioType::dizePreShoot, false);
    if (!IsActive()) return;
    Unlock(Locked::State);
    // Only the attacking state is replaced, so a state entered in the meantime is kept.
    if (States().IsIn(StateType::Attacking)) States().SwitchState(StateType::Idle);
}

COMPONENT_FIELDS(DizeVehicleShootSkill) {}

void DizeVehicleShootSkill::SetOwnerAIState(AIState aiState) {
    m_Character.As<DizeVehicleController>()->SetAIState(aiState);
}

} // namespace game
