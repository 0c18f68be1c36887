// Tasks that attack. Each succeeds when its skill has hit; the attack goes on when the tree leaves the task.
#include "game/ai/tasks/EnemyTask.h"
#include "game/characters/hero/Robot.h"
#include "game/interactives/items/DestructableObj.h"
#include "game/levels/flow/LevelManager.h"
#include "game/skills/SkillManager.h"
#include "game/skills/attacks/HookSkill.h"

namespace game {

// At the robot

class ShootStingerAction final : public EnemyTask {
    // AwaitOutcome keeps the task running until the controller calls back; false makes it fail, so
    // the tree can branch on a miss.
    TREE_TASK(ShootStingerAction, EnemyTask)
    void Start() override { Enemy().ShootStinger(FindCharacter(), AwaitOutcome()); }
};
TASK_SETTINGS(ShootStingerAction)

class UltrasonicWeaponAction final : public EnemyTask {
    // The false leaves out a target who is down; DizeUltraSonicAttackAct passes true to include
    // him.
    TREE_TASK(UltrasonicWeaponAction, EnemyTask)
    void Start() override { Enemy().UseUltrasonicWeapon(FindCharacter(), false, AwaitOutcome()); }
};
TASK_SETTINGS(UltrasonicWeaponAction)

class CloseAttackAction final : public EnemyTask {
    TREE_TASK(CloseAttackAction, EnemyTask)
    void Start() override { Enemy().CloseAttack(Robot(), AwaitOutcome()); }
};
TASK_SETTINGS(CloseAttackAction)

class PunctureAttackAction final : public EnemyTask {
    TREE_TASK(PunctureAttackAction, EnemyTask)
    void Start() override { Enemy().PunctureAttack(Robot(), AwaitOutcome()); }
};
TASK_SETTINGS(PunctureAttackAction)

class DetectEnemyAction final : public EnemyTask {
    TREE_TASK(DetectEnemyAction, EnemyTask)
    bool isStart = false;

    // No callback is taken here, so the status stays Success and the task ends in the frame of its
    // start. The switch keeps its value after that.
    void Start() override { Enemy().SetDetectEnemyStart(isStart); }
};
TASK_SETTINGS(DetectEnemyAction, isStart)

// At anybody, or anything

class DizeShootPlayerEnemyAct final : public EnemyTask {
    TREE_TASK(DizeShootPlayerEnemyAct, EnemyTask)
    int targetId = 0;

    void Start() override { Enemy().ShootStinger(FindCharacter(targetId), AwaitOutcome()); }
};
TASK_SETTINGS(DizeShootPlayerEnemyAct, targetId)

// Also at one who is down.
class DizeUltraSonicAttackAct final : public EnemyTask {
    TREE_TASK(DizeUltraSonicAttackAct, EnemyTask)
    int targetId = 0;

    void Start() override { Enemy().UseUltrasonicWeapon(FindCharacter(targetId), true, AwaitOutcome()); }
};
TASK_SETTINGS(DizeUltraSonicAttackAct, targetId)

class DestructObjectAction final : public AITask {
    TREE_TASK(DestructObjectAction, AITask)
    int targetObjectId = 0;

    void Start() override {
        // An id without an object is passed over, and the task still succeeds, so the tree can't
        // tell the two cases apart.
        if (const auto object = LevelManager::Instance().GetDestructableObj(targetObjectId))
            object->Destruct();
    }
};
TASK_SETTINGS(DestructObjectAction, targetObjectId)

// The hook

static HookSkill& HookOf(const TreeTask& task) {
    // The character must have the hook skill, because the result is dereferenced here.
    // CanLaunchHookCond tests for it first and is the condition to ask where a character may lack
    // it.
    return *OwnerOf<SkillManager>(task).FinAbility<HookSkill>(SkillType::Hook);
}

// Succeeds when the skill calls back. AwaitCall carries no result, so the hook can't report a
// failure through it.
class ActivateHookAction final : public AITask {
    TREE_TASK(ActivateHookAction, AITask)
    float activeSpeed = 4;

    void Start() override { HookOf(*this).ActiveHook(AwaitCall(), activeSpeed); }
};
TASK_SETTINGS(ActivateHookAction, activeSpeed)

class InactivateHookAction final : public AITask {
    TREE_TASK(InactivateHookAction, AITask)
    float speed = 4;

    void Start() override { HookOf(*this).InActiveHook(AwaitCall(), speed); }
};
TASK_SETTINGS(InactivateHookAction, speed)

class LaunchHookAction final : public EnemyTask {
    // Differs from ScenarioHookAction only in the flag: true here, false there to spare the
    // victim. Either one fails when the outcome is false.
    TREE_TASK(LaunchHookAction, EnemyTask)
    void Start() override { Enemy().LaunchHook(FindCharacter(), true, AwaitOutcome()); }
};
TASK_SETTINGS(LaunchHookAction)

// He stays alive, and on the hook.
class ScenarioHookAction final : public EnemyTask {
    TREE_TASK(ScenarioHookAction, EnemyTask)
    void Start() override { Enemy().LaunchHook(FindCharacter(), false, AwaitOutcome()); }
};
TASK_SETTINGS(ScenarioHookAction)

} // namespace game
