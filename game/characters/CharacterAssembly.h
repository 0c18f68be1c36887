#pragma once

#include "game/characters/CharacterController.h"

namespace engine {
class BoxCollider;
}

// What the controllers of the robot and of enemies do alike.
namespace game {

// Finds or adds body, motor, interaction, abilities, states, brain, skills and layers, and finds the model.
void AddWalkerModules(CharacterController& character);
// After the modules of its own object; the model joins them.
void InitModelAndMotor(CharacterController& character, std::vector<Ref<ModelClueInfo>>& modules);

void EnableSolidColliders(const std::vector<Ref<BoxCollider>>& colliders, bool enable); // triggers stay

} // namespace game
