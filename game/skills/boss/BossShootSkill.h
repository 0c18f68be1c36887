#pragma once

#include "engine/base/Layers.h"
#include "game/skills/EnemySkill.h"

namespace engine {
class LineRenderer;
class ParticleSystem;
struct CastHit;
} // namespace engine

namespace game {

class AnimationTransferEvents;
class BossLandAIController;

// The land boss's laser: a wind-up until its clip says "attack_ready_finish", a beam that kills, and a fade.
// While it winds up or sweeps it takes no other shot.
class BossShootSkill final : public EnemySkill {
    COMPONENT(BossShootSkill, EnemySkill)
public:
    BossShootSkill() : EnemySkill(SkillType::Shoot) {}

    void InitModule(CharacterController& character) override;
    void InitSkill() override;
    void Updata(float dt) override;

    // Degrees and seconds. With the flag the beam breaks what is tagged "Attackable".
    void FixDirShoot(float shootPosRotation, bool isTriggered); // until StopShoot
    void RotateDirShoot(float from, float to, float duration, float waitTime, bool isTriggerDestruct,
                        Callback<void()> callback); // calls back however it ends
    void StopShoot();                               // a sweep turns on without its beam
    bool IsFiring() const { return _isShootng; }

protected:
    void OnDisabled() override;

private:
    void Prepare(float rotation, bool isTriggerDestroy);
    Routine ShootFixed();
    Routine ShootSweeping(float from, float to, float duration, float waitTime);
    Routine AwaitReady();
    void Fire();
    void AimHead(float weight);
    void OnAttackReadyFinish() { _attackReadyAnimaFinish = true; }

    void DrawStart();
    void Strike(const CastHit& hit);
    void Vibration(Vector3 hitPos) const;

    Routine Fade();
    void ScatterSparks();
    void StopFade();
    void PutOut();
    void Silence();
    void PlayHitSound(bool isPlay);

    void EnableLineRenderers(bool isEnable);
    void SetLineRenderersPos(int posIndex, Vector3 pos);
    void SetLineWidths(float part); // of their laserWidths

    Ref<Transform> shootPos; // the beam goes along its up axis. The head follows it, so it is not on the head
    Ref<Transform> shootRenderStartPos;
    float weaponRange = 0;
    LayerMask detectLayerMask;
    Ref<SceneObject> laserFlashEffect, laserHitEffect, preShootEffect;
    float laserDisplayUpdateInterval = 0.5f; // s
    Ref<AnimationTransferEvents> animationEvents;
    std::vector<float> laserWidths;
    std::vector<Ref<LineRenderer>> laserRenderers;

    Ref<BossLandAIController> _bossController;
    bool _isShootng = false;
    bool _startRotate = false; // the drawn start follows in each step
    float _updateIntevalTime = 0;
    Vector3 _pos1, _pos2; // the ends of the drawn beam
    bool _attackReadyAnimaFinish = false, _isTriggerDestroy = false, _isPlayingHitSound = false;
    Ref<ParticleSystem> _laserSparks;
    RoutineHandle m_Fade;
};

} // namespace game
