/*
 * Carries signals between objects in a room, as messages or as events for script machines. The
 * senders share one walk over their targets, which passes each living object to a small lambda
 * that does the sending. A script action sends messages by a name set in content, and two helpers
 * bind one handler to both on/off messages.
 */
#include "game/foundation/callbacks/SendEvent.h"

#include "engine/message/Messages.h"
#include "engine/script/ActionFields.h"
#include "game/foundation/playback/ScriptMachineTool.h"

namespace game::Util {

// A handler may destroy later targets, or the sender.
template <class Send>
static void ForEachTarget(std::vector<Ref<Transform>> targets, const Send& send) {
    // The list was taken by value, so it outlives a sender that a handler destroys. Each target is
    // tested just before its turn, because an earlier handler may have removed it.
    for (const Ref<Transform>& target : targets)
        if (target) send(target->Object());
}

// SendEvent

RECORD_FIELDS(SendEvent) { FIELD(ExecuteObj, "ExecuteObj"); }

void SendEvent::Send_ACTIVATE(bool isACTIVATE) const {
    ForEachTarget(ExecuteObj, [=](SceneObject& o) { Messages::SendTo(o, "MSG_ACTIVATE", isACTIVATE); });
}
void SendEvent::Send_SWITCH(bool isACTIVATE) const {
    ForEachTarget(ExecuteObj, [=](SceneObject& o) { Messages::SendTo(o, "MSG_SWITCH", isACTIVATE); });
}
void SendEvent::Send_ACTIVATE_MULTI(int Index) const {
    ForEachTarget(ExecuteObj, [=](SceneObject& o) { Messages::SendTo(o, "MSG_ACTIVATE_MULTI", Index); });
}
void SendEvent::Send_RESTORE() const {
    ForEachTarget(ExecuteObj, [](SceneObject& o) { Messages::SendTo(o, " MSG_RESTORE"); });
}

// SendFSmEvent

RECORD_FIELDS(SendFSmEvent) {
    FIELD(ExecuteObj, "ExecuteObj");
    FIELD(FsmName, "FsmName");
    FIELD(FsmEventName, "FsmEventName");
    FIELD(FsmValueName, "FsmValueName");
}

void SendFSmEvent::Send_Fsm(const std::string& fsmEventName) const {
    // Both strings are captured as copies. The parameter may refer to this sender's own
    // FsmEventName, which is gone if a handler destroys the sender midway.
    ForEachTarget(ExecuteObj, [event = fsmEventName, name = FsmName](SceneObject& o) {
        ExtendTool::toSendObjFsmEvent(o, event, name);
    });
}
void SendFSmEvent::Send_FsmSetValue(int Value) const {
    // Copies the whole sender, since its names are read again for every target.
    ForEachTarget(ExecuteObj, [Value, sender = *this](SceneObject& o) {
        // The variable comes before the event, so that whatever the event sets off in the machine
        // already finds the new value.
        ExtendTool::toSetObjFsmVariable(o, sender.FsmValueName, Value, sender.FsmName);
        ExtendTool::toSendObjFsmEvent(o, sender.FsmEventName, sender.FsmName);
    });
}

// SimpleSendEvent

COMPONENT_FIELDS(SimpleSendEvent) {
    FIELD(send, "send");
    CALL(SendActive);
    CALL(SendInactive);
}

// SendBusEvent

namespace {

// Sends a message to one object, or to all who listen when there is none. Who hears one with an argument
// takes a Value.
class SendBusEvent final : public ScriptAction {
    SCRIPT_ACTION(SendBusEvent, ScriptAction)
public:
    void OnEnter() override {
        // Comes before the test of the name, so the action also finishes when there is nothing to
        // send.
        Finish();
        const Value argument = functionCall.Argument();
        if (eventName.Get().empty()) return;
        // An empty argument selects the form without arguments, rather than passing on an empty
        // Value.
        argument.IsEmpty() ? Send() : Send(argument);
    }

private:
    template <class... Arguments>
    void Send(const Arguments&... arguments) const {
        if (target.Get())
            Messages::SendTo(target.Get(), eventName.Get(), arguments...);
        else
            Messages::Send(eventName.Get(), arguments...);
    }

    Var<Ref<SceneObject>> target;
    Var<std::string> eventName;
    FunctionCall functionCall;
};
SCRIPT_ACTION_FIELDS(SendBusEvent) {
    FIELD(target, "target");
    FIELD(eventName, "eventName");
    FIELD(functionCall, "functionCall");
}

} // namespace

// Handlers

void ExtendTool::AddActivateEvent(Component& tf, const Callback<void(bool)>& OnActivate) {
    // The same callback goes under both names, so the handler can't tell which message called it.
    for (const char* name : {"MSG_ACTIVATE", "MSG_SWITCH"}) Messages::AddTo(tf, name, OnActivate);
}
void ExtendTool::RemoveActivateEvent(Component& tf, const Callback<void(bool)>& OnActivate) {
    // Has to list the same names as AddActivateEvent, or a handler would stay bound to one of
    // them.
    for (const char* name : {"MSG_ACTIVATE", "MSG_SWITCH"}) Messages::RemoveFrom(tf, name, OnActivate);
}

} // namespace game::Util
