// Tasks that set how the robot looks, what state he is in and what he may do.
#include "engine/message/Messages.h"
#include "game/ai/ZephAIBrain.h"
#include "game/ai/player/PlayerTask.h"
#include "game/characters/hero/Robot.h"
#include "game/characters/hero/ZephEffectsController.h"
#include "game/characters/model/AnimaStateId.h"
#include "game/characters/model/ModelController.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/foundation/text/ValueTables.h"
#include "game/frame/audio/AudioTool.h"
#include "game/interactives/items/PlayerBirthCabin.h"

namespace game {

// Looks

class PlayerFaceToAction final : public PlayerTask {
    TREE_TASK(PlayerFaceToAction, PlayerTask)
    bool isLeft = false;

    // LookAt is told whether to face right, hence the negation.
    void Start() override { Brain().LookAt(!isLeft); }
};
TASK_SETTINGS(PlayerFaceToAction, isLeft)

class PlayerExpressionAction final : public PlayerTask {
    TREE_TASK(PlayerExpressionAction, PlayerTask)
    ExpressionId expressionId{};
    float expressionTime = 1;
    bool toIdleOnEnd = false;

    void Start() override { SetExpression(expressionId); }
    TaskStatus Tick() override {
        // With an expressionTime of 0 the first tick already ends the task. Without toIdleOnEnd
        // the face stays as Start set it.
        if (Elapsed() < expressionTime) return TaskStatus::Running;
        if (toIdleOnEnd) SetExpression(ExpressionId::Idle);
        return TaskStatus::Success;
    }
};
TASK_SETTINGS(PlayerExpressionAction, expressionId, expressionTime, toIdleOnEnd)

// Plays an animation for a time.
class PlayerScenarioAction final : public PlayerTask {
    TREE_TASK(PlayerScenarioAction, PlayerTask)
    AnimaStateId animaStateId{};
    ExpressionId expressionId{};
    bool isForce = false;
    float animationTime = 0;
    std::string soundEvent;
    bool toIdleOnEnd = false, toCrawlIdleOnEnd = false, lockSkillOnEnd = false;

    void Start() override {
        // The values go without names, so their order tells them apart: of the bools, isForce is
        // first and lockSkillOnEnd last.
        const Util::BagData scene{{isForce, toIdleOnEnd, toCrawlIdleOnEnd, lockSkillOnEnd},
                                  {int(animaStateId)},
                                  {animationTime},
                                  {}};
        // The time goes to the brain here, unlike in PlayerExpressionAction, and the brain's
        // callback ends the task. AwaitCall is evaluated before PlayScenarioAnima runs, so even a
        // callback that comes at once has something to report to. The face goes back to idle only
        // if the body does, standing or crawling; else this task leaves it alone.
        Brain().PlayScenarioAnima(ScenarioType::Animators, scene, expressionId,
                                  ThisRun([this, report = AwaitCall()] {
                                      report();
                                      if (toIdleOnEnd || toCrawlIdleOnEnd) SetExpression(ExpressionId::Idle);
                                  }));
        if (!soundEvent.empty()) Util::AudioTool::Instance().PostEventByName(Object(), soundEvent);
    }
};
TASK_SETTINGS(PlayerScenarioAction, animaStateId, expressionId, isForce, animationTime, soundEvent,
              toIdleOnEnd, toCrawlIdleOnEnd, lockSkillOnEnd)

class PlayerBubbleEffectAction final : public HeroTask {
    TREE_TASK(PlayerBubbleEffectAction, HeroTask)
    bool isPlay = false;

    TaskStatus Act(ZephrinCharacterController& hero) override {
        hero.m_ModelController->ModelEffects->PlayBubbleEffect(isPlay);
        return TaskStatus::Success;
    }
};
TASK_SETTINGS(PlayerBubbleEffectAction, isPlay)

class PlayerSetVisibleAction final : public HeroTask {
    TREE_TASK(PlayerSetVisibleAction, HeroTask)
    bool isVisible = false;

    TaskStatus Act(ZephrinCharacterController& hero) override {
        // Nothing is undone when the task ends: he stays hidden until something shows him again.
        hero.m_ModelController->Object().SetActive(isVisible);
        return TaskStatus::Success;
    }
};
TASK_SETTINGS(PlayerSetVisibleAction, isVisible)

// States

class PlayerFallAction final : public HeroTask {
    TREE_TASK(PlayerFallAction, HeroTask)
    TaskStatus Act(ZephrinCharacterController& hero) override {
        // The task serves enemies' trees too: where its object lies below an enemy's brain, that
        // enemy throws him, and where there is none he falls by himself. It succeeds at once and
        // doesn't wait until he lies.
        const auto enemy = Object().GetOnParent<ZephAIBrain>();
        enemy ? enemy->ThrowDown(hero) : hero.FallDown();
        return TaskStatus::Success;
    }
};
TASK_SETTINGS(PlayerFallAction)

class PlayerSwitchParalysisCrawlAct final : public PlayerTask {
    TREE_TASK(PlayerSwitchParalysisCrawlAct, PlayerTask)
    void Start() override { Hero().m_StateManager->SwitchState(StateType::ParalysisCrawl); }
};
TASK_SETTINGS(PlayerSwitchParalysisCrawlAct)

class PlayerPutInBirthCabinAction final : public AITask {
    TREE_TASK(PlayerPutInBirthCabinAction, AITask)
    float activeTime = 2;

    void Start() override {
        // Without a cabin nothing happens, and Start reports no failure.
        if (const auto pod = PlayerBirthCabin::GetPlayerBirthCabinInstance()) pod->PutPlayerIn(activeTime);
    }
};
TASK_SETTINGS(PlayerPutInBirthCabinAction, activeTime)

// What he may do

// Takes both arms' modules, or gives them.
class PlayerLockSkillAction final : public AITask {
    TREE_TASK(PlayerLockSkillAction, AITask)
    bool isLock = true;

    void Start() override {
        // isLock true hands false to SetZephCom, which takes the module. This is apart from
        // Locked::Skill: StopAI lifts only that lock and doesn't call SetZephCom.
        for (const SkillType arm : {SkillType::Magnetic, SkillType::Exchange})
            Player()->SetZephCom(arm, !isLock);
    }
};
TASK_SETTINGS(PlayerLockSkillAction, isLock)

// Gives him back to the player; the tree ends with it.
class PlayerStopAiAction final : public AITask {
    TREE_TASK(PlayerStopAiAction, AITask)
    bool keepCurState = false, lockSkill = false;

    // Reaches PlayerAIBase::StopAI, so the flags go in the order of its parameters; both are
    // bools, and a swap would compile unnoticed. With both left false he goes to Idle with his
    // skills unlocked.
    void Start() override { Messages::Send("MSG_Player_AI_DEACTIVATE", keepCurState, lockSkill); }
};
TASK_SETTINGS(PlayerStopAiAction, keepCurState, lockSkill)

} // namespace game
