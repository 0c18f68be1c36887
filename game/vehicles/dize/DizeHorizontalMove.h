#pragma once

#include "game/characters/hero/WalkAbility.h"

namespace game {

// The walk of machines: as fast at every gravity. In the air they steer only the way that they face, and
// with lockAirMove not at all.
class DizeHorizontalMove final : public WalkAbility {
    COMPONENT(DizeHorizontalMove, WalkAbility)
private:
    float TargetInAir(float side) const override;
};

} // namespace game
