#pragma once

#include "game/characters/hero/WalkAbility.h"

namespace game {

// The hero's walk: less gravity, slower walk. His data writes the two speeds in each step: change them by a
// buff. With lockAirMove he cannot steer against his facing in the air.
class ZephHorizontalMove final : public WalkAbility {
    COMPONENT(ZephHorizontalMove, WalkAbility)
public:
    float GetTargetWalkSpeed() const override;
    float VariableSpeed() const { return m_VariableSpeed; }
    void SetVariableSpeed(float factor); // 0 to 2

private:
    void ProcessHorizontalMovement(float dt) override;
    float TargetInAir(float side) const override;

    float m_VariableSpeed = 1;
    float m_AirSpeedRate = 1; // the share of his speed that he aims at when nobody steers
    bool m_WasOnDynamicGround = false;
};

} // namespace game
