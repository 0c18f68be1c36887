#pragma once

#include "game/ai/CharacterAIController.h"

namespace game {

// The floating ball with one eye.
class BallAIController : public CharacterAIController {
    COMPONENT(BallAIController, CharacterAIController)
public:
    using CharacterAIController::Die;
    void Die();
    void FaceRight();
    void FaceLeft();
};

} // namespace game
