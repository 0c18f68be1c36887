#pragma once

#include "game/skills/attacks/ChainSkill.h"

namespace game {

class Stinger;

// An attack with the stinger of the side that its owner faces. The kinds differ in how they wind up, and in
// what a hit does.
class StingerSkill : public ChainSkill {
    COMPONENT(StingerSkill, ChainSkill)
public:
    void InitSkill() override;

protected:
    explicit StingerSkill(SkillType type) : ChainSkill(type, 10) {}

    virtual void BeginWindUp() = 0;
    virtual void WindUp() = 0; // ends with ShootStingerFlyingTransition
    virtual void BeginFlight();
    virtual void StickInBall() {}
    virtual float StuckTime() const = 0; // s
    virtual void BeginReturn();
    virtual void BeginRest();
    virtual void Rest() = 0; // ends with the answer

    Ref<ChainedHead> Head() const final;
    void BreakOff() override;
    void CleanUp() override;

    void TurnToTarget(); // which chooses the side
    void ShowBySide(AnimaStateId right, AnimaStateId left) const { Show(m_IsRight ? right : left); }
    void ShowEffect(bool show) const; // of the wind-up
    void AimArm() const;
    void RelaxArm() const;

private:
    std::vector<SubState> MakeFSM() final;
    void WatchFlight();

    Ref<Stinger> stingerR, stingerL;
    Ref<SceneObject> rightEffect, leftEffect;
    float shootSpeed = 1;
    bool m_IsRight = true;
};

} // namespace game
