/*
 * Tests script machines that are built from JSON: how they follow events, react to the end of
 * their actions, keep variables and report faults. Mark and Receiver append what happens to them
 * to the shared text "heard", and Taken() hands it over and empties it, so that each check sees
 * only what is new. MachineWorld makes the object with its machine and runs frames of 0.02
 * seconds.
 */
#include "engine/script/ScriptMachine.h"

#include "engine/base/Error.h"
#include "engine/loop/Frame.h"
#include "engine/run/Clock.h"
#include "engine/script/ActionFields.h"
#include "tests/Heard.h"
#include "tests/engine/script/FromText.h"

using namespace engine;

namespace {

// Lets a test send an event through an action from outside its hooks. It outlives the test, so the
// test that uses it empties it again.
Ref<ScriptAction> lastEntered;

// Writes its hooks down, sends "Send" in the hook "In", and finishes there when it has "Done".
class Mark final : public ScriptAction {
    SCRIPT_ACTION(Mark, ScriptAction)
public:
    void OnEnter() override {
        lastEntered = *this;
        Note("enter");
    }
    void OnFrame() override { Note("frame"); }
    std::string Check() const override { return m_Name.empty() ? "a mark needs a name" : ""; }

private:
    void Note(const std::string& hook) {
        heard += m_Name + ":" + hook + " ";
        // The hook is written down before this point, so it is heard even if the action then
        // throws.
        if (hook != m_In) return;
        if (m_Send == "throw") throw Error("broken");
        if (m_Done) Finish();
        if (m_Send.empty()) return;
        // The event may leave the state of this action inside the call. The "after" that follows
        // shows that the hook still runs to its end.
        Send(m_Send);
        heard += m_Name + ":after ";
    }

    std::string m_Name, m_Send, m_In = "enter";
    // A Var takes a constant or the name of a variable. It is read when the hook "In" runs, so the
    // variable must be set by then.
    Var<bool> m_Done = false;
};
SCRIPT_ACTION_FIELDS(Mark) {
    FIELD(m_Name, "Name");
    FIELD(m_Send, "Send");
    FIELD(m_In, "In");
    FIELD(m_Done, "Done");
}

class Receiver final : public Component {
    COMPONENT(Receiver, Component)
public:
    void Take(int number) { heard += "took " + std::to_string(number) + " "; }
};
COMPONENT_FIELDS(Receiver) { CALL(Take); }

// The object is declared before the machine because members are initialized in that order and the
// machine is added to the object.
struct MachineWorld {
    SceneObject& object = SceneObject::Create("Door");
    ScriptMachine& machine;
    explicit MachineWorld(std::string_view json) : machine(AddFromText<ScriptMachine>(object, json)) {
        // Drops what earlier tests left, so that the first check starts from an empty text.
        Taken();
    }
    ~MachineWorld() { EndRun(); }
    std::string Run(int frames = 1) {
        while (frames-- > 0) Frame::Run(0.02);
        return Taken();
    }
};

// Opening ends when both its actions have finished: the mark finishes on entering if "quick" is
// true, and the wait takes two frames of 0.02 seconds. Jammed has no way out of its own, but
// "Anywhere" still leads from it to Closed.
constexpr std::string_view kDoor =
    R"({ "Name": "main", "Variables": { "int": { "uses": 7 }, "bool": { "quick": false } },
    "Anywhere": { "ResetSm": "Closed" },
    "States": [
        { "Name": "Closed", "Actions": [ { "type": "Mark", "Name": "closed" } ], "On": { "Open": "Opening" } },
        { "Name": "Opening", "Actions": [
            { "type": "Mark", "Name": "opening", "Done": { "Variable": "quick" } },
            { "type": "Wait", "Seconds": 0.04 } ], "On": { "Finished": "Opened" } },
        { "Name": "Opened", "Actions": [
            { "type": "Mark", "Name": "a", "Send": "Jam" }, { "type": "Mark", "Name": "b" } ],
          "On": { "Jam": "Jammed" } },
        { "Name": "Jammed" } ] })";

} // namespace

TEST_CASE("a machine follows events, and the end of its actions") {
    MachineWorld world(kDoor);
    CHECK(world.Run() == "closed:enter closed:frame ");
    // No state has a way for this event, so nothing is entered and nothing is heard.
    world.machine.Send("Nonsense");
    world.machine.Set("quick", true);
    world.machine.Send("Open");
    CHECK(Taken() == "opening:enter ");        // inside the call
    CHECK(world.Run(2) == "a:enter a:after "); // b belongs to a state that is left already
    CHECK(world.machine.ActiveState() == "Jammed");
    world.machine.Send("ResetSm");
    CHECK(Taken() == "closed:enter ");
}

TEST_CASE("events reach machines on inactive objects, but not stopped or switched-off ones") {
    MachineWorld world(kDoor);
    world.object.SetActive(false);
    world.machine.Send("Open");
    // No frame has run yet, so the event first makes the machine enter its start state and then
    // takes it on to Opening.
    CHECK(Taken() == "closed:enter opening:enter ");
    world.object.SetActive(true);
    CHECK(world.Run(1) == "opening:frame ");
    Clock::SetTimeScale(0);
    CHECK(world.Run(9) == "");
    // The time scale is shared by the whole process and has to be put back for later tests.
    Clock::SetTimeScale(1);

    world.machine.SetEnabled(false);
    world.machine.Send("ResetSm");
    // The event sent in between is dropped, not kept: the machine is still in Opening afterwards.
    world.machine.SetEnabled(true);
    CHECK(world.machine.ActiveState() == "Opening");

    world.machine.Stop();
    world.machine.Send("ResetSm");
    CHECK(world.machine.ActiveState() == "");
    CHECK(world.Run() == "");
    // A state chosen while the machine is stopped is the one it starts in, instead of Closed, and
    // it is entered once for both calls.
    world.machine.SetState("Opening");
    world.machine.Start();
    CHECK(Taken() == "opening:enter ");
    lastEntered->Send("ResetSm");
    lastEntered = nullptr;
    CHECK(world.machine.ActiveState() == "Closed");
}

TEST_CASE("variables are known by name and kind") {
    MachineWorld world(kDoor);
    CHECK(world.machine.Get<int>("uses") == 7);
    CHECK(!world.machine.Get<float>("uses"));
    // Kinds are not converted: a float does not fit the int "uses", and Set answers false just as
    // for the unknown name below.
    CHECK(!world.machine.Set("uses", 1.0f));
    CHECK(!world.machine.Set("use", 1));
    CHECK(world.machine.Set("uses", 1));
    SceneObject& copy = Instantiate(world.object);
    // The copy takes the present value 1, not the 7 from the JSON, and from then on each machine
    // has its own.
    CHECK(copy.Get<ScriptMachine>()->Get<int>("uses") == 1);
    copy.Get<ScriptMachine>()->Set("uses", 2);
    CHECK(world.machine.Get<int>("uses") == 1);
    CHECK(ScriptMachine::Find(copy, "main"));
    CHECK(!ScriptMachine::Find(copy, "FSM"));
}

TEST_CASE("the general actions reach objects, variables and other machines") {
    // All of this happens in one frame. The second call takes "n" after it was set, so it passes
    // 3, and 3 is above 2.5, which leads to B, whose event leads on to C.
    MachineWorld world(
        R"({ "Variables": { "int": { "n": 1, "m": 5 }, "object": { "lamp": null } }, "States": [
        { "Name": "A", "Actions": [
            { "type": "SetVariable", "Variable": "n", "Value": 3 },
            { "type": "CallOperation", "Call": "Take", "Argument": { "Kind": "int", "Value": 4 } },
            { "type": "CallOperation", "Call": "Take", "Argument": { "Kind": "int", "Value": { "Variable": "n" } } },
            { "type": "SetObjectActive", "Target": { "Variable": "lamp" }, "Active": false },
            { "type": "CompareVariable", "Variable": "n", "Is": "Above", "Value": 2.5, "Then": "High" } ],
          "On": { "High": "B" } },
        { "Name": "B", "Actions": [ { "type": "SendScriptEvent", "Event": "Back" } ], "On": { "Back": "C" } },
        { "Name": "C" } ] })");
    world.object.Add<Receiver>();
    SceneObject& lamp = SceneObject::Create("Lamp");
    // The JSON leaves "lamp" null, so it must be set before the first frame runs the actions.
    world.machine.Set("lamp", Ref(lamp));
    CHECK(world.Run() == "took 4 took 3 ");
    CHECK(!lamp.IsActive());
    CHECK(world.machine.ActiveState() == "C");
}

TEST_CASE("an action with an error counts as finished, and an endless ring of states is stopped") {
    MachineWorld world(R"({ "States": [
        { "Name": "A", "Actions": [ { "type": "Mark", "Name": "a", "Send": "throw", "In": "frame" } ],
          "On": { "Finished": "B" } },
        { "Name": "B", "On": { "Round": "C" } },
        { "Name": "C", "On": { "Finished": "D" } },
        { "Name": "D", "On": { "Finished": "C" } } ] })");
    world.Run(2);
    // The throw in OnFrame ends the only action of A, which leads to B. B has no way for
    // "Finished" and waits.
    CHECK(world.machine.ActiveState() == "B");
    world.machine.Send("Round");
    // C and D have no actions, so each is finished as soon as it is entered and leads to the
    // other. The machine stops itself, which leaves no active state.
    CHECK(world.machine.ActiveState() == "");
}

TEST_CASE("faults of a machine are found when it is loaded") {
    // One text holds six faults, and all must be told in one go, so loading may not give up at the
    // first.
    const std::string errors =
        ErrorsOf<ScriptMachine>(R"({ "Start": "X", "Anywhere": { "e": "Y" }, "States": [
        { "Name": "A", "On": { "f": "Z" }, "Actions": [ { "type": "Mark" } ] }, { "Name": "A" },
        { "Name": "C", "Actions": [ { "type": "Wait", "Seconds": { "Variable": "none" } } ] } ] })");
    for (const char* part : {"\"X\"", "\"Y\"", "\"Z\"", "two states are called A",
                             "Actions[0](Mark): a mark needs a name", "none"}) {
        CAPTURE(part);
        CHECK(errors.find(part) != std::string::npos);
    }
}
