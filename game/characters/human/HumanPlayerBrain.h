#pragma once

#include "game/characters/CharacterPlayerBrain.h"

namespace game {

// The robot's brain in the human. She has no senses, so it also begins the use of what she stands at.
class HumanPlayerBrain final : public CharacterPlayerBrain {
    COMPONENT(HumanPlayerBrain, CharacterPlayerBrain)
public:
    void UpdateInput(float dt) override;
    void UseAI(bool use) override; // and stops her
};

} // namespace game
