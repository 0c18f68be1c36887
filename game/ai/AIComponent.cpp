/*
 * Ties an enemy to its id, its behaviour trees and the messages that steer it. Init fills in the
 * data and, outside the editor, loads the trees and leaves the enemy inactive. A message with its
 * id then reaches SetAiActiveState, which launches a tree by its index or destroys the object. The
 * two SetAIState overloads return it to a given position and state through PutBack, with the tree
 * switched off meanwhile.
 */
#include "game/ai/AIComponent.h"

#include <fmt/format.h>

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/message/Messages.h"
#include "engine/resource/Resources.h"
#include "engine/run/Clock.h"
#include "engine/script/BehaviourTree.h"
#include "engine/type/Fields.h"
#include "game/ai/AiMgr.h"
#include "game/ai/CharacterAIController.h"
#include "game/ai/LocationPointManager.h"
#include "game/ai/ZephAIBrain.h"
#include "game/characters/CharacterData.h"
#include "game/characters/CharacterMgr.h"
#include "game/characters/motor/CharacterGraphics.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateManager.h"
#include "game/foundation/text/StringTool.h"
#include "game/foundation/time/Timer.h"
#include "game/levels/flow/LevelManager.h"
#include "game/skills/SkillManager.h"

namespace game {

constexpr float kAutoStartDelay = 0.5f; // s

COMPONENT_FIELDS(AIComponent) {
    FIELD(aiId, "aiId");
    FIELD(ckpId, "ckpId");
    FIELD(aiType, "aiType");
    FIELD(behaviorTree, "behaviorTree");
    FIELD(exBehaviors, "exBehaviors");
    FIELD(movePoints, "movePoints");
    FIELD(isAutoStart, "isAutoStart");
    CALL(SetAiActiveState);
    CALL(SetAIActionState);
    CALL(SetAlert);
    CALL(StartAITest);
    CALL(Stop);
}

// Its making and its end

void AIComponent::OnCreated() {
    // A tree set in the fields comes first. When none is found either, the component lives on:
    // DisableTree and LoadTree check for it.
    if (!behaviorTree) behaviorTree = GetBelow<BehaviourTree>();
    if (!behaviorTree) Log::Error(Object(), "not have behavior tree component");
    m_Character = Get<CharacterController>();
    _character = Get<CharacterAIController>();
    Listen();
    AiMgr::Instance().Register(*this);
}

void AIComponent::Listen() {
    Messages::Add("MSG_PLAYER_DIE", Bind<&AIComponent::OnPlayerDie>(*this));
    Messages::Add<void, int, bool, int>("MSG_AI_ACTIVATE", {*this, [this](int id, bool state, int aiIndex) {
                                                                // Every enemy hears every message and picks out its
                                                                // own. The id is compared when the message arrives,
                                                                // so Init may still change it after this.
                                                                if (id == aiId)
                                                                    SetAiActiveState(state, aiIndex);
                                                            }});
    Messages::Add<void, int, int>("MSG_AI_ACTION_EVENT", {*this, [this](int id, int actionId) {
                                                              if (id == aiId) SetAIActionState(actionId);
                                                          }});
    // The two messages below need the controller; leaving here is what lets their callbacks use it
    // unchecked.
    if (!_character) return;
    // Makes a callback that chooses between two states. An enemy that loses sight of the player
    // thus falls back to Alerted, not to Idle.
    const auto thinks = [this](AIState ifTrue, AIState ifFalse) {
        return Callback<void(int, bool)>(*this, [this, ifTrue, ifFalse](int id, bool isTrue) {
            if (id == aiId) _character->SetAIState(isTrue ? ifTrue : ifFalse);
        });
    };
    Messages::Add("MSG_AI_ALERTED", thinks(AIState::Alerted, AIState::Idle));
    Messages::Add("MSG_AI_PLAYERSPOTTED", thinks(AIState::Spotted, AIState::Alerted));
}

// One that is there while the level loads waits for the message.
void AIComponent::OnStart() {
    // Without auto start neither the timer nor the message wakes it. With it, the message is heard
    // even when the level has loaded and the timer is running.
    if (!isAutoStart) return;
    if (LevelManager::Instance().LevelLoaded)
        Timer::Adds(kAutoStartDelay, Bind<&AIComponent::AutoActivate>(*this));
    Messages::Add("MSG_AUTO_AI_ACTIVATE", Callback<void(bool)>(*this, [this](bool) { AutoActivate(); }));
}

// A room that was loaded again may have given the id to its new enemy already.
void AIComponent::OnDestroyed() {
    CharacterMgr& characters = CharacterMgr::Instance();
    // Removes the entry only while it still belongs to this character.
    if (characters.Find(aiId) == m_Character) characters.RemoveCharacter(aiId);
    AiMgr::Instance().Unregister(*this);
}

void AIComponent::Init(const AIInfo& info, bool isEditor) {
    Object().SetName(fmt::format("{}_{}", Util::StringTool::RemoveCloneString(Object().Name()), info.Id));
    aiId = info.Id;
    ckpId = info.CkpId;
    aiType = info.SelfType;
    movePoints.clear();
    for (const AIScenePointInfo& point : info.MovePoints) movePoints.push_back(point.Id);
    // In the editor it stays as active as it was, and its trees are not loaded.
    if (isEditor) return;
    SetActive(false);
    exBehaviors.clear();
    for (const std::string& name : info.ExBehavs) {
        const std::string path = fmt::format("Bts/AI/{}/{}", NameOf(aiType), name);
        // A missing tree stays in the list as null, so that the indices of the others still fit;
        // LoadTree refuses it later.
        exBehaviors.push_back(Resources::Load<TreeAsset>(path));
        if (!exBehaviors.back()) Log::Error(Object(), "there is no tree " + path);
    }
}

AIInfo AIComponent::Info() const {
    // Fills in only the two ids, the type and the names of the trees, with an empty name for a
    // missing one.
    AIInfo info{aiId, ckpId, aiType, {}, {}, {}, {}};
    for (const Ref<TreeAsset>& tree : exBehaviors) info.ExBehavs.push_back(tree ? tree->Name() : "");
    return info;
}

// Starting and stopping

void AIComponent::SetAiActiveState(bool state, int aiIndex) {
    // Stopped first in every case, so a new tree never starts on top of the old one.
    SetActive(false);
    ActionStateId = 0;
    DisableTree();
    if (!state) return Destroy(Object());
    // With two trees, index 2 leaves the enemy stopped and logs nothing.
    if (aiIndex < int(exBehaviors.size())) Launch(aiIndex);
}

void AIComponent::Launch(int aiIndex) {
    SetActive(true);
    LoadTree(aiIndex);
}

void AIComponent::LoadTree(int aiIndex) {
    // Comes before the checks: after a refused index no tree runs, rather than the previous one.
    DisableTree();
    if (!behaviorTree || aiIndex < 0 || aiIndex >= int(exBehaviors.size()) || !exBehaviors[aiIndex])
        return Log::Error(Object(), fmt::format("has no tree {}", aiIndex));
    behaviorTree->SetTree(exBehaviors[aiIndex]);
    behaviorTree->SetEnabled(true);
    // Reached only with a tree that runs; after an error the lock stays as it was.
    LockPhysics(false);
}

void AIComponent::DisableTree() {
    if (behaviorTree) behaviorTree->SetEnabled(false);
}

void AIComponent::SetActive(bool active) { m_Character->isActive = active; }
void AIComponent::LockPhysics(bool isLock) { m_Character->Lock(Locked::Physics, isLock); }

// Putting it back

void AIComponent::SetAIState(Vector3 position, StateType sType, int aiIndex, bool isStart) {
    ActionStateId = 0;
    BoxAlerted = false;
    _alertedTime = 0;
    // Drops what is left of an alarm but keeps a negative value, to which SetBoxAlertedStatus adds
    // nothing: 3 becomes 0, -1 stays -1.
    _alertTime = std::min(_alertTime, 0.0f);
    PutBack(position, sType);
    if (_character) _character->SetAIState(AIState::Idle); // last: some states end with an alarm
    if (isStart) Launch(aiIndex);
}

// Leaves alarm and action alone, and loads the tree only for an enemy with auto start. Unlike
// Launch it does not set it active.
void AIComponent::SetAIState(Vector3 position, StateType sType, int aiIndex) {
    PutBack(position, sType);
    if (isAutoStart) LoadTree(aiIndex);
}

// The skills come before the state: an attack that still held its lock would refuse the switch.
void AIComponent::PutBack(Vector3 position, StateType sType) {
    // The tree goes first, or it could give new orders while the enemy is being moved.
    DisableTree();
    if (!m_Character) return;
    InitSkills();
    m_Character->Lock(Locked::State, false);
    Place(position);
    if (const Ref<CharacterMotor2D> motor = m_Character->m_Motor2D) {
        motor->ResetHighFalling();
        if (motor->IsOnDynamicGround()) motor->ResetGroundedState(); // or that would drag it along
    }
    m_Character->m_StateManager->SwitchState(sType);
    if (const Ref<CharacterGraphics> graphics = m_Character->m_CharacterGraphics())
        graphics->Updata(0); // the model of one that rests would stay behind
}

void AIComponent::Place(Vector3 position) {
    // Old orders and speed are dropped along with the move, or it would walk or slide on from its
    // new position towards the old goal.
    if (_character->_aiBrain) _character->_aiBrain->CallOff();
    _character->ResetNavCommand();
    _character->GetTransform().SetPosition(position);
    _character->SetVelocity({});
    _character->TeleportTo(position);
}

void AIComponent::ResetState() {
    // The wind is kept twice, as an environment and as an acceleration in the data; both have to
    // go.
    m_Character->SetEnvironment(Environment::Wind, false);
    m_Character->Data->WindAccelerate = 0;
    InitSkills();
}

void AIComponent::InitSkills() {
    if (!m_Character || !m_Character->m_skill) return;
    for (const Ref<Skill>& skill : m_Character->m_skill->m_Slots) skill->InitSkill();
}

void AIComponent::OnPlayerDie(bool isDie) {
    if (!m_Character || !m_Character->m_skill) return;
    // The message comes for both turns: true stops the skills, false starts them again.
    for (const Ref<Skill>& skill : m_Character->m_skill->m_Slots) isDie ? skill->Stop() : skill->StartSkill();
}

// What it knows

void AIComponent::SetAlert(bool isAlert) {
    // False does nothing here; the alert is lifted by MSG_AI_ALERTED, which leads back to Idle.
    if (isAlert && _character) _character->SetAIState(AIState::Alerted);
}

bool AIComponent::GetPlayerSpottedStatus() const {
    return _character && _character->GetAIState() == AIState::Spotted;
}
// False for an enemy that has spotted the player: it has one state at a time, and that is a
// different one.
bool AIComponent::GetAlertedStatus() const {
    return _character && _character->GetAIState() == AIState::Alerted;
}

void AIComponent::SetBoxAlertedStatus(bool isAlerted, float aTime) {
    BoxAlerted = isAlerted;
    // Times add up, as _alertedTime is not set back here: after an alarm of 3 s has run out,
    // another of 2 s raises the limit to 5 and so lasts about 2 s.
    if (_alertTime >= 0) _alertTime += aTime;
}

void AIComponent::OnFrame() {
    // The time runs only during an alarm, which ends in the frame that reaches the limit. With a
    // negative limit it ends in the next frame.
    if (BoxAlerted) BoxAlerted = (_alertedTime += Clock::FrameTime()) < _alertTime;
}

Vector3 AIComponent::GetPointIdByIndex(int index) const {
    // Points count from 1: with three of them, 1 to 3 are valid and 1 means the first entry of
    // movePoints.
    if (index < 1 || index > int(movePoints.size()))
        throw Error(fmt::format("AI {} has no point {}", aiId, index));
    return LocationPointManager::Instance().FindPosById(movePoints[index - 1]);
}

} // namespace game
