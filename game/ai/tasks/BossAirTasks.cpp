// Tasks that choose how the air boss looks and sounds.
#include "engine/picture/SortingGroup.h"
#include "game/ai/tasks/EnemyTask.h"
#include "game/characters/model/ModelController.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/states/hero/ZephSuspensionStates.h"

namespace game {

// It counts from the next start of a hover.
class BossAirSetFlyAniamtionAction final : public AITask {
    // The choice is written into the state objects themselves, so it outlasts the task and holds
    // until another such task changes it.
    TREE_TASK(BossAirSetFlyAniamtionAction, AITask)
    bool useIdleFlyAnimation = false;

    void Start() override {
        const StateManager& states = Owner<StateManager>();
        // A character may have one of these states, both or neither. Has is asked first because
        // the result of FinState is dereferenced.
        for (const StateType type : {StateType::Suspension, StateType::SuspensionFly})
            if (states.Has(type))
                states.FinState<ZephHoverState>(type)->useIdleFlyAnimation = useIdleFlyAnimation;
    }
};
TASK_SETTINGS(BossAirSetFlyAniamtionAction, useIdleFlyAnimation)

class BossAirSetStoringLayerAction final : public EnemyTask {
    TREE_TASK(BossAirSetStoringLayerAction, EnemyTask)
    std::string sortingLayer = "Default";
    int sortingOrder = 0;

    void Start() override {
        // The group sits on the model, not on the character's own object. Layer and order are both
        // set each time, so an order left at its default goes back to 0.
        SortingGroup& group = *Enemy().m_ModelController->Get<SortingGroup>();
        group.SetSortingLayer(SortingLayers::Number(sortingLayer));
        group.SetSortingOrder(sortingOrder);
    }
};
TASK_SETTINGS(BossAirSetStoringLayerAction, sortingLayer, sortingOrder)

class BossAirSuspensionSoundAct final : public AITask {
    TREE_TASK(BossAirSuspensionSoundAct, AITask)
    bool isPlay = false;

    void Start() override {
        const StateManager& states = Owner<StateManager>();
        // Only the flying state is asked to play or stop the sound. A character without it is left
        // alone, and the task succeeds.
        if (states.Has(StateType::SuspensionFly))
            states.FinState<ZephSuspensionFlyState>(StateType::SuspensionFly)->PlaySound(isPlay);
    }
};
TASK_SETTINGS(BossAirSuspensionSoundAct, isPlay)

} // namespace game
