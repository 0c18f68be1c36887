/*
 * Drives an enemy's character: builds its modules, steps them, and shows its thoughts by light,
 * face and sound. ModuleAddInit must come first, since it finds the brain, the AIComponent and the
 * detection, and later methods use the first two unchecked. SetAIState is the way to change what
 * the enemy thinks; the close range test reads that state, and both range tests read the hiding
 * flag of AIBlackBoard. Distances, times and speeds come from aiConfig, which must be set.
 */
#include "game/ai/CharacterAIController.h"

#include "engine/message/Messages.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/RigidBody.h"
#include "engine/picture/SortingGroup.h"
#include "engine/type/Fields.h"
#include "game/ai/AIBlackBoard.h"
#include "game/ai/AIComponent.h"
#include "game/ai/AIUtil.h"
#include "game/ai/ZephAIBrain.h"
#include "game/ai/ZephAIConfig.h"
#include "game/characters/CharacterAssembly.h"
#include "game/characters/model/AnimaStateId.h"
#include "game/characters/model/ExpressionController.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/senses/Detection.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/frame/audio/AudioTool.h"
#include "game/skills/SkillManager.h"
#include "game/skills/attacks/HookSkill.h"
#include "game/skills/scans/ScanSkill.h"

ENUM_NAMES(game::CharacterAIController::AIType, 0, 1);

namespace game {

COMPONENT_FIELDS(CharacterAIController) {
    FIELD(aIType, "aIType");
    FIELD(sortingGroup, "sortingGroup");
    FIELD(aiConfig, "aiConfig");
    FIELD(jumpGroundingId, "jumpGroundingId");
    FIELD(JumpGroundingTime, "JumpGroundingTime");
    FIELD(_collider2Ds, "_collider2Ds");
    CALL(SetAIState);
    CALL(SetModelSortingLayer);
}

// Its making and its step

void CharacterAIController::ModuleAddInit() {
    AddWalkerModules(*this);
    // Another kind of input leaves _aiBrain empty, and ShowAIState could not do without it.
    _aiBrain = m_Input.As<ZephAIBrain>();
    // A component that the template already carries is kept with its settings; otherwise a new one
    // is added.
    m_aiComp = Object().GetOrAdd<AIComponent>();
    m_Detection = Object().GetOrAdd<Detection>();
    InitModules();
    InitModelAndMotor(*this, infos);
}

void CharacterAIController::StartModule() {
    CharacterController::StartModule();
    // Colliders chosen in the data win; with none chosen, all box colliders count as its body.
    if (_collider2Ds.empty()) _collider2Ds = GetAll<BoxCollider>();
}

// The brain comes late, so a command reaches the motor in the step after.
void CharacterAIController::UpdateBehaviour(float dt) {
    StepSkills(dt);
    StepMotor(dt);
    StepAbilities(dt);
    StepStates(dt);
    if (m_Input) m_Input->UpdateInput(dt); // under Locked::Input too
    StepModel(dt);
}

// Its body

void CharacterAIController::Lock(Locked locked, bool set) {
    CharacterController::Lock(locked, set);
    // Setting the lock turns the colliders off and lifting it turns them on, hence the negation.
    // Requests without the Collide flag leave them as they are.
    if (HasFlags(locked, Locked::Collide)) EnableSolidColliders(_collider2Ds, !set);
}

void CharacterAIController::LockNoAll() {
    CharacterController::LockNoAll();
    // Lifting all locks must also bring back the colliders that a Collide lock had turned off.
    EnableSolidColliders(_collider2Ds, true);
}

// The kind of death is ignored: a crash and any other cause lead to the same state.
void CharacterAIController::Die(DieType) {
    if (IsLock(Locked::State)) m_aiComp->InitSkills(); // an attack would refuse the switch
    m_StateManager->SwitchState(StateType::Die);
}

void CharacterAIController::ScenarioCatchPlayer() { m_StateManager->SwitchState(StateType::Hold); }

void CharacterAIController::TeleportTo(Vector3 position) {
    GetTransform().SetPosition(position);
    // The old speed is cleared here and in the motor, or the enemy would drift on from its new
    // place.
    if (m_rigidbody) m_rigidbody->SetVelocity({});
    if (!m_Motor2D) return;
    m_Motor2D->Teleport(position);
    m_Motor2D->ResetVelocity();
}

void CharacterAIController::SetVelocity(Vector3 velocity) {
    // The motor works in the plane, so z is dropped; without a motor the call does nothing.
    if (m_Motor2D) m_Motor2D->SetVelocity(Vector2(velocity));
}

void CharacterAIController::SetModelSortingLayer(const std::string& layerName) {
    if (sortingGroup) sortingGroup->SetSortingLayer(SortingLayers::Number(layerName));
    // Hook and scan are moved to the same layer as the body; an enemy without one of these skills
    // skips it.
    if (const auto hook = m_skill->FinAbility<HookSkill>(SkillType::Hook))
        hook->SetViewSortingLayer(layerName);
    if (const auto scan = m_skill->FinAbility<ScanSkill>(SkillType::Scan))
        scan->SetViewSortingLayer(layerName);
}

// What it thinks

void CharacterAIController::SetAIState(AIState state) {
    // Shown on a change alone, so a tree may set the same state again and again without repeating
    // the sound and the message.
    if (state != _aiState) ShowAIState(state);
    _aiState = state;
}

void CharacterAIController::ShowAIState(AIState state) {
    const Colour colour = AIUtil::GetLightColorByAIState(state);
    _aiBrain->SetLightColor(colour);
    _aiBrain->SetScanLightColor(colour);
    // The other states return here, with the lights already white, and make no sound. Going from
    // Alerted to Spotted passes this line and sounds the alert again.
    if (state != AIState::Spotted && state != AIState::Alerted) return SetPolitExpression(ExpressionId::Idle);
    Messages::Send("MSG_AI_BECOME_ALERT");
    Util::AudioTool::Instance().PostSound(Object(), Util::AiAudioType::dizeAlert);
    SetPolitExpression(state == AIState::Spotted ? ExpressionId::Angry : ExpressionId::Alerted);
}

bool CharacterAIController::IsWithin(const Target& target, float xRangeSqr, float yRangeSqr) const {
    if (!target) return false;
    const Vector3 way = target->GetTransform().Position() - Position();
    // Each axis has its own limit, so the range is a box and no circle, and the limits are
    // squares. With 25 and 4, a target 4 across and 1 up is inside, but at 2 up it is outside, as
    // 4 is not below 4.
    return way.x * way.x < xRangeSqr && way.y * way.y < yRangeSqr;
}

bool CharacterAIController::IsInCloseRange(const Target& target) const {
    // Hiding does not help against an enemy that has already spotted the robot.
    return IsWithin(target, aiConfig->xRangeSqrClose, aiConfig->yRangeSqrClose) &&
           (_aiState == AIState::Spotted || !AIBlackBoard::IsPlayerHidden);
}

bool CharacterAIController::IsInShootRange(const Target& target) const {
    // For shooting, hiding does help, even when the enemy has spotted him.
    return IsWithin(target, aiConfig->xRangeSqrShoot, aiConfig->yRangeSqrShoot) &&
           !AIBlackBoard::IsPlayerHidden;
}

float CharacterAIController::GetExamTime() const {
    // Worked out at the call and not stored, so an alarm counts from the next question on;
    // GetMoveSpeed does the same.
    return IsAlarmed() ? aiConfig->alertExamTime : aiConfig->normalExamTime;
}

float CharacterAIController::GetMoveSpeed() const {
    return IsAlarmed() ? aiConfig->runSpeed : aiConfig->walkSpeed;
}

} // namespace game
