#pragma once

#include "game/ai/CharacterAIController.h"
#include "game/frame/audio/AudioNames.h"

namespace engine {
class Animator;
class BoneIk;
class SpriteMeshInstance;
} // namespace engine

namespace game {

class BossLandAIBrain;
class BossLandScanSkill;
class BossShootSkill;

// Seconds of its arm attacks, for their states and their tasks.
constexpr float kBossPunchTime = 2.2f, kBossCatchTime = 3.4f, kBossParterreCatchTime = 5.43f;

// The walking giant. It has no motor: its walk clip moves it, and it turns by mirroring its whole object.
class BossLandAIController final : public CharacterAIController {
    COMPONENT(BossLandAIController, CharacterAIController)
public:
    Ref<Animator> animator;
    bool enableFootAttack = false; // a foot that comes down near the robot kills him
    Ref<BoneIk> headIk;            // the head turns to its object
    Ref<Transform> bottomPos;      // where the feet meet the ground

    // The last request of PlayAnimation, for its state.
    AnimaStateId playAnimationId{};
    float playAnimationTime = 0; // s
    Util::AiAudioType playAniamaionSound{};
    bool needPlayAnimaSound = false;

    void UpdateBehaviour(float dt) override;
    using CharacterAIController::Lock;
    void Lock(Locked, bool) override {} // nothing holds it
    void TeleportTo(Vector3 targetPos) override { GetTransform().SetPosition(targetPos); }

    void FaceRight() { Face(true); }
    void FaceLeft() { Face(false); }
    bool IsFaceRight() const { return _isFaceRight; }

    // Its arms and its acting
    void RightPunch();
    void RightCatch();
    void ParterreCatch();
    void PlayAnimation(AnimaStateId animaStateId, float animationTime, bool playSound,
                       Util::AiAudioType audioType);
    void Show(AnimaStateId id) const;
    bool Shows(AnimaStateId id) const;
    // Turns the head to where the target is now. Without isGaze it lets the head go, and doesn't call back.
    void GazeAt(bool isGaze, Target target, float moveToTime, Callback<void()> callback);
    void StopGaze(); // who still waits for the head to turn is called back

    // Its searchlight; see BossLandScanSkill. Without one a scan is answered with false.
    void StartScan(float from, float to, float duration, float waitTime, float delayTime, float examTime,
                   Done callback);
    void StartScan(float rotation, Done callback);
    void StopScanRotate(float to, float duraion);
    void StopScan() override;
    void PauseScan();
    void ResumeScan();
    void TurnOnScanLight();
    void TurnOffScanLight();
    bool IsInScanShooting();

    // Its laser; see BossShootSkill. They throw without one.
    void FixShoot(float rotation, bool isTriggerDestruct);
    void RotateShoot(float from, float to, float duration, float waitTime, bool isTriggerDestruct,
                     Callback<void()> callback);
    void StopShooting();

    // Its body
    void EnableHeadLights(bool isOn);
    void EnableBodyLights(bool isOn);
    void EnableBodyDeadArea(bool isOn);
    void EnableElectrifiedEffect(bool isEnable);
    void SetSortingLayer(int layerId);
    void SetArmSortingLayer(bool isLeft, int layerId);

    void PlayerDieEventHandler(bool isDie);

protected:
    void ModuleAddInit() override;
    void StartModule() override;

private:
    void Face(bool isRight);
    Routine ChangeIkWeight(float weight, float duration);
    Ref<BossLandScanSkill> FindScan();
    BossShootSkill& Laser();

    std::vector<Ref<BoxCollider>> bodyDeadAreas;
    Ref<SpriteMeshInstance> bodySpriteInstance, bodyLightSpriteInstance;
    Ref<SortingGroup> headSortingGroup, leftArmSortingGroup, rightArmSortingGroup, leftLegSortingGroup,
        rightLegSortingGroup;
    Ref<SceneObject> electrifiedEffect, electrifiedEffect2;

    Ref<BossLandAIBrain> _bossBrain;
    bool _isFaceRight = true;
    Ref<BossLandScanSkill> _scanSkill; // both from their first use on
    Ref<BossShootSkill> _shootSkill;
    RoutineHandle m_Gaze;
    Callback<void()> m_OnGaze;
};

} // namespace game
