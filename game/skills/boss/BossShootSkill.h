#pragma once

#include "game/skills/attacks/LaserSkill.h"

namespace engine {
struct CastHit;
} // namespace engine

namespace game {

class AnimationTransferEvents;
class BossLandAIController;

// The land boss's laser: a wind-up until its clip says "attack_ready_finish", a beam that kills, and a fade.
// While it winds up or sweeps it takes no other shot.
class BossShootSkill final : public LaserSkill {
    COMPONENT(BossShootSkill, LaserSkill)
public:
    void InitModule(CharacterController& character) override;
    void Updata(float dt) override;

    // Degrees and seconds. With the flag the beam breaks what is tagged "Attackable".
    void FixDirShoot(float shootPosRotation, bool isTriggered); // until StopShoot
    void RotateDirShoot(float from, float to, float duration, float waitTime, bool isTriggerDestruct,
                        Callback<void()> callback); // calls back however it ends
    void StopShoot();                               // a sweep turns on without its beam

private:
    void Prepare(float rotation, bool isTriggerDestroy);
    Routine ShootFixed();
    Routine ShootSweeping(float from, float to, float duration, float waitTime);
    Routine AwaitReady();
    void Fire();
    void AimHead(float weight);
    void OnAttackReadyFinish() { _attackReadyAnimaFinish = true; }

    void Strike(const CastHit& hit);
    void Vibration(Vector3 hitPos) const;

    Vector3 BeamStart() const override { return shootRenderStartPos->Position(); }
    void PutOut() override;
    void Silence() override;

    // The beam goes along the up axis of shootPos. The head follows that, so it is not on the head.
    Ref<Transform> shootRenderStartPos;
    float laserDisplayUpdateInterval = 0.5f; // s
    Ref<AnimationTransferEvents> animationEvents;

    Ref<BossLandAIController> _bossController;
    bool _startRotate = false; // the drawn start follows in each step
    float _updateIntevalTime = 0;
    bool _attackReadyAnimaFinish = false, _isTriggerDestroy = false;
};

} // namespace game
