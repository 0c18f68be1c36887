#pragma once

#include "game/characters/CharacterController.h"

namespace game {

// The human of the last scene. He has no motor, and initialises himself.
class HumanPlayerController final : public CharacterController {
    COMPONENT(HumanPlayerController, CharacterController)
public:
    void FaceLeft();
};

} // namespace game
