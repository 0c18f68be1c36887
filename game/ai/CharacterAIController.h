#pragma once

#include "game/characters/CharacterController.h"

namespace game {

// An enemy that a behaviour tree drives.
class CharacterAIController : public CharacterController {
    COMPONENT(CharacterAIController, CharacterController)
public:
    enum class AIType { Mecha, Boss };

    AIType aIType = AIType::Mecha;

protected:
    void ModuleAddInit() override;
};

} // namespace game
