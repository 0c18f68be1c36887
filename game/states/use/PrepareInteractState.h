#pragma once

#include "game/characters/states/StateType.h"
#include "game/foundation/time/Cooldown.h"
#include "game/states/FootState.h"

namespace game {

// A character stands or walks at something that he can use; the button hands him over to the way of using it.
class PrepareInteractState : public FootState {
    COMPONENT(PrepareInteractState, FootState)
public:
    PrepareInteractState() : FootState(StateType::PrepareInteract) {}

    void GetModule() override { WaitBeforeReaching(); }
    bool IsUseSkill(SkillType skillType) const override;

protected:
    virtual void MoveSound(bool isSound) = 0;

    bool isJump(); // these three are true when they dealt with this step
    bool Animator();
    bool IsPullAndPush();
    void Near();
    void Over() const;
    void Grab(StateType use) const;
    void WaitBeforeReaching() { tcPrepareInteractAnimator.Start(PrepareInteractAnimatorCd); }

private:
    bool TouchReadyAnimator(); // true when it set the pose
    AnimaStateId WalkAnimation() const;
    Vector3 WayToObject() const;
    bool Faces(Vector3 way) const { return (way.x > 0) == IsFacingRight(); }

    float PrepareInteractAnimatorCd = 1; // s of standing before he reaches out
    Cooldown tcPrepareInteractAnimator;
};

} // namespace game
