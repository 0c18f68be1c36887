#pragma once

#include "game/foundation/time/Cooldown.h"
#include "game/states/hero/ZephFootState.h"

namespace game {

// The hero stands or walks at something that he can use; the button hands him over to the way of using it.
class ZephPrepareInteractState final : public ZephFootState {
    COMPONENT(ZephPrepareInteractState, ZephFootState)
public:
    ZephPrepareInteractState() : ZephFootState(StateType::PrepareInteract) {}

    void GetModule() override;
    void StartState() override { m_WalksOn = false; }
    void StateUpdate(float dt) override;
    void EndState() override;
    bool IsUseSkill(SkillType skillType) const override;

private:
    bool isJump(); // these four are true when they dealt with this step
    bool Animator();
    bool IsPullAndPush();
    bool OnInteract();
    bool TouchReadyAnimator(); // true when it set the pose
    AnimaStateId WalkAnimation() const;
    void Near();
    void Over() const;
    void MoveSound(bool isSound) const;
    void Grab(StateType use) const;
    void Board() const;
    bool PassesDoorGuard();
    Vector3 WayToObject() const;
    bool Faces(Vector3 way) const { return (way.x > 0) == IsFacingRight(); }

    float PrepareInteractAnimatorCd = 1; // s of standing before he reaches out
    Cooldown tcPrepareInteractAnimator, tcCabinDoor;
    bool m_WalksOn = false;
};

} // namespace game
