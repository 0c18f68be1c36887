#pragma once

#include "game/characters/CharacterPlayerBrain.h"

namespace game {

// The brain of the robot's hostile copy. It walks as he does in a scene, and never by the player's input.
class ZephrinEnemyAIBrain final : public CharacterPlayerBrain {
    COMPONENT(ZephrinEnemyAIBrain, CharacterPlayerBrain)
public:
    void UpdateInput(float) override { AIUpdate(); }
    void TeleportTo(Vector3 position) override; // and stands still there, with no fall counted
};

} // namespace game
