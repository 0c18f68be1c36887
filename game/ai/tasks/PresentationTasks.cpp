// Tasks that change what the player sees and hears.
#include "game/ai/AIUtil.h"
#include "game/ai/ZephAIBrain.h"
#include "game/ai/enemies/AlertBotLightRefCtr.h"
#include "game/ai/tasks/EnemyTask.h"
#include "game/ai/tasks/ScenarioTask.h"
#include "game/characters/model/ExpressionController.h"
#include "game/characters/model/ModelController.h"
#include "game/foundation/text/ValueTables.h"
#include "game/foundation/time/Timer.h"
#include "game/frame/PresentationTool.h"
#include "game/frame/audio/AudioTool.h"
#include "game/frame/camera/GameCameraManager.h"
#include "game/ui/hud/GameUI.h"
#include "game/ui/windows/UIManager.h"

namespace game {

// The enemy

void ScenarioTask::Start() {
    // Play is left to the subclass, which knows whose brain shows the scene. The callback that
    // goes with it is what completes the task, so an override has to pass it on.
    Play({{isForce, toIdleOnEnd, false, false}, {int(animaStateId)}, {animationTime}, {}}, AwaitCall());
    if (soundEvent.empty()) return;
    const auto sound = Util::AudioTool::Instance().PostEventByName(Object(), soundEvent);
    // The timer holds the sound's id and not the task. It can therefore fire after the tree has
    // left the task, and the sound still stops when animationTime is over.
    if (stopSoundAfterTime)
        Timer::Instance().Add(animationTime, [sound] { Util::AudioTool::Instance().StopEventById(sound); });
}
TASK_SETTINGS(ScenarioTask, animaStateId, isForce, animationTime, toIdleOnEnd, soundEvent, stopSoundAfterTime)

class AIScenarioAction final : public ScenarioTask {
    TREE_TASK(AIScenarioAction, ScenarioTask)
    void Play(const Util::BagData& scene, Callback<void()> atEnd) override {
        ZephAIBrain& brain = Owner<ZephAIBrain>();
        brain.PlayScenarioAnima(ScenarioType::Animators, scene, std::move(atEnd));
        // Once the scene's callback has come, the status is no longer Running and nothing is left
        // to do. LeaveScenario is for a scene that the tree cuts short; called after a normal end,
        // it could disturb what the brain has gone on to. LookAroundAction, by contrast, calls it
        // in both cases.
        AtEnd({brain, [this, brain = Ref(brain)] {
                   if (Status() == TaskStatus::Running) brain->LeaveScenario();
               }});
    }
};
TASK_SETTINGS(AIScenarioAction)

class SetSortingLayerAction final : public EnemyTask {
    TREE_TASK(SetSortingLayerAction, EnemyTask)
    std::string layerName = "Default";

    void Start() override {
        constexpr const char* kBlanks = " \t\r\n";
        // The tail goes first. For " Default " the last character to keep is at 7, so all from 8
        // on is cut. If the name is nothing but blanks, the search gives npos, npos + 1 wraps to
        // 0, and the whole name is erased.
        layerName.erase(layerName.find_last_not_of(kBlanks) + 1);
        // In " Default" the first character to keep is at 1, so one is cut. On an empty name the
        // count is npos, which erase limits to the length, so nothing happens. The setting itself
        // is trimmed, and a later run finds it in order.
        layerName.erase(0, layerName.find_first_not_of(kBlanks));
        Enemy().SetModelSortingLayer(layerName);
    }
};
TASK_SETTINGS(SetSortingLayerAction, layerName)

class SetModelVisibleAction final : public AITask {
    TREE_TASK(SetModelVisibleAction, AITask)
    bool isVisible = false;

    void Start() override { Owner<CharacterController>().m_ModelController->ModelSetActive(isVisible); }
};
TASK_SETTINGS(SetModelVisibleAction, isVisible)

class SetPolitExpression final : public EnemyTask {
    TREE_TASK(SetPolitExpression, EnemyTask)
    ExpressionId expressionId{};

    void Start() override { Enemy().SetPolitExpression(expressionId); }
};
TASK_SETTINGS(SetPolitExpression, expressionId)

// Of an alert bot's beams and of the ring that it watches.
class SetCheckColorAction final : public AITask {
    TREE_TASK(SetCheckColorAction, AITask)
    AIUtil::AiLight lightColor{};

    void Start() override { Owner<AlertBotLightRefCtr>().ColourWatch(AIUtil::GetLightColor(lightColor)); }
};
TASK_SETTINGS(SetCheckColorAction, lightColor)

// The world is heard from where the enemy is, or from the player again.
class SetDefaultListenerAction final : public AITask {
    TREE_TASK(SetDefaultListenerAction, AITask)
    bool SetAsDefaultListener = false;

    void Start() override {
        Util::ExtendTool::SetDefaultListener(Owner<Transform>().Object(), SetAsDefaultListener, true);
    }
};
TASK_SETTINGS(SetDefaultListenerAction, SetAsDefaultListener)

// The screen

class ShakeCameraAction final : public AITask {
    TREE_TASK(ShakeCameraAction, AITask)
    int presetIndex = 0;

    void Start() override { GameCameraManager::Instance().Shake(presetIndex); }
};
TASK_SETTINGS(ShakeCameraAction, presetIndex)

class ShowUIButtonAction final : public AITask {
    TREE_TASK(ShowUIButtonAction, AITask)
    bool showJumpButton = false, showAttackButton = false, showSkillButton = false;

    void Start() override {
        const Ref<GameUI> hud = UIManager::Instance().GetUI<GameUI>();
        // Without a HUD there are no buttons to set, and the task does not count this as a
        // failure.
        if (!hud) return;
        // Each button is given its flag, so one left at false is told not to show, rather than
        // left as it was.
        hud->ShowJumpButton(showJumpButton);
        hud->ShowVehicleAttackButton(showAttackButton);
        hud->ShowSkillButton(showSkillButton);
    }
};
TASK_SETTINGS(ShowUIButtonAction, showJumpButton, showAttackButton, showSkillButton)

class UiCommonAct final : public AITask {
    TREE_TASK(UiCommonAct, AITask)
    bool LockGameUI = false, UnlockGameUI = false, ShowGameUI = false, HideGameUI = false;

    // Flags left at false change nothing, so lock and visibility can be set apart from each other.
    // If both of a pair are set, the later call has the last word: LockGameUI with UnlockGameUI
    // ends unlocked, and ShowGameUI with HideGameUI ends hidden.
    void Start() override {
        UIManager& ui = UIManager::Instance();
        if (LockGameUI) ui.LockGameUI(true);
        if (UnlockGameUI) ui.LockGameUI(false);
        if (ShowGameUI) ui.ShowGameUI(true);
        if (HideGameUI) ui.ShowGameUI(false);
    }
};
TASK_SETTINGS(UiCommonAct, LockGameUI, UnlockGameUI, ShowGameUI, HideGameUI)

} // namespace game
