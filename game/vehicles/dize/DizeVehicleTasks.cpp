// The tasks of the walker's trees.
#include "engine/message/Messages.h"
#include "game/ai/AIUtil.h"
#include "game/ai/navigation/JumpCurve.h"
#include "game/ai/tasks/ScenarioTask.h"
#include "game/characters/CharacterMgr.h"
#include "game/characters/model/ExpressionController.h"
#include "game/frame/audio/AudioTool.h"
#include "game/vehicles/dize/DizeVehicleAIComponent.h"
#include "game/vehicles/dize/DizeVehicleBrain.h"
#include "game/vehicles/dize/DizeVehicleController.h"

namespace game {

// Gives the walker's tasks their ways in: the controller, the brain, and the points of the AI
// component. The fields that a task declares are named again in the TASK_SETTINGS under it, and
// the two lists have to be kept in step.
class DizeVehicleTask : public AITask {
    TREE_TASK(DizeVehicleTask, AITask)
protected:
    DizeVehicleTask() = default;

    DizeVehicleController& Vehicle() const { return Owner<DizeVehicleController>(); }
    DizeVehicleBrain& Brain() const { return Owner<DizeVehicleBrain>(); }
    Vector3 PointAt(int id) const { return Vehicle().aIComponent->GetPointIdByIndex(id); }
};
TASK_SETTINGS(DizeVehicleTask)

// The pilot

class SetPolitDriveAction final : public DizeVehicleTask {
    TREE_TASK(SetPolitDriveAction, DizeVehicleTask)
    bool isDrive = false;

    // Both calls also switch the walker's activation, not only the seat. UnDrive returns while the
    // climb out still runs in its own routine, for about 1.35 + 0.4 + 1 = 2.75 s, so a tree that
    // needs the pilot on the ground has to wait that long itself.
    void Start() override { isDrive ? Vehicle().Test() : Vehicle().UnDrive(); }
};
TASK_SETTINGS(SetPolitDriveAction, isDrive)

class SetPolitAnimationAction final : public DizeVehicleTask {
    TREE_TASK(SetPolitAnimationAction, DizeVehicleTask)
    AnimaStateId stateId{};
    float duration = 1;

    void Start() override { Vehicle().SetPolitAnimation(stateId); }
    // Only the clock is watched, not the animation: duration has to be chosen to fit the clip.
    TaskStatus Tick() override { return RunFor(duration); }
};
TASK_SETTINGS(SetPolitAnimationAction, stateId, duration)

class DizeVehiclePolitExpressionAct final : public DizeVehicleTask {
    TREE_TASK(DizeVehiclePolitExpressionAct, DizeVehicleTask)
    ExpressionId expressionId{};

    // Without a pilot this changes nothing, because SetPolitExpression checks for one first.
    void Start() override { Vehicle().SetPolitExpression(expressionId); }
};
TASK_SETTINGS(DizeVehiclePolitExpressionAct, expressionId)

class DizeVehicleShowPolitAction final : public DizeVehicleTask {
    TREE_TASK(DizeVehicleShowPolitAction, DizeVehicleTask)
    float duration = 1;

    // The callback travels through ShowPolit to the slide together with the duration, so the task
    // waits for the slide to report and keeps no time of its own.
    void Start() override { Vehicle().ShowPolit(duration, AwaitCall()); }
};
TASK_SETTINGS(DizeVehicleShowPolitAction, duration)

class DizeVehicleHidePolitAction final : public DizeVehicleTask {
    TREE_TASK(DizeVehicleHidePolitAction, DizeVehicleTask)
    void Start() override { Vehicle().HidePolit(); }
};
TASK_SETTINGS(DizeVehicleHidePolitAction)

// Lights

class DizeVehicleLightTask : public DizeVehicleTask {
    TREE_TASK(DizeVehicleLightTask, DizeVehicleTask)
protected:
    DizeVehicleLightTask() = default;

    // Shared by the tasks for single lights, which add no settings themselves. Left unset, it
    // switches the light off.
    bool isEnable = false;
};
TASK_SETTINGS(DizeVehicleLightTask, isEnable)

class DizeVehicleEnablePolitLightAct final : public DizeVehicleLightTask {
    // This light belongs to the pilot and is reached through the controller, which ignores the
    // request unless the walker is being driven. The other lights go through the brain.
    TREE_TASK(DizeVehicleEnablePolitLightAct, DizeVehicleLightTask)
    void Start() override { Vehicle().EnablePolitLight(isEnable); }
};
TASK_SETTINGS(DizeVehicleEnablePolitLightAct)

class DizeVehicleEnableBodyLightAct final : public DizeVehicleLightTask {
    TREE_TASK(DizeVehicleEnableBodyLightAct, DizeVehicleLightTask)
    void Start() override { Brain().EnableBodyLight(isEnable); }
};
TASK_SETTINGS(DizeVehicleEnableBodyLightAct)

class DizeVehicleEnableScanLightAct final : public DizeVehicleLightTask {
    TREE_TASK(DizeVehicleEnableScanLightAct, DizeVehicleLightTask)
    void Start() override {
        Brain().EnableScanLight(isEnable);
        // Sounds only on switching on. The earlier state is not asked for, so enabling a light
        // that is already on posts the sound again.
        if (isEnable) Util::AudioTool::Instance().PostSound(Object(), Util::AiAudioType::dizeLight);
    }
};
TASK_SETTINGS(DizeVehicleEnableScanLightAct)

class EnbaleChairLightAction final : public DizeVehicleLightTask {
    TREE_TASK(EnbaleChairLightAction, DizeVehicleLightTask)
    void Start() override { Brain().EnableChairLight(isEnable); }
};
TASK_SETTINGS(EnbaleChairLightAction)

class DizeVehicleSetLightColorAct final : public DizeVehicleTask {
    TREE_TASK(DizeVehicleSetLightColorAct, DizeVehicleTask)
    AIUtil::AiLight lightColor{};

    void Start() override { Brain().SetLightColor(AIUtil::GetLightColor(lightColor)); }
};
TASK_SETTINGS(DizeVehicleSetLightColorAct, lightColor)

// What it thinks

class DizeVehicleSetAIStateAct final : public DizeVehicleTask {
    TREE_TASK(DizeVehicleSetAIStateAct, DizeVehicleTask)
    AIState aiState{};

    void Start() override { Vehicle().SetAIState(aiState); }
};
TASK_SETTINGS(DizeVehicleSetAIStateAct, aiState)

class DizeVehicleDetectEnemyAct final : public DizeVehicleTask {
    TREE_TASK(DizeVehicleDetectEnemyAct, DizeVehicleTask)
    bool startDetectEnemy = false;

    void Start() override { Brain().DetectEnemy(startDetectEnemy); }
};
TASK_SETTINGS(DizeVehicleDetectEnemyAct, startDetectEnemy)

// Gives it back to the player; the tree ends with it.
class DizeVehicleStopAIAction final : public AITask {
    // Needs neither the controller nor the brain, hence the plain AITask as its base: the message
    // goes out to whoever listens for it.
    TREE_TASK(DizeVehicleStopAIAction, AITask)
    void Start() override { Messages::Send("MSG_DIZE_VEHICLE_AI_STOP"); }
};
TASK_SETTINGS(DizeVehicleStopAIAction)

// Getting about

class DizeVehicleTeleportToAction final : public DizeVehicleTask {
    TREE_TASK(DizeVehicleTeleportToAction, DizeVehicleTask)
    int targetPointId = 0;

    // Puts the walker at the point directly, with the call that SeatHeroAt uses too. There is no
    // travel to wait for, unlike in the move and jump tasks.
    void Start() override { Vehicle().SetInitPos(PointAt(targetPointId)); }
};
TASK_SETTINGS(DizeVehicleTeleportToAction, targetPointId)

class DizeVehicleMoveToAction final : public DizeVehicleTask {
    TREE_TASK(DizeVehicleMoveToAction, DizeVehicleTask)
    int targetPointId = 0;
    float distSqr = 0;

    void Start() override {
        Vehicle().MoveTo(Vector2(PointAt(targetPointId)), distSqr, AwaitSuccess());
        // The walking is bound to the task: if the tree leaves it before the point is reached, the
        // brain must not go on walking.
        AtEnd(Bind<&CharacterPlayerBrain::StopAIMove>(Owner<CharacterPlayerBrain>()));
    }
};
TASK_SETTINGS(DizeVehicleMoveToAction, targetPointId, distSqr)

class DizeVehicleJumpToAct final : public DizeVehicleTask {
    TREE_TASK(DizeVehicleJumpToAct, DizeVehicleTask)
    int aiPointIndex = 0, targetPointId = 0; // both are ids; the first counts unless it is 0
    float duration = 0;

    void Start() override {
        // With aiPointIndex 2 and targetPointId 5 the jump goes to point 2, and with 0 and 5 to
        // point 5. Point 0 can therefore be reached only when both are 0.
        const Vector3 to = PointAt(aiPointIndex != 0 ? aiPointIndex : targetPointId);
        // The curve begins where the walker stands at this moment, so it has to be made at the
        // start of the task and cannot be prepared earlier.
        Vehicle().JumpToPoint(JumpCurve(Object().GetTransform().Position(), to, kEnemyHop), duration,
                              AwaitAnswer());
    }
};
TASK_SETTINGS(DizeVehicleJumpToAct, aiPointIndex, targetPointId, duration)

// Holds the interact action, and after a while up as well.
class DizeVehicleOpenDoorAction : public DizeVehicleTask {
    TREE_TASK(DizeVehicleOpenDoorAction, DizeVehicleTask)
    float startOpenTime = 1.5f, openTime = 2;

    // The one thing in which the cabin door differs; the timing and the held actions are shared.
    virtual Util::AiAudioType Sound() const { return Util::AiAudioType::dizeDoorOpen; }
    void Start() override { Util::AudioTool::Instance().PostSound(Brain().Object(), Sound()); }
    TaskStatus Tick() override {
        // With the defaults, interact is held alone up to 1.5 s, together with up until 3.5 s, and
        // then both are released. DizeVehicleDoor by default wants more than 1.1 s of interact
        // before up counts, and then 0.8 s to open. If it answers at once, it is open at about 1.5
        // + 0.8 = 2.3 s, well before the release.
        const bool isOver = Elapsed() > startOpenTime + openTime;
        // The actions are written on the last tick too, with isOver true, so neither stays pressed
        // once the task has ended.
        Brain().SetInteractAction(!isOver);
        Brain().SetUpAction(!isOver && Elapsed() > startOpenTime);
        return RunningUntil(isOver);
    }
};
TASK_SETTINGS(DizeVehicleOpenDoorAction, startOpenTime, openTime)

class DizeVehicleOpenCabinDoorAct final : public DizeVehicleOpenDoorAction {
    TREE_TASK(DizeVehicleOpenCabinDoorAct, DizeVehicleOpenDoorAction)
    Util::AiAudioType Sound() const override { return Util::AiAudioType::dizeHatchOpen; }
};
TASK_SETTINGS(DizeVehicleOpenCabinDoorAct)

// Its last fight

class DizeVehicleScenarioAction final : public ScenarioTask {
    TREE_TASK(DizeVehicleScenarioAction, ScenarioTask)
    ExpressionId expressionId{}; // trees may name one; the walker has no face

    void Play(const Util::BagData& scene, Callback<void()> atEnd) override {
        // The callback is moved into the brain's call, so the end of the scene is reported from
        // there and not from this task.
        Owner<DizeVehicleBrain>().PlayScenarioAnima(ScenarioType::Animators, scene, std::move(atEnd));
    }
};
TASK_SETTINGS(DizeVehicleScenarioAction, expressionId)

class CounterAttackAction final : public DizeVehicleTask {
    TREE_TASK(CounterAttackAction, DizeVehicleTask)
    int targetId = 3;

    void Start() override {
        const Ref<CharacterController> target = CharacterMgr::Instance().Find(targetId);
        // Looked up at each start and not kept, since characters come and go. When nobody has the
        // id, the task fails at once instead of waiting for an outcome that would not come.
        target ? Brain().CounterAttack(target->Object(), AwaitOutcome()) : Fail();
    }
};
TASK_SETTINGS(CounterAttackAction, targetId)

class DizeVehicleBreakAction final : public DizeVehicleTask {
    TREE_TASK(DizeVehicleBreakAction, DizeVehicleTask)
    void Start() override { Vehicle().Break(); }
};
TASK_SETTINGS(DizeVehicleBreakAction)

class DizeVehicleShowExplodeEffectAct final : public DizeVehicleTask {
    TREE_TASK(DizeVehicleShowExplodeEffectAct, DizeVehicleTask)
    bool isShow = false;

    // A task left unset passes false, and so hides the effects.
    void Start() override { Vehicle().ShowExplodedEffects(isShow); }
};
TASK_SETTINGS(DizeVehicleShowExplodeEffectAct, isShow)

} // namespace game
