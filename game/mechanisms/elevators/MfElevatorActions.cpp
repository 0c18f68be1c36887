// Script actions that watch a console's car. Each writes the machine's "curPoint" before it sends an event.

#include "engine/base/Log.h"
#include "engine/script/ActionFields.h"
#include "engine/script/ScriptMachine.h"
#include "game/foundation/debugging/debug.h"
#include "game/mechanisms/elevators/MfElevatorController.h"

namespace game {

namespace {

// Holds the console that the actions below watch. It may be empty, and each action decides whether
// and where to look for it.
class MfElevatorAct : public ScriptAction {
    SCRIPT_ACTION(MfElevatorAct, ScriptAction)
protected:
    void Report(const std::string& event) {
        Machine().Set("curPoint", _mfElevatorController->curPointIndex);
        if (!event.empty()) Send(event);
    }
    void ReportWhen(bool isMoving, const std::string& event) {
        // Without a console, or in the wrong state, it returns without Finish, so the action is
        // asked again next frame.
        if (!_mfElevatorController || _mfElevatorController->IsMoving() != isMoving) return;
        Report(event);
        Finish();
    }
    void FindConsoleAbove() {
        // A console named by content wins; the search upwards only fills a gap.
        if (!_mfElevatorController) _mfElevatorController = Object().GetAbove<MfElevatorController>();
        if (!_mfElevatorController) Log::Error(Object(), "Not found MfElevatorAssistController");
    }

    Ref<MfElevatorController> _mfElevatorController;
};
SCRIPT_ACTION_FIELDS(MfElevatorAct) { FIELD(_mfElevatorController, "_mfElevatorController"); }

// Looks for the console on its own object, not above it. On entry it writes "curPoint" and sends
// stopEvent whatever the car is doing; the first frame then sends the event that fits its real
// state and finishes. Without a console it doesn't finish.
class MfElevatorStateAct final : public MfElevatorAct {
    SCRIPT_ACTION(MfElevatorStateAct, MfElevatorAct)
public:
    void OnEnter() override {
        if (!_mfElevatorController) _mfElevatorController = Object().Get<MfElevatorController>();
        if (!_mfElevatorController) return debug::log("没有获取到组件!!");
        Report(stopEvent);
    }
    void OnFrame() override {
        if (!_mfElevatorController) return;
        Report(_mfElevatorController->IsMoving() ? movingEvent : stopEvent);
        Finish();
    }

private:
    std::string movingEvent, stopEvent;
};
SCRIPT_ACTION_FIELDS(MfElevatorStateAct) {
    FIELD(movingEvent, "movingEvent");
    FIELD(stopEvent, "stopEvent");
}

// Those with a 2 watch only the console that content names; without one they wait for ever.
class MfElevatorWaitMove2Act : public MfElevatorAct {
    SCRIPT_ACTION(MfElevatorWaitMove2Act, MfElevatorAct)
public:
    // Tests the state, not a change: a ride already under way ends the wait in the first frame.
    void OnFrame() override { ReportWhen(true, movingEvent); }

private:
    std::string movingEvent;
};
SCRIPT_ACTION_FIELDS(MfElevatorWaitMove2Act) { FIELD(movingEvent, "movingEvent"); }

class MfElevatorWaitStop2Act : public MfElevatorAct {
    SCRIPT_ACTION(MfElevatorWaitStop2Act, MfElevatorAct)
public:
    // A car at rest satisfies this at once, so waiting for a ride to end needs a wait for its
    // start before it.
    void OnFrame() override { ReportWhen(false, stopEvent); }

private:
    std::string stopEvent;
};
SCRIPT_ACTION_FIELDS(MfElevatorWaitStop2Act) { FIELD(stopEvent, "stopEvent"); }

class MfElevatorWaitMoveAct final : public MfElevatorWaitMove2Act {
    SCRIPT_ACTION(MfElevatorWaitMoveAct, MfElevatorWaitMove2Act)
public:
    // Adds just the search; the waiting is inherited. If it fails, the error is logged and the
    // wait goes on.
    void OnEnter() override { FindConsoleAbove(); }
};
SCRIPT_ACTION_FIELDS(MfElevatorWaitMoveAct) {}

class MfElevatorWaitStopAct final : public MfElevatorWaitStop2Act {
    SCRIPT_ACTION(MfElevatorWaitStopAct, MfElevatorWaitStop2Act)
public:
    void OnEnter() override { FindConsoleAbove(); }
};
SCRIPT_ACTION_FIELDS(MfElevatorWaitStopAct) {}

} // namespace

} // namespace game
