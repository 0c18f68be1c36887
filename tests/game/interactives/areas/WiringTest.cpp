/*
 * Checks how switches, sensors, tripwires and relays pass their signals on to other objects, and
 * how resets and restores take them back. Wires loads a small room in which most tests read the
 * result off one lamp; Visitor and SendAway bring bodies to a sensor and away again. Time there
 * passes in physics steps, so delays and cooldowns are pinned down by counting steps. The last
 * tests send the real robot through whole rooms, where his death has to undo what he set off.
 */
#include <doctest/doctest.h>

#include "engine/message/Messages.h"
#include "engine/script/ScriptMachine.h"
#include "game/frame/LayerMgr.h"
#include "game/interactives/areas/EventRelays.h"
#include "game/interactives/areas/EventTriggers.h"
#include "game/interactives/items/Explodable.h"
#include "tests/engine/physics/Things.h"
#include "tests/journey/Player.h"

namespace game {

namespace {

struct Wires {
    bool IsLit() const { return world.Find("/Lamp/On").ActiveSelf(); }
    InteractiveOjbEventTrigger& Switch(const char* name) const {
        return world.Find<InteractiveOjbEventTrigger>(name);
    }
    bool CanChoose(const char* name) const {
        // Asks with an empty Ref and a default action info, so the answer rests on the switch and
        // not on a user.
        return Switch(name).CanInteract(Ref<Interact>(), CharacterActionInfo());
    }
    SceneObject& Visitor(const char* tag, float x) {
        SceneObject& visitor = AddBody({x, 0}, BodyType::Kinematic).Object();
        visitor.SetTag(tag);
        visitor.SetLayer(LayerMgr::Detect());
        // Two steps, so that the areas have noticed the visitor before the caller goes on.
        world.Step(2);
        return visitor;
    }
    void SendAway(SceneObject& visitor) {
        // The visitor leaves but stays alive, unlike one that is destroyed inside the area.
        visitor.GetTransform().SetPosition({-50, 0, 0});
        world.Step(2);
    }

    TestWorld world{"wires"};
};

} // namespace

TEST_CASE_FIXTURE(Wires, "wiring: a one-time switch reaches through relays, and is reset and restored") {
    Switch("Once").RestoreToSavedStatus(1); // before the room's first frame
    CHECK(IsLit());
    CHECK_FALSE(world.Find<BoxCollider>("Brake").Enabled());
    CHECK_FALSE(CanChoose("Once"));
    CHECK(CanChoose("Manual"));

    Switch("Once").ResetState();
    CHECK_FALSE(IsLit());
    CHECK(CanChoose("Once"));
    CHECK_FALSE(CanChoose("Manual"));

    // Press is not enough to set this switch off; it takes Activate.
    Switch("Once").StartInteract(InteractiveType::Press, {});
    CHECK_FALSE(IsLit());
    Switch("Once").StartInteract(InteractiveType::Activate, {});
    CHECK(IsLit());
}

TEST_CASE_FIXTURE(Wires, "wiring: a switch cools down from its creation on, and after each use") {
    // Uses come at steps 52, 104, 156 and 208. The first is refused because the switch is still
    // cooling down from its creation, the second lights the lamp, the third comes only 52 steps
    // after that and is refused, and the fourth puts it out. So the cooldown lies between 52 and
    // 104 steps.
    for (const bool isLit : {false, true, true, false}) {
        world.Step(52);
        Switch("Slow").StartInteract();
        CHECK(IsLit() == isLit);
    }
    // Unlike the one-time switch, this one does not light the lamp when status 1 is restored.
    Switch("Slow").RestoreToSavedStatus(1);
    CHECK_FALSE(IsLit());
}

TEST_CASE_FIXTURE(Wires, "wiring: a sensor is on until the last one has left or is gone") {
    Visitor("", 10);
    CHECK_FALSE(IsLit());
    SceneObject &robot = Visitor("Player", 10), &cube = Visitor("Power", 10);
    // The cube is still inside, so the sensor has to stay on.
    SendAway(robot);
    CHECK(IsLit());
    // A destroyed visitor never moves out, and the sensor has to notice its end all the same.
    Destroy(cube);
    world.Step(3);
    CHECK_FALSE(IsLit());
}

TEST_CASE_FIXTURE(Wires, "wiring: a reset takes back what a tripwire was about to send") {
    SceneObject& robot = Visitor("Player", 20);
    // He has been inside for 12 steps, too short for the signal to go out. Each subcase runs from
    // the top of the test with a new room.
    world.Step(10);
    SUBCASE("he is gone") {
        SendAway(robot);
        world.Find<ObjEventTrigger>("Tripwire").ResetState();
        world.Step(50);
        CHECK_FALSE(IsLit());
    }
    SUBCASE("he stands in it, and so comes in anew") {
        world.Find<ObjEventTrigger>("Tripwire").ResetState();
        // The delay has to start afresh at the reset. By now he has stood there for 34 steps in
        // all and the lamp is dark, while 32 steps after the reset it is lit.
        world.Step(22);
        CHECK_FALSE(IsLit());
        world.Step(10);
        CHECK(IsLit());
    }
}

TEST_CASE_FIXTURE(Wires, "wiring: areas switch objects for those whom they wait for") {
    SceneObject& robot = Visitor("Player", 30);
    CHECK(IsLit());
    CHECK_FALSE(world.Find("Ghost").ActiveSelf());
    SendAway(robot);
    // The second visitor comes and goes in one line; the checks below read what remains after both
    // have left.
    SendAway(Visitor("Power", 30));
    CHECK_FALSE(IsLit());
    CHECK(world.Find("Ghost").ActiveSelf());
}

TEST_CASE_FIXTURE(
    Wires, "wiring: messages, resets and restores reach the machine FSM when the named one is missing") {
    world.Step();
    ScriptMachine& machine = world.Find<ScriptMachine>("Script");
    Messages::SendTo(machine, "MSG_ACTIVATE", true);
    CHECK(machine.ActiveState() == "On");
    // The name begins with a space, which is part of it: without the space it would be another
    // message.
    Messages::SendTo(machine, " MSG_RESTORE");
    CHECK(machine.ActiveState() == "Restored");
    machine.Object().Get<FsmSaveRestore>()->RestoreToSavedStatus(1);
    CHECK(machine.ActiveState() == "Off");
    machine.Object().Get<FsmSaveRestore>()->ResetState();
    CHECK(machine.ActiveState() == "On");
}

TEST_CASE("wiring: a recorded object goes back to how it stood") {
    TestWorld world;
    RigidBody& body = AddBody({1, 2}, BodyType::Kinematic);
    body.Object().SetActive(false);
    // The record has to be made now, while the body is inactive, kinematic and in its place,
    // because Restore brings back this moment.
    const RestoreChildInfo record(body.GetTransform());
    body.Object().SetActive(true);
    body.SetType(BodyType::Dynamic);
    world.Step(20);
    record.Restore();
    CHECK_FALSE(body.Object().ActiveSelf());
    CHECK(PlaceOf(body) == Vector2(1, 2));
    CHECK(body.Type() == BodyType::Kinematic);
}

TEST_CASE("wiring: the robot sets off the try-out room, and his death undoes it") {
    journey::Player player("tryout/wiring");
    player.WalkTo("Sensor");
    CHECK(player.Find("/Here/On").ActiveSelf());
    player.WalkTo({"Toggle", -0.45f});
    CHECK(player.Find("/Gone/On").ActiveSelf());
    player.Tap(Key::E);
    player.Wait({"the toggle is on", [&] { return player.Find("/Toggled/On").ActiveSelf(); }}, 2);
    player.WalkTo({"Tripwire", 1});
    // The reference stays good after the wall breaks, since breaking only makes the wall inactive
    // and the revival brings the same object back.
    const Explodable& wall = player.World().Find<Explodable>("/Wall");
    player.Wait({"the wall breaks", [&] { return !wall.IsActive(); }}, 1);
    player.Wait(0.3f);
    player.WalkTo(15);

    player.MayDie();
    player.Robot().Die(DieType::Tumble);
    player.AwaitRevival();
    CHECK(wall.IsActive());
    CHECK(wall.cloneFragments.empty());
    CHECK_FALSE(player.Find("/Toggled/On").ActiveSelf());
}

TEST_CASE("wiring: a sensor that acts once acts again after a death inside it") {
    journey::Player player("sensor_once");
    SceneObject& lit = player.Find("/Lamp/On");
    player.WalkTo("Sensor");
    CHECK(lit.ActiveSelf());
    player.MayDie();
    player.Robot().Die(DieType::Tumble);
    player.AwaitRevival();
    // The death has to put the lamp out, or the second visit would prove nothing.
    CHECK_FALSE(lit.ActiveSelf());
    player.WalkTo("Sensor");
    CHECK(lit.ActiveSelf());
}

} // namespace game
