#pragma once

#include <string>

#include "game/skills/EnemySkill.h"

namespace game {

// A claw on a chain that fetches the robot.
class HookSkill : public EnemySkill {
    COMPONENT(HookSkill, EnemySkill)
public:
    HookSkill() : EnemySkill(SkillType::Hook) {}

    void Launch(Ref<SceneObject> target, bool needKillPlayer, Done callback);
    bool CanLuanchHook() const;
    void ActiveHook(Callback<void()> callback, float speed);
    void InActiveHook(Callback<void()> callback, float speed);
    void SetViewSortingLayer(const std::string& layerName);
};

} // namespace game
