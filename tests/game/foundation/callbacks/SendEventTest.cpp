/*
 * Checks how messages get to their targets: straight from a SendEvent, through relays that hold
 * them back, and out of a script machine. World fixes the frame time and makes listeners that note
 * what they hear in a shared text, which the tests take and compare. The script machine behind a
 * relay is judged by its state and its variable instead.
 */
#include "game/foundation/callbacks/SendEvent.h"

#include "engine/loop/TestWorld.h"
#include "engine/message/Messages.h"
#include "engine/script/ScriptMachine.h"
#include "game/foundation/time/DelayEvent.h"
#include "tests/Heard.h"
#include "tests/engine/script/FromText.h"

using namespace game;
using namespace game::Util;

namespace {

// A sixteenth is exact in binary, so sums of frames carry no rounding error and a delay of 4
// frames ends on the fourth step.
constexpr float kFrame = 0.0625f; // s

struct World : TestWorld {
    World() {
        // Drops what an earlier test may have left in the shared text.
        Taken();
        SetFrameTime(kFrame);
    }
    // Notes its name with + for on, - for off and r for a restore. The name of the restore message
    // starts with a blank here and where a test sends it, so the two must be kept alike.
    Ref<Transform> Listener(std::string name) {
        SceneObject& object = SceneObject::Create(name);
        ExtendTool::AddActivateEvent(object.GetTransform(),
                                     {object, [name](bool on) { heard += name + (on ? "+" : "-"); }});
        Messages::AddTo(object, " MSG_RESTORE", Callback<void()>([name] { heard += name + "r"; }));
        return object.GetTransform();
    }
    std::string After(int frames) {
        Step(frames);
        return Taken();
    }
};

// Shows which event came, and what the variable was.
constexpr std::string_view kMachine = R"({ "Variables": { "int": { "value": 7 } },
    "Anywhere": { "On": "On", "Off": "Off", "Restore": "Restored" },
    "States": [ { "Name": "New" }, { "Name": "On" }, { "Name": "Off" }, { "Name": "Restored" } ] })";

} // namespace

TEST_CASE("targets hear messages in order, and those that are gone are skipped") {
    World world;
    SendEvent sender;
    // There are no targets yet, so nothing is heard from this.
    sender.Send_ACTIVATE(true);
    sender.ExecuteObj = {world.Listener("a"), world.Listener("b"), nullptr, world.Listener("c")};
    // Destroys b in the middle of the send. The send has to get past b and the null entry, so that
    // c still hears the message.
    Messages::AddTo(sender.ExecuteObj[0], "MSG_SWITCH",
                    Callback<void(bool)>([&](bool) { DestroyNow(sender.ExecuteObj[1]->Object()); }));
    sender.Send_ACTIVATE(true);
    CHECK(Taken() == "a+b+c+");
    // The listeners take a switch message like an activation, so this is heard as a- and c-.
    sender.Send_SWITCH(false);
    sender.Send_RESTORE();
    sender.Send_ACTIVATE_MULTI(2); // nobody listens
    CHECK(Taken() == "a-c-arcr");
}

TEST_CASE("a delayed relay passes a switch-on later and a switch-off at once") {
    World world;
    DelayEvent& relay = SceneObject::Create("Relay").Add<DelayEvent>();
    relay.send.ExecuteObj = {world.Listener("a")};
    const auto send = [&](bool on) {
        Messages::SendTo(relay, "MSG_ACTIVATE", on);
        return Taken();
    };
    CHECK(send(true) == "a+"); // no delay
    relay.time = 4 * kFrame;
    // The delay holds for switching on only; this goes through at once.
    CHECK(send(false) == "a-");
    CHECK(send(true) == "");
    CHECK(world.After(2) == "");
    // Comes 2 frames into the wait of 4: it calls off the pending switch-on and is not passed on
    // itself.
    CHECK(send(false) == "");
    CHECK(world.After(9) == "");

    send(true);
    CHECK(world.After(3) == "");
    // Three of the 4 frames are over and the wait keeps running, so a single frame more is enough.
    send(true); // does not wait anew
    CHECK(world.After(1) == "a+");
    // The switch-on has already been passed, so a repeated one starts no new wait. That is why the
    // switch-off after it gets through instead of being swallowed as above.
    CHECK(send(true) == "");
    CHECK(send(false) == "a-");
    CHECK(relay.state == DelayRelay::SendState::Idle);

    send(true);
    // A relay that is destroyed while it waits takes the pending message with it.
    DestroyNow(relay);
    CHECK(world.After(9) == "");
}

TEST_CASE("a relay to script machines also restores them") {
    World world;
    SceneObject& door = SceneObject::Create("Door");
    const ScriptMachine& machine = AddFromText<ScriptMachine>(door, kMachine);
    DelayFSMEvent& relay = SceneObject::Create("Relay").Add<DelayFSMEvent>();
    relay.time = 2 * kFrame;
    // Both senders go to the same machine and differ in their event, so the state tells which of
    // them sent.
    for (SendFSmEvent* sender : {&relay.sendActivate, &relay.sendNoActivate}) {
        sender->ExecuteObj = {door.GetTransform()};
        sender->FsmValueName = "value";
        sender->FsmEventName = sender == &relay.sendActivate ? "On" : "Off";
    }
    relay.sendActivate.FsmName = "other"; // its events reach the one named FSM, its values don't
    world.Step();
    // No switch-on has been passed yet, so this switch-off is held back and the machine stays in
    // New.
    Messages::SendTo(relay, "MSG_ACTIVATE", false);
    CHECK(machine.ActiveState() == "New");
    Messages::SendTo(relay, "MSG_ACTIVATE", true);
    world.Step(2);
    CHECK(machine.ActiveState() == "On");
    CHECK(machine.Get<int>("value") == 7);
    Messages::SendTo(relay, "MSG_ACTIVATE", false);
    CHECK(machine.ActiveState() == "Off");
    // The sender for switching off names no FSM, so its value arrives as well and 7 becomes 0.
    CHECK(machine.Get<int>("value") == 0);
    Messages::SendTo(relay, " MSG_RESTORE");
    CHECK(machine.ActiveState() == "Restored");
    // After a restore a switch-off is passed without a switch-on before it, unlike at the start.
    Messages::SendTo(relay, "MSG_ACTIVATE", false);
    CHECK(machine.ActiveState() == "Off");
}

TEST_CASE("a script machine sends messages to all, or to one object") {
    World world;
    SceneObject& room = SceneObject::Create("Room");
    SceneObject::Create("Lamp", &room);
    Messages::Add("all", Callback<void(Value)>([](const Value& value) { heard += "all" + value.ToText(); }));
    Messages::AddTo(world.Find("Lamp"), "one", Callback<void()>([] { heard += "one"; }));
    AddFromText<ScriptMachine>(room, R"({ "States": [ { "Name": "Start", "Actions": [
        { "type": "SendBusEvent", "eventName": "all", "functionCall": { "Kind": "int", "Value": 3 } },
        { "type": "SendBusEvent" },
        { "type": "SendBusEvent", "eventName": "one", "target": "Lamp",
          "functionCall": { "Kind": "SceneObject" } } ] } ] })");
    // All three actions run in one frame. The first gives its 3 to the general listener, the
    // second has no event name and is not heard, and the third still reaches Lamp.
    CHECK(world.After(1) == "all3one");
}
