#pragma once

#include "game/skills/EnemySkill.h"

namespace game {

// An enemy's wave of sound.
class UltrasonicWeaponSkill : public EnemySkill {
    COMPONENT(UltrasonicWeaponSkill, EnemySkill)
public:
    UltrasonicWeaponSkill() : EnemySkill(SkillType::UltrasonicWeapon) {}

    static inline bool InitEffects = false; // cleared at each shot; the ripple then starts anew and sets it

    void UseWeapon(Ref<SceneObject> target, bool isForce, Done callback);
    void Updata(float dt) override;
};

} // namespace game
