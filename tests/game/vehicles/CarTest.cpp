/*
 * Drives a car, and in one test a trolley, through simulated rooms and checks where they end up,
 * how fast they go and what state they report. Each test creates its own player on a named room,
 * steers with helpers such as Board, Drive and Park, and reads the car back through TheCar(). A
 * steering direction stays in force until the next Steer, so several checks are made with the key
 * still down. Effects of physics are read after a wait, while effects of script messages are
 * sometimes read at once.
 */
#include <doctest/doctest.h>

#include "engine/message/Messages.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/WheelJoint.h"
#include "engine/resource/Resources.h"
#include "engine/resource/Template.h"
#include "engine/script/ScriptMachine.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateManager.h"
#include "game/mechanisms/carline/GemHookMoveToCar.h"
#include "game/mechanisms/elevators/Detectors.h"
#include "game/mechanisms/elevators/ElevatorHandleController.h"
#include "game/vehicles/car/CarAbilities.h"
#include "game/vehicles/car/CarMoveAbility.h"
#include "game/vehicles/car/UpDownCarInteract.h"
#include "game/vehicles/car/devices/CarPressSwitch.h"
#include "tests/journey/PlayerAtConsoles.h"
#include "tests/journey/PlayerInCar.h"

using namespace game;
using namespace journey;

// Signed: negative on the way to the left, so checks for a standstill take the absolute value.
static float CarSpeed() { return TheCar().m_rigidbody->Velocity().x; }

// In the try-out room, at the wheel of a car that stands at this x.
static void StartDrivingAt(Player& player, float x, float y = 0) {
    // The car starts 2 above the robot's height: for (107, 4) it is set at y 6 and the robot at y
    // 4. The car goes first, and the waits let each settle before he boards.
    TheCar().SetInitPos({x, y + 2});
    player.Wait(0.1f);
    player.Robot().m_Motor2D->Teleport({x, y});
    player.Wait(0.2f);
    Board(player);
}

TEST_CASE("car: it takes a hill without rolling, keeps its top speed, stops quickly and backs up") {
    // A coarse and a fine step have to give the same behaviour within the limits below.
    for (const int framesPerSecond : {30, 144}) {
        Player player("tryout/car", framesPerSecond);
        Board(player);
        player.Wait(0.2f);
        const Vector3 seat = player.Robot().GetTransform().LocalPosition();
        float steepest = 0, fastest = 0;
        // Peaks are collected after each frame, because a tilt or an overshoot in the middle of
        // the ride would be gone by the time of the checks.
        player.AfterFrame = [&](double) {
            // The x of the unit up vector is the sine of the tilt, so the limit of 0.5 stands for
            // 30 degrees.
            steepest = std::max(steepest, std::abs(TheCar().GetTransform().Up().x));
            fastest = std::max(fastest, CarSpeed());
        };
        Drive(player, kRight, Until(46));
        CHECK(TheCar().carFilthAbility->CurPotency > 0.5f);
        Drive(player, kRight, Until(54));
        // Approx scales its epsilon by 1 plus the larger value, so this accepts roughly 8.9 to
        // 11.2.
        CHECK(CarSpeed() == doctest::Approx(10).epsilon(0.1));
        CHECK(steepest < 0.5f);
        CHECK(fastest < 14);
        // The seat is compared in local coordinates, so the ride itself does not count, only
        // sliding within the car.
        CHECK(Distance(player.Robot().GetTransform().LocalPosition(), seat) < 0.01f);

        player.Steer(0);
        player.Wait(1.2f);
        CHECK(std::abs(CarSpeed()) < 0.2f);
        // The key was let go at about 54, so this bounds the stopping distance to about 4.
        CHECK(TheCar().Position().x < 58);
        Drive(player, kLeft, Until(33));
        Park(player, 33);
        Drive(player, kLeft, Until(26)); // from a standstill on the slope
        Park(player, 8);
        GetOut(player);
        CHECK(player.Robot().Locks() == Locked::Null);
        // Near zero the tolerance is the epsilon itself, because Approx adds 1 to the scale.
        CHECK(player.Place().y == doctest::Approx(0).epsilon(0.05));
    }
}

TEST_CASE("car: from a wall against which its wheels turned it drives off as fast as ever") {
    Player player("tryout/car");
    Board(player);
    player.Steer(kLeft);
    player.Wait(8);
    player.Steer(kRight); // at once, without letting go
    player.Wait(2);
    CHECK(CarSpeed() > 8);
}

TEST_CASE("car: a crash stops it dead, and it rests before it drives again") {
    Player player("tryout/car");
    StartDrivingAt(player, 107, 4);
    // The pair holds a text for the wait and the condition that ends it.
    Drive(player, kRight, {"it crashes", [] { return TheCar().carMove->isOverload; }});
    player.Steer(kLeft);
    player.Wait(1);
    // The left key is down all the time: after 1 s the car must hardly have moved off, after 2.2 s
    // it must be under way.
    CHECK(CarSpeed() > -2);
    player.Wait(1.2f);
    CHECK(CarSpeed() < -3);
}

TEST_CASE("car: a parked one stays where it is, also with a box between its wheels") {
    Player player("tryout/car");
    const Vector3 parked = TheCar().Position();
    // The box is placed relative to the car, to the right of its middle and below it.
    Instantiate(*Resources::Load<Template>("Blueprints/ExBox_1"), parked + Vector3(1.5f, -1.6f));
    player.Wait(2);
    CHECK(Distance(TheCar().Position(), parked) < 0.01f);
}

TEST_CASE("car: the scale feels three wheels, and the plate calls the hook, which brings one weight") {
    Player player("tryout/car");
    StartDrivingAt(player, 50);
    Park(player, "Scale");
    player.Wait({"the scale is content", [&] { return player.Find("/Scale/Lamp").IsActive(); }}, 3);
    Park(player, 74);
    // The lamp must go out again once the car has left the scale.
    CHECK(!player.Find("/Scale/Lamp").IsActive());
    player.Wait({"it is loaded", [] { return TheCar().HangNum == 1; }}, 8);
    CHECK(TheCar().pressLv == PressLv::Lv2);

    auto& hook = player.Find<GemHookMoveToCar>("GemHook");
    hook.ResetPos();
    player.Wait(1);
    // Without an epsilon the match is nearly exact, so the hook must have come fully to rest
    // within the second.
    CHECK(hook.GetTransform().FindChild("Hook")->LocalPosition().y == doctest::Approx(-0.7));

    TheCar().SetHangWeight(3);
    TheCar().SetHangWeight(2);
    CHECK(TheCar().pressLv == PressLv::Lv4);
    CHECK(TheCar().carLoading->PressLingh[3]->Object().ActiveSelf());
}

TEST_CASE("car: it drives off the lift that carried it, and out of a lock that lets go") {
    Player player("tryout/car");
    StartDrivingAt(player, 86);
    Park(player, "Deck");
    Messages::SendTo(player.Find("Deck"), "MSG_ACTIVATE", true);
    Drive(player, kRight, Until(110));
    // The tolerance is 0.03 times 7.2, about 0.2, so a car that fell back to the lower floor would
    // fail.
    CHECK(TheCar().Position().y == doctest::Approx(6.2).epsilon(0.03));

    Messages::SendTo(player.Find("/Lock"), "MSG_ACTIVATE", true);
    const float held = TheCar().Position().x;
    player.Wait(0.5f);
    // At an x of about 110 this allows some 0.22 of play, because the epsilon is relative.
    CHECK(TheCar().Position().x == doctest::Approx(held).epsilon(0.002));
    Messages::SendTo(player.Find("/Lock"), "MSG_ACTIVATE", false);
    Drive(player, kRight, Until(113));
}

TEST_CASE("car: a script locks it to a platform, drops it and loads it, and a restorer moves it") {
    Player player("car_script");
    auto& script = player.Find<ScriptMachine>("Script");
    script.Send("Lock");
    Messages::SendTo(player.Find("Deck"), "MSG_ACTIVATE", false); // any message sends it the other way
    player.Wait(1);
    // Locked, the car follows the platform. The drop below takes it 2 lower, from 4.2 to 2.2.
    CHECK(TheCar().Position().y == doctest::Approx(4.2).epsilon(0.02));
    script.Send("Drop");
    player.Wait(3);
    CHECK(TheCar().Position().y == doctest::Approx(2.2).epsilon(0.03));

    script.Send("Load");
    // There is no wait after Send, so the script has to finish this step within the call.
    CHECK(script.Get<int>("Weights") == 2);
    CHECK(player.Find("/Car/Beacon").IsActive());

    player.Find<IRestoreBase>("Saved").RestoreToSavedStatus(1);
    player.Wait(0.5f);
    Board(player);
    Drive(player, kRight, Until(-4));
}

TEST_CASE("detectors: a beam is found by a wall detector's upper rays, and over the robot's head") {
    Player player("car_script");
    const auto& feeler = player.Find<WallDetector>("Feeler");
    // The inner parentheses are needed, because CHECK cannot take apart an expression with &&.
    CHECK((feeler.hasRightWall && !feeler.hasLeftWall));
    const auto& guard = player.Find<CollisionAvoidComp>("Guard");
    CHECK(!guard.PlayerDetect());
    player.WalkTo("Guard");
    CHECK((guard.PlayerDetect() && !guard.floorDetect()));
}

TEST_CASE("trolley: he pushes it to the wall, and gets onto the step from it") {
    Player player("tryout/trolley");
    const Transform& trolley = player.Find("Trolley").GetTransform();
    TakeHold(player, "LeftHandle");
    player.Steer(kRight);
    player.Wait(4);
    // The steering is released before the handle, so that he does not walk on once he lets go.
    player.Steer(0);
    LetGo(player);
    CHECK(trolley.Position().x == doctest::Approx(10.05).epsilon(0.01)); // its far handle's ray touches
    CHECK(player.Robot().Locks() == Locked::Null);
    player.JumpTo("Trolley", kTwice);
    CHECK(player.Find<ElevatorHandleController>("LeftHandle").GetTotalWeight() == 2);
    player.LeapTo(13.5, kTwice);
    CHECK(player.Place().y > 2);
}

TEST_CASE("car: a script moves a plate's locks to its wheels") {
    Player player("car_script");
    player.Find<ScriptMachine>("Script").Send("Adjust");
    const auto wheelX = [](int wheel) {
        return TheCar().carMove->m_WheelColliders[wheel]->ConnectedBody()->GetTransform().Position().x;
    };
    // Lock and wheel are compared right after Send: the front lock sits 1 to the right of wheel 0,
    // the back lock 1 to the left of wheel 1.
    CHECK(player.XOf("FrontLock") == doctest::Approx(wheelX(0) + 1));
    CHECK(player.XOf("BackLock") == doctest::Approx(wheelX(1) - 1));
}
