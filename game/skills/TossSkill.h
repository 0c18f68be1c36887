#pragma once

#include "game/skills/Skill.h"

namespace game {

// The button makes the mech let go of its load, or put it into a socket that it reaches.
class TossSkill final : public Skill {
    COMPONENT(TossSkill, Skill)
public:
    TossSkill() : Skill(SkillType::Toss) {}

    void Updata(float dt) override;

private:
    bool ReachesSocket() const; // then that is its current object
};

} // namespace game
