#pragma once

#include "engine/base/Layers.h"
#include "game/skills/EnemySkill.h"

namespace engine {
class LineRenderer;
class ParticleSystem;
} // namespace engine

namespace game {

// What all lasers show: the lines of the beam, its effects and its sound, and the fade after a shot.
class LaserSkill : public EnemySkill {
    COMPONENT(LaserSkill, EnemySkill)
public:
    void InitModule(CharacterController& character) override;
    void InitSkill() override;
    bool IsFiring() const { return isShoot; }

protected:
    LaserSkill() : EnemySkill(SkillType::Shoot) {}
    void OnDisabled() override;

    virtual Vector3 BeamStart() const { return shootPos->Position(); }
    virtual void PutOut();  // at the end of a fade, and at a reset; overrides call the base
    virtual void Silence(); // of all that would outlast the enemy; likewise

    void ShowBeam(); // at full width
    void DrawStart(Vector3 start);
    void DrawEnd(Vector3 end, bool isHit);
    void StartFade();                  // unless one is under way
    void StopFade();                   // puts one out that is
    void DropFade() { m_Fade.Stop(); } // and leaves the beam as it is
    void PlayHitSound(bool isPlay);

    float weaponRange = 0;
    LayerMask detectLayerMask;
    Ref<Transform> shootPos;
    Ref<SceneObject> laserFlashEffect, laserHitEffect, preShootEffect;

    bool isShoot = false, _isPlayingHitSound = false;
    Vector3 _pos1, _pos2; // the ends of the drawn beam

private:
    Routine Fade();
    void ScatterSparks();
    void EnableLineRenderers(bool isEnable);
    void SetLineRenderersPos(int posIndex, Vector3 pos);
    void SetLineWidths(float part); // of their laserWidths

    std::vector<Ref<LineRenderer>> laserRenderers;
    std::vector<float> laserWidths;

    Ref<ParticleSystem> m_Sparks;
    RoutineHandle m_Fade;
};

} // namespace game
