#pragma once

#include <string>
#include <vector>

#include "engine/base/Colour.h"
#include "engine/base/Layers.h"
#include "game/skills/EnemySkill.h"

namespace engine {
class Light2D;
class LightBeam;
} // namespace engine

namespace game {

// An enemy's search light. A scan that is stopped or replaced never reports.
class ScanSkill : public EnemySkill {
    COMPONENT(ScanSkill, EnemySkill)
public:
    ScanSkill() : EnemySkill(SkillType::Scan) {}

    float weaponRange = 0, weaponAngle = 0; // of the cone: its reach, and its full angle in degrees
    Ref<SceneObject> scanLight1;            // hidden at a reset
    Ref<LightBeam> beam;
    std::vector<Ref<Light2D>> lights; // the first is the eye, and looks along its up axis
    LayerMask detectLayer, obstacleLayer;

    void InitSkill() override;
    void Updata(float dt) override;
    void Stop() override;

    // True when the target is seen, false after the duration; a negative one has no end.
    void Scan(Vector3 scanDir, Ref<SceneObject> target, float duration, Done callback);
    bool DoScan(const SceneObject& scanTarget) const;
    bool IsInScanZone(const Ref<SceneObject>& target) const { return target && DoScan(*target); }

    void OpenLight(Colour lightColor, float openingTime, Callback<void()> callback); // nothing in no time
    void SetLightColor(Colour lightColor);
    void SetLight2DEnable(bool isEnble, int lightIndex); // nothing without that light
    void CloseScanLight();
    void SetViewSortingLayer(const std::string& layerName);

protected:
    virtual void OnSight() { Answer(true); }
    void CleanUp() override { _isInScan = false; }

    bool _isInScan = false;  // it has not seen the target yet
    bool _isAlerted = false; // the enemy was, when the scan began

private:
    Routine Open(float openingTime, Callback<void()> callback);

    float _scanDuration = 0;
    double _scanStartTime = 0;
    RoutineHandle m_Opening;
};

// It examines what it sees while its lights turn red, and finds only who stays that long. Stop does not end
// an examination; it only goes unreported.
class TypeCScanSkill final : public ScanSkill {
    COMPONENT(TypeCScanSkill, ScanSkill)
public:
    float normalExamTime = 2, alertExamTime = 0; // s

private:
    void OnSight() override;
    Routine Examine(float examTime);
    Routine Finish(bool isSuccess);
};

} // namespace game
