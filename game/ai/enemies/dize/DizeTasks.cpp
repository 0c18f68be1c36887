// Tasks for the Dize's lights, its pilot and its grip.
#include "game/ai/AIUtil.h"
#include "game/ai/enemies/dize/DizeAIBrain.h"
#include "game/ai/tasks/EnemyTask.h"
#include "game/characters/model/AnimaStateId.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/frame/audio/AudioTool.h"
#include "game/states/dize/DizeCarryStates.h"

namespace game {

// Lights

class DizeEnableBodyLightAct final : public AITask {
    TREE_TASK(DizeEnableBodyLightAct, AITask)
    bool isEnable = false;

    // Body, pilot and scan lights are separate switches. To darken the Dize altogether, a tree
    // needs this task and the two after it, each with isEnable false.
    void Start() override { Owner<DizeAIBrain>().EnableLight(isEnable); }
};
TASK_SETTINGS(DizeEnableBodyLightAct, isEnable)

class DizeEnablePolitLightAct final : public AITask {
    TREE_TASK(DizeEnablePolitLightAct, AITask)
    bool isEnable = false;

    void Start() override { Owner<DizeAIBrain>().EnablePolitLight(isEnable); }
};
TASK_SETTINGS(DizeEnablePolitLightAct, isEnable)

class DizeEnableScanLightAct final : public AITask {
    TREE_TASK(DizeEnableScanLightAct, AITask)
    bool isEnable = false;

    void Start() override { Owner<DizeAIBrain>().EnableScanLight(isEnable); }
};
TASK_SETTINGS(DizeEnableScanLightAct, isEnable)

class DizeSetBodyLightColorAct final : public EnemyTask {
    TREE_TASK(DizeSetBodyLightColorAct, EnemyTask)
    AIUtil::AiLight light{};

    void Start() override {
        using enum AIUtil::AiLight;
        // Alerted sounds each time the task starts. Spotted sounds only while
        // GetPlayerSpottedStatus is still false, so a repeat stays silent once that status is
        // true. Other values change the colour without a sound.
        if (light == Alerted || (light == Spotted && !AI().GetPlayerSpottedStatus()))
            Util::AudioTool::Instance().PostSound(Object(), Util::AiAudioType::dizeAlert);
        Enemy().SetLightColor(AIUtil::GetLightColor(light));
    }
};
TASK_SETTINGS(DizeSetBodyLightColorAct, light)

// The pilot

class DizeHidePolitAction final : public AITask {
    TREE_TASK(DizeHidePolitAction, AITask)
    void Start() override { Owner<DizeAIBrain>().HidePolit(); }
};
TASK_SETTINGS(DizeHidePolitAction)

class DizeShowPolitAction final : public AITask {
    TREE_TASK(DizeShowPolitAction, AITask)
    float duration = 1;

    // The slide calls back when it has run its time, or at once if a newer slide replaces it. If
    // the brain is called off in between, the callback is dropped and does not come.
    void Start() override { Owner<DizeAIBrain>().ShowPolit(duration, AwaitCall()); }
};
TASK_SETTINGS(DizeShowPolitAction, duration)

class DizeSetPolitAnimatorStateAction final : public AITask {
    TREE_TASK(DizeSetPolitAnimatorStateAction, AITask)
    AnimaStateId stateId{};
    float duration = 0;

    void Start() override { Owner<DizeAIBrain>().SetPolitAnimatorState(int(stateId)); }
    // The length comes from duration and not from the animator, so a tree has to choose a duration
    // that suits the clip of stateId.
    TaskStatus Tick() override { return RunFor(duration); }
};
TASK_SETTINGS(DizeSetPolitAnimatorStateAction, stateId, duration)

// The grip

class ScenarioCatchAction final : public EnemyTask {
    TREE_TASK(ScenarioCatchAction, EnemyTask)
    void Start() override { Enemy().ScenarioCatchPlayer(); }
};
TASK_SETTINGS(ScenarioCatchAction)

// His input stays locked, for a tree of his own to go on.
class ScenarioDropPlayerAction final : public AITask {
    TREE_TASK(ScenarioDropPlayerAction, AITask)
    void Start() override { Owner<DizeAIBrain>().DropPlayer(); }
};
TASK_SETTINGS(ScenarioDropPlayerAction)

class CatchZephModelAction final : public AITask {
    TREE_TASK(CatchZephModelAction, AITask)
    static constexpr float kCatchTime = 2; // s
    bool dontSetAudioListener = false;

    void Start() override {
        StateManager& states = Owner<StateManager>();
        // The flag is written into the state object before the switch, so that it is in place when
        // the state is entered. It stays there afterwards, which is why each run writes it, false
        // as well as true. The manager must have a DizeCatchRagdollState under this type.
        states.FinState<DizeCatchRagdollState>(StateType::CatchRagdoll)->dontSetAudioListener =
            dontSetAudioListener;
        states.SwitchState(StateType::CatchRagdoll);
    }
    // The task waits by the clock and does not ask the state whether it is done: a change to how
    // long the catch takes needs a change to kCatchTime too.
    TaskStatus Tick() override { return RunFor(kCatchTime); }
};
TASK_SETTINGS(CatchZephModelAction, dontSetAudioListener)

class DropZephModelAction final : public AITask {
    TREE_TASK(DropZephModelAction, AITask)
    static constexpr float kDropTime = 1.5f; // s

    // Like the catch above, this works through the character's states, whereas
    // ScenarioDropPlayerAction calls the brain directly. The wait of kDropTime is likewise
    // independent of what the state does.
    void Start() override { Owner<StateManager>().SwitchState(StateType::DropRagdoll); }
    TaskStatus Tick() override { return RunFor(kDropTime); }
};
TASK_SETTINGS(DropZephModelAction)

} // namespace game
