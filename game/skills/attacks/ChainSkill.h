#pragma once

#include "game/skills/attacks/ChainedHead.h"
#include "game/skills/attacks/PhasedSkill.h"

namespace game {

class ZephrinCharacterController;

// An attack with something on a chain: a wind-up, the flight, the way back, and a rest.
class ChainSkill : public PhasedSkill {
    COMPONENT(ChainSkill, PhasedSkill)
protected:
    using HitState = ChainedHead::HitState;

    ChainSkill(SkillType type, float range) : PhasedSkill(type), maxRange(range) {}

    virtual Ref<ChainedHead> Head() const = 0; // of this attack
    void BreakOff() override;

    Vector3 TargetPlace() const { return Target().GetTransform().Position(); }
    bool CanBeAttacked(SceneObject& target) const; // whoever is not the robot always can
    bool IsTooClose(Vector3 from) const;

    void Release(); // the head leaves its owner
    void Steer();
    bool HasFlightEnded(); // it has struck, or is out of range
    bool HasStruckHero() const { return Head()->hitState == HitState::Player; }

    void Catch(Transform& grip, bool isDeadly); // not one who cannot be attacked
    Ref<ZephrinCharacterController> Caught() const;
    void KillStruck() const; // also one whom it could not drag in

    Ref<Transform> startPosTrans; // left of it the head flies mirrored

private:
    Vector3 GroundShift(); // since the last call

    float maxRange;
    float closeRangeXSqr = 9, closeRangeYSqr = 0.5f;
    Ref<Transform> m_Ground;
    Vector3 _preDynamicGroundPos;
    bool m_HasDimmedScreen = false;
};

} // namespace game
