#pragma once

#include "game/characters/model/AnimaStateId.h"
#include "game/frame/audio/AudioNames.h"
#include "game/states/hero/ZephState.h"

namespace game {

enum class ExpressionId;

// What the states share in which the hero gets about on his own feet.
class ZephFootState : public ZephState {
    COMPONENT(ZephFootState, ZephState)
public:
    using ZephState::ZephState;

protected:
    static bool IsArmSkill(SkillType skill) {
        return skill == SkillType::Magnetic || skill == SkillType::Exchange;
    }

    bool HasMoveInput() const { return Actions().right || Actions().left; }
    Util::GroundType GroundUnderfoot() const;
    bool FindsZipLine() const;

    void Show(AnimaStateId animation) const;
    void ShowFace(ExpressionId expression) const; // nothing on a model without a face
    void GraspChains();                           // for this visit: one that he runs into
    void WalkOrStand() const { SwitchState(HasMoveInput() ? StateType::Move : StateType::Idle); }
};

} // namespace game
