#pragma once

#include "game/skills/Skill.h"

namespace game {

// The button makes the mech let go of its load, unless a socket is ahead: that becomes its current object.
class TossSkill final : public Skill {
    COMPONENT(TossSkill, Skill)
public:
    TossSkill() : Skill(SkillType::Toss) {}

    void Updata(float dt) override;
};

} // namespace game
