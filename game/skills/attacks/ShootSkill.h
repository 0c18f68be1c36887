#pragma once

#include "game/skills/EnemySkill.h"

namespace game {

// An enemy's laser.
class ShootSkill : public EnemySkill {
    COMPONENT(ShootSkill, EnemySkill)
public:
    ShootSkill() : EnemySkill(SkillType::Shoot) {}

    void Shoot(Ref<SceneObject> target, float timer);
    void ShootFixation(float Angle, float timer, float dis, bool isTriggerDestroy, int DestroyId);
};

} // namespace game
