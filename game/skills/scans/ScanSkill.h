#pragma once

#include <string>

#include "engine/base/Colour.h"
#include "game/skills/EnemySkill.h"

namespace game {

// An enemy's search light.
class ScanSkill : public EnemySkill {
    COMPONENT(ScanSkill, EnemySkill)
public:
    ScanSkill() : EnemySkill(SkillType::Scan) {}

    void Scan(Vector3 scanDir, Ref<SceneObject> target, float duration, Done callback);
    bool IsInScanZone(const Ref<SceneObject>& target) const;
    void SetLightColor(Colour lightColor);
    void SetViewSortingLayer(const std::string& layerName);
};

} // namespace game
