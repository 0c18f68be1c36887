/*
 * Switches a playable character between the player and a behaviour tree, on two messages. StartAI
 * loads the tree by its number, takes the character over and only then lets the tree run; StopAI
 * gives him back and switches the tree off. The base keeps this order, while the robot and the
 * human each say which brain is driven and what is locked. OnStart must have found the tree, the
 * brain and the character before either is called.
 */
#include "game/ai/player/PlayerAIComponent.h"

#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/message/Messages.h"
#include "engine/resource/Resources.h"
#include "engine/script/BehaviourTree.h"
#include "engine/type/Fields.h"
#include "game/characters/CharacterPlayerBrain.h"
#include "game/characters/human/HumanPlayerBrain.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"

namespace game {

COMPONENT_FIELDS(PlayerAIBase) {
    FIELD(behaviorTree, "behaviorTree");
    CALL(StartAI);
    CALL(StopAI);
}

void PlayerAIBase::OnStart() {
    if (!behaviorTree) behaviorTree = GetBelow<BehaviourTree>();
    m_Character = Get<CharacterController>();
    if (!behaviorTree) Log::Error(Object(), "not have behavior tree component");
    if (!FindBrain()) Log::Error(Object(), "not have player brain");
    if (!m_Character) Log::Error(Object(), "not have character controller");
    Messages::Add("MSG_Player_AI_ACTIVATE", Bind<&PlayerAIBase::StartAI>(*this));
    Messages::Add("MSG_Player_AI_DEACTIVATE", Bind<&PlayerAIBase::StopAI>(*this));
}

// The tree is looked for first: without one nobody would give the character back.
void PlayerAIBase::StartAI(int btTreeId) {
    if (!CanBeDriven()) return Log::Note("主角死亡或摔倒，无法开启 AI");
    // For the robot, number 12 loads Bts/AI/Player/Player_AI_12.
    const Ref<TreeAsset> tree = Resources::Load<TreeAsset>(fmt::format("{}{}", m_TreePrefix, btTreeId));
    if (!tree) return Log::Warning(fmt::format("Not found tree {}", btTreeId));
    TakeOver();
    behaviorTree->SetTree(tree);
    behaviorTree->SetEnabled(true);
}

void PlayerAIBase::StopAI(bool keepCurState, bool lockSkill) {
    GiveBack(lockSkill);
    behaviorTree->SetEnabled(false);
    if (!keepCurState) m_Character->m_StateManager->SwitchState(StateType::Idle);
}

// An enabled component without a tree drives nobody, so both are asked.
bool PlayerAIBase::IsDriving() const { return behaviorTree->Enabled() && behaviorTree->Tree(); }

// The robot

COMPONENT_FIELDS(PlayerAIComponent) { FIELD(brain, "brain"); }

void PlayerAIComponent::OnStart() {
    PlayerAIBase::OnStart();
    Messages::Add("MSG_PLAYER_DIE", Bind<&PlayerAIComponent::OnPlayerDie>(*this));
}

bool PlayerAIComponent::FindBrain() {
    if (!brain) brain = Get<CharacterPlayerBrain>();
    return bool(brain);
}

bool PlayerAIComponent::CanBeDriven() const {
    const StateManager& states = *m_Character->m_StateManager;
    return !states.IsIn(StateType::Die) && !states.IsIn(StateType::FallDown);
}

void PlayerAIComponent::TakeOver() {
    Messages::Send("MSG_PLAYER_SEIZED"); // a board lets go of him
    brain->UseAI(true);
    m_Character->Lock(Locked::Skill, true);
}

void PlayerAIComponent::GiveBack(bool lockSkill) {
    brain->UseAI(false);
    // lockSkill sets no lock; it leaves the one from TakeOver in place.
    if (!lockSkill) m_Character->Lock(Locked::Skill, false);
}

// From the checkpoint the tree's next point may be out of his reach, and he would never be given back.
void PlayerAIComponent::OnPlayerDie(bool isDead) {
    // StopAI doesn't ask whether a tree runs; without this test each death would unlock his skills
    // and stop a scenario.
    if (!isDead || !IsDriving()) return;
    // Keeps the state, for Idle would take him out of his death.
    StopAI(true, false);
    Messages::Send("MSG_SCENARIO_STOP"); // the tree may have hidden the buttons
}

// The human

COMPONENT_FIELDS(HumanPlayerAIComponent) {
    FIELD(brain, "brain");
    CALL(Test);
}

bool HumanPlayerAIComponent::FindBrain() {
    if (!brain) brain = Get<HumanPlayerBrain>();
    return bool(brain);
}

void HumanPlayerAIComponent::TakeOver() { brain->UseAI(true); }
// The human's TakeOver locks no skills, so the flag has no use here.
void HumanPlayerAIComponent::GiveBack(bool) { brain->UseAI(false); }

} // namespace game
