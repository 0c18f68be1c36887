#pragma once

#include "game/skills/Skill.h"

namespace game {

// An enemy's wave of sound.
class UltrasonicWeaponSkill : public Skill {
    COMPONENT(UltrasonicWeaponSkill, Skill)
public:
    UltrasonicWeaponSkill() : Skill(SkillType::UltrasonicWeapon) {}

    static inline bool InitEffects = false; // cleared at each shot; the ripple then starts anew and sets it

    void Updata(float dt) override;
};

} // namespace game
