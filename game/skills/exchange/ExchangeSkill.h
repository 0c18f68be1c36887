#pragma once

#include "game/foundation/time/Timer.h"
#include "game/skills/Skill.h"

namespace game {

enum class ExchangeState {
    Null,
    SelectsIn,
    SelectsStr,
    SelectsEnd,
    Launch,
    ExchangeStr,
    ExchangeIn,
    ExchangeEnd,
    Over,
};

// The hero's exchange arm: he and its target change places.
class ExchangeSkill : public Skill {
    COMPONENT(ExchangeSkill, Skill)
public:
    ExchangeSkill() : Skill(SkillType::Exchange) {}

    ExchangeState state = ExchangeState::Null;
    Timer::ClockHandle Tc;   // the cool-down
    float inCd = 1, ccd = 0; // s that the button must be held, and has been

    bool IsInState() const { return _IsInState; } // from the start of a use until the two change places
    bool IsInUse() const { return state != ExchangeState::Null && state != ExchangeState::Over; }
    void Updata(float dt) override;

private:
    bool _IsInState = false;
};

} // namespace game
