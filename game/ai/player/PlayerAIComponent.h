#pragma once

#include <string_view>

#include "engine/object/Component.h"
#include "game/foundation/Names.h"

namespace engine {
class BehaviourTree;
}

namespace game {

class CharacterController;
class CharacterPlayerBrain;
class HumanPlayerBrain;

// Takes a playable character out of the player's hands and lets a tree drive it:
// "MSG_Player_AI_ACTIVATE" (number of the tree) and "MSG_Player_AI_DEACTIVATE" (keepCurState, lockSkill).
class PlayerAIBase : public Component {
    COMPONENT(PlayerAIBase, Component)
public:
    void StartAI(int btTreeId); // in place of a tree that runs; without such a tree nothing changes
    void StopAI(bool keepCurState, bool lockSkill);

protected:
    explicit PlayerAIBase(std::string_view treePrefix) : m_TreePrefix(treePrefix) {}

    virtual bool FindBrain() = 0;
    virtual bool CanBeDriven() const { return true; }
    virtual void TakeOver() = 0;
    virtual void GiveBack(bool lockSkill) = 0;
    bool IsDriving() const;

    void OnStart() override;

    Ref<CharacterController> m_Character;

private:
    std::string_view m_TreePrefix;
    Ref<BehaviourTree> behaviorTree; // on a child
};

class PlayerAIComponent final : public PlayerAIBase {
    COMPONENT(PlayerAIComponent, PlayerAIBase)
public:
    PlayerAIComponent() : PlayerAIBase("Bts/AI/Player/Player_AI_") {}

protected:
    void OnStart() override;

private:
    bool FindBrain() override;
    bool CanBeDriven() const override;
    void TakeOver() override;
    void GiveBack(bool lockSkill) override;
    void OnPlayerDie(bool isDead);

    Ref<CharacterPlayerBrain> brain;
};

class HumanPlayerAIComponent final : public PlayerAIBase {
    COMPONENT(HumanPlayerAIComponent, PlayerAIBase)
public:
    HumanPlayerAIComponent() : PlayerAIBase("Bts/AI/HumanPlayer/HumanPlayer_AI_") {}

    void Test() { StartAI(0); }

private:
    bool FindBrain() override;
    void TakeOver() override;
    void GiveBack(bool lockSkill) override;

    Ref<HumanPlayerBrain> brain;
};

} // namespace game
