#pragma once

#include "game/characters/CharacterBrain.h"

namespace game {

// The player's input for the human; in scripted stretches it walks him to a point by itself.
class HumanPlayerBrain final : public CharacterBrain {
    COMPONENT(HumanPlayerBrain, CharacterBrain)
public:
    void UseAI(bool use);
};

} // namespace game
