/*
 * Checks the links between animation clips, script machines, trigger zones and the code that
 * listens to them. Events are raised by name or by a physics step, and the listeners leave their
 * mark in a string or a counter. The script machine is built from a short text with two states,
 * and the calls on it differ in whether another machine may stand in for one that is missing. The
 * last case covers the grouping of digits.
 */
#include <doctest/doctest.h>

#include "engine/loop/TestWorld.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/RigidBody.h"
#include "engine/type/TypeInfo.h"
#include "game/foundation/playback/AnimationPlayContoller.h"
#include "game/foundation/playback/AnimationRelays.h"
#include "game/foundation/playback/ScriptMachineTool.h"
#include "game/foundation/time/RxUtil.h"
#include "game/frame/PresentationTool.h"
#include "tests/engine/script/FromText.h"

namespace game {

TEST_CASE("what a clip calls reaches the code that listens, the newest first") {
    TestWorld world;
    std::string heard;
    SceneObject& hero = SceneObject::Create("Hero");
    AnimationTransferEvents& relay = hero.Add<AnimationTransferEvents>();
    // Kept in a variable because RemoveMonitorEvent needs the same callback again to find it.
    const Callback<void()> first = [&] { heard += "a"; };
    relay.AddMonitorEvent("Throw", first);
    relay.AddMonitorEvent("Throw", [&] { heard += "b"; });
    CallByName(hero, "AnimationEvent", "Throw");
    relay.RemoveMonitorEvent("Throw", first);
    // Both method names lead to the same listeners. The first call adds "ba", this one only "b",
    // since the older listener is gone.
    CallByName(hero, "ZEPHRIN_AnimationEvent", "Throw");
    CallByName(hero, "AnimationEvent", "Catch"); // nobody listens
    CHECK(heard == "bab");

    AnimatorEvents& other = SceneObject::Create("Other").Add<AnimatorEvents>();
    other.Add("climb", [&] { heard = "next"; });
    // Added last, so it runs first. Its error is logged and ends the round: the older listener is
    // not called, and the text stays as it was.
    other.Add("climb", [] { throw Error("a step failed"); });
    world.ExpectError("a step failed");
    other.AniEvents("climb");
    CHECK(heard == "bab");
}

TEST_CASE("events and variables reach the script machine that is meant") {
    TestWorld world;
    SceneObject& door = SceneObject::Create("Door");
    AddFromText<ScriptMachine>(door, R"({ "Variables": { "int": { "uses": 2 } },
        "States": [ { "Name": "Closed", "On": { "TriggerActive": "Open" } }, { "Name": "Open" } ] })");
    const Ref<ScriptMachine> machine = ScriptMachine::Find(door, "FSM");
    using namespace Util::ExtendTool;

    // The variable holds an int, so setting a float changes nothing and the 2 remains.
    toSetObjFsmVariable(door, "uses", 1.5f, "FSM"); // of another kind
    CHECK(toGetObjFsmVariable<int>(door, "uses", "FSM") == 2);
    toSetObjFsmVariable(door, "uses", 3, "FSM");
    CHECK(toGetObjFsmVariable<int>(door, "uses", "FSM") == 3);
    CHECK(toGetObjFsmVariable<int>(door, "uses", "main") == 0); // no other machine stands in

    // Here the order is object name, machine, event. There is no machine "main", and the event is
    // lost even after a full step.
    toSendObjFsmEvent("Door", "main", "TriggerActive");
    world.Step(1);
    CHECK(machine->ActiveState() == "Closed");
    // In this form the event comes before the machine's name, and a missing machine is replaced.
    // The new state is there at once, without a step.
    toSendObjFsmEvent(door, "TriggerActive", "main"); // "FSM" stands in
    CHECK(machine->ActiveState() == "Open");

    std::string state;
    toStopFsmAction(machine, state);
    CHECK(machine->ActiveState().empty());
    // The same string goes to both calls, and the machine returns to Open, where it was stopped,
    // not to its first state.
    toContinueFsmAction(machine, state);
    CHECK(machine->ActiveState() == "Open");
    toDisableFsm(door, "FSM");
    CHECK(!machine->Enabled());
}

TEST_CASE("a zone is watched from outside, for one kind of visitor") {
    TestWorld world;
    SceneObject& zone = SceneObject::Create("Zone");
    // The box is made a trigger, so visitors are reported rather than pushed away.
    zone.Add<BoxCollider>([](BoxCollider& box) { box.SetTrigger(true); });
    int all = 0, animated = 0;
    const Subscription subscription =
        Util::RxUtil::OnTrigger2DEnter(zone.GetTransform(), [&](Collider&) { ++all; });
    // The returned subscription is dropped, yet the watching goes on, as the counts below show.
    Util::RxUtil::OnTrigger2DEnterCom<AnimatorEvents>(
        zone.GetTransform(), [&](Collider&, const Ref<AnimatorEvents>&) { ++animated; });
    const auto visit = [&](bool isAnimated) {
        SceneObject& visitor = SceneObject::Create("Visitor");
        if (isAnimated) visitor.Add<AnimatorEvents>();
        // The collider sits on a child while the wanted component is on the visitor, so the search
        // has to go upwards from the collider.
        SceneObject::Create("Foot", &visitor).Add<BoxCollider>();
        // The steps let the physics notice the visitor before it is destroyed, and the departure
        // before the next visit.
        world.Step(2);
        Destroy(visitor);
        world.Step(2);
    };
    visit(false);
    visit(true);
    CHECK(all == 2);
    CHECK(animated == 1);
    // Cancelling ends only this watch: the last visit raises "animated" to 2 while "all" stays at
    // 2.
    subscription.Cancel();
    visit(true);
    CHECK(all == 2);
    CHECK(animated == 2);
}

TEST_CASE("numbers are grouped") {
    CHECK(Util::ExtendTool::GetNumFormat(1234567) == "1,234,567");
    // The minus sign is not counted as a digit; otherwise a comma would follow it here.
    CHECK(Util::ExtendTool::GetNumFormat(-123) == "-123");
    CHECK(Util::ExtendTool::GetNumFormat(-1234) == "-1,234");
}

} // namespace game
