#pragma once

#include "engine/base/Layers.h"
#include "game/characters/Ability.h"

namespace game {

// An upright wall that the hero walks into becomes his floor.
class ZephWallAlignment final : public Ability {
    COMPONENT(ZephWallAlignment, Ability)
public:
    ZephWallAlignment() : Ability(AbilityType::WallAlignment) {}

    CharacterAbilityEvent OnWallAlignmentPerformed;
    LayerMask wallLayerMask;

    void Process(float dt) override;
};

} // namespace game
