// The tasks of the human's trees.

#include "game/ai/LocationPointManager.h"
#include "game/ai/tasks/AITask.h"
#include "game/characters/human/HumanPlayerBrain.h"
#include "game/characters/human/HumanPlayerController.h"
#include "game/characters/model/AnimaStateId.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/frame/audio/AudioTool.h"

namespace game {

class HumanPlayerFaceToAction final : public AITask {
    TREE_TASK(HumanPlayerFaceToAction, AITask)
    bool isFaceLeft = false;

    void Start() override { Owner<HumanPlayerController>().Face(!isFaceLeft); }
};
TASK_SETTINGS(HumanPlayerFaceToAction, isFaceLeft)

class HumanPlayerMoveToAction final : public AITask {
    TREE_TASK(HumanPlayerMoveToAction, AITask)
    int targetPointId = 0;
    // Squared: 0.5 lets him stop about 0.71 units from the point.
    float distSqr = 0.5f;

    void Start() override {
        auto& brain = Owner<HumanPlayerBrain>();
        // The walk takes many steps; the task waits for the callback that AwaitSuccess makes.
        brain.MoveTo(Vector2(LocationPointManager::Instance().FindPosById(targetPointId)), distSqr,
                     AwaitSuccess());
        // Else a tree that breaks the task off would leave him walking.
        AtEnd(Bind<&CharacterPlayerBrain::StopAIMove>(brain));
    }
};
TASK_SETTINGS(HumanPlayerMoveToAction, targetPointId, distSqr)

class HumanPlayerScenarioAction final : public AITask {
    TREE_TASK(HumanPlayerScenarioAction, AITask)
    AnimaStateId animaStateId{};
    float animationTime = 0;
    std::string soundEvent;
    bool toIdleOnEnd = false;

    void Start() override {
        auto& human = Owner<HumanPlayerController>();
        human.m_StateManager->SwitchState(StateType::Scenario);
        // Takes away the speed he came with, or he could slide on while the animation plays.
        human.SetVelocityX(0, false);
        human.Show(animaStateId);
        if (!soundEvent.empty()) Util::AudioTool::Instance().PostEventByName(Object(), soundEvent);
    }
    TaskStatus Tick() override {
        // Only the time counts; the animation isn't asked whether it has finished. A time of 0
        // ends the task at its first tick.
        if (Elapsed() < animationTime) return TaskStatus::Running;
        // Without toIdleOnEnd he is left in Scenario, and something later must bring him out.
        if (toIdleOnEnd) Owner<StateManager>().SwitchState(StateType::Idle);
        return TaskStatus::Success;
    }
};
TASK_SETTINGS(HumanPlayerScenarioAction, animaStateId, animationTime, soundEvent, toIdleOnEnd)

class HumanPlayerSitAction final : public AITask {
    TREE_TASK(HumanPlayerSitAction, AITask)

    void Start() override { Owner<HumanPlayerController>().Sit(); }
};
TASK_SETTINGS(HumanPlayerSitAction)

} // namespace game
