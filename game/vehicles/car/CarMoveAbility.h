#pragma once

#include <vector>

#include "game/characters/Ability.h"

namespace engine {
class SpriteRenderer;
}

namespace game {

// Drives the car's wheels.
class CarMoveAbility : public Ability {
    COMPONENT(CarMoveAbility, Ability)
public:
    CarMoveAbility() : Ability(AbilityType::Move) {}

    bool isGround = false;                    // a driven wheel is on the ground, and the car is upright
    bool isOverload = false;                  // it recovers from a crash
    std::vector<Ref<SpriteRenderer>> m_light; // the head lights

    void Process(float dt) override;
};

} // namespace game
