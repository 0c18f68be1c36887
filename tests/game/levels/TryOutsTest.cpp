// Every room of content/rooms/tryout/ takes part by being there.
// ROOMS="tryout/screen tryout/wind" in the environment tries only those.

#include <doctest/doctest.h>

#include <cstring>

#include "engine/physics/RigidBody.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/resource/ResourceFile.h"
#include "engine/sound/Player.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateType.h"
#include "game/effects/ScreenEffectItem.h"
#include "game/foundation/IResetable.h"
#include "game/interactives/movables/BoxInteractive.h"
#include "game/mechanisms/elevators/MfElevatorController.h"
#include "game/mechanisms/elevators/MfElevatorMotor.h"
#include "game/mechanisms/factory/PlatformConveyor.h"
#include "game/mechanisms/platforms/MovePlatformSpeedMotor.h"
#include "tests/journey/PlayerAtConsoles.h"
#include "tests/journey/PlayerInCar.h"
#include "tests/journey/PlayerWithCube.h"

using namespace engine;
using journey::Player;

namespace try_out_tests {

void ResetAll() {
    for (const auto& thing : SceneObject::FindAll<game::IResetable>())
        if (thing) thing->ResetState(); // an earlier one may have taken it away
}

TEST_CASE("try-outs: he can walk about in each room, and all is reset twice in mid-motion, before he quits") {
    for (const std::string& path : ResourceFile::List("rooms/tryout", ".json")) {
        if (path == "rooms/tryout/ground") continue; // a picture, without a robot
        // Cuts "rooms/tryout/wind" to "tryout/wind", the form that Player takes and that ROOMS is
        // written in.
        const std::string room = path.substr(std::strlen("rooms/"));
        // The room's name is sought as text within ROOMS, so it does not matter what divides the
        // entries.
        if (const char* only = std::getenv("ROOMS"); only && !std::strstr(only, room.c_str())) continue;
        CAPTURE(room);
        try {
            Player player(room, 50);
            // He walks three seconds each way without looking, and some rooms have things that
            // kill.
            player.MayDie();
            for (const journey::Direction way : {journey::kRight, journey::kLeft}) {
                player.Steer(way);
                player.Wait(3);
                // He is still steering, so the reset strikes while he and the room's machines are
                // moving, once on the way right and once on the way left.
                ResetAll();
            }
            // An Error ends only its own room. It is noted as a failure, and the next room still
            // gets its turn.
            player.Wait(1);
        } catch (const Error& error) {
            FAIL_CHECK(std::string(error.what()));
        }
    }
}

TEST_CASE("try-outs: a siren and a tree that plays music can be switched on and off") {
    Player player("tryout/sounds", 50);
    const auto voices = [] { return sound::Player::Current().VoiceCount(); };
    for (const char* button : {"Button", "Switch"}) {
        player.WalkTo(button);
        player.Wait(1);
        // Counted anew at each button, after a second beside it, so that whatever sounds in the
        // room anyway is part of the measure.
        const int before = voices();
        journey::Press(player, button);
        player.Wait(1.5f);
        CHECK(voices() > before);
        // Only after this does the second press come, so switching off must also work when the
        // music has run its length.
        player.Wait(14); // the tree's whole time
        player.Picture(button);
        journey::Press(player, button);
        player.Wait(2);
        CHECK(voices() == before);
    }
}

// Counts the pieces that are there now. They are told by the name of their object, so renaming the
// Scrap template would make this 0.
int Scraps() {
    return int(std::ranges::count_if(SceneObject::FindAll<RigidBody>(), [](const auto& body) {
        return body->Object().Name() == "Scrap(Clone)";
    }));
}

TEST_CASE(
    "try-outs: a cube knocks a crate loose, a jump brings a box, and a wall waits for its master switch") {
    Player player("tryout/things", 50);
    player.Wait({"scrap goes round", [] { return Scraps() == 1; }}, 3);
    journey::StepUpTo(player, "Master");
    // The master switch is tried alone first, and the wall must stand. Only with the toggle
    // pressed before it does the wall burst.
    player.Tap(journey::kUseKey);
    player.Wait(0.5f); // not yet
    CHECK(player.Find("Brittle").IsActive());
    for (const char* button : {"Toggle", "Master"}) journey::Press(player, button);
    player.Wait(1);
    player.Picture("burst");
    CHECK(!player.Find("Brittle").IsActive());
    player.WalkTo(-16);
    // Holding K and letting go of it swaps him with his double, so he must end at the post, not at
    // -16 where he stood.
    player.Hold(Key::K);
    player.Wait(1);
    player.Release(Key::K);
    player.Wait(2);
    player.Picture("swapped");
    CHECK(player.Place().x == doctest::Approx(player.XOf("Post")).epsilon(0.01)); // there his double stood

    journey::Take(player, "Cube");
    player.WalkTo("Shelf");
    journey::PutDown(player);
    player.Wait(1);
    player.Picture("loose");
    // The cube was put down at the shelf, and the crate has to have dropped below 2 within the
    // second.
    CHECK(player.Find("Loose").GetTransform().Position().y < 2);
    player.WalkTo("Knock");
    player.Jump();
    CHECK(SceneObject::FindFirst<game::BoxInteractive>());
}

TEST_CASE("try-outs: one cue breaks the train and fetches the claw") {
    Player player("tryout/scenes", 50);
    journey::Press(player, "Cue");
    player.Wait(1);
    player.Picture("props");
    CHECK(player.Find("Wreck").IsActive());
    CHECK(player.Find("Claw").GetTransform().Parent());
    journey::Press(player, "Cue");
    // Checked without a wait: the second press must free the claw from its parent at once.
    CHECK(!player.Find("Claw").GetTransform().Parent());
}

TEST_CASE("try-outs: a toggle makes the picture glitch, and then drown") {
    Player player("tryout/indoors", 50);
    const auto effects = [] { return SceneObject::FindAll<game::ScreenEffectItem>().size(); };
    // The first press brings the glitch and the second the drowning. Each must be there alone and
    // be gone three seconds later, or the count would not return to 0.
    for (int press = 0; press < 2; ++press) {
        journey::Press(player, "Toggle");
        player.Picture("effect");
        CHECK(effects() == 1);
        player.Wait(3);
        CHECK(effects() == 0);
    }
}

TEST_CASE("try-outs: scripts trip him, sweep a heap away, fetch a crate and raise a barrier") {
    Player player("tryout/scripts", 50);
    const Transform& bar = *player.Find("Barrier").GetTransform().FindChild("Bar");
    player.Wait(2);
    CHECK(Scraps() > 1);
    journey::Press(player, "Broom");
    // One piece is allowed, since a new one may come while he presses; the check before made sure
    // that there was a heap to sweep.
    CHECK(Scraps() <= 1);

    for (const bool opens : {true, false}) {
        journey::Press(player, "Porter");
        player.Wait(2);
        player.Picture("barrier");
        // The same button opens and shuts. doctest widens the tolerance with the value: 0.01 * (1
        // + 80) allows about 0.8 degrees when open, but only about 0.01 when shut.
        CHECK(bar.EulerAngles().z == doctest::Approx(opens ? 80 : 0).epsilon(0.01));
    }
    journey::Press(player, "Shuffle");
    player.Wait(1);
    CHECK(player.Find<SpriteRenderer>("Barrel").SortingLayer() == SortingLayers::Number("InteractFront"));
    player.Walk(journey::kRight, {"he lies", [&] { return player.IsIn(game::StateType::FallDown); }});
    // Walk leaves the direction held when its condition is met, so he has to be told to stop, or
    // he would not come to Idle.
    player.Steer(0);
    player.Wait({"he is up again", [&] { return player.IsIn(game::StateType::Idle); }}, 4);
}

TEST_CASE("try-outs: a shut hatch turns the elevator back, and lamps follow the rides") {
    Player player("tryout/lift_scripts", 50);
    const auto& elevator = player.Find<game::MfElevatorMotor>("Elevator");
    const auto isLit = [&](const char* lamp) {
        return player.Find(lamp).GetTransform().FindChild("On")->Object().IsActive();
    };
    // Waits for the start before it waits for the stop, as an elevator that has not set off yet
    // would pass for one that has arrived. Gives the index of the point where it stands.
    const auto rideUp = [&] {
        journey::Operate(player, "Lever", journey::kUpKey,
                         {"it sets off", [&] { return elevator.IsMoving(); }});
        player.Picture("ride");
        player.Wait({"it stands", [&] { return !elevator.IsMoving(); }});
        CHECK(!isLit("Warning"));
        return elevator.curPointIndex;
    };
    CHECK(rideUp() == 1);
    CHECK(isLit("Upstairs"));
    // The hatch is still shut, so the ride to point 2 turns back and ends at 1 again.
    CHECK(rideUp() == 1);

    // The toggle opens the hatch and the call brings the elevator down. After that two rides lead
    // to 1 and then 2.
    for (const char* button : {"Toggle", "Call"}) journey::Press(player, button);
    CHECK(isLit("Warning"));
    player.Wait({"it has come", [&] { return !elevator.IsMoving(); }});
    CHECK(!isLit("Upstairs"));
    CHECK(rideUp() == 1);
    CHECK(rideUp() == 2);
    // Now the hatch is shut again with the elevator above it, and that must not keep it from
    // coming down to 0.
    for (const char* button : {"Toggle", "Call"}) journey::Press(player, button);
    player.Wait({"from above it comes all the same", [&] { return elevator.curPointIndex == 0; }}, 6);

    const auto& hoist = player.Find<game::MfElevatorController>("Hoist");
    journey::Operate(player, "Hoist", journey::kUpKey, {"it sets off", [&] { return hoist.IsMoving(); }});
    CHECK(isLit("Rides"));
    player.Wait({"it is up", [&] { return isLit("Up"); }});
    CHECK(!isLit("Rides"));
}

TEST_CASE("try-outs: toggles brake the pallets, hurry them and send them back") {
    Player player("tryout/works/conveyor", 50);
    const auto& conveyor = player.Find<game::PlatformConveyor>("Conveyor");
    const Transform& pallet = player.Find("Pallet2").GetTransform();
    // The way along x in that time, with its sign: more than 0 is to the right.
    const auto travel = [&](float seconds) {
        const float before = pallet.Position().x;
        player.Wait(seconds);
        return pallet.Position().x - before;
    };
    // The speed may change gradually, hence the three seconds, but it must end exactly at the
    // scale, as it is compared with ==.
    const auto use = [&](const char* toggle, float scale) {
        journey::Press(player, toggle);
        player.Wait({"it is so fast", [&] { return conveyor.localTimeScale == scale; }}, 3);
    };
    use("Brake", 0);
    // Exactly 0: a braked pallet may not even creep.
    CHECK(travel(2) == 0);
    use("Brake", 1);
    use("Gear", 2);
    use("Gear", 1);
    player.Picture("gear");
    journey::Press(player, "Reverse");
    CHECK(conveyor.isBackward);
    journey::Press(player, "Reverse");
    CHECK(travel(1) > 1); // anew, from its place
}

TEST_CASE("try-outs: a gate warns of the car's load, and a dock lifts it when he has got out") {
    Player player("tryout/car_dock", 50);
    const Transform& car = journey::TheCar().GetTransform();
    journey::Press(player, "Loader");
    journey::Board(player);
    journey::Drive(player, journey::kRight,
                   {"its beacon flashes", [&] { return car.FindChild("Beacon")->Object().IsActive(); }});
    player.Picture("laden");
    // The beacon has to go out after he has parked and left the car, and only then are the hoists
    // tried.
    journey::Park(player, "Dock");
    journey::GetOut(player);
    player.Wait({"it is calm", [&] { return !car.FindChild("Beacon")->Object().IsActive(); }}, 4);
    journey::Press(player, "Hoists");
    player.Wait({"the car is up", [&] { return car.Position().y > 5; }}, 5);
    player.Picture("up");
    // Nobody presses again: the dock lets the car down by itself.
    player.Wait({"it is down again", [&] { return car.Position().y < 2.2f; }}, 9);
    journey::Press(player, "Hoists");
    journey::Board(player);
    journey::Drive(player, journey::kRight, journey::Until(38));
    player.MayDie();
    // He dies with the car at 38, far from where it began, so boarding after the revival shows
    // that the car was brought back too.
    player.Robot().Die(game::DieType::Press);
    player.AwaitRevival();
    journey::Board(player); // it has come back with him
}

TEST_CASE("try-outs: a car that comes back from a lifted dock stands on the ground") {
    // Runs at 144 frames a second, where most cases here take 50.
    Player player("tryout/car_dock", 144);
    const Transform& car = journey::TheCar().GetTransform();
    journey::Board(player);
    journey::Park(player, "Dock");
    journey::GetOut(player);
    journey::Press(player, "Hoists");
    player.Wait({"the car is up", [&] { return car.Position().y > 5; }}, 5);
    player.MayDie();
    // The death comes while the car hangs above 5. Had it been left up there, or come back at that
    // height, he could not board it.
    player.Robot().Die(game::DieType::Press);
    player.AwaitRevival();
    journey::Board(player);
}

TEST_CASE("try-outs: a saved step finds the bridge down, the pallets going and the car in its place") {
    Player player("tryout/restored", 50);
    player.WalkTo(9);
    player.Picture("restored");
    // He has walked to 9 without dropping, so the bridge was down from the start.
    CHECK(player.Place().y > -0.1f);
    CHECK(player.Find("High").GetTransform().LocalPosition() != Vector3(3, 3));
    journey::Board(player);
}

TEST_CASE("try-outs: a hose is drawn aside, and then falls with what held it") {
    Player player("tryout/hanging", 50);
    const Transform& anchor = player.Find("Load").GetTransform();
    journey::Press(player, "Toggle");
    // Compared exactly: the hose must come to rest at -10 and not merely pass near it.
    player.Wait({"it hangs aside", [&] { return anchor.Position().x == -10; }}, 4);
    player.Picture("aside");
    CHECK(!player.Find("Torn").IsActive());
    journey::Press(player, "Toggle");
    player.Picture("falls");
    // The torn piece shows at once with the second press, while the load takes up to three seconds
    // to fall below 2.
    CHECK(player.Find("Torn").IsActive());
    player.Wait({"it falls", [&] { return anchor.Position().y < 2; }}, 3);
}

TEST_CASE("try-outs: a barrier greets him, a wheel throws him, and a jump from a fast deck is his own") {
    Player player("tryout/rides", 50);
    const Transform& bar = *player.Find("Barrier").GetTransform().FindChild("Bar");
    player.WalkTo({"Barrier", -2});
    // No button is pressed: his coming near is enough to open it.
    player.Wait({"the barrier is open", [&] { return bar.EulerAngles().z > 79; }}, 2);
    const Transform& seat = player.Find("Sling").GetTransform();
    player.Wait({"the sling is below", [&] { return seat.Position().y < 2; }});
    // He is set on the seat at its lowest, rides up with it, and steps off to the left above 3.5.
    player.Robot().m_Motor2D->Teleport(seat.Position());
    player.Wait({"he is to the left", [&] { return player.Place().y > 3.5f; }}, 4);
    player.Picture("sling");
    player.Walk(journey::kLeft, {"he is off", [&] { return !player.IsOnGround(); }});
    player.Steer(0);
    // Walking alone does not account for this: the speed of the wheel has to pass over to him
    // within a tenth of a second of leaving it.
    player.Wait({"he is thrown", [&] { return player.Velocity().x < -8; }}, 0.1f);

    const Transform& deck = player.Find("/Shuttle/Deck").GetTransform();
    for (const auto& [x, speed] : {std::pair(-18, 5), std::pair(-10, 0)}) { // the second time in the calm
        // Waiting for the start of a run puts him on the deck at the same point of its course both
        // times.
        player.Wait({"the shuttle begins anew", [&] { return deck.LocalPosition().x < 0.1f; }});
        player.Robot().m_Motor2D->Teleport(deck.Position());
        player.Wait({"it comes", [&] { return deck.Position().x > float(x); }});
        player.Hold(Key::Space);
        // Two frames at 50 a second, so his speed is read right after the jump, before the air or
        // a key can change it.
        player.Wait(0.04f);
        player.Release(Key::Space);
        CHECK(player.Velocity().x == doctest::Approx(speed).epsilon(0.01));
    }
}

TEST_CASE("try-outs: the carrier slows down where it has to, and feels the wind more behind the line") {
    Player player("tryout/carrier_zones", 50);
    const auto& motor = player.Find<game::MovePlatformSpeedMotor>("Carrier");
    const Transform& car = motor.GetTransform();
    player.WalkTo("Carrier");
    std::map<int, float> speeds; // by the place
    float last = car.Position().x;
    player.AfterFrame = [&](double) {
        const float x = car.Position().x;
        // The way of one frame times 50 frames is the speed by the second: 0.12 gives 6. The key
        // is x without its fraction, so all frames between 16 and 17 write to 16, and the last one
        // stays.
        speeds[int(x)] = (x - std::exchange(last, x)) * 50;
    };
    player.Wait({"it arrives", [&] { return car.LocalPosition().x > 49; }});
    // speeds.at throws if no frame fell on that place. At 6 a second there are about eight frames
    // to each unit, so none is jumped over.
    for (const auto& [x, speed] : {std::pair(16, 6), std::pair(21, 2), std::pair(37, 6), std::pair(44, 2)})
        CHECK(speeds.at(x) == doctest::Approx(speed).epsilon(0.02));
}

TEST_CASE("try-outs: a container that is cut loose goes through a lid") {
    Player player("tryout/yard/cranes", 50);
    const Transform& lid = player.Find("Lid").GetTransform();
    player.WalkTo({"Cutter", 0.45f});
    // Makes sure that the lid lies at 1 before the cut, so that falling below 0 can only come from
    // the container.
    CHECK(lid.Position().y == doctest::Approx(1).epsilon(0.02));
    journey::Operate(player, "Cutter", journey::kDownKey,
                     {"the lid gives way", [&] { return lid.Position().y < 0; }});
}

} // namespace try_out_tests
