// What the trees of enemies branch on.
#include <algorithm>

#include "engine/run/Clock.h"
#include "engine/script/Var.h"
#include "game/ai/AIBlackBoard.h"
#include "game/ai/tasks/EnemyTask.h"
#include "game/characters/hero/Robot.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/skills/SkillManager.h"
#include "game/skills/attacks/HookSkill.h"

namespace game {

// What the enemy thinks

class CompareAIActCond final : public AICondition {
    TREE_TASK(CompareAIActCond, AICondition)
    int compareActionStateId = 0;

    bool Holds() override { return Owner<AIComponent>().ActionStateId == compareActionStateId; }
};
TASK_SETTINGS(CompareAIActCond, compareActionStateId)

class CompareAIStateCond final : public AICondition {
    TREE_TASK(CompareAIStateCond, AICondition)
    AIState aiState{};

    bool Holds() override { return Owner<CharacterAIController>().GetAIState() == aiState; }
};
TASK_SETTINGS(CompareAIStateCond, aiState)

class IsAiAlerted final : public AICondition {
    TREE_TASK(IsAiAlerted, AICondition)
    bool Holds() override { return Owner<AIComponent>().GetAlertedStatus(); }
};
TASK_SETTINGS(IsAiAlerted)

class IsAiAlertedByBox final : public AICondition {
    TREE_TASK(IsAiAlertedByBox, AICondition)
    bool Holds() override { return Owner<AIComponent>().BoxAlerted; }
};
TASK_SETTINGS(IsAiAlertedByBox)

class IsPlayerSpotted final : public AICondition {
    TREE_TASK(IsPlayerSpotted, AICondition)
    bool Holds() override { return Owner<AIComponent>().GetPlayerSpottedStatus(); }
};
TASK_SETTINGS(IsPlayerSpotted)

class CanLaunchHookCond final : public AICondition {
    TREE_TASK(CanLaunchHookCond, AICondition)
    bool Holds() override {
        // A character without the hook gives null here, and the condition is simply false. The
        // hook tasks dereference the same lookup, so this is the question to put before them.
        const auto hook = Owner<SkillManager>().FinAbility<HookSkill>(SkillType::Hook);
        return hook && hook->CanLuanchHook();
    }
};
TASK_SETTINGS(CanLaunchHookCond)

// One of the variables is true; without AnyTrue, one is false.
class BoolAnyCompare final : public AICondition {
    TREE_TASK(BoolAnyCompare, AICondition)
    std::vector<Shared<bool>> boolens;
    bool AnyTrue = false;

    bool Holds() override {
        // With AnyTrue unset, the values true and false make it hold because of the second one. An
        // empty list never holds, whichever way AnyTrue is set.
        return std::ranges::any_of(boolens, [this](const Shared<bool>& one) { return one.Get() == AnyTrue; });
    }
};
TASK_SETTINGS(BoolAnyCompare, boolens, AnyTrue)

// Where the robot is

// From the task's enemy to him, while he is inside a rectangle around it.
static std::optional<Vector2> WayToHeroWithin(const TreeTask& task, Vector2 rangeSqr) {
    const Ref<ZephrinCharacterController> hero = Robot();
    // Without a robot there is no way to him, so the range conditions built on this are false, and
    // CheckPlayerInXyAction fails.
    if (!hero) return {};
    const Vector2 way(hero->Position() - task.Object().GetTransform().Position());
    // Both sides are squared, so left and right or up and down count alike, and the edges belong
    // to the range. With limits of 25 and 4, a way of -5 and 2 is inside, and one of -5 and 2.1 is
    // not.
    return way.x * way.x <= rangeSqr.x && way.y * way.y <= rangeSqr.y ? std::optional(way) : std::nullopt;
}

static const ZephAIConfig& ConfigOf(const TreeTask& task) {
    return *OwnerOf<CharacterAIController>(task).aiConfig;
}

class IsPlayerHiddenCond final : public AICondition {
    TREE_TASK(IsPlayerHiddenCond, AICondition)
    bool Holds() override { return AIBlackBoard::IsPlayerHidden; }
};
TASK_SETTINGS(IsPlayerHiddenCond)

class PlayerInScanZone final : public AICondition {
    TREE_TASK(PlayerInScanZone, AICondition)
    bool Holds() override {
        const Ref<ZephrinCharacterController> hero = Robot();
        // The robot is tested first, since his object is needed for the question.
        return hero && Owner<CharacterAIController>().IsInScanZone(hero->Object());
    }
};
TASK_SETTINGS(PlayerInScanZone)

// Hiding helps him until he is spotted.
class PlayerInRangeXy : public AICondition {
    // Derived conditions replace only RangeSqr, and the rule about hiding stays the same for all
    // of them.
    TREE_TASK(PlayerInRangeXy, AICondition)
protected:
    float xRangeSqr = 0, yRangeSqr = 0;

    virtual Vector2 RangeSqr() const { return {xRangeSqr, yRangeSqr}; }
    bool Holds() override {
        // What is tested is whether there is a way, not its length: a robot exactly at the enemy's
        // position is in range too.
        return WayToHeroWithin(*this, RangeSqr()) &&
               (!AIBlackBoard::IsPlayerHidden || Owner<AIComponent>().GetPlayerSpottedStatus());
    }
};
TASK_SETTINGS(PlayerInRangeXy, xRangeSqr, yRangeSqr)

class PlayerInCloseRangeX final : public PlayerInRangeXy {
    // Only the width comes from the enemy's configuration; the height is still the tree's own
    // setting.
    TREE_TASK(PlayerInCloseRangeX, PlayerInRangeXy)
    Vector2 RangeSqr() const override { return {ConfigOf(*this).xRangeSqrClose, yRangeSqr}; }
};
TASK_SETTINGS(PlayerInCloseRangeX)

class PlayerInCloseRangeXy final : public PlayerInRangeXy {
    TREE_TASK(PlayerInCloseRangeXy, PlayerInRangeXy)
    Vector2 RangeSqr() const override {
        return {ConfigOf(*this).xRangeSqrClose, ConfigOf(*this).yRangeSqrClose};
    }
};
TASK_SETTINGS(PlayerInCloseRangeXy)

class PlayerInScanRangeXy final : public PlayerInRangeXy {
    TREE_TASK(PlayerInScanRangeXy, PlayerInRangeXy)
    Vector2 RangeSqr() const override {
        return {ConfigOf(*this).xRangeSqrScan, ConfigOf(*this).yRangeSqrScan};
    }
};
TASK_SETTINGS(PlayerInScanRangeXy)

class PlayerInShootRangeXy final : public PlayerInRangeXy {
    TREE_TASK(PlayerInShootRangeXy, PlayerInRangeXy)
    Vector2 RangeSqr() const override {
        return {ConfigOf(*this).xRangeSqrShoot, ConfigOf(*this).yRangeSqrShoot};
    }
};
TASK_SETTINGS(PlayerInShootRangeXy)

// Hiding helps him until it is alerted.
class IsPlayeInFront : public AICondition {
    TREE_TASK(IsPlayeInFront, AICondition)
    float xRangeSqr = 0, yRangeSqr = 0;

    // Says which side to look at for a given facing. IsPlayeBehind turns the answer round and
    // shares everything else.
    virtual bool AsksForRight(bool facesRight) const { return facesRight; }
    bool Holds() override {
        const AIComponent& ai = Owner<AIComponent>();
        // A hidden robot counts if the enemy has spotted him or is alerted. PlayerInRangeXy is
        // stricter and doesn't accept the alert alone.
        const bool isAware =
            !AIBlackBoard::IsPlayerHidden || ai.GetPlayerSpottedStatus() || ai.GetAlertedStatus();
        const std::optional<Vector2> way = WayToHeroWithin(*this, {xRangeSqr, yRangeSqr});
        if (!way || !isAware) return false;
        // With the enemy facing right and the robot 3 to the left, x is -3: not in front, but
        // behind. At exactly 0 he is neither, so a tree needs a branch for the case where both
        // conditions are false.
        return AsksForRight(Owner<CharacterMotor2D>().IsFacingRight()) ? way->x > 0 : way->x < 0;
    }
};
TASK_SETTINGS(IsPlayeInFront, xRangeSqr, yRangeSqr)

class IsPlayeBehind final : public IsPlayeInFront {
    TREE_TASK(IsPlayeBehind, IsPlayeInFront)
    bool AsksForRight(bool facesRight) const override { return !facesRight; }
};
TASK_SETTINGS(IsPlayeBehind)

// Fails when he is out of range, and succeeds when he has been in it for checkTime, over all its runs.
class CheckPlayerInXyAction : public EnemyTask {
    TREE_TASK(CheckPlayerInXyAction, EnemyTask)
protected:
    float xRangeSqr = 0, yRangeSqr = 0, checkTime = 0;

private:
    // Start doesn't reset this, and leaving the range doesn't either. With a checkTime of 2, a run
    // that gathered 1.5 s before it failed leaves 0.5 s for the next. Once the time is full, later
    // runs succeed in their first frame in range.
    float _inRangeTime = 0;

    TaskStatus Tick() override {
        // Tested before the time is added, so a frame out of range adds nothing.
        if (!WayToHeroWithin(*this, {xRangeSqr, yRangeSqr})) return TaskStatus::Failure;
        return RunningUntil((_inRangeTime += Clock::FrameTime()) >= checkTime);
    }
};
TASK_SETTINGS(CheckPlayerInXyAction, xRangeSqr, yRangeSqr, checkTime)

class CloseCheckPlayerInXyAction final : public CheckPlayerInXyAction {
    // Start runs before the first Tick, so the configured values are in place when the range is
    // first tested. They overwrite whatever a tree has set in these three inherited fields.
    TREE_TASK(CloseCheckPlayerInXyAction, CheckPlayerInXyAction)
    void Start() override {
        xRangeSqr = Config().xRangeSqrClose;
        yRangeSqr = Config().yRangeSqrClose;
        checkTime = Config().checkTime;
    }
};
TASK_SETTINGS(CloseCheckPlayerInXyAction)

} // namespace game
