// Tasks by which an enemy patrols, looks for the robot and works its search light.
#include "engine/base/Log.h"
#include "game/ai/AIUtil.h"
#include "game/ai/tasks/EnemyTask.h"
#include "game/foundation/time/PendingCall.h"
#include "game/frame/audio/AudioTool.h"
#include "game/skills/SkillManager.h"
#include "game/skills/scans/ScanSkill.h"

namespace game {

// From its first point by all the others back to that. Entered again, it heads for the point that it was
// heading for. With willAbort it fails when it notices the robot.
class PatrolAction final : public EnemyMoveTask {
    TREE_TASK(PatrolAction, EnemyMoveTask)
    bool useIndex = false; // the points are the enemy's own, else location points
    std::vector<int> aiPointsIndex, movePointsId;
    std::vector<float> waitDurations; // s at each point; none where it is missing
    float speed = 0, distSqr = 0;
    bool isLoop = false, willAbort = false;

    std::vector<Vector2> _movePoints;
    size_t _toPoint = 1;
    PendingCall _tp;

    void StartMove() override {
        _movePoints.clear();
        for (const int point : useIndex ? aiPointsIndex : movePointsId)
            _movePoints.emplace_back(useIndex ? AI().GetPointIdByIndex(point) : PointAt(0, point));
        if (_movePoints.size() < 2)
            return Log::Error(Object(), "Patrol move Points' count have to larger than 2");
        Walk();
    }
    void Walk() {
        Enemy().MoveToByX(_movePoints[_toPoint], speed, distSqr, ThisRun([this](bool arrived) {
                              if (arrived) Rest();
                          }));
    }
    void Rest() {
        const float wait = _toPoint < waitDurations.size() ? waitDurations[_toPoint] : 0;
        wait > 0 ? _tp.Start(wait, {Enemy(), ThisRun([this] { MoveToNext(); })}) : MoveToNext();
    }
    void MoveToNext() {
        m_Succeeded = _toPoint == 0 && !isLoop;
        _toPoint = (_toPoint + 1) % _movePoints.size();
        if (!m_Succeeded) Walk();
    }
    bool IsOver() override {
        const bool isAborted = willAbort && NoticesPlayer();
        if (!isAborted && !m_Succeeded && _movePoints.size() >= 2) return false;
        Enemy().StopMove();
        _tp.Cancel();
        return true;
    }
};
TASK_SETTINGS(PatrolAction, aiPointsIndex, movePointsId, waitDurations, speed, distSqr, isLoop, useIndex,
              willAbort)

// Looking

// The scan goes on when the tree leaves the task.
class PatrolScanAction final : public EnemyTask {
    TREE_TASK(PatrolScanAction, EnemyTask)
    float checkTime = 0, resumeTime = 0;

    void Start() override {
        const Ref<SceneObject> player = FindCharacter();
        player ? Enemy().PatrolScan(player, checkTime, resumeTime, AwaitCall()) : Fail();
    }
};
TASK_SETTINGS(PatrolScanAction, checkTime, resumeTime)

class ScanAction final : public EnemyTask {
    TREE_TASK(ScanAction, EnemyTask)
    float duration = 0;
    Vector3 direction;

    void Start() override {
        Enemy().Scan(direction, FindCharacter(), duration, AwaitOutcome());
        AtEnd(Bind<&CharacterAIController::StopScan>(Enemy()));
    }
};
TASK_SETTINGS(ScanAction, duration, direction)

// The check goes on when the tree leaves the task, until another takes its place.
class AlertCheckAction : public EnemyTask {
    TREE_TASK(AlertCheckAction, EnemyTask)
protected:
    std::vector<int> targetId{Util::DataDefine::Player};

private:
    float checkTime = 0, findRange = 0;

    void Start() override { Enemy().StartAlertCheck(checkTime, findRange, targetId, AwaitCall()); }
};
TASK_SETTINGS(AlertCheckAction, checkTime, findRange)

class AlertCheckByIdAction final : public AlertCheckAction {
    TREE_TASK(AlertCheckByIdAction, AlertCheckAction)
};
TASK_SETTINGS(AlertCheckByIdAction, targetId)

// The search light

class ScanLightTask : public EnemyTask {
    TREE_TASK(ScanLightTask, EnemyTask)
protected:
    ScanLightTask() = default;

    Ref<ScanSkill> FindSkill() const { return Owner<SkillManager>().FinAbility<ScanSkill>(SkillType::Scan); }
    ScanSkill& Light() const { // without one the task logs an error and fails
        const Ref<ScanSkill> skill = FindSkill();
        if (!skill) ThrowNoOwner(ScanSkill::StaticType());
        return *skill;
    }
    void Post(Util::AiAudioType sound) const { Util::AudioTool::Instance().PostSound(Object(), sound); }
};
TASK_SETTINGS(ScanLightTask)

class OpenScanLightAction final : public ScanLightTask {
    TREE_TASK(OpenScanLightAction, ScanLightTask)
    Colour lightColor = Colour::Red;
    float openingTime = 1; // s; with 0 it never ends

    void Start() override {
        Post(Util::AiAudioType::dizeLight);
        Light().OpenLight(lightColor, openingTime, AwaitCall());
    }
};
TASK_SETTINGS(OpenScanLightAction, lightColor, openingTime)

class CloseScanLightAction final : public ScanLightTask {
    TREE_TASK(CloseScanLightAction, ScanLightTask)
    void Start() override { Light().CloseScanLight(); }
};
TASK_SETTINGS(CloseScanLightAction)

class SetScanLight2DEnableAct final : public ScanLightTask {
    TREE_TASK(SetScanLight2DEnableAct, ScanLightTask)
    bool isEnable = false, playSound = true;
    int lightIndex = 0;

    void Start() override {
        if (isEnable && playSound) Post(Util::AiAudioType::dizeLight);
        if (const Ref<ScanSkill> skill = FindSkill()) skill->SetLight2DEnable(isEnable, lightIndex);
    }
};
TASK_SETTINGS(SetScanLight2DEnableAct, isEnable, lightIndex, playSound)

class SetScanLightColorAction final : public ScanLightTask {
    TREE_TASK(SetScanLightColorAction, ScanLightTask)
    AIUtil::AiLight light{};

    void Start() override {
        const bool spotsHim = light == AIUtil::AiLight::Spotted && !AI().GetPlayerSpottedStatus();
        if (spotsHim || light == AIUtil::AiLight::Alerted) Post(Util::AiAudioType::dizeAlert);
        Light().SetLightColor(AIUtil::GetLightColor(light));
    }
};
TASK_SETTINGS(SetScanLightColorAction, light)

} // namespace game
