/*
 * Builds behaviour trees from JSON text, runs them frame by frame and compares the hooks that were
 * called with an expected text. Probe is the measuring task: it writes its start, tick and end to
 * heard and can switch off, replace or destroy its own tree, or throw, from inside a chosen hook.
 * TreeWorld puts the tree under a character, and its Run gives back what was heard. A task that
 * has started is expected to get one end, however it is stopped.
 */
#include "engine/script/BehaviourTree.h"

#include "engine/base/Error.h"
#include "engine/loop/Frame.h"
#include "engine/run/Clock.h"
#include "engine/script/Var.h"
#include "tests/Heard.h"
#include "tests/engine/script/FromText.h"

using namespace engine;

namespace {

bool enemySeen;
Callback<void()> answer; // what the last Probe waits for

// Writes its hooks down. It does "Do" in the hook "In", and takes "Ticks" ticks.
class Probe final : public TreeTask {
    TREE_TASK(Probe, TreeTask)
public:
    void OnAwake() override { Note("awake"); }
    // Sets the counter anew, so a task that is started again runs its full length. answer is
    // replaced by every Probe that starts, so it belongs to the latest one.
    void OnStart() override {
        m_Left = m_Ticks;
        // ThisRun ties the callback to the present run of the task: called after that run has
        // ended, it does nothing. Called in time, it makes the next tick the last one.
        answer = ThisRun([this] { m_Left = 0, heard += m_Name + ":answer "; });
        Note("start");
    }
    TaskStatus OnTick() override {
        Note("tick");
        // With m_Ticks = 1 the first tick finds 1 and returns Running, and the second finds 0 and
        // finishes. The default of 0 finishes in the first tick.
        return m_Left-- > 0 ? TaskStatus::Running : m_Fails ? TaskStatus::Failure : TaskStatus::Success;
    }
    void OnStep() override { Note("step"); }
    void OnEnd() override { Note("end"); }

private:
    void Note(const std::string& hook) {
        // The hook is written down before the action, so it is heard even if the action ends the
        // tree. awake and step are left out of the text but can still trigger the action.
        if (hook != "step" && hook != "awake") heard += m_Name + ":" + hook + " ";
        if (hook != m_In) return;
        BehaviourTree& tree = *Object().Get<BehaviourTree>();
        if (m_Do == "off") tree.SetEnabled(false);
        if (m_Do == "replace") tree.SetTree({});
        // The tree sits on a child of the character, so this takes the whole character with it,
        // the tree included.
        if (m_Do == "destroy") Destroy(*Object().Parent());
        if (m_Do == "destroy now") DestroyNow(*Object().Parent());
        if (m_Do == "throw") throw Error("broken");
    }

    std::string m_Name, m_In, m_Do;
    int m_Ticks = 0, m_Left = 0;
    bool m_Fails = false;
};
TREE_TASK_FIELDS(Probe) {
    FIELD(m_Name, "Name");
    FIELD(m_In, "In");
    FIELD(m_Do, "Do");
    FIELD(m_Ticks, "Ticks");
    FIELD(m_Fails, "Fails");
}

class SeesEnemy final : public Condition {
    TREE_TASK(SeesEnemy, Condition)
public:
    TaskStatus OnTick() override { return enemySeen ? TaskStatus::Success : TaskStatus::Failure; }
};
TREE_TASK_FIELDS(SeesEnemy) {}

// Succeeds while its speed is at least 2 and all flags are set.
class IsFast final : public Condition {
    TREE_TASK(IsFast, Condition)
public:
    TaskStatus OnTick() override {
        const bool isReady = std::ranges::all_of(m_Flags, [](bool flag) { return flag; });
        return m_Speed >= 2 && isReady ? TaskStatus::Success : TaskStatus::Running;
    }

private:
    Shared<float> m_Speed;
    std::vector<Shared<bool>> m_Flags;
};
TREE_TASK_FIELDS(IsFast) {
    FIELD(m_Speed, "speed");
    FIELD(m_Flags, "flags");
}

struct TreeWorld {
    std::unique_ptr<TreeAsset> asset;
    SceneObject& character = SceneObject::Create("Guard");
    // Made after character, whose address it takes as the parent, so these two members must keep
    // their order.
    BehaviourTree& tree = SceneObject::Create("Tree", &character).Add<BehaviourTree>();

    explicit TreeWorld(std::string_view root) {
        asset = FromText<TreeAsset>(
            R"({ "Variables": { "float": { "speed": 1 }, "bool": { "ready": false } }, "Root": )" +
            std::string(root) + "}");
        tree.SetTree(*asset);
        heard.clear();
    }
    // Ends the run while asset is still alive, as members are destroyed after this body.
    ~TreeWorld() { EndRun(); }
    std::string Run(int frames = 1) {
        while (frames-- > 0) Frame::Run(0.02);
        return Taken();
    }
};

} // namespace

TEST_CASE("groups and decorators decide what runs next") {
    const std::string a = R"({ "type": "Probe", "Name": "a" })", b = R"({ "type": "Probe", "Name": "b" })",
                      slow = R"({ "type": "Probe", "Name": "slow", "Ticks": 9 })",
                      bad = R"({ "type": "Probe", "Name": "bad", "Fails": true })";
    const auto group = [](const std::string& type, const std::string& children) {
        return R"({ "type": ")" + type + R"(", "Children": [)" + children + "] }";
    };
    const std::string onceA = "a:start a:tick a:end ", onceB = "b:start b:tick b:end ",
                      onceBad = "bad:start bad:tick bad:end ";
    // Sequence stops at a failure and Selector at a success, while Invert and Succeed change what
    // their group sees. In Parallel the failed child, and in Race the finished one, ends the child
    // that is still running, and b does not start.
    const struct {
        std::string tree, events; // of the first tick
    } cases[] = {
        {group("Sequence", a + "," + b), onceA + onceB},
        {group("Sequence", a + "," + bad + "," + b), onceA + onceBad},
        {group("Selector", bad + "," + a + "," + b), onceBad + onceA},
        {group("Selector", group("Invert", a) + "," + b), onceA + onceB},
        {group("Sequence", group("Succeed", bad) + "," + b), onceBad + onceB},
        {group("Parallel", slow + "," + bad + "," + b), "slow:start slow:tick " + onceBad + "slow:end "},
        {group("Race", slow + "," + a + "," + b), "slow:start slow:tick " + onceA + "slow:end "},
        {group("Repeat", group("Sequence", a + "," + b)), onceA + onceB}, // no task starts twice in one tick
    };
    for (const auto& [tree, expected] : cases) {
        CAPTURE(tree);
        CHECK(TreeWorld(tree).Run() == expected);
    }
}

TEST_CASE("a repeated task starts anew in each tick, and time limits count game time") {
    TreeWorld world(R"({ "type": "TimeLimit", "Seconds": 0.1, "Children": [
        { "type": "Repeat", "Children": [ { "type": "Sequence", "Children": [
            { "type": "Probe", "Name": "a" }, { "type": "Wait", "Seconds": 0.04 } ] } ] } ] })");
    // Wait needs 2 frames of 0.02 s, so a starts in frames 1, 3 and 5, and then the limit of 0.1 s
    // ends it all. The 100 frames at scale 0 count neither for Wait nor for the limit.
    CHECK(world.Run(2) == "a:start a:tick a:end ");
    Clock::SetTimeScale(0);
    CHECK(world.Run(100) == "");
    Clock::SetTimeScale(1);
    CHECK(world.Run(1) == "a:start a:tick a:end ");
    CHECK(world.Run(50) == "a:start a:tick a:end ");
}

TEST_CASE("an attack starts in the tick in which the enemy is seen, and ends with the sight") {
    enemySeen = false;
    // With Abort set to Both the condition is looked at again while patrol or attack is running,
    // so the tree changes branch in the tick that finds enemySeen changed, and the old task gets
    // its end before the new one starts.
    TreeWorld world(R"({ "type": "Repeat", "Children": [ { "type": "Selector", "Children": [
        { "type": "Sequence", "Abort": "Both", "Children": [
            { "type": "SeesEnemy" }, { "type": "Probe", "Name": "attack", "Ticks": 99 } ] },
        { "type": "Probe", "Name": "patrol", "Ticks": 99 } ] } ] })");
    CHECK(world.Run() == "patrol:start patrol:tick ");
    CHECK(world.Run() == "patrol:tick ");
    enemySeen = true;
    CHECK(world.Run() == "patrol:end attack:start attack:tick ");
    CHECK(world.Run() == "attack:tick ");
    enemySeen = false;
    CHECK(world.Run() == "attack:end patrol:start patrol:tick ");
}

TEST_CASE("a task may end its own tree in any hook: its end comes after that hook, and then nothing more") {
    // The first tick of a returns Running, so its second tick and its end come a frame later,
    // while third is done in the first.
    const std::string firstTick = "other:start other:tick a:start a:tick third:start third:tick third:end ";
    const std::pair<std::string, std::string> cases[] = {
        {"awake", ""},
        {"start", "other:start other:tick a:start other:end a:end "},
        {"tick", "other:start other:tick a:start a:tick other:end a:end "},
        {"step", firstTick + "other:end a:end "},
        {"end", firstTick + "other:tick a:tick a:end other:end "},
    };
    for (const std::string what : {"off", "replace", "destroy", "destroy now"})
        for (const auto& [hook, expected] : cases) {
            CAPTURE(what);
            CAPTURE(hook);
            TreeWorld world(R"({ "type": "Parallel", "Children": [
                { "type": "Probe", "Name": "other", "Ticks": 99 },
                { "type": "Probe", "Name": "a", "Ticks": 1, "Do": ")" +
                            what + R"(", "In": ")" + hook + R"(" },
                { "type": "Probe", "Name": "third" } ] })");
            // 4 frames leave room for late events. After awake nothing is heard, as no task had
            // started; after end only other is still to be ended, as a has had its end already.
            CHECK(world.Run(4) == expected);
        }
}

TEST_CASE("an error in a hook makes the task fail, with its end") {
    for (const std::string hook : {"start", "tick", "end", "step"}) {
        CAPTURE(hook);
        TreeWorld world(R"({ "type": "Selector", "Children": [
            { "type": "Probe", "Name": "a", "Ticks": 1, "Fails": true, "Do": "throw", "In": ")" +
                        hook + R"(" }, { "type": "Probe", "Name": "b", "Ticks": 99 } ] })");
        const std::string all = world.Run(3);
        CHECK(all.find("a:end b:start b:tick ") != std::string::npos);
        // Searching from one past a:end skips that end itself, so a hit would be a second end or a
        // tick after the failure.
        CHECK(all.find("a:", all.find("a:end") + 1) == std::string::npos);
    }
}

TEST_CASE("a new tree starts with the next frame, with fresh tasks") {
    TreeWorld world(R"({ "type": "Probe", "Name": "a", "Ticks": 99 })");
    world.Run(2);
    // Kept as a copy, because the new tree's Probe puts its own callback into answer.
    const Callback<void()> late = answer;
    world.tree.SetTree(world.asset->Copy());
    CHECK(Taken() == "a:end ");
    CHECK(world.Run() == "a:start a:tick ");
    late(); // the answer to a dead task
    CHECK(Taken() == "");
    answer();
    CHECK(world.Run() == "a:answer a:tick a:end ");
    // The tree has finished and has no Repeat around it, so it rests until it is switched off and
    // on again.
    CHECK(world.Run() == "");
    world.tree.SetEnabled(false);
    world.tree.SetEnabled(true);
    CHECK(Taken() == "");
    CHECK(world.Run() == "a:start a:tick ");
}

TEST_CASE("tasks and code share the tree's variables by name and kind") {
    TreeWorld world(R"({ "type": "Repeat", "Children": [ { "type": "Selector", "Children": [
        { "type": "Sequence", "Children": [
            { "type": "IsFast", "speed": { "Variable": "speed" }, "flags": [true, { "Variable": "ready" }] },
            { "type": "Probe", "Name": "run" },
            { "type": "SetVariable", "Variable": "speed", "Value": 1 } ] },
        { "type": "Probe", "Name": "walk" } ] } ] })");
    CHECK(world.Run() == "walk:start walk:tick walk:end ");
    // 3 is an int, and Set refuses a value of another kind instead of converting it.
    CHECK(!world.tree.Set("speed", 3)); // it is a float
    CHECK(world.tree.Set("speed", 3.0f));
    CHECK(world.Run() == "walk:start walk:tick walk:end ");
    CHECK(world.tree.Set("ready", true));
    CHECK(world.Run() == "run:start run:tick run:end ");
    // SetVariable ran as the last child of the Sequence and put the speed back from 3 to 1.
    CHECK(world.tree.Get<float>("speed") == 1.0f);
}

TEST_CASE("faults of a tree are found when it is loaded") {
    // One load reports these five faults together; null is the fifth child and so Children[4].
    const std::string errors = ErrorsOf<TreeAsset>(R"({ "Root": { "type": "Sequence", "Children": [
        { "type": "Invert", "Children": [] }, { "type": "IsFast", "speed": { "Variable": "speeed" } },
        { "type": "IsFastt" }, { "type": "Wait", "Secs": 1 }, null ] } })");
    for (const char* part :
         {"Children[0](Invert): needs exactly one child", "speeed", "\"IsFastt\" is no TreeTask",
          ".Secs: Wait has no such field", "Children[4] is null"}) {
        CAPTURE(part);
        CHECK(errors.find(part) != std::string::npos);
    }
}
