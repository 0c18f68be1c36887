// The tasks of the ball's trees. None fails: one whose target is missing succeeds at once.
#include "game/ai/enemies/BallAIBrain.h"
#include "game/ai/enemies/BallAIController.h"
#include "game/ai/tasks/EnemyTask.h"
#include "game/characters/model/AnimaStateId.h"
#include "game/interactives/items/DestructableObj.h"
#include "game/levels/flow/LevelManager.h"

namespace game {

// Both components are looked up on the parent of the tree's object at each call, so a ball task
// keeps no reference to them between frames.
class BallTask : public EnemyTask {
    TREE_TASK(BallTask, EnemyTask)
protected:
    BallTask() = default;

    BallAIController& Ball() const { return Owner<BallAIController>(); }
    BallAIBrain& Brain() const { return Owner<BallAIBrain>(); }

    // Gives the object that carries the component, so that things and characters can be passed to
    // the ball as the same type. An unknown id gives null, which the callers test before they give
    // a command.
    static Ref<SceneObject> FindDestructable(int id) {
        const Ref<DestructableObj> thing = LevelManager::Instance().GetDestructableObj(id);
        return thing ? &thing->Object() : nullptr;
    }
};
TASK_SETTINGS(BallTask)

// Looks

class BallAISetLightColorAction final : public BallTask {
    TREE_TASK(BallAISetLightColorAction, BallTask)
    AIUtil::AiLight lightColor{};

    void Start() override { Brain().SetLightColor(lightColor); }
};
TASK_SETTINGS(BallAISetLightColorAction, lightColor)

class BallAiEnableScanLightAction final : public BallTask {
    TREE_TASK(BallAiEnableScanLightAction, BallTask)
    bool isEnbale = false;

    void Start() override { Ball().EnableScanLight(isEnbale); }
};
TASK_SETTINGS(BallAiEnableScanLightAction, isEnbale)

class BallAiFaceToAction final : public BallTask {
    TREE_TASK(BallAiFaceToAction, BallTask)
    bool isFaceToRight = false;

    void Start() override { isFaceToRight ? Ball().FaceRight() : Ball().FaceLeft(); }
};
TASK_SETTINGS(BallAiFaceToAction, isFaceToRight)

class BallAiAppearAction final : public BallTask {
    TREE_TASK(BallAiAppearAction, BallTask)
    bool IsImmediately = false;

    // AwaitCall sets the status to Running while the arguments are built, before Appear itself
    // runs. A callback made at once inside Appear therefore still counts, and the task succeeds in
    // the same frame.
    void Start() override { Ball().Appear(IsImmediately, AwaitCall()); }
};
TASK_SETTINGS(BallAiAppearAction, IsImmediately)

class BallAiDisappearAction final : public BallTask {
    TREE_TASK(BallAiDisappearAction, BallTask)
    bool IsImmediately = false;

    void Start() override { Ball().Disappear(IsImmediately, AwaitCall()); }
};
TASK_SETTINGS(BallAiDisappearAction, IsImmediately)

class BallAiPlayAnimationAction final : public BallTask {
    TREE_TASK(BallAiPlayAnimationAction, BallTask)
    AnimaStateId stateId{};
    float duration = 0;

    void Start() override { Ball().PlayAnimation(stateId); }
    // The time must be exceeded, not just reached. With a duration of 0 the task ends in the first
    // frame that took any time. Nothing is undone at the end, so the task itself doesn't stop the
    // animation.
    TaskStatus Tick() override { return RunningUntil(Elapsed() > duration); }
};
TASK_SETTINGS(BallAiPlayAnimationAction, stateId, duration)

// The eye goes on following its target, until a task without isGaze.

class BallGazeTask : public BallTask {
    // Start is final here, and a derived task only says whom to look at. Target is asked for at
    // the start of a run and only when isGaze is set.
    TREE_TASK(BallGazeTask, BallTask)
protected:
    BallGazeTask() = default;
    virtual Ref<SceneObject> Target() const = 0;

private:
    bool isGaze = false;
    float toGazeTime = 1;

    void Start() final {
        // Clearing the flag needs neither a target nor a wait, so this branch succeeds at once.
        if (!isGaze)
            Ball().eyeIsGaze = false;
        else if (const Ref<SceneObject> target = Target())
            Ball().GazeAt(true, target, toGazeTime, AwaitCall());
    }
};
TASK_SETTINGS(BallGazeTask, isGaze, toGazeTime)

class BallAiGazeAtPlayerAction final : public BallGazeTask {
    TREE_TASK(BallAiGazeAtPlayerAction, BallGazeTask)
    Ref<SceneObject> Target() const override { return FindCharacter(); }
};
TASK_SETTINGS(BallAiGazeAtPlayerAction)

class BallAiGazeAtCharacterAction final : public BallGazeTask {
    TREE_TASK(BallAiGazeAtCharacterAction, BallGazeTask)
    int targetId = 0;

    Ref<SceneObject> Target() const override { return FindCharacter(targetId); }
};
TASK_SETTINGS(BallAiGazeAtCharacterAction, targetId)

class BallAiGazeAtSceneObjectAction final : public BallGazeTask {
    TREE_TASK(BallAiGazeAtSceneObjectAction, BallGazeTask)
    int gameObjId = 0;

    Ref<SceneObject> Target() const override { return FindDestructable(gameObjId); }
};
TASK_SETTINGS(BallAiGazeAtSceneObjectAction, gameObjId)

// The arms

class BallAiActiveArmAction final : public BallTask {
    TREE_TASK(BallAiActiveArmAction, BallTask)
    void Start() override { Brain().ActiveArm(); }
    // ActiveArm takes no callback, so the tree is held for a fixed 1.2 s instead, about 36 frames
    // at 30 frames a second.
    TaskStatus Tick() override { return RunFor(1.2f); }
};
TASK_SETTINGS(BallAiActiveArmAction)

class BallAiCatchPlayerAction final : public BallTask {
    // Waits for the brain to call back, so the next task starts after the catch;
    // BallAiDropPlayerAction gives its command and succeeds at once.
    TREE_TASK(BallAiCatchPlayerAction, BallTask)
    void Start() override { Brain().CatchPlayer(AwaitCall()); }
};
TASK_SETTINGS(BallAiCatchPlayerAction)

class BallAiDropPlayerAction final : public BallTask {
    TREE_TASK(BallAiDropPlayerAction, BallTask)
    void Start() override { Brain().DropPlayer(); }
};
TASK_SETTINGS(BallAiDropPlayerAction)

// The skills

class ElectricAttackTask : public BallTask {
    // Holds the settings and the command for both kinds of target. They are private, so the id is
    // handed to Target as an argument, and the derived tasks list no settings of their own.
    TREE_TASK(ElectricAttackTask, BallTask)
protected:
    ElectricAttackTask() = default;
    virtual Ref<SceneObject> Target(int id) const = 0;

private:
    int targetId = 0;
    bool isScenarioAttack = true, IsImmediately = false, isRed = false;
    float attackTime = 5;
    Vector3 inAttackOffset, outAttackOffset;

    void Start() final {
        // Without a target no callback is taken, and the status stays at Success.
        if (const Ref<SceneObject> target = Target(targetId))
            Ball().ElectricAttack(target, inAttackOffset, outAttackOffset, attackTime, isScenarioAttack,
                                  IsImmediately, isRed, AwaitCall());
    }
};
TASK_SETTINGS(ElectricAttackTask, targetId, isScenarioAttack, attackTime, inAttackOffset, outAttackOffset,
              IsImmediately, isRed)

class ElectricAttackCharacterAct final : public ElectricAttackTask {
    TREE_TASK(ElectricAttackCharacterAct, ElectricAttackTask)
    Ref<SceneObject> Target(int id) const override { return FindCharacter(id); }
};
TASK_SETTINGS(ElectricAttackCharacterAct)

class ElectricAttackObjectAct final : public ElectricAttackTask {
    TREE_TASK(ElectricAttackObjectAct, ElectricAttackTask)
    Ref<SceneObject> Target(int id) const override { return FindDestructable(id); }
};
TASK_SETTINGS(ElectricAttackObjectAct)

class SelfDestructAction final : public BallTask {
    TREE_TASK(SelfDestructAction, BallTask)
    void Start() override { Ball().SelfDestruct(AwaitCall()); }
};
TASK_SETTINGS(SelfDestructAction)

} // namespace game
