#pragma once

#include <string>
#include <string_view>

#include "engine/script/ScriptMachine.h"
#include "game/foundation/Names.h"

// What code asks of the script machines of a room. Whatever is missing: nothing happens, and reading gives
// the default.
namespace game::Util::ExtendTool {

// Without a machine of this name the one called "FSM" gets the event.
void toSendObjFsmEvent(const Ref<SceneObject>& _go, std::string_view _EventName, std::string_view _fsm);
// No other machine stands in here. The order is: object, machine, event.
void toSendObjFsmEvent(std::string_view _objName, std::string_view _fsm, std::string_view _EventName);
void toSendFsmEvent(const Ref<ScriptMachine>& _fsm, std::string_view _EventName);

// Float, int, bool, text, 2D and 3D vector. A variable of another kind counts as missing.
template <class T>
void toSetFsmVariable(const Ref<ScriptMachine>& _fsm, std::string_view _variable, T _num) {
    using Kind = std::conditional_t<std::is_convertible_v<T, std::string_view>, std::string, T>;
    if (_fsm) _fsm->Set(_variable, Kind(std::move(_num)));
}
template <class T>
void toSetObjFsmVariable(const Ref<SceneObject>& _go, std::string_view _variable, T _num,
                         std::string_view _fsm) {
    if (_go) toSetFsmVariable(ScriptMachine::Find(*_go, _fsm), _variable, std::move(_num));
}
template <class T>
T toGetFsmVariable(const Ref<ScriptMachine>& _fsm, std::string_view _variable) {
    return _fsm ? _fsm->Get<T>(_variable).value_or(T()) : T();
}
template <class T>
T toGetObjFsmVariable(const Ref<SceneObject>& _go, std::string_view _variable, std::string_view _fsm) {
    return _go ? toGetFsmVariable<T>(ScriptMachine::Find(*_go, _fsm), _variable) : T();
}

// "name" gets the state that it was in, for toContinueFsmAction.
void toStopFsmAction(const Ref<ScriptMachine>& fsm, std::string& name);
void toStopFsmAction(const Ref<SceneObject>& _go, std::string_view _fsm);
void toContinueFsmAction(const Ref<ScriptMachine>& fsm, std::string_view name);
void toDisableFsm(const Ref<SceneObject>& _go, std::string_view _fsm);

} // namespace game::Util::ExtendTool
