// Tasks by which trees tell their enemy, each other, the robot and the level something.
#include "engine/message/Messages.h"
#include "engine/script/Var.h"
#include "game/ai/player/PlayerTask.h"
#include "game/ai/tasks/EnemyTask.h"
#include "game/characters/CharacterMgr.h"
#include "game/skills/SkillManager.h"

namespace game {

// Its own enemy

class SetAIStateAction final : public EnemyTask {
    TREE_TASK(SetAIStateAction, EnemyTask)
    AIState aiState{};

    void Start() override { Enemy().SetAIState(aiState); }
};
TASK_SETTINGS(SetAIStateAction, aiState)

class SetAiSelfActionState final : public EnemyTask {
    TREE_TASK(SetAiSelfActionState, EnemyTask)
    Shared<int> actionStateId = 0;

    // The id is read at the start of the run and goes straight to the enemy's own AI;
    // SetAIActionState reaches an enemy by its id, with a message.
    void Start() override { AI().SetAIActionState(actionStateId); }
};
TASK_SETTINGS(SetAiSelfActionState, actionStateId)

class SetFearStateAction final : public AITask {
    TREE_TASK(SetFearStateAction, AITask)
    bool isFear = false;

    // The flag stays on the brain after the task; a run with isFear false takes it back.
    void Start() override { Owner<CharacterBrain>().isFear = isFear; }
};
TASK_SETTINGS(SetFearStateAction, isFear)

// It wakes up, and is given this time for it.
class ActivateAction final : public EnemyTask {
    TREE_TASK(ActivateAction, EnemyTask)
    float duration = 0;

    void Start() override { Enemy().Activate(); }
    // Activate reports nothing back, so duration has to cover the time that waking up takes.
    TaskStatus Tick() override { return RunFor(duration); }
};
TASK_SETTINGS(ActivateAction, duration)

// Destroys it.
class StopAiAction final : public EnemyTask {
    TREE_TASK(StopAiAction, EnemyTask)
    void Start() override { AI().Stop(); }
};
TASK_SETTINGS(StopAiAction)

// Any enemy

class ActiveAiAction final : public AITask {
    TREE_TASK(ActiveAiAction, AITask)
    int targetAiId = 0, aiIndex = 0;

    // What Send does with the message is not looked at, so the task does not fail when no enemy
    // has this id. The same holds for the other tasks here that send one.
    void Start() override { Messages::Send("MSG_AI_ACTIVATE", targetAiId, true, aiIndex); }
};
TASK_SETTINGS(ActiveAiAction, targetAiId, aiIndex)

class SetAIActionState final : public AITask {
    TREE_TASK(SetAIActionState, AITask)
    int aiId = 0, actionStateId = 0;

    void Start() override { Messages::Send("MSG_AI_ACTION_EVENT", aiId, actionStateId); }
};
TASK_SETTINGS(SetAIActionState, aiId, actionStateId)

class SetAiAlertState final : public AITask {
    TREE_TASK(SetAiAlertState, AITask)
    int AiId = 0;
    bool Alerted = false;

    // The flag travels with the id, so one task serves both to raise the alert and to call it off.
    void Start() override { Messages::Send("MSG_AI_ALERTED", AiId, Alerted); }
};
TASK_SETTINGS(SetAiAlertState, AiId, Alerted)

class SetPlayerSpottedStateAction final : public EnemyTask {
    TREE_TASK(SetPlayerSpottedStateAction, EnemyTask)
    bool m_Self = true, Spotted = true;
    int AiId = 0;

    // With m_Self set, AiId is ignored: a task with AiId 7 still sends the enemy's own aiId. To
    // name another enemy, Self has to be turned off as well.
    void Start() override { Messages::Send("MSG_AI_PLAYERSPOTTED", m_Self ? AI().aiId : AiId, Spotted); }
};
// Written out by hand because one setting goes by another name than its member.
TREE_TASK_FIELDS(SetPlayerSpottedStateAction) {
    FIELD(m_Self, "Self"); // every described type has a Self of its own
    FIELD(Spotted, "Spotted");
    FIELD(AiId, "AiId");
}

// The robot

// Alerted, he runs in escape areas.
class SetPlayerAlertStateAction : public AITask {
    TREE_TASK(SetPlayerAlertStateAction, AITask)
    PlayerAlertState alertState{};

    // The one thing that a subclass changes; Start asks it for the character to look up.
    virtual int CharacterId() const { return Util::DataDefine::Player; }
    void Start() override {
        const Ref<CharacterController> character = CharacterMgr::Instance().Find(CharacterId());
        // The brain is empty in two cases: there is no such character, or something other than a
        // CharacterPlayerBrain steers him at the moment. Both fail the task, so a tree can react
        // to it.
        const auto brain = character ? character->m_Input.As<CharacterPlayerBrain>() : nullptr;
        brain ? brain->SetPlayerAlertState(alertState) : Fail();
    }
};
TASK_SETTINGS(SetPlayerAlertStateAction, alertState)

class SetCharacterAlertStateAction final : public SetPlayerAlertStateAction {
    // Start and alertState come from the base class; just the character differs.
    TREE_TASK(SetCharacterAlertStateAction, SetPlayerAlertStateAction)
    int characterId = 0;

    int CharacterId() const override { return characterId; }
};
TASK_SETTINGS(SetCharacterAlertStateAction, characterId)

class SetPlayerShockStateAct final : public HeroTask {
    TREE_TASK(SetPlayerShockStateAct, HeroTask)
    bool isShock = false;

    // Going into shock cuts off the skill in progress and then locks skills, so that no new one
    // follows. Coming out clears the flag and lifts the lock, but does not take up the skill that
    // was cut off.
    TaskStatus Act(ZephrinCharacterController& hero) override {
        hero.isShock = isShock;
        if (isShock) hero.m_skill->Interrupt();
        // The second argument follows isShock, so this line both sets and lifts the lock. A shock
        // therefore needs a second run with isShock false to end it.
        hero.Lock(Locked::Skill, isShock);
        return TaskStatus::Success;
    }
};
TASK_SETTINGS(SetPlayerShockStateAct, isShock)

class ActivatePlayerAIAction final : public AITask {
    TREE_TASK(ActivatePlayerAIAction, AITask)
    int playerAiId = 0;

    void Start() override { Messages::Send("MSG_Player_AI_ACTIVATE", playerAiId); }
};
TASK_SETTINGS(ActivatePlayerAIAction, playerAiId)

// The level

class SendGlobalBusEventAction final : public AITask {
    TREE_TASK(SendGlobalBusEventAction, AITask)
    std::string eventName;

    void Start() override {
        // An eventName left empty sends nothing, and the task does not fail over it.
        if (!eventName.empty()) Messages::Send(eventName);
    }
};
TASK_SETTINGS(SendGlobalBusEventAction, eventName)

} // namespace game
