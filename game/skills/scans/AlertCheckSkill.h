#pragma once

#include "game/skills/EnemySkill.h"

namespace game {

// The alert bot's watch. It calls back when a character has been near for long enough.
class AlertCheckSkill : public EnemySkill {
    COMPONENT(AlertCheckSkill, EnemySkill)
public:
    AlertCheckSkill() : EnemySkill(SkillType::AlertCheck) {}

    void StartCheck(float checkTime, float checkRange, std::vector<int> targetIds, Callback<void()> callback);
};

} // namespace game
