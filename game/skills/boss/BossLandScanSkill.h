#pragma once

#include "engine/base/Colour.h"
#include "engine/base/Layers.h"
#include "game/skills/EnemySkill.h"

namespace engine {
class Light2D;
class Template;
} // namespace engine

namespace game {

class BossLandAIController;
class ZephrinCharacterController;

// The land boss's searchlight. Once it sees the robot it follows him and turns red; unless he gets out of its
// sight in the exam time, a bullet finds him. A scan reports true then; a new one or a stop withdraws it.
class BossLandScanSkill final : public EnemySkill {
    COMPONENT(BossLandScanSkill, EnemySkill)
public:
    BossLandScanSkill() : EnemySkill(SkillType::Scan) {}

    void InitModule(CharacterController& character) override;
    void InitSkill() override;
    void Updata(float dt) override;
    void Pause() override;
    void Resume() override;
    void Stop() override { StopUseSkill(); }

    // Degrees and seconds. It sweeps to and fro, and rests at each end.
    void StartUseSkill(float from, float to, float duraiton, float waitT, float delayTime, float examTime,
                       Done callback);
    void StartUseSkill(float rotation, Done callback); // it stands still, with the last sweep's exam time
    void StopRotate(float, float) { _needRotate = false; }
    void StopUseSkill(); // an exam or a shot under way goes on

    void TurnOnScanLight();
    void TurnOffScanLight();
    bool DoScan() const;
    bool isShooting() const { return _isInShooting; }

protected:
    void OnDisabled() override;

private:
    enum class RotateState { Forward, Back, Wait };

    Routine StartSweep(float from, float to, float duration, float waitT, float delayTime);
    void BeginScan(float rotation, bool needRotate);
    void Sweep(float dt);
    bool SeesHero();
    void FollowHero();
    float Facing() const;
    Routine ExamineAndShoot();
    Routine Shoot();
    void RemoveBullet();
    Routine FadeToAlerted();
    void SetLightColour(Colour colour);

    Ref<Transform> lightTrans; // the eye; it looks along its right axis
    Ref<Light2D> scanlight;    // a LightBeam below it takes its colour
    LayerMask detectMask, obstacleMask;
    float fromAngle = 0, toAngle = 0;
    float waitTime = 1;
    float weaponRange = 5, weaponAngle = 60;
    float bulletSpeed = 20;
    Ref<Template> bulletTemplate, impactTemplate;
    Ref<SceneObject> fireEffect; // may be missing

    Ref<BossLandAIController> _bossController;
    Ref<ZephrinCharacterController> _player;
    float _examTime = 0, _duration = 0, _rotateTime = 0;
    bool _isActive = false, _needRotate = false;
    bool _isTo = false;         // the last leg went from "from" to "to"
    bool _isInShooting = false; // it is locked on him
    RotateState _rotateState = RotateState::Forward;
    RoutineHandle m_Shot, m_Fade;
    Ref<SceneObject> m_Bullet;
};

} // namespace game
