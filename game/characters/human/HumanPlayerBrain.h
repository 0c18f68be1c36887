#pragma once

#include "game/characters/CharacterPlayerBrain.h"

namespace game {

// The robot's brain in the human. She has no senses, so it also begins the use of what she stands at.
class HumanPlayerBrain final : public CharacterPlayerBrain {
    COMPONENT(HumanPlayerBrain, CharacterPlayerBrain)
public:
    void UpdateInput(float dt) override;
    void TeleportTo(Vector3 position) override; // and stops her, as the next does
    void UseAI(bool use) override;
};

} // namespace game
