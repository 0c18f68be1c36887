#pragma once

#include "game/ai/tasks/AITask.h"
#include "game/characters/CharacterPlayerBrain.h"
#include "game/characters/hero/ZephrinCharacterController.h"
#include "game/characters/model/ExpressionController.h"

namespace game {

// A task of the robot's own tree, or of his copy's.
class PlayerTask : public AITask {
    TREE_TASK(PlayerTask, AITask)
protected:
    PlayerTask() = default;

    ZephrinCharacterController& Hero() const { return Owner<ZephrinCharacterController>(); }
    CharacterPlayerBrain& Brain() const { return Owner<CharacterPlayerBrain>(); }
    CharacterMotor2D& Motor() const;
    void SetExpression(ExpressionId id) const;
};

// A task of any tree that does something to the player's robot. It fails while there is none.
class HeroTask : public AITask {
    TREE_TASK(HeroTask, AITask)
protected:
    HeroTask() = default;

    virtual TaskStatus Act(ZephrinCharacterController& hero) = 0; // in each frame

private:
    TaskStatus Tick() final;
};

} // namespace game
