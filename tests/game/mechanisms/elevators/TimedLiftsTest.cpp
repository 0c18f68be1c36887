/*
 * Puts the robot into a hall of lifts, a scissor lift and telescopic floors, and checks where
 * their moving parts are after given times. Each case builds its own LiftHall, teleports him onto
 * a car, plate or area, waits in simulated time and then reads local positions. The obstacle is
 * one beam that the cases move about. The waits are chosen for the middle and the end of a
 * movement, so another speed, delay or height in the hall means other numbers here.
 */
#include <doctest/doctest.h>

#include "engine/picture/lights/Light2D.h"
#include "engine/resource/Resources.h"
#include "engine/resource/Template.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/senses/Detection.h"
#include "game/frame/GlobalData.h"
#include "game/frame/LayerMgr.h"
#include "game/mechanisms/elevators/TimedLifts.h"
#include "game/mechanisms/platforms/MovePlatformCurveMotor.h"
#include "tests/journey/PlayerAtConsoles.h"

using namespace game;
using namespace journey;

namespace {

// The 50 is the number of frames per second, so the timed checks run at a fixed rate.
struct LiftHall : Player {
    LiftHall() : Player("tryout/timed_lifts", 50) {}

    // The result of FindChild is dereferenced at once, so the path must exist below the lift.
    Transform& Part(const char* lift, const char* path) const {
        return *Find(lift).GetTransform().FindChild(path);
    }
    // The height is the car's local y, counted from its parent: 0 is where it rests, wherever the
    // lift stands in the hall.
    void CheckAt(const char* lift, float height, float within = 0.1f) const {
        const float now = Part(lift, "Car").LocalPosition().y;
        INFO(std::string(lift), " is at ", now);
        CHECK(std::abs(now - height) <= within);
    }
    // He is teleported rather than walked, so that the times a case waits for do not include his
    // way there.
    void PutAt(float x) {
        Robot().m_Motor2D->Teleport({x, 0.15f});
        Robot().m_Motor2D->ResetGroundedState();
        Robot().m_Motor2D->Look(true);
    }
    // Holds the key until the ride itself reports that it moves, with 2 s to do so. What a case
    // waits for afterwards is therefore counted from the start of the ride, not from the press.
    void StartRide(float x, const TimedRide& ride) {
        PutAt(x);
        Wait(0.3f);
        Hold(kUseKey);
        Wait({"it sets off", [&] { return ride.isMoving; }}, 2);
        Release(kUseKey);
    }
    // There is one beam, so a second call moves it away from its former place.
    void HangObstacle(Vector3 place) { Find("Beam").GetTransform().SetPosition(place); }
};

} // namespace

TEST_CASE(
    "timed lifts: the robot's hand shows at one before he presses, and the mech takes no notice of it") {
    LiftHall hall;
    const auto notices = [](const CharacterController& who) {
        Ref<IInteractive> found;
        // Only whether the ray meets something counts; what it has found is dropped.
        return who.m_Detection.As<Detection>()->FrontRayCast(1, LayerMgr::InterMask(), found);
    };
    hall.PutAt(4.6f);
    hall.Wait(0.3f);
    CHECK(notices(hall.Robot()));
    hall.PutAt(0);
    const Ref<SceneObject> mech =
        Instantiate(*Resources::Load<Template>("Character/Vehicles/Mecha_B"), {4.5f, 0.3f});
    hall.Wait(1);
    CHECK(!notices(*mech->Get<CharacterController>()));
}

TEST_CASE("timed lifts: one press is one ride, a call brings it back, and an obstacle turns it round") {
    LiftHall hall;
    const auto& lift = hall.Find<ElevatorController>("Timed");
    const SceneObject& callLamp = hall.Part("Call", "On").Object();
    CHECK(!callLamp.IsActive());
    hall.StartRide(4.6f, lift);
    // The whole way is 5, so the car is half way up after 2 s. After 4.5 s he must be above 5
    // himself, which shows that it has carried him.
    hall.Wait(2);
    hall.CheckAt("Timed", 2.5f);
    hall.Wait(2.5f);
    CHECK(hall.Place().y > 5);
    CHECK(callLamp.IsActive());

    hall.PutAt(0);
    Press(hall, "Call");
    hall.Wait(4.2f);
    hall.CheckAt("Timed", 0);

    hall.HangObstacle({4.5f, 5.6f}); // it meets the frame after 2 s
    hall.StartRide(4.6f, lift);
    // At 2.9 s a free car would be well above 2.5. This one is still where it met the beam at 2 s,
    // and 2.3 s later it is down, so it pauses before it turns round.
    hall.Wait(2.9f);
    hall.CheckAt("Timed", 2.5f);
    hall.Wait(2.3f);
    hall.CheckAt("Timed", 0);
    CHECK(!lift.isMoving);
}

TEST_CASE("timed lifts: one makes a round trip, and one follows its plate from wherever it is") {
    LiftHall hall;
    hall.StartRide(10.1f, hall.Find<AutoElevatorController>("RoundTrip"));
    hall.Wait(4.5f);
    hall.CheckAt("RoundTrip", 5);
    // He has pressed nothing since the start, so the way down belongs to the same ride.
    hall.Wait(4.7f);
    hall.CheckAt("RoundTrip", 0);

    hall.PutAt(16);
    hall.Wait(2.1f);
    // The time runs from his teleport here and not from the start of the car, hence the wider
    // margin of 0.4.
    hall.CheckAt("PlateLift", 2.5f, 0.4f);
    // He leaves the plate with the car about half way up, so it has to turn there instead of
    // finishing its way.
    hall.PutAt(20);
    hall.Wait(3);
    hall.CheckAt("PlateLift", 0);
    hall.PutAt(16);
    hall.Wait(6);
    hall.CheckAt("PlateLift", 5);
}

TEST_CASE("scissor lift: it counts down under a weight, rises, bridges the gap, and goes on cycling") {
    LiftHall hall;
    const auto lamp = [&](const char* n) {
        return hall.Part("Scissor", "Car/Looks/Scale").FindChild(n)->Get<Light2D>()->Intensity();
    };
    hall.PutAt(-5);
    hall.Wait(1.7f);
    // The inner parentheses make one bool of it, as doctest cannot take apart an expression with
    // && in it.
    CHECK((lamp("0") == 1 && lamp("2") == 0));
    hall.PutAt(0); // in time to call it off
    hall.Wait(3);
    hall.CheckAt("Scissor", 0);
    CHECK(lamp("0") == 0);

    hall.PutAt(-5);
    hall.Wait(5);
    hall.CheckAt("Scissor", 5);
    CHECK((lamp("2") == 0 && lamp("4") == 1));
    // The upper part of the spring stands at five sixths of the car's height: 5 * 5 / 6 is about
    // 4.17.
    CHECK(hall.Part("Scissor", "Spring/High").LocalPosition().y == doctest::Approx(5 * 5 / 6.0));
    CHECK(hall.Part("Scissor", "Car/Flaps/Left").Object().IsActive());
    CHECK(!hall.Part("Scissor", "Car/Flaps/Right").Object().IsActive());
    // He stays aboard and nothing calls the lift, so coming down and rising again are its own
    // cycle.
    hall.Wait(9);
    hall.CheckAt("Scissor", 0);
    hall.Wait(5);
    hall.CheckAt("Scissor", 5);
}

TEST_CASE("scissor lift: under an obstacle it waits, and then goes back") {
    LiftHall hall;
    hall.HangObstacle({-5, 3.3f});
    auto& motor = hall.Find<MovePlatformCurveMotor>("Scissor");
    // The motor is started directly, with nobody on the car, so that the beam stops the lift and
    // crushes no one.
    motor.StartMotor();
    // The stop lasts 10 - 1.52 = 8.48 s, and with 0.76 s up and 0.76 s down that makes 10 s.
    hall.Wait(11); // it stops 0.76 s into its movement, for 10 - 2 * 0.76
    hall.CheckAt("Scissor", 2.55f, 0.15f);
    hall.Wait(2.5f);
    hall.CheckAt("Scissor", 0);
    CHECK(!motor.StartMoving);
}

TEST_CASE("scissor lift: it crushes its rider against an obstacle") {
    LiftHall hall;
    hall.HangObstacle({-5, 3.3f});
    hall.PutAt(-5);
    hall.MayDie();
    hall.Wait({"he is crushed", [&] { return hall.Robot().IsDie(); }}, 5);
    CHECK(!hall.Find<MovePlatformCurveMotor>("Scissor").IsMoving);
}

TEST_CASE("scissor lift: without gravity it throws its rider off") {
    LiftHall hall;
    Util::GlobalData().SetGravityPercent(0);
    hall.PutAt(-5);
    hall.Wait(5);
    // The car ends at 5, so above 6 he has left it.
    CHECK(hall.Place().y > 6);
}

TEST_CASE("telescopic floor: only one that is mounted turned stops at an obstacle, until that is gone") {
    LiftHall hall;
    const auto reach = [&](const char* floor) { return hall.Part(floor, "Far").LocalPosition().x; };
    hall.HangObstacle({-20.4f, 2.1f}); // in the way of both
    hall.Find("Beam").GetTransform().SetLocalScale({2, 1, 1});
    hall.PutAt(-12);
    hall.Wait(2);
    // Both floors have the beam in their way, but Bridge reaches its full 4.9 while Ram is held
    // below 1.5.
    CHECK(reach("Bridge") == doctest::Approx(4.9));
    CHECK(reach("Ram") < 1.5f);
    // He has not moved since, so Ram goes on by itself as soon as the beam is away.
    hall.HangObstacle({0, 20});
    hall.Wait(1.2f);
    CHECK(reach("Ram") == doctest::Approx(4.9));
}

TEST_CASE("scissor lift: a collision area makes its calls for whatever comes in") {
    LiftHall hall;
    // The scissor lift stands at -5, far from here, so it is the area that calls it and not his
    // weight.
    hall.PutAt(22);
    hall.Wait(5);
    hall.CheckAt("Scissor", 5);
}
