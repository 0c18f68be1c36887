#pragma once

#include "engine/base/Colour.h"
#include "engine/base/Layers.h"
#include "game/skills/EnemySkill.h"

namespace engine {
class LightBeam;
}

namespace game {

class HookSkill;
class ZephAIBrain;

// The look-out of an enemy on patrol. At the sight of its target the enemy stops and raises its hook.
class PatrolScanSkill : public EnemySkill {
    COMPONENT(PatrolScanSkill, EnemySkill)
public:
    PatrolScanSkill() : EnemySkill(SkillType::PatrolScan) {}

    // Calls back when the target has been in view for checkTime; after resumeTime out of it the enemy may
    // move again. Only a reset or the next scan end it before, and it then never calls.
    void Scan(Ref<SceneObject> target, float checkTime, float resumeTime, Callback<void()> callback);
    void Updata(float dt) override;

private:
    void DoScan();
    void OutRangeAction();
    bool SeesTarget() const;
    ZephAIBrain& AIBrain() const;
    Ref<HookSkill> FindHook() const; // it may have none

    float weaponRange = 0, weaponAngle = 0; // of the cone: its reach, and its full angle in degrees
    Colour scanColor;
    Vector3 scanOriginPosOffset; // of the eye, as the enemy faces right
    LayerMask scanLayerMask, obstacleMask;
    Ref<SceneObject> scanLight1; // shown from the first scan on
    Ref<LightBeam> beam;

    float _checkTime = 0, _inRangeTime = 0; // s
    float _resumeTime = 0, _outRangeTime = 0;
    bool _isInRange = false;
};

} // namespace game
