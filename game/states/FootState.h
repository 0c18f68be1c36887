#pragma once

#include "game/characters/states/State.h"
#include "game/characters/states/StateType.h"

namespace game {

class PushDetection;
class WalkAbility;
enum class AnimaStateId;

// What the states of all share who get about on feet: the hero and the mech.
class FootState : public State {
    COMPONENT(FootState, State)
public:
    using State::State;

protected:
    static bool IsArmSkill(SkillType skill) {
        return skill == SkillType::Magnetic || skill == SkillType::Exchange;
    }
    static StateType JumpAtThisGravity(); // at full gravity it fails

    bool HasMoveInput() const { return Actions().right || Actions().left; }
    PushDetection& UserSenses() const;
    WalkAbility& Walking() const;
    bool HasSomethingInReach() const;

    void Show(AnimaStateId animation) const;
    void GraspChains();          // for this visit: one that he runs into
    void SlowWalk(float factor); // for this visit; the hero is slowed by buffs
    void WalkOrStand() const { SwitchState(HasMoveInput() ? StateType::Move : StateType::Idle); }
};

} // namespace game
