#pragma once

#include "game/skills/EnemySkill.h"

namespace game {

// A spike on a chain.
class ShootStingerSkill : public EnemySkill {
    COMPONENT(ShootStingerSkill, EnemySkill)
public:
    ShootStingerSkill() : EnemySkill(SkillType::ShootStinger) {}

    void Shoot(Ref<SceneObject> target, Done callback);
};

} // namespace game
