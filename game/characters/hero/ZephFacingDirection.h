#pragma once

#include "game/characters/Ability.h"

namespace game {

enum class SlidingFacingDirection {
    Free,
    FaceTheSlidingDirection,
    FaceTheOppositeSlidingDirection,
    MantainInitialFacingDirection,
};

// Which way the hero looks: at a target, else down the slope that he slides on, else where he is steered.
class ZephFacingDirection final : public Ability {
    COMPONENT(ZephFacingDirection, Ability)
public:
    ZephFacingDirection() : Ability(AbilityType::FacingDirection) {}

    void GetAbility() override;
    void Process(float dt) override;
    std::string GetInfo() const override;

    void SetFacingTarget(Ref<Transform> target) { m_Target = std::move(target); } // empty: none

private:
    void LookAtTheTarget();
    void UpdateSlidingFacingDirection();

    bool m_StartFacingRight = true;
    Ref<Transform> m_Target;
    SlidingFacingDirection m_Sliding = SlidingFacingDirection::FaceTheSlidingDirection;
};

} // namespace game
