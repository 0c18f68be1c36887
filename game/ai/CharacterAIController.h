#pragma once

#include <string>

#include "engine/base/Colour.h"
#include "game/ai/AIState.h"
#include "game/characters/CharacterController.h"

namespace engine {
class BoxCollider;
class SortingGroup;
} // namespace engine

namespace game {

class AIComponent;
class ZephAIBrain;
class ZephAIConfig;
class ZephrinCharacterController;
enum class AnimaStateId;
enum class ExpressionId;

// An enemy that a behaviour tree drives. It keeps what the enemy thinks, and hands the tasks' commands to its
// brain: ZephAIBrain.h tells what each does.
class CharacterAIController : public CharacterController {
    COMPONENT(CharacterAIController, CharacterController)
public:
    enum class AIType { Mecha, Boss }; // how its flight sounds
    using AIState = game::AIState;
    using Target = Ref<SceneObject>;

    AIType aIType = AIType::Mecha;
    Ref<AIComponent> m_aiComp;
    Ref<ZephAIBrain> _aiBrain;
    Ref<SortingGroup> sortingGroup; // of the whole model
    Ref<ZephAIConfig> aiConfig;
    AnimaStateId jumpGroundingId{}; // a jump tells its landing what to show, and for how many seconds
    float JumpGroundingTime = 0;

    void UpdateBehaviour(float dt) override;
    using CharacterController::Lock;
    void Lock(Locked locked, bool set) override; // Collide switches its solid colliders off
    void LockNoAll() override;
    void Die(DieType dieType) override;
    virtual void TeleportTo(Vector3 position); // and stands still there
    virtual void SetVelocity(Vector3 velocity);
    void ScenarioCatchPlayer();
    void SetModelSortingLayer(const std::string& layerName);

    // What it thinks. A change shows in lights and face; an alarm also sounds, and sends
    // "MSG_AI_BECOME_ALERT".
    void SetAIState(AIState state);
    AIState GetAIState() const { return _aiState; }
    bool IsAlarmed() const { return _aiState == AIState::Alerted || _aiState == AIState::Spotted; }
    bool IsInCloseRange(const Target& target) const; // hiding helps him until he is spotted
    bool IsInShootRange(const Target& target) const; // hiding always does
    float GetExamTime() const;
    float GetMoveSpeed() const;

    // Moving
    void MoveTo(Vector2 target, float speed, float distSqr, Done callback) override;
    void OneDirMoveTo(Vector3 target, float speed, float distSqr, bool isLeftMove, Done callback);
    void MoveToByX(Vector2 target, float speed, float distSqr, Done callback);
    void MoveToObject(Target target, float speed, float distSqr, Done callback);
    void MoveToObjectByX(Target target, float speed, float distSqr, Done callback);
    void MoveToObjectByPathPoint(Target target, float speed, Vector2 distSqr, bool needYArrived,
                                 bool isForceMove, Done callback);
    void MoveToObjectByAStar(Target target, float speed, float dist, Done callback);
    void FlyTo(Vector3 target, float speed, float rotateSpeed, float distSqr, float startDelay,
               bool isSuspension, bool autoRotate, float rotationAngle, Done callback) override;
    void FlyWithCurve(float duration, const std::vector<Vector3>& curvePoints, Done callback) override;
    void JumpToPoint(std::vector<Vector3> points, float duration, Done callback);
    void Land(Callback<void()> callback) override;
    void landOnTarget(Target target, float adjustSpeed, Callback<void()> callback);
    void Patrol(std::vector<Vector2> points, std::vector<float> waitDurations, float speed, float distSqr,
                bool isLoop);
    void StopPatrol();
    virtual void StopMove();
    void Jump(bool isJump);
    void JumpPressed(bool isPressed);
    void JumpBack();
    void Suspension(float speedFactor);
    const std::vector<Vector3>& GetJumpPath() const { return _jumpPath; }
    void SetJumpPath(std::vector<Vector3> points);
    void ResetNavCommand(); // forgets what areas have left with the brain

    // Watching
    void Scan(Vector3 direction, Target target, float duration, Done callback);
    virtual void StopScan();
    bool IsInScanZone(const Target& target) const;
    void PatrolScan(Target target, float checkTime, float resumeTime, Callback<void()> callback);
    void StartAlertCheck(float checkTime, float checkRange, std::vector<int> targetIds,
                         Callback<void()> callback);
    void SetDetectEnemyStart(bool isStart);

    // Attacking
    void LaunchHook(Target target, bool needKillPlayer, Done callback);
    void ShootStinger(Target target, Done callback);
    void Shoot(Target target, float time);
    void ShootFixation(float angle, float time, float distance, bool isTriggerDestroy, int destroyId);
    void UseUltrasonicWeapon(Target target, bool isForce, Done callback);
    void CloseAttack(Ref<ZephrinCharacterController> hero, Done callback);
    void PunctureAttack(Ref<ZephrinCharacterController> hero, Done callback);

    // Handling and looks
    void Activate();
    void Hold();
    void ThrowBox();
    void Drop();
    void SetPolitExpression(ExpressionId expression);
    void SetLightColor(Colour colour);
    virtual void EnableLight(bool isEnable);

protected:
    void ModuleAddInit() override;
    void StartModule() override;

    std::vector<Ref<BoxCollider>> _collider2Ds; // none: those of its own object

private:
    void ShowAIState(AIState state);
    bool IsWithin(const Target& target, float xRangeSqr, float yRangeSqr) const;

    AIState _aiState = AIState::Idle;
    std::vector<Vector3> _jumpPath;
};

} // namespace game
