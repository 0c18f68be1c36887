#pragma once

#include <string>
#include <vector>

#include "engine/object/Callback.h"
#include "engine/object/Transform.h"
#include "game/foundation/Names.h"

// Rooms are wired with messages to single objects:
//     "MSG_ACTIVATE"        bool  on or off; what triggers, levers and puzzles send
//     "MSG_SWITCH"          bool  the state of a switch that is held
//     "MSG_ACTIVATE_MULTI"  int   to this state, such as an elevator's stop
//     " MSG_RESTORE"        -     the sender went back to its saved state; with the blank in front
namespace game::Util {

// Sends them to its targets, in order. Targets that are missing or don't listen are skipped.
struct SendEvent {
    RECORD(SendEvent)
    std::vector<Ref<Transform>> ExecuteObj;

    void Send_ACTIVATE(bool isACTIVATE) const;
    void Send_SWITCH(bool isACTIVATE) const;
    void Send_ACTIVATE_MULTI(int Index) const;
    void Send_RESTORE() const;
};

// Sends events to the script machines of its targets instead: to the named one, else to "FSM".
struct SendFSmEvent : SendEvent {
    RECORD(SendFSmEvent)
    std::string FsmName = "FSM";
    std::string FsmEventName;
    std::string FsmValueName; // an int variable of the named machine

    void Send_Fsm() const { Send_Fsm(FsmEventName); }
    void Send_Fsm(const std::string& fsmEventName) const;
    void Send_FsmSetValue(int Value) const; // writes the variable first
};

// For calls from content.
class SimpleSendEvent final : public Component {
    COMPONENT(SimpleSendEvent, Component)
public:
    SendEvent send;

    void SendActive() { send.Send_ACTIVATE(true); }
    void SendInactive() { send.Send_ACTIVATE(false); }
};

// The handler hears "MSG_ACTIVATE" and "MSG_SWITCH" of that object.
namespace ExtendTool {

void AddActivateEvent(Component& tf, const Callback<void(bool)>& OnActivate);
void RemoveActivateEvent(Component& tf, const Callback<void(bool)>& OnActivate);

} // namespace ExtendTool
} // namespace game::Util
