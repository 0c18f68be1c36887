#pragma once

#include "game/characters/CharacterController.h"

namespace game {

// Throws a character, who cannot steer until he has landed. Its owner calls Watch in each step, and Free
// when it goes.
class Knockback {
public:
    void Throw(CharacterController& character, Vector2 velocity); // in the world; not the dead
    void Watch();
    void Free();

private:
    Ref<CharacterController> m_Thrown;
};

} // namespace game
