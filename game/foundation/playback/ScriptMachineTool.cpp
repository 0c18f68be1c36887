/*
 * Finds script machines by object and name and passes requests on to them. Find gives an empty
 * reference for a missing object or machine, and each request tests for that before it acts.
 */
#include "game/foundation/playback/ScriptMachineTool.h"

namespace game::Util::ExtendTool {

static Ref<ScriptMachine> Find(const Ref<SceneObject>& object, std::string_view name) {
    return object ? ScriptMachine::Find(*object, name) : Ref<ScriptMachine>();
}

void toSendObjFsmEvent(const Ref<SceneObject>& _go, std::string_view _EventName, std::string_view _fsm) {
    const Ref<ScriptMachine> named = Find(_go, _fsm);
    // "FSM" is looked up only when the named machine is missing; without either, toSendFsmEvent
    // gets an empty reference and does nothing.
    toSendFsmEvent(named ? named : Find(_go, "FSM"), _EventName);
}

void toSendObjFsmEvent(std::string_view _objName, std::string_view _fsm, std::string_view _EventName) {
    toSendFsmEvent(Find(SceneObject::Find(_objName), _fsm), _EventName);
}

void toSendFsmEvent(const Ref<ScriptMachine>& _fsm, std::string_view _EventName) {
    if (_fsm) _fsm->Send(_EventName);
}

void toStopFsmAction(const Ref<ScriptMachine>& fsm, std::string& name) {
    if (!fsm) return;
    // Read before the stop, so that it is the state the machine was running in.
    name = fsm->ActiveState();
    fsm->Stop();
}

void toStopFsmAction(const Ref<SceneObject>& _go, std::string_view _fsm) {
    if (const Ref<ScriptMachine> machine = Find(_go, _fsm)) machine->Stop();
}

void toContinueFsmAction(const Ref<ScriptMachine>& fsm, std::string_view name) {
    if (!fsm) return;
    fsm->SetState(name);
    fsm->Start();
}

void toDisableFsm(const Ref<SceneObject>& _go, std::string_view _fsm) {
    if (const Ref<ScriptMachine> machine = Find(_go, _fsm)) machine->SetEnabled(false);
}

} // namespace game::Util::ExtendTool
