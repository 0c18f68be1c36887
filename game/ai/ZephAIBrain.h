#pragma once

#include <memory>
#include <optional>

#include "engine/base/Colour.h"
#include "game/ai/navigation/NavCommands.h"
#include "game/characters/CharacterBrain.h"
#include "game/characters/states/ScenarioType.h"
#include "game/foundation/time/PendingCall.h"

namespace game {

class AbstractNavAction;
class CharacterAIController;
class ZephrinCharacterController;
enum class ExpressionId;
namespace Util {
struct BagData;
}

// The brain of an enemy. A command to move becomes its one navigation action, in place of the last, which
// then never reports; a command to watch or attack goes to a skill.
class ZephAIBrain : public CharacterBrain {
    COMPONENT(ZephAIBrain, CharacterBrain)
public:
    using Done = CharacterController::Done;
    using Target = Ref<SceneObject>;

    float skinWidth = 0.5f; // how far ahead of its middle a chase looks for ground
    bool _startNav = false; // it is on its way

    // For the states, of the last command of their kind.
    Vector3 _target;             // of the flight
    bool _flyAutoRotate = false; // it faces its way; else it leans by the angle
    float _flyRotationAngle = 0, _flyRotateSpeed = 0;
    float _suspensionRotateSpeedFactor = 0;
    Target shootTarget; // of the laser
    Target landTarget;
    float landAdjustSpeed = 0; // sideways, towards it
    Target scanTarget;
    Vector3 scanDir;
    float scanDuration = 0;

    // Areas leave these for a chase.
    std::optional<FlyCommand> flyCommand;
    std::optional<JumpCommand> jumpCommand;
    bool navEnd = false; // it gives up

    CharacterAIController& Enemy() const;
    void UpdateInput(float dt) override;
    virtual void CallOff(); // the enemy is put back: nothing that it was told goes on, and nothing reports

    // Walking. The callback hears true on arrival; false when it gives up at a ledge, or its target is gone.
    virtual void MoveTo(Vector2 target, float speed, float distSqr, Done callback);
    virtual void MoveTo(Target target, float speed, float distSqr, Done callback);
    void MoveToByX(Vector2 target, float speed, float distSqr, Done callback); // at any height
    void MoveToByX(Vector2 target, float speed, float distSqr, Transform& coordinates, Done callback);
    void MoveToByX(Target target, float speed, float distSqr, Done callback);
    void MoveToByPathPoint(Target target, float speed, Vector2 distSqr, bool needYArrived, bool isForceMove,
                           Done callback);
    void OneDirMoveTo(Vector3 target, float speed, float distSqr, bool isLeftMove, Done callback);
    void SetMaxMoveSpeed(float speed);

    // From point 0 by all the others back to it. A point without a wait has none.
    void Patrol(std::vector<Vector2> points, std::vector<float> waitDurations, float speed, float distSqr,
                bool isLoop);
    void StopPatrol();

    // Through the air
    void MoveToByAStar(Target target, float speed, float dist, Done callback);
    virtual void FlyTo(Vector3 target, float speed, float rotateSpeed, float distSqr, float startDelay,
                       bool isSuspension, bool isAutoRotate, float rotateAngle, Done callback);
    void FlyWithCurve(float duration, const std::vector<Vector3>& points, Done callback);
    void JumpTo(std::vector<Vector3> points, float duration, Done callback); // reports after the landing
    void SetJumpCallBack(Done callback) { _jumpCallback = std::move(callback); }
    void EnableFlyRotate(bool enable) { _flyAutoRotate = enable; }
    void Suspension(float speedFactor);
    void Land(Callback<void()> callback);
    void LandOnTarget(Target target, float adjustSpeed, Callback<void()> callback);

    // Landing states call one of these. Beside the robot it knocks him down, and then spears him or roars.
    void LandFinish();
    void LandFinish2();
    void DoLandCallback();
    void ThrowDown(ZephrinCharacterController& hero); // at the latest he gets up as this is called off
    bool HasPlayerInRange(float xRangeSqr, float yRangeSqr) const;

    void StartNavAction(std::shared_ptr<AbstractNavAction> action);
    void StopMove();
    void ResumeMove() { _startNav = true; } // brings no dropped action back
    bool IsNav() const { return _startNav; }
    bool IsInJump() const; // false once another command has replaced it

    // Each presses this and nothing else.
    void SetUserAction(bool isRight);
    void SetUserActionJump(bool isJump);
    void SetUserActionJumpPressed(bool isPressed);

    // States
    void Activate();
    void JumpBack();
    void Hold(); // a mech takes the huge box in front of it
    void ThrowBox();
    void Drop();
    void PlayScenarioAnima(ScenarioType scenarioType, const Util::BagData& data, Callback<void()> callback);
    void LeaveScenario(); // before its end: an attack that follows at once would keep it there for good
    static void DoLock(CharacterController& caught, bool isLock); // he can do nothing, and nothing moves him

    // Skills. Without the skill a request is answered with false, and one that cannot fail logs an error.
    void Scan(Vector3 direction, Target target, float duration, Done callback);
    void StopScan();
    bool IsInScanZone(const Target& target) const;
    void PatrolScan(Target target, float checkTime, float resumeTime, Callback<void()> callback);
    void StartAlertCheck(float checkTime, float checkRange, std::vector<int> targetIds,
                         Callback<void()> callback);
    void LaunchHook(Target target, bool needKillPlayer, Done callback);
    void ShootStinger(Target target, Done callback);
    void Shoot(Target target, float time);
    void ShootFixation(float angle, float time, float distance, bool isTriggerDestroy, int destroyId);
    void UseUltrasonicWeapon(Target target, bool isForce, Done callback);
    void CloseAttack(Ref<ZephrinCharacterController> hero, Done callback);
    void PunctureAttack(Ref<ZephrinCharacterController> hero, Done callback);

    // For brains whose enemy has eyes, lights or a pilot.
    virtual void DetectEnemy(bool) {}
    virtual void SetLightColor(Colour) {}
    virtual void SetScanLightColor(Colour) {}
    virtual void EnableLight(bool) {}
    virtual void SetPolitExpresstion(ExpressionId) {}

protected:
    void OnDisabled() override;

private:
    struct PatrolPlan {
        std::vector<Vector2> points;
        std::vector<float> waitDurations;
        float speed = 0, distSqr = 0;
        bool isLoop = false;
    };

    template <class Action, class... Arguments>
    void Navigate(Arguments&&... arguments);
    void PatrolTo(size_t point);
    void LeavePatrolPoint(size_t point);
    void PlanGraspAnimation();

    void FinishLanding(Routine (ZephAIBrain::*attack)());
    void ShowLandingAlarm();
    void KnockVictimDown();
    void LetVictimUp();
    Routine SpearAfterLanding();
    Routine RoarAfterLanding();

    std::shared_ptr<AbstractNavAction> _curNavAction;
    PatrolPlan m_Patrol;
    PendingCall m_PatrolWait, m_GraspAnimation, m_DropEnd;
    Callback<void()> _landCallBack;
    Done _jumpCallback;
    RoutineHandle m_LandAttack;
    Ref<ZephrinCharacterController> m_Victim; // whom it has thrown down last
};

} // namespace game
