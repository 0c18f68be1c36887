// The actions of scripts and trees that reach into a room. Those for characters: CharacterFsmAction.cpp.

#include "engine/base/Log.h"
#include "engine/message/Messages.h"
#include "engine/run/Clock.h"
#include "engine/script/ActionFields.h"
#include "engine/script/ScriptAction.h"
#include "engine/script/TreeTask.h"
#include "game/characters/hero/Robot.h"
#include "game/characters/input/InputMgr.h"
#include "game/effects/colours/SetSpriteOrMesh.h"
#include "game/foundation/time/TimedMoves.h"
#include "game/foundation/time/Timer.h"
#include "game/frame/GlobalData.h"
#include "game/frame/saves/SaveMgr.h"
#include "game/interactives/items/ItemPools.h"
#include "game/vehicles/car/devices/CarPressSwitch.h"

namespace game {
namespace {

// Never finishes: it keeps its state until an event comes.
class FsmTimer final : public ScriptAction {
    SCRIPT_ACTION(FsmTimer, ScriptAction)
};
SCRIPT_ACTION_FIELDS(FsmTimer) {}

// Counts "playTime" from 0 to 1, or back, in the time that an animation takes. Never finishes.
class SetAnimtionPlayTimeAct final : public ScriptAction {
    SCRIPT_ACTION(SetAnimtionPlayTimeAct, ScriptAction)
    void OnEnter() override { playedTime = playTime * animationTime; }
    // On entry playedTime is worked out from playTime, so the count goes on from where the
    // variable stands. With animationTime 2 and playTime 0.5 it starts at 1 s; half a second
    // later, at factor 1, it is 1.5 s and playTime 0.75. A negative factor counts back.
    void OnFrame() override {
        playedTime += Clock::FrameTime() * float(factor);
        playTime = Clamp01(playedTime / animationTime);
    }
    // An empty answer means that there is nothing to complain of. The time has to be above 0
    // because OnFrame divides by it.
    std::string Check() const override {
        return animationTime > 0 ? "" : "animation time have to bigger than 0";
    }

    Var<float> playTime;
    int factor = 1;
    float animationTime = 0, playedTime = 0; // s
};
SCRIPT_ACTION_FIELDS(SetAnimtionPlayTimeAct) {
    FIELD(playTime, "playTime");
    FIELD(factor, "factor");
    FIELD(animationTime, "animationTime");
}

// Its event comes also when the state was left meanwhile.
class Delay final : public ScriptAction {
    SCRIPT_ACTION(Delay, ScriptAction)
    void OnEnter() override {
        // Send stands bare while Finish is wrapped in ThisRun: the event goes out whatever has
        // become of the state, but the finish belongs to the entry that set this timer. The event
        // is sent before the finish.
        const auto end = [this, finish = ThisRun([this] { Finish(); })]() mutable {
            Send(Overs);
            finish();
        };
        Timer::Adds(timer, {*this, end});
    }

    float timer = 0; // s
    std::string Overs;
};
SCRIPT_ACTION_FIELDS(Delay) {
    FIELD(timer, "timer");
    FIELD(Overs, "Overs");
}

// Never finishes.
class DestroyAllRecycleItemsAct final : public ScriptAction {
    SCRIPT_ACTION(DestroyAllRecycleItemsAct, ScriptAction)
    void OnEnter() override {
        // An id without a pool is passed over silently.
        if (const Ref<ManagedRecyclingSys> pool = ManagedRecyclingSysMgr::Instance().Get(sysId))
            pool->DestoryAllItems();
    }

    int sysId = 0;
};
SCRIPT_ACTION_FIELDS(DestroyAllRecycleItemsAct) { FIELD(sysId, "sysId"); }

// Moves the gravity percent towards a target between 0 and 1, a step each frame, and saves the
// target on arrival. "MSG_GRAVITY_CHANGE" brackets the change for its listeners: true on entry,
// false from End.
class ChangeGravityAction final : public ScriptAction {
    SCRIPT_ACTION(ChangeGravityAction, ScriptAction)
    static constexpr float kNearEnough = 0.02f;

    void OnEnter() override {
        targetGravity = Clamp01(targetGravity);
        const float way = targetGravity - Util::GlobalData().GravityPercent();
        // The sign gives the direction: from 1 to 0.4 in 3 s is -0.2 a second. The test keeps a
        // duration of 0 out of the division.
        m_Speed = changeDuration > 0 ? way / changeDuration : 0;
        Messages::Send("MSG_GRAVITY_CHANGE", true);
    }
    void OnFrame() override {
        if (m_Speed == 0) return End();
        const float percent = Util::GlobalData().GravityPercent() + m_Speed * Clock::FrameTime();
        // Measured along the direction of travel, so that one test serves for rising and falling.
        // Falling to 0.4, a percent of 0.5 leaves 0.1 and the change goes on; 0.41 leaves 0.01,
        // and a long frame that lands on 0.35 gives -0.05, and both of these end it.
        const float left =
            m_Speed > 0 ? targetGravity - percent : percent - targetGravity; // below 0: past it
        if (left > kNearEnough) return Util::GlobalData().SetGravityPercent(percent);
        // The target itself is set, not the last step, so that the percent in force and the saved
        // one are the same number.
        Util::GlobalData().SetGravityPercent(targetGravity);
        Util::SaveMgr::Instance().SaveData(Util::SaveMgr::SaveKey::GlobalGravityPercent, targetGravity.Get(),
                                           Util::DataDefine::SavePath_InGame);
        End();
    }
    void End() {
        Messages::Send("MSG_GRAVITY_CHANGE", false);
        Finish();
    }

    Var<float> targetGravity;
    Var<float> changeDuration; // s
    float m_Speed = 0;         // a second
};
SCRIPT_ACTION_FIELDS(ChangeGravityAction) {
    FIELD(targetGravity, "targetGravity");
    FIELD(changeDuration, "changeDuration");
}

// Reaches only the operations that their classes describe with CALL; other names are logged.
class SendEngineEvent final : public ScriptAction {
    SCRIPT_ACTION(SendEngineEvent, ScriptAction)
    void OnEnter() override {
        // Finished first, so that a missing target does not hold the state, and the action is
        // already over when the called operation runs.
        Finish();
        const Ref<SceneObject> target = m_Target.Of(*this);
        if (!target) return Log::Warning("错误对象: SendEngineEvent of " + Object().Path());
        // An empty parameter picks the call without an argument, so an operation that takes a
        // string cannot be handed an empty one from here.
        parameter.empty() ? CallByName(*target, EventName) : CallByName(*target, EventName, parameter);
    }

    ScriptTarget m_Target;
    std::string EventName, parameter;
};
SCRIPT_ACTION_FIELDS(SendEngineEvent) {
    FIELD(m_Target, "Target");
    FIELD(EventName, "EventName");
    FIELD(parameter, "parameter");
}

// Gives a sprite or mesh the sorting layer and order named in content. Without a component it
// finishes all the same.
class SetSpriteOrMeshAction final : public ScriptAction {
    SCRIPT_ACTION(SetSpriteOrMeshAction, ScriptAction)
    void OnEnter() override {
        Finish();
        if (!SetSpriteCom) return;
        SetSpriteCom->m_SortingLayerID = m_SortingLayer;
        SetSpriteCom->m_SortingOrder = m_OrderLayer;
        // SetLayer takes no arguments, so both fields have to be filled in before it is called.
        SetSpriteCom->SetLayer();
    }

    Ref<SetSpriteOrMesh> SetSpriteCom;
    SortingLayerNumber m_SortingLayer; // by its name in content
    int m_OrderLayer = 0;
};
SCRIPT_ACTION_FIELDS(SetSpriteOrMeshAction) {
    FIELD(SetSpriteCom, "SetSpriteCom");
    FIELD(m_SortingLayer, "m_SortingLayer");
    FIELD(m_OrderLayer, "m_OrderLayer");
}

// Hands isLock to the car's press switch; when there is none the script simply goes on.
class AdjustCarLockAct final : public ScriptAction {
    SCRIPT_ACTION(AdjustCarLockAct, ScriptAction)
    void OnEnter() override {
        Finish();
        if (carPressSwitch) carPressSwitch->AdjustLockPos(isLock);
    }

    Ref<CarPressSwitch> carPressSwitch;
    bool isLock = false;
};
SCRIPT_ACTION_FIELDS(AdjustCarLockAct) {
    FIELD(carPressSwitch, "carPressSwitch");
    FIELD(isLock, "isLock");
}

// Succeeds at once. The fade outlives the tree, but not the level.
class FadeOutJsVibrationAction final : public TreeTask {
    TREE_TASK(FadeOutJsVibrationAction, TreeTask)
    void OnStart() override {
        // The starting level is copied into the step, because the fade goes on after the task has
        // ended and must not read its fields. From a level of 1, t = 0.25 gives 0.75 and t = 1
        // gives 0.
        const auto step = [from = fromLevel](float t) {
            GameLogicFuncs::SetJoyStickVibration(Lerp(from, 0.0f, t));
        };
        // The fade is run on the player, not on the task. Without a player none is started, and
        // the vibration stays as it is.
        if (const Ref<CharacterController> player = Player())
            Util::ExtendTool::DoLerp(player, duration, step);
    }

    float fromLevel = 1;
    float duration = 12; // s
};
TREE_TASK_FIELDS(FadeOutJsVibrationAction) {
    FIELD(fromLevel, "fromLevel");
    FIELD(duration, "duration");
}

} // namespace
} // namespace game
