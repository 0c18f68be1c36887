#pragma once

#include <deque>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/object/Component.h"
#include "engine/script/ScriptAction.h"
#include "engine/script/ScriptVariables.h"

namespace engine {

using ScriptTransitions = std::map<std::string, std::string>; // event to state

struct ScriptState {
    RECORD(ScriptState)
    std::string m_Name;
    std::vector<std::unique_ptr<ScriptAction>> m_Actions;
    ScriptTransitions m_On;
};

// A visual state machine of a room, as content describes it. One object can carry several.
class ScriptMachine : public ScriptRunner {
    COMPONENT(ScriptMachine, Component)
public:
    static Ref<ScriptMachine> Find(const SceneObject& object, std::string_view name); // empty when none

    const std::string& Name() const { return m_Name; }

    // Takes the present state's transition for this event, else the machine's own, else does nothing. The new
    // state is entered inside the call, or, while one of the machine's actions is being called, when that
    // returns. Works on inactive objects; a stopped or switched-off machine ignores it.
    void Send(std::string_view event);

    std::string ActiveState() const;      // empty when stopped
    void SetState(std::string_view name); // a running machine enters it at once
    void Stop();
    void Start(); // a stopped one enters the state that was set, else the start state

    void CheckFields(ContentReader& reader) const;

protected:
    void OnStart() override;
    void OnFrame() override;
    void OnDestroyed() override { Stop(); }

private:
    friend class ScriptAction;
    struct Due {
        bool isEvent; // else a state to enter
        std::string name;
    };

    void Run();
    void Settle(); // carries out events and entries that are due; nothing while an action is being called
    bool SettleOne();
    void Take(const Due& due);
    void Enter(std::string_view state);
    void Call(ScriptAction& action, const char* where, void (ScriptAction::*hook)());
    const ScriptState* StateNamed(std::string_view name) const;

    std::string m_Name = "FSM";
    std::string m_Start; // empty: the first state
    ScriptTransitions m_Anywhere;
    std::vector<ScriptState> m_States;

    std::vector<ScriptState> m_Running; // copies that know the variables; empty before the first start
    ScriptState* m_State = nullptr;     // one of them; null while stopped
    bool m_Stopped = false;             // by a call
    std::string m_Next;                 // the state that was set while stopped
    size_t m_Entered = 0;               // so many of the state's actions
    int m_Changes = 0;                  // of the state, in all and for the check against endless ones
    bool m_SaidFinished = false;
    bool m_Settling = false;
    std::deque<Due> m_Due;
};

} // namespace engine
