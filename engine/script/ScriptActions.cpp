// The general actions of script machines. Those of the game stand beside what they reach into.

#include "engine/base/Error.h"
#include "engine/script/ActionFields.h"
#include "engine/script/Deadline.h"
#include "engine/script/ScriptMachine.h"

namespace engine {

namespace {

// The time is taken from m_Seconds once, on entry, so a variable that changes later does not move
// the end. Zero seconds still wait for the first OnFrame().
class Wait final : public ScriptAction {
    SCRIPT_ACTION(Wait, ScriptAction)
public:
    void OnEnter() override { m_End.Start(m_Seconds); }
    void OnFrame() override {
        if (m_End.IsOver()) Finish();
    }

private:
    Var<float> m_Seconds;
    Deadline m_End;
};
SCRIPT_ACTION_FIELDS(Wait) { FIELD(m_Seconds, "Seconds"); }

class SetObjectActive final : public ScriptAction {
    SCRIPT_ACTION(SetObjectActive, ScriptAction)
public:
    void OnEnter() override {
        // The machine is settling while it calls OnEnter(), so Finish() only sets the flag here;
        // the machine goes on once OnEnter() has returned.
        Finish();
        m_Target.Of(*this)->SetActive(m_Active);
    }

private:
    ScriptTarget m_Target;
    Var<bool> m_Active = true;
};
SCRIPT_ACTION_FIELDS(SetObjectActive) {
    FIELD(m_Target, "Target");
    FIELD(m_Active, "Active");
}

class SetVariable final : public ScriptAction {
    SCRIPT_ACTION(SetVariable, ScriptAction)
public:
    void OnEnter() override {
        // Set() converts the value to the variable's kind and also fails for an unbound variable.
        if (!m_Variable.Set(m_Value)) throw Error("the variable cannot hold " + m_Value.ToText());
        Finish();
    }

private:
    AnyVariable m_Variable;
    Value m_Value;
};
SCRIPT_ACTION_FIELDS(SetVariable) {
    FIELD(m_Variable, "Variable");
    FIELD(m_Value, "Value");
}

// { "Variable": "curPoint", "Is": "Above", "Value": 2, "Then": "High", "Else": "Low" }
class CompareVariable final : public ScriptAction {
    SCRIPT_ACTION(CompareVariable, ScriptAction)
public:
    enum class Relation { Equal, Above, Below };

    void OnEnter() override {
        Finish();
        const std::string& event = Holds() ? m_Then : m_Else;
        // The event waits in the machine's queue and is taken before the state's next action is
        // entered. Without a transition for it the state simply goes on.
        if (!event.empty()) Send(event);
    }

private:
    bool Holds() const {
        const Value value = m_Variable.Get();
        const std::optional<float> number = value.As<float>(), limit = m_Value.As<float>();
        // Without two numbers only Equal can hold, by comparing the values themselves; Above and
        // Below then lead to m_Else.
        if (!number || !limit) return m_Is == Relation::Equal && value == m_Value;
        // Above and Below are strict: with a limit of 2, a variable at 2 is neither.
        return m_Is == Relation::Equal   ? *number == *limit
               : m_Is == Relation::Above ? *number > *limit
                                         : *number < *limit;
    }

    AnyVariable m_Variable;
    Relation m_Is = Relation::Equal;
    Value m_Value;
    std::string m_Then, m_Else;
};

class SendScriptEvent final : public ScriptAction {
    SCRIPT_ACTION(SendScriptEvent, ScriptAction)
public:
    void OnEnter() override {
        Finish();
        const Ref<SceneObject> target = m_Target.Of(*this);
        // m_Machine is here the name to look for on the target, not the base class's reference to
        // the own machine.
        const Ref<ScriptMachine> machine = ScriptMachine::Find(*target, m_Machine);
        if (!machine) throw Error(target->Path() + " has no script machine " + m_Machine);
        machine->Send(m_Event);
    }

private:
    ScriptTarget m_Target;
    std::string m_Machine = "FSM";
    std::string m_Event;
};
SCRIPT_ACTION_FIELDS(SendScriptEvent) {
    FIELD(m_Target, "Target");
    FIELD(m_Machine, "Machine");
    FIELD(m_Event, "Event");
}

class CallOperation final : public ScriptAction {
    SCRIPT_ACTION(CallOperation, ScriptAction)
public:
    void OnEnter() override {
        Finish();
        const Value argument = m_Argument.Argument();
        // Passes a pointer to the local argument with a count of 0 or 1, so an empty one calls
        // without arguments.
        CallWith(*m_Target.Of(*this), m_Call, {&argument, argument.IsEmpty() ? 0u : 1u});
    }

private:
    ScriptTarget m_Target;
    std::string m_Call;
    FunctionCall m_Argument;
};
SCRIPT_ACTION_FIELDS(CallOperation) {
    FIELD(m_Target, "Target");
    FIELD(m_Call, "Call");
    FIELD(m_Argument, "Argument");
}

} // namespace
} // namespace engine

// Has to stand outside the namespace and before the fields that use it, so CompareVariable's
// fields follow only below. 0 to 2 are Equal to Below; a further relation needs a higher bound.
ENUM_NAMES(engine::CompareVariable::Relation, 0, 2);

namespace engine {
namespace {

SCRIPT_ACTION_FIELDS(CompareVariable) {
    FIELD(m_Variable, "Variable");
    FIELD(m_Is, "Is");
    FIELD(m_Value, "Value");
    FIELD(m_Then, "Then");
    FIELD(m_Else, "Else");
}

} // namespace
} // namespace engine
