#pragma once

#include <vector>

#include "engine/object/Component.h"
#include "game/frame/configs/AIInfo.h"

namespace engine {
class BehaviourTree;
class TreeAsset;
} // namespace engine

namespace game {

class CharacterAIController;
class CharacterController;

// Who an enemy is, and which of its trees runs. These messages begin with its id:
//     "MSG_AI_ACTIVATE" (on, index of the tree)   "MSG_AI_ACTION_EVENT" (action state)
//     "MSG_AI_ALERTED" (alerted, else idle)       "MSG_AI_PLAYERSPOTTED" (spotted, else alerted)
class AIComponent : public Component {
    COMPONENT(AIComponent, Component)
public:
    int aiId = 0;  // also its id in CharacterMgr
    int ckpId = 0; // a death at this checkpoint puts it back; 0: none
    Util::AIType aiType = Util::AIType::Player;
    Ref<BehaviourTree> behaviorTree;         // on a child
    std::vector<Ref<TreeAsset>> exBehaviors; // from 0
    std::vector<int> movePoints;             // ids of location points; tasks count them from 1
    bool isAutoStart = false;                // with tree 0
    int ActionStateId = 0;                   // a free number that scripts set and trees test
    bool BoxAlerted = false;                 // a box has fallen nearby

    void Init(const AIInfo& info, bool isEditor); // it then rests until something starts it
    AIInfo Info() const;                          // without points and triggers

    // Starting and stopping
    void SetAiActiveState(bool state, int aiIndex); // false destroys it
    void Stop() { SetAiActiveState(false, 0); }
    void StartAITest() { LoadTree(0); }
    void SetActive(bool active); // whether its character takes steps
    void LockPhysics(bool isLock);

    // Putting it back: whatever it did is over.
    virtual void SetAIState(Vector3 position, StateType sType, int aiIndex, bool isStart);
    void SetAIState(Vector3 position, StateType sType, int aiIndex); // it keeps what it thinks
    void ResetState();                                               // wind and skills
    void InitSkills();

    void SetAIActionState(int actionId) { ActionStateId = actionId; }
    void SetAlert(bool isAlert); // false does nothing
    bool GetPlayerSpottedStatus() const;
    bool GetAlertedStatus() const;
    void SetBoxAlertedStatus(bool isAlerted, float aTime); // s; they add up
    Vector3 GetPointIdByIndex(int index) const;            // the place of that point; throws without one

protected:
    void OnCreated() override;
    void OnStart() override;
    void OnFrame() override;
    void OnDestroyed() override;

    void PutBack(Vector3 position, StateType sType);
    virtual void Place(Vector3 position);
    void Launch(int aiIndex);

    Ref<CharacterController> m_Character;

private:
    void Listen();
    void LoadTree(int aiIndex);
    void DisableTree();
    void AutoActivate() { LockPhysics(false), LoadTree(0); }
    void OnPlayerDie(bool isDie);

    Ref<CharacterAIController> _character; // that it thinks for; empty for the robot's copy
    float _alertTime = 0;                  // s of box alert granted so far
    float _alertedTime = 0;                // s spent of them
};

} // namespace game
