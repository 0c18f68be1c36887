#pragma once

#include "game/skills/EnemySkill.h"

namespace game {

// The look-out of an enemy on patrol. It calls back when it has seen its target for long enough.
class PatrolScanSkill : public EnemySkill {
    COMPONENT(PatrolScanSkill, EnemySkill)
public:
    PatrolScanSkill() : EnemySkill(SkillType::PatrolScan) {}

    void Scan(Ref<SceneObject> target, float checkTime, float resumeTime, Callback<void()> callback);
};

} // namespace game
