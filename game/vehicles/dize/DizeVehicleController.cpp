/*
 * Puts the walker together and runs its step: speed, brain, skills, abilities, states, motor and
 * model, in that order. It also keeps the AI state, which the brain changes through SetAIState and
 * which in turn sets lights, face, alert sound and walking speed. The calls for trees go on to the
 * brain, those for damage effects to the model. The brain and the walking ability are looked up in
 * ModuleAddInit, which has to run before anything else here.
 */
#include "game/vehicles/dize/DizeVehicleController.h"

#include "engine/message/Messages.h"
#include "engine/type/Fields.h"
#include "game/ai/AIUtil.h"
#include "game/ai/ZephAIConfig.h"
#include "game/characters/AbilityManager.h"
#include "game/characters/CharacterAssembly.h"
#include "game/characters/hero/WalkAbility.h"
#include "game/characters/model/ExpressionController.h"
#include "game/characters/model/IKManager.h"
#include "game/characters/senses/Detection.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/foundation/debugging/debug.h"
#include "game/frame/audio/AudioTool.h"
#include "game/vehicles/dize/DizeVehicleAIComponent.h"
#include "game/vehicles/dize/DizeVehicleBrain.h"
#include "game/vehicles/mecha/MechaModelController.h"

namespace game {

COMPONENT_FIELDS(DizeVehicleController) {
    FIELD(politModel, "politModel");
    FIELD(aiConfig, "aiConfig");
    FIELD(injuredMoveSpeed, "injuredMoveSpeed");
    FIELD(fearMoveSpeed, "fearMoveSpeed");
    FIELD(seat, "seat");
    CALL(Test);
    CALL(UnDrive);
    CALL(SetInjuredState);
    CALL(Break);
    CALL(ShowExplodedEffects);
    CALL(StateTest);
}

// Its making

void DizeVehicleController::ModuleAddInit() {
    AddWalkerModules(*this);
    m_Detection = Object().GetOrAdd<Detection>();
    _vehicleBrain = m_Input.As<DizeVehicleBrain>();
    ikManager = GetBelow<IKManager>();
    aIComponent = Get<DizeVehicleAIComponent>();
    InitModules();
    InitModelAndMotor(*this, infos);
    // UpdateWalkSpeed writes to this ability, so the lookup has to come first.
    _horizontalMove = m_AbilityManager->FinAbility<WalkAbility>(AbilityType::HorizontalMove);
    UpdateWalkSpeed();
}

void DizeVehicleController::OnStart() {
    _instance = this;
    Messages::Add("MSG_PLAYER_DIE", Bind<&DizeVehicleController::OnPlayerDie>(*this));
}

DizeVehicleBrain& DizeVehicleController::Brain() const { return *_vehicleBrain; }

// Its step

void DizeVehicleController::UpdateBehaviour(float dt) {
    if (IsDrive() && m_Zephrin) TendPilot();
    UpdateWalkSpeed();
    // With nobody driving or the pilot dead, the brain gets no step and old actions are cleared.
    // The steps below still run, so the body goes on moving by its motor and states.
    IsDrive() && !m_IsPilotDown ? StepBrain(dt) : m_Input->ResetActions();
    StepSkills(dt);
    StepAbilities(dt);
    StepStates(dt);
    StepMotor(dt);
    StepModel(dt);
    HoldPilot();
}

void DizeVehicleController::UpdateWalkSpeed() {
    const float unhurt = IsAlarmed() ? aiConfig->runSpeed : aiConfig->walkSpeed;
    // Fear goes before injury, and injury before alarm. With the default speeds an injured walker
    // in fear moves at 4, not at 1.
    _horizontalMove->maxWalkSpeed = m_Input->isFear ? fearMoveSpeed : isInjured ? injuredMoveSpeed : unhurt;
}

// What it thinks

void DizeVehicleController::SetAIState(AIState state) {
    debug::log("Set AI State", state);
    // Stores the new state and compares the old one. Setting the same state again therefore does
    // not repeat the sound, but going from Alerted to Spotted does play it once more.
    if (std::exchange(_aiState, state) == state) return;
    Brain().SetLightColor(AIUtil::GetLightColorByAIState(state));
    // Does not wait for the next step to change the speed.
    UpdateWalkSpeed();
    if (!IsAlarmed()) return SetPolitExpression(ExpressionId::Idle);
    Util::AudioTool::Instance().PostSound(Object(), Util::AiAudioType::dizeAlert);
    SetPolitExpression(state == AIState::Spotted ? ExpressionId::Angry : ExpressionId::Alerted);
}

float DizeVehicleController::GetExamTime() const {
    // The brain reads this once as an examination begins, so a later change of state does not
    // alter the one that runs.
    return IsAlarmed() ? aiConfig->alertExamTime : aiConfig->normalExamTime;
}

// For its trees

void DizeVehicleController::MoveTo(Vector2 targetPos, float distSqr, Done callback) {
    Brain().MoveTo(targetPos, distSqr, std::move(callback));
}

void DizeVehicleController::JumpToPoint(std::vector<Vector3> points, float duration, Done callback) {
    // The callback comes at the landing, and not at all if the jump is called off.
    Brain().JumpTo(std::move(points), duration, std::move(callback));
}

// Needs a MechaModelController as the walker's model controller, as ShowExplodedEffects does.
void DizeVehicleController::Break() { m_ModelController.As<MechaModelController>()->BreakGlass(); }

void DizeVehicleController::ShowExplodedEffects(bool isShow) {
    m_ModelController.As<MechaModelController>()->ShowExplodedEffects(isShow);
}

void DizeVehicleController::StateTest() { m_StateManager->SwitchState(StateType::Struggle); }

} // namespace game
