/*
 * Runs a state machine whose states hold actions and lead from events to other states. Run() makes
 * working copies bound to the variables and enters a state. Send() and SetState() then put work
 * into m_Due, and Settle() carries it out piece by piece: what is due, then OnEnter of the next
 * action, then a single "Finished". m_Settling keeps actions from nesting, since what they ask for
 * waits until their own call has returned. OnFrame() calls the unfinished actions and settles
 * after each.
 */
#include "engine/script/ScriptMachine.h"

#include <algorithm>
#include <set>

#include "engine/base/Log.h"
#include "engine/object/World.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "engine/type/NoNulls.h"

namespace engine {

constexpr int kMostChanges = 100; // of the state in one call

RECORD_FIELDS(ScriptState) {
    FIELD(m_Name, "Name");
    FIELD(m_Actions, "Actions");
    FIELD(m_On, "On");
}

COMPONENT_FIELDS(ScriptMachine) {
    FIELD(m_Name, "Name");
    FIELD(m_Start, "Start");
    FIELD(m_Variables, "Variables");
    FIELD(m_Anywhere, "Anywhere");
    FIELD(m_States, "States");
}

void ScriptMachine::CheckFields(ContentReader& reader) const {
    std::set<std::string> names;
    for (const ScriptState& state : m_States) {
        if (!names.insert(state.m_Name).second) reader.Error("two states are called " + state.m_Name);
        ExpectNoNulls(state.m_Actions, state.m_Name + ".Actions", reader);
    }
    const auto check = [&](const std::string& where, const std::string& state) {
        if (!names.contains(state)) reader.Error(where + " leads to the missing state \"" + state + "\"");
    };
    if (!m_Start.empty()) check("Start", m_Start);
    for (const auto& [event, state] : m_Anywhere) check("Anywhere." + event, state);
    for (const ScriptState& from : m_States)
        for (const auto& [event, state] : from.m_On) check(from.m_Name + ".On." + event, state);

    // A trial copy binds the variable names that the states use, and the scope collects those it
    // cannot find; the copy itself is thrown away.
    std::vector<ScriptState> trial;
    const VariableScope scope(m_Variables);
    FieldKind<std::vector<ScriptState>>::Copy(m_States, trial, scope);
    if (!scope.Missing().empty())
        reader.Error("there are no such variables of these kinds: " + scope.Missing());
}

Ref<ScriptMachine> ScriptMachine::Find(const SceneObject& object, std::string_view name) {
    for (const Ref<ScriptMachine>& machine : object.GetAll<ScriptMachine>())
        if (machine->m_Name == name) return machine;
    return {};
}

// What code asks for

void ScriptMachine::Send(std::string_view event) {
    if (m_Stopped || !Enabled()) return;
    // An event can come before OnStart(). The start state is then entered and settled first, and
    // the event meets the state that results.
    if (!m_State) Run();
    m_Due.push_back({true, std::string(event)});
    Settle();
}

std::string ScriptMachine::ActiveState() const { return m_State ? m_State->m_Name : ""; }

void ScriptMachine::SetState(std::string_view name) {
    if (!name.empty() && !StateNamed(name))
        return Log::Error(Object(), "the script machine " + m_Name + " has no state " + std::string(name));
    // Kept for the next Run(), which uses it once; an empty name takes back an earlier one.
    if (!m_State) return void(m_Next = name);
    m_Due.push_back({false, std::string(name)});
    Settle();
}

// m_Running stays, so an action can stop its own machine in the middle of a call, and its fields
// keep their values for the next Start().
void ScriptMachine::Stop() {
    m_Stopped = true;
    m_State = nullptr;
    m_Next.clear();
    m_Due.clear();
}

void ScriptMachine::Start() {
    m_Stopped = false;
    if (!m_State) Run();
}

void ScriptMachine::OnStart() {
    if (!m_Stopped && !m_State) Run();
}

void ScriptMachine::OnFrame() {
    if (!m_State || Clock::TimeScale() == 0) return;
    const int entry = m_Changes;
    // Only entered actions are called. A change of state ends the loop even when it leads back
    // into the same state, which m_State alone would not show.
    for (size_t i = 0; m_State && m_Changes == entry && i < m_Entered; ++i) {
        ScriptAction& action = *m_State->m_Actions[i];
        if (action.m_Finished) continue;
        m_Settling = true;
        Call(action, "OnFrame", &ScriptAction::OnFrame);
        m_Settling = false;
        Settle();
    }
    Settle();
}

// How it works

void ScriptMachine::Run() {
    if (m_States.empty()) return;
    // Copied only once: later starts reuse these actions, with the values that their fields have
    // by then.
    if (m_Running.empty()) {
        FieldKind<std::vector<ScriptState>>::Copy(m_States, m_Running, VariableScope(m_Variables));
        for (ScriptState& state : m_Running)
            for (const auto& action : state.m_Actions) action->m_Machine = *this;
    }
    const std::string start = m_Start.empty() ? m_States.front().m_Name : m_Start;
    Enter(m_Next.empty() ? start : std::exchange(m_Next, ""));
    Settle();
}

void ScriptMachine::Settle() {
    // Finish(), Send() and SetState() from inside an action end here; the loop further out picks
    // up what they left.
    if (m_Settling) return;
    m_Settling = true;
    const int before = m_Changes;
    while (m_State && Enabled() && SettleOne())
        if (m_Changes - before > kMostChanges) {
            Log::Error(Object(), "the script machine " + m_Name +
                                     " changes its state without end, at last to " + ActiveState() +
                                     "; it was stopped");
            Stop();
        }
    m_Settling = false;
}

// Events come first, so that an action that sends one is the last of its state.
bool ScriptMachine::SettleOne() {
    if (!m_Due.empty()) {
        const Due due = std::move(m_Due.front());
        m_Due.pop_front();
        return Take(due), true;
    }
    const auto& actions = m_State->m_Actions;
    // Counted up before the call: an OnEnter that stops and restarts the machine sets m_Entered
    // back to 0, and that must hold. Actions do not wait for earlier ones to finish.
    if (m_Entered < actions.size())
        return Call(*actions[m_Entered++], "OnEnter", &ScriptAction::OnEnter), true;
    // Said once per entry; a state without actions says it at once, as all_of holds for an empty
    // list.
    if (m_SaidFinished ||
        !std::ranges::all_of(actions, [](const auto& action) { return action->m_Finished; }))
        return false;
    m_SaidFinished = true;
    m_Due.push_back({true, "Finished"});
    return true;
}

// An event that neither map knows is dropped. Later ones in m_Due meet the state that this one
// leads to.
void ScriptMachine::Take(const Due& due) {
    if (!due.isEvent) return Enter(due.name);
    for (const ScriptTransitions* transitions : {&m_State->m_On, &m_Anywhere})
        if (const auto found = transitions->find(due.name); found != transitions->end())
            return Enter(found->second);
}

void ScriptMachine::Enter(std::string_view name) {
    const auto found = std::ranges::find(m_Running, name, &ScriptState::m_Name);
    if (found == m_Running.end()) return; // only a file with errors leads there
    m_State = &*found;
    m_Entered = 0;
    m_SaidFinished = false;
    // Counts also when a state leads to itself, which cuts off the ThisRun() callbacks of the
    // entry before.
    ++m_Changes;
    for (const auto& action : m_State->m_Actions) action->m_Finished = false;
}

void ScriptMachine::Call(ScriptAction& action, const char* where, void (ScriptAction::*hook)()) {
    // Put together before the call, after which m_State may be null.
    const std::string place =
        m_Name + "." + m_State->m_Name + "." + action.DynamicType().Name() + "::" + where;
    // Otherwise a failed action would hold back "Finished" and be called again in each frame.
    if (!World::Guard(*this, place.c_str(), [&] { (action.*hook)(); })) action.m_Finished = true;
}

// Looks in m_States because m_Running is empty before the first start.
const ScriptState* ScriptMachine::StateNamed(std::string_view name) const {
    const auto found = std::ranges::find(m_States, name, &ScriptState::m_Name);
    return found == m_States.end() ? nullptr : &*found;
}

} // namespace engine
