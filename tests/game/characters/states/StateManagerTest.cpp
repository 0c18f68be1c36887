/*
 * Drives a StateManager with states that write their starts, updates and ends into one diary, so
 * that a test compares the order of calls as text. Machine sets up the object, and Begin adds the
 * states and starts the character, which must come before any switch. Read empties the diary, so
 * each check covers only what came after the last one.
 */
#include "game/characters/states/StateManager.h"

#include <doctest/doctest.h>

#include "engine/base/Log.h"
#include "engine/loop/TestWorld.h"
#include "engine/type/Fields.h"
#include "game/characters/items/ItemController.h"
#include "game/characters/states/StateType.h"
#include "game/foundation/playback/AnimationRelays.h"

namespace game {
namespace {

// Writes down what happens to it: "+Idle" for its start, "-Idle" for its end, "Idle" for an update.
class DiaryState final : public State {
    COMPONENT(DiaryState, State)
public:
    using State::After;
    using State::OnAnimationEvent;
    std::string* diary = nullptr;
    // Where to switch to from within Reason or EndState. They are not cleared by use, so the state
    // asks again on each such call.
    std::optional<StateType> byReason, byEnd;

    void StartState() override { Write("+"); }
    void Reason(float) override {
        if (byReason) SwitchState(*byReason);
    }
    void StateUpdate(float) override { Write(""); }
    void EndState() override {
        Write("-");
        if (byEnd) SwitchState(*byEnd);
    }

private:
    void Write(const char* sign) const { *diary += sign + NameOf(stateType) + " "; }
};
COMPONENT_FIELDS(DiaryState) {}

struct Machine {
    TestWorld world;
    std::string diary;
    SceneObject& object = SceneObject::Create("Thing");
    ItemController& character = object.Add<ItemController>();
    StateManager& states = object.Add<StateManager>();

    // Idle is not the first in the default list, yet it is the state that starts.
    void Begin(std::initializer_list<StateType> types = {StateType::Jump, StateType::Idle, StateType::Move,
                                                         StateType::Die}) {
        for (const StateType type : types) {
            DiaryState& state = object.Add<DiaryState>();
            state.stateType = type;
            state.diary = &diary;
        }
        // Tells the character which components it has, and so has to be set before Init.
        character.GetCom = ControllerCom::StateManager;
        character.Init();
        CHECK(Read() == "+Idle ");
    }
    DiaryState& Of(StateType type) { return *states.FinState<DiaryState>(type); }
    std::string Read() { return std::exchange(diary, ""); }
};

} // namespace

TEST_CASE_FIXTURE(Machine, "a switch in Reason ends the old state and updates the new one in the same step") {
    Begin();
    Of(StateType::Idle).byReason = StateType::Move;
    world.Step();
    CHECK(Read() == "-Idle +Move Move ");
    // UpState is the state before the current one.
    CHECK(states.UpState->stateType == StateType::Idle);

    // A switch made inside EndState is carried out in full before the outer one goes on, so Idle
    // starts and ends between Move and Jump, and the outer switch has the last word.
    Of(StateType::Move).byEnd = StateType::Idle;
    states.SwitchState(StateType::Jump);
    CHECK(Read() == "-Move +Idle -Idle +Jump ");
}

TEST_CASE_FIXTURE(Machine, "the same type, a missing type and the lock leave the state alone") {
    Begin();
    states.SwitchState(StateType::Idle);
    states.SwitchState(StateType::OnChain);
    character.Lock(Locked::State, true);
    states.SwitchState(StateType::Move);
    // The lock holds back updates as well as switches: otherwise this step would write "Idle ".
    world.Step();
    CHECK(Read() == "");
    CHECK(Of(StateType::Idle).IsCurrent());
}

TEST_CASE_FIXTURE(Machine, "a delayed switch stops the updates and outlives its state, but ends no death") {
    Begin();
    Of(StateType::Idle).SwitchState(0.5f, StateType::Move);
    // 20 steps are 0.4 seconds, just short of the delay, and Idle gets no update while it waits.
    world.Step(20);
    CHECK(Read() == "");

    states.SwitchState(StateType::Jump);
    // Brings the time to 0.6 seconds. The switch asked for by Idle still happens, although Jump
    // has taken over since.
    world.Step(10);
    CHECK(states.IsIn(StateType::Move));

    Of(StateType::Move).SwitchState(0.1f, StateType::Idle);
    states.SwitchState(StateType::Die);
    // Twice the delay of 0.1 seconds, so the pending switch has come due and was dropped in favour
    // of Die.
    world.Step(10);
    CHECK(states.IsIn(StateType::Die));
}

TEST_CASE_FIXTURE(Machine, "what a state waits for ends with its visit, also when it is soon back") {
    Begin();
    AnimationTransferEvents& relay = object.Add<AnimationTransferEvents>();
    // Each source counts in its own decimal place, so the sum tells which ones fired.
    int calls = 0;
    DiaryState& idle = Of(StateType::Idle);
    idle.After(0.1f, [&] { calls += 1; });
    idle.After(1.0f, [&] { calls += 10; });
    idle.OnAnimationEvent(relay, "step", [&] { calls += 100; });
    relay.AnimationEvent("step");
    world.Step(10);

    states.SwitchState(StateType::Move);
    states.SwitchState(StateType::Idle);
    relay.AnimationEvent("step");
    world.Step(60);
    // The first timer and the first event give 1 + 100. The second timer would have been due at 1
    // second of the 1.4 that pass, but it ended with the first visit, as did the event's listener.
    CHECK(calls == 101);
}

TEST_CASE_FIXTURE(Machine, "the log tells who switched a state, when that is asked for") {
    Begin();
    std::string notes;
    const uint64_t ear = Log::Subscribe([&](const LogEntry& entry) { notes += entry.text + "\n"; });
    states.SwitchState(StateType::Jump);
    states.isDebug = true;
    Of(StateType::Jump).byReason = StateType::Move;
    world.Step();
    // Reason is called by the manager's update, so a switch made there is put down to that
    // function.
    CHECK(notes.ends_with(" Jump to Move, by game::StateManager::Updata\n"));
    Of(StateType::Move).After(0, [&] { states.SwitchState(StateType::Idle); });
    world.Step(2);
    // The listener writes to a local string and must be gone before that string is.
    Log::Unsubscribe(ear);
    CHECK(notes.find(" Move to Idle, by game::") != notes.npos); // not by the callback itself
}

TEST_CASE_FIXTURE(Machine, "of two states of one type the first works and the second is reported") {
    world.ExpectError("设置错误");
    // Move comes after the duplicate to show that the remaining states are still taken in.
    Begin({StateType::Idle, StateType::Idle, StateType::Move});
    CHECK(states.CurState == object.Get<DiaryState>());
    CHECK(states.Has(StateType::Move));
}

} // namespace game
