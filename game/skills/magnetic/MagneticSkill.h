#pragma once

#include "game/foundation/time/Timer.h"
#include "game/skills/Skill.h"

namespace game {

enum class MagneticState { Null, SelectsStr, SelectsIn, SelectsEnd, ToHang, Hang, HangIn, Over, Interrupt };

// The hero's magnetic arm: it pulls him to a lamp.
class MagneticSkill : public Skill {
    COMPONENT(MagneticSkill, Skill)
public:
    MagneticSkill() : Skill(SkillType::Magnetic) {}

    MagneticState state = MagneticState::Null;
    bool ShowArm = false;    // while its effect runs
    Timer::ClockHandle tc;   // the cool-down
    float inCd = 1, ccd = 0; // s that the button must be held, and has been
    float HangMaxTimer = 5;  // s

    bool IsInUse() const { return state != MagneticState::Null && state != MagneticState::Over; }
    void Updata(float dt) override;
};

} // namespace game
