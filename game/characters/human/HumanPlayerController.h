#pragma once

#include "game/characters/CharacterController.h"

namespace game {

// The human of the last scene. He has no motor, and initialises himself.
class HumanPlayerController final : public CharacterController {
    COMPONENT(HumanPlayerController, CharacterController)
public:
    bool IsWalk = false, IsOnSlope = false; // set by areas; elsewhere he runs

    void FaceLeft();
};

} // namespace game
