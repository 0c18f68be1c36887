// The tasks of the land boss's trees. Angles are degrees, times seconds.
#include "engine/message/Messages.h"
#include "engine/picture/SortingLayers.h"
#include "engine/resource/Resources.h"
#include "engine/resource/Template.h"
#include "engine/run/Clock.h"
#include "game/ai/AIUtil.h"
#include "game/ai/enemies/BossLandAIBrain.h"
#include "game/ai/enemies/BossLandAIController.h"
#include "game/ai/tasks/EnemyTask.h"
#include "game/characters/hero/Robot.h"
#include "game/characters/model/AnimaStateId.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/frame/audio/AudioTool.h"
#include "game/frame/camera/GameCameraManager.h"

namespace game {

// Entering a state gives the tasks no callback, so these times stand in for its end. They have to
// be kept in step with the animations by hand.
constexpr float kBossActivateTime = 1.9f, kBossGroundingTime = 1.83f;
// Multiplied by the falling speed this becomes a height: at speed 20 the smoke appears once the
// bottom is less than 30 above the point.
constexpr float kFallSmokeLead = 1.5f; // before the impact
constexpr Vector3 kFallSmokeOffset{0, 5};
constexpr int kBossLandingShake = 2; // the camera's preset

// Shared access for the land boss's tasks. Enter only switches the state and doesn't wait, so a
// task that must outlast the state's animation needs a Tick of its own.
class BossTask : public EnemyTask {
    TREE_TASK(BossTask, EnemyTask)
protected:
    BossTask() = default;

    BossLandAIController& Boss() const { return Owner<BossLandAIController>(); }
    void Enter(StateType state) const { Boss().m_StateManager->SwitchState(state); }
};
TASK_SETTINGS(BossTask)

// Coming and going

// Falls in a straight line onto a point, and knocks the robot down when he stands near it.
class BossGrondingOnPointAction final : public BossTask {
    // Start fixes the target, then Tick lets the boss fall until his bottom is close enough, lands
    // him once, and counts out the grounding time before it succeeds. Tick never reads the status
    // of the base, so calling Fail or an Await function here would have no effect.
    TREE_TASK(BossGrondingOnPointAction, BossTask)
    int aiPointIndex = 0, targetPointId = 0;
    // The distance is squared: 0.5 means about 0.71 from the point.
    float distSqr = 0.5f, groundingSpeed = 20;
    // Half sizes, so the default covers an area 10 wide and 6 high around the point.
    Vector2 attackRange{5, 3}; // to either side of the point
    // At 0 or below no tree is activated.
    int playerAiId = 0;        // the robot's tree from the impact on

    Vector3 _targetPos, _bottomOffset;
    bool m_HasLanded = false, _effectPlayed = false;
    float _groundingTime = 0;

    void Start() override {
        _targetPos = PointAt(aiPointIndex, targetPointId);
        // From the bottom to the object's own position. With the object at height 12 and the
        // bottom at 9 it is 3 high, so for a point at height 0 the object ends at 3.
        _bottomOffset = Object().GetTransform().Position() - Bottom();
        // The task object is used again at the next entry. Without this reset a second run would
        // take the boss as landed already and never let him fall.
        m_HasLanded = _effectPlayed = false;
        _groundingTime = 0;
    }
    TaskStatus Tick() override {
        // The landing frame returns Running below, so the count begins with the frame after it.
        if (m_HasLanded) return RunningUntil((_groundingTime += Clock::FrameTime()) >= kBossGroundingTime);
        // Vector2 drops the depth, so only x and y decide. The test comes before the move: a boss
        // who gets within reach in this frame lands in the next one.
        Vector2(_targetPos - Bottom()).LengthSquared() <= distSqr ? Land() : Fall();
        return TaskStatus::Running;
    }

    Vector3 Bottom() const { return Boss().bottomPos->Position(); }

    void Fall() {
        // The step is worked out for the bottom but added to the object's position, so the two
        // keep their distance. At speed 20 and a frame of 0.02 s the limit is 0.4.
        const Vector3 step =
            MoveTowards(Bottom(), _targetPos, groundingSpeed * Clock::FrameTime()) - Bottom();
        Boss().TeleportTo(Object().GetTransform().Position() + step);
        // The order of the two halves matters. The exchange is reached only when the bottom is low
        // enough, and it marks the smoke as played; the other way round, the first high frame
        // would use up the mark and no smoke would appear. A fall that begins below this height
        // smokes in its first frame.
        if (Bottom().y - _targetPos.y >= groundingSpeed * kFallSmokeLead ||
            std::exchange(_effectPlayed, true))
            return;
        Instantiate(*Resources::Load<Template>("Templates/Effect/Boss_fallsmoke_Effect"),
                    _targetPos + kFallSmokeOffset);
    }

    void Land() {
        // From here on Tick only counts time, so the messages, the shake and the blow happen once
        // in a run.
        m_HasLanded = true;
        // Takes up what was left of the distance, so the boss stands exactly on the point however
        // near he was when the test passed.
        Boss().TeleportTo(_targetPos + _bottomOffset);
        Enter(StateType::Grounding);
        if (playerAiId > 0) Messages::Send("MSG_Player_AI_ACTIVATE", playerAiId);
        Messages::Send("MSG_BOSS_GROUNDING");
        GameCameraManager::Instance().Shake(kBossLandingShake);
        // The robot may be missing, or not attackable at the moment; the landing then goes on
        // without the blow.
        if (const auto hero = Robot(); hero && hero->beAttackable()) KnockDown(*hero);
    }

    void KnockDown(ZephrinCharacterController& hero) {
        // Measured from the point, not from the boss. The edges count as inside: with a range of 5
        // and 3, a robot 5 to the left and 3 up is knocked down, and one 5.1 to the left is not.
        const Vector3 way = hero.Position() - _targetPos;
        if (std::abs(way.x) > attackRange.x || std::abs(way.y) > attackRange.y) return;
        hero.FallDown();
        // He is let up only if he is still lying there. If he has gone into another state
        // meanwhile, sending him back to idle would break it off.
        const auto letUp = [fallen = Ref(hero)] {
            if (fallen->m_StateManager->IsIn(StateType::FallDown)) fallen->BackToIdle();
        };
        // Runs when the grounding time is over, or earlier if the tree leaves the task, so he
        // doesn't stay down because of an interrupted run. It is bound to the robot, who may be
        // gone by then.
        AtEnd({hero, letUp});
    }
};
TASK_SETTINGS(BossGrondingOnPointAction, aiPointIndex, targetPointId, distSqr, groundingSpeed, attackRange,
              playerAiId)

class BossLandActivateAction final : public BossTask {
    // Holds the tree for the length of the activation, whereas BossLandUnactivateAction succeeds
    // as soon as the state is switched.
    TREE_TASK(BossLandActivateAction, BossTask)
    void Start() override { Enter(StateType::Activated); }
    TaskStatus Tick() override { return RunFor(kBossActivateTime); }
};
TASK_SETTINGS(BossLandActivateAction)

class BossLandUnactivateAction final : public BossTask {
    TREE_TASK(BossLandUnactivateAction, BossTask)
    void Start() override { Enter(StateType::Unactivated); }
};
TASK_SETTINGS(BossLandUnactivateAction)

// Acting

class BossLandFaceToAction final : public BossTask {
    TREE_TASK(BossLandFaceToAction, BossTask)
    bool isFaceToLeft = false;

    void Start() override { isFaceToLeft ? Boss().FaceLeft() : Boss().FaceRight(); }
};
TASK_SETTINGS(BossLandFaceToAction, isFaceToLeft)

class BossGazeAtPlayerAction final : public BossTask {
    TREE_TASK(BossGazeAtPlayerAction, BossTask)
    bool isGaze = false;
    float toGazeTime = 1;

    void Start() override {
        // Only the chosen side is evaluated. Stopping the gaze therefore takes no callback and
        // succeeds at once, while starting it waits for the boss to call back.
        isGaze ? Boss().GazeAt(true, FindCharacter(), toGazeTime, AwaitCall()) : Boss().StopGaze();
    }
};
TASK_SETTINGS(BossGazeAtPlayerAction, isGaze, toGazeTime)

class BossLandPlayAnimaAction final : public BossTask {
    TREE_TASK(BossLandPlayAnimaAction, BossTask)
    AnimaStateId animaId{};
    float animaTime = 0;
    bool playSound = false;
    Util::AiAudioType sound{};

    void Start() override { Boss().PlayAnimation(animaId, animaTime, playSound, sound); }
    // The same time goes to the boss and to the wait. With 0 the task ends in its first frame.
    TaskStatus Tick() override { return RunFor(animaTime); }
};
TASK_SETTINGS(BossLandPlayAnimaAction, animaId, animaTime, playSound, sound)

// Fists, feet and body

class BossRightPunchAction final : public BossTask {
    // The three arm attacks work alike: Start gives the command, and the tree waits for a fixed
    // time, as the boss doesn't report the end. Nothing is registered with AtEnd, so a tree that
    // leaves early gives no order to stop.
    TREE_TASK(BossRightPunchAction, BossTask)
    void Start() override { Boss().RightPunch(); }
    TaskStatus Tick() override { return RunFor(kBossPunchTime); }
};
TASK_SETTINGS(BossRightPunchAction)

class BossRightCatchAction final : public BossTask {
    TREE_TASK(BossRightCatchAction, BossTask)
    void Start() override { Boss().RightCatch(); }
    TaskStatus Tick() override { return RunFor(kBossCatchTime); }
};
TASK_SETTINGS(BossRightCatchAction)

class BossLandParterreCatchAction final : public BossTask {
    TREE_TASK(BossLandParterreCatchAction, BossTask)
    void Start() override { Boss().ParterreCatch(); }
    TaskStatus Tick() override { return RunFor(kBossParterreCatchTime); }
};
TASK_SETTINGS(BossLandParterreCatchAction)

class EnableFootAttack final : public BossTask {
    // Sets a flag on the boss that stays as it is after the task. A tree that switches it on has
    // to switch it off with a second task.
    TREE_TASK(EnableFootAttack, BossTask)
    bool enableAttack = false;

    void Start() override { Boss().enableFootAttack = enableAttack; }
};
TASK_SETTINGS(EnableFootAttack, enableAttack)

class BossLandEnableDeadAreaAction final : public BossTask {
    TREE_TASK(BossLandEnableDeadAreaAction, BossTask)
    bool isEnable = false;

    void Start() override { Boss().EnableBodyDeadArea(isEnable); }
};
TASK_SETTINGS(BossLandEnableDeadAreaAction, isEnable)

// The searchlight, which goes on after these have succeeded

class BossScanAction : public BossTask {
    TREE_TASK(BossScanAction, BossTask)
protected:
    // Protected so that BossFixScanAction can choose another default for the same field.
    float rotation = 30;

private:
    void Start() override { Boss().StartScan(rotation, nullptr); }
};
TASK_SETTINGS(BossScanAction, rotation)

class BossFixScanAction final : public BossScanAction {
    TREE_TASK(BossFixScanAction, BossScanAction)
public:
    // Changes the default from 30 to 10 in the inherited field. A new field of the same name would
    // hide it, and the inherited Start would go on using 30.
    BossFixScanAction() { rotation = 10; }
};
TASK_SETTINGS(BossFixScanAction)

class BossStartRotateScanAction final : public BossTask {
    TREE_TASK(BossStartRotateScanAction, BossTask)
    float from = 30, to = 5, duration = 5, waitTime = 1, startDelay = 0, examTime = 0.5f;

    void Start() override { Boss().StartScan(from, to, duration, waitTime, startDelay, examTime, nullptr); }
};
TASK_SETTINGS(BossStartRotateScanAction, from, to, duration, waitTime, startDelay, examTime)

class BossStopRotateScanAction final : public BossTask {
    TREE_TASK(BossStopRotateScanAction, BossTask)
    float to = 0, duration = 1;

    void Start() override { Boss().StopScanRotate(to, duration); }
};
TASK_SETTINGS(BossStopRotateScanAction, to, duration)

class BossStopScanAction final : public BossTask {
    TREE_TASK(BossStopScanAction, BossTask)
    void Start() override { Boss().StopScan(); }
};
TASK_SETTINGS(BossStopScanAction)

class BossTurnOnScanLightAction final : public BossTask {
    TREE_TASK(BossTurnOnScanLightAction, BossTask)
    void Start() override { Boss().TurnOnScanLight(); }
};
TASK_SETTINGS(BossTurnOnScanLightAction)

class BossTurnOffScanLightAction final : public BossTask {
    TREE_TASK(BossTurnOffScanLightAction, BossTask)
    void Start() override { Boss().TurnOffScanLight(); }
};
TASK_SETTINGS(BossTurnOffScanLightAction)

// The laser

// It fires on until a BossLandStopShootAction.
class BossLandFixShootAction final : public BossTask {
    TREE_TASK(BossLandFixShootAction, BossTask)
    float localRotation = 0;
    bool isTriggerDestruct = false;

    void Start() override { Boss().FixShoot(localRotation, isTriggerDestruct); }
};
TASK_SETTINGS(BossLandFixShootAction, localRotation, isTriggerDestruct)

class BossLandStopShootAction final : public BossTask {
    TREE_TASK(BossLandStopShootAction, BossTask)
    void Start() override { Boss().StopShooting(); }
};
TASK_SETTINGS(BossLandStopShootAction)

class BossRotateShootAction final : public BossTask {
    TREE_TASK(BossRotateShootAction, BossTask)
    float from = 45, to = 5, duration = 5, waitTime = 0;
    bool isTriggerDestruct = false;

    // Unlike the scans and BossLandFixShootAction, this one waits until the boss calls back, so
    // what follows in the tree comes after the sweep.
    void Start() override {
        Boss().RotateShoot(from, to, duration, waitTime, isTriggerDestruct, AwaitCall());
    }
};
TASK_SETTINGS(BossRotateShootAction, from, to, duration, waitTime, isTriggerDestruct)

// Looks

class BossSetHeadLightAction final : public BossTask {
    TREE_TASK(BossSetHeadLightAction, BossTask)
    bool isEnable = false;

    void Start() override { Boss().EnableHeadLights(isEnable); }
};
TASK_SETTINGS(BossSetHeadLightAction, isEnable)

class BossSetBodyLightAction final : public BossTask {
    TREE_TASK(BossSetBodyLightAction, BossTask)
    bool isEnable = false;

    void Start() override { Boss().EnableBodyLights(isEnable); }
};
TASK_SETTINGS(BossSetBodyLightAction, isEnable)

class BossSetBodyLightColorAction final : public BossTask {
    TREE_TASK(BossSetBodyLightColorAction, BossTask)
    AIUtil::AiLight lightColor{};

    // The setting names a light, and the brain takes a colour, so it is translated here.
    void Start() override { Owner<BossLandAIBrain>().SetBodyLightColor(AIUtil::GetLightColor(lightColor)); }
};
TASK_SETTINGS(BossSetBodyLightColorAction, lightColor)

class BossLandElectrifiedEffectAction final : public BossTask {
    TREE_TASK(BossLandElectrifiedEffectAction, BossTask)
    bool isEnable = false;

    // One flag drives both the effect and its noise, so that they begin and end together. Both
    // stay on after the task until another run switches them off.
    void Start() override {
        Boss().EnableElectrifiedEffect(isEnable);
        Util::AudioTool::Instance().PostSound(Boss().Object(), Util::AiAudioType::bossNoise, isEnable);
    }
};
TASK_SETTINGS(BossLandElectrifiedEffectAction, isEnable)

class BossLandSetStoringLayerAction final : public BossTask {
    TREE_TASK(BossLandSetStoringLayerAction, BossTask)
    std::string sortingLayer = "Default";

    // The tree stores the layer by name, and its number is looked up at each start.
    void Start() override { Boss().SetSortingLayer(SortingLayers::Number(sortingLayer)); }
};
TASK_SETTINGS(BossLandSetStoringLayerAction, sortingLayer)

class BossLandSetArmSortingLayerAct final : public BossTask {
    TREE_TASK(BossLandSetArmSortingLayerAct, BossTask)
    bool isLeftArm = false;
    std::string sortingLayer = "Default";

    void Start() override { Boss().SetArmSortingLayer(isLeftArm, SortingLayers::Number(sortingLayer)); }
};
TASK_SETTINGS(BossLandSetArmSortingLayerAct, isLeftArm, sortingLayer)

} // namespace game
