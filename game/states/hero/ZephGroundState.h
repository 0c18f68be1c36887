#pragma once

#include <optional>

#include "game/states/hero/ZephFootState.h"

namespace game {

// What standing and walking share: slides, walls, wind and the start of a jump.
class ZephGroundState : public ZephFootState {
    COMPONENT(ZephGroundState, ZephFootState)
public:
    using ZephFootState::ZephFootState;

    bool IsUseSkill(SkillType skill) const override { return IsArmSkill(skill); }
    void EndState() override; // overrides call it

protected:
    bool IsInStrongWind() const;
    bool IsEscaping() const;
    bool WantsToJump() const { return Actions().jumpPressed && !Character().isInjured; }
    bool FindsSomethingToUse(bool needCheckGround) const;
    static bool IsTooHeavyToJump();
    void StartJump(Util::GroundType ground);

    void SetExpression() const;
    void ShowWindWalk() const;
    // Whether the slide is heard and seen; call it as often as you like.
    void SetSliding(bool isSliding, Util::GroundType ground);
    // Counts a step against a wall in front of him, and gives how he pushes it; nothing without a wall.
    std::optional<AnimaStateId> PushWall();

    float m_PushWallTime = 0; // s

private:
    std::optional<Util::GroundType> m_SlideSound;
};

} // namespace game
