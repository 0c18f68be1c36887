/*
 * Plays the stretch from checkpoint 100201 to 100301, where boxes serve as steps and weights and a
 * cube feeds consoles. The helpers hold the parts that routes and tests have in common, such as
 * throwing the gallery's switch or fetching the cube, and they expect him to stand where the route
 * would have brought him. Shutters and the exit are judged by their colliders alone. The test
 * cases look for dead ends: boxes shut away, a box carried on another, a cube lost, and a death
 * halfway.
 */
#include "engine/physics/BoxCollider.h"
#include "tests/journey/PlayerAtBoxes.h"
#include "tests/journey/PlayerAtConsoles.h"
#include "tests/journey/PlayerWithCube.h"
#include "tests/journey/Walkthrough.h"

using namespace journey;

constexpr const char *kStepBox = "NormalBox_1", *kDeckBox = "NormalBox_2";
constexpr const char *kFloorBox = "NormalBox_3", *kGalleryBox = "NormalBox_4";

static bool IsShutterOpen(const Player& player, const char* shutter) {
    // A shutter counts as open when its collider is off, whatever it looks like. The exit is asked
    // in the same way.
    return !player.Find<BoxCollider>(shutter).IsActive();
}

static void ThrowTheGallerySwitch(Player& player) {
    // The box at 48.2 is the step for the double jump onto the gallery at 50.6. He ends up there
    // beside the switch, with the second shutter open.
    Push(player, kFloorBox, Until(48.2));
    ClimbOnto(player, kFloorBox);
    player.JumpTo(50.6, kTwice);
    Operate(player, "Switch", kDownKey, {"it opens", [&] { return IsShutterOpen(player, "SecondShutter"); }});
}

static void FetchTheCube(Player& player) {
    CrawlThrough(player, kRight);
    player.LeapTo(94.4, kTwice);
    player.JumpTo(95.5, kTwice);
    player.WalkTo(96.8);
    player.Wait(1);
    Take(player, "Cube");
}

static void WakeTheDoor(Player& player) {
    // The cube is only lent to the console. He takes it out again after a second, because the exit
    // needs the same cube later.
    PutInto(player, "DoorConsole");
    player.Wait(1);
    Take(player, "DoorConsole");
}

WALKTHROUGH(100201, "a box is a step, and another holds the shutter open") {
    player.LeapTo(9, kTwice);
    Push(player, kStepBox, Until(18.2));
    player.Wait(0.5f); // it drops into its place
    ClimbOnto(player, kStepBox);
    player.JumpTo(19.6, kTwice);

    // Checked before the box reaches the plate, since a shutter that was open from the start would
    // let the route pass without the puzzle.
    player.Expect(!IsShutterOpen(player, "FirstShutter"), "the shutter is shut");
    Push(player, kDeckBox, Until("FirstPlate"));
    ClimbOnto(player, kDeckBox);
    player.Reach(100202);
}

TEST_CASE("journey 100201: the first box drops flat into its place, also when he pushes it bit by bit") {
    Player player(100201, 30);
    player.LeapTo(9, kTwice);
    // Thirty rounds of 0.2 s pushing and 0.6 s rest last 24 s. The climb and the jump to 19.6 then
    // succeed only if the box lies in the same place as after one long push.
    for (int push = 0; push < 30; ++push) {
        player.Steer(kRight);
        player.Wait(0.2f);
        player.Steer(0);
        player.Wait(0.6f);
    }
    ClimbOnto(player, kStepBox);
    player.JumpTo(19.6, kTwice);
}

WAY_BACK(100202) { // he has pushed the box off the plate
    player.Walk(kLeft, Until(21.6));
    ClimbOnto(player, kDeckBox);
    player.WalkTo(16);
    player.Leap(kLeft, kTwice);
    player.WalkTo(6);
    // It plays the whole route again by calling the function that WALKTHROUGH(100201) defines, so
    // this has to stand below that route in the same file.
    Walk100201(player);
}

WALKTHROUGH(100202, "one box goes over the plate, so that the other can stay on it") {
    player.Expect(IsShutterOpen(player, "FirstShutter"), "the way that he came is open");
    ThrowTheGallerySwitch(player);
    Push(player, kGalleryBox, Until(57.3));

    player.WalkTo(50.3);
    player.WalkTo(49.4); // down between gallery and box
    // Both boxes have to get beyond the second shutter. The gallery box goes first and past the
    // plate, to 70, which leaves the plate free for the floor box that he pulls after him.
    Push(player, kGalleryBox, Until(70));
    player.Expect(!IsShutterOpen(player, "LastShutter"), "nothing lies on the plate");
    Pull(player, kFloorBox, Until("LastPlate"));
    player.WalkTo(68);
    // With the floor box holding the last shutter open, the gallery box can go on to 76.2 and be
    // the step up to 78.
    Push(player, kGalleryBox, Until(76.2));
    ClimbOnto(player, kGalleryBox);
    player.JumpTo(78, kTwice);
    player.Reach(100203);
}

WALKTHROUGH(100203, "beyond the shaft one cube wakes the door and then feeds the exit") {
    FetchTheCube(player);
    WakeTheDoor(player);
    player.WalkTo(97); // it shuts, but stays awake
    player.Wait(1);
    PutInto(player, "ExitConsole");
    // The exit needs the cube in its console and the charger as well. Looking in between shows
    // that neither the cube nor the awake door opens it.
    player.Expect(!IsShutterOpen(player, "Exit"), "the cube alone is not enough");
    Press(player, "Charger");
    player.Wait({"the exit opens", [&] { return IsShutterOpen(player, "Exit"); }}, 3);
    player.Reach(100301);
}

TEST_CASE(
    "journey 100301: who starts beyond the second hall finds its exit open, and can't shut the cube out") {
    Player player(100301);
    player.Wait({"the exit opens", [&] { return IsShutterOpen(player, "Exit"); }}, 1);
    player.WalkTo({"Cube", 0.6f});
    Take(player, "Cube");
    player.WalkTo({"Exit", 3});
    // The cube now lies 3 beyond the exit. Pressing the charger again must not shut the exit
    // between him and the cube.
    PutDown(player);
    Press(player, "Charger");
    player.Wait(2);
    CHECK(IsShutterOpen(player, "Exit"));
}

TEST_CASE("journey 100202: a death puts boxes, switch and shutters back") {
    Player player(100202);
    const float start = player.XOf(kFloorBox);
    ThrowTheGallerySwitch(player);
    player.Robot().Die(game::DieType::DirArea);
    player.AwaitRevival();
    player.Wait(1);
    // The tolerance is relative: doctest allows epsilon times one plus the larger value, so about
    // 0.05 at an x of 100.
    CHECK(player.XOf(kFloorBox) == doctest::Approx(start).epsilon(0.0005));
    CHECK(IsShutterOpen(player, "FirstShutter"));
    CHECK(!IsShutterOpen(player, "SecondShutter"));
}

TEST_CASE("journey 100202: he can't shut all boxes away from the gallery's switch") {
    Player player(100202);
    ThrowTheGallerySwitch(player);
    player.WalkTo(50.3);
    player.WalkTo(49.4);                                     // down between gallery and box
    Pull(player, kFloorBox, Until({"SecondShutter", 0.1f})); // coming down, it would push the box onwards
    ClimbOnto(player, kFloorBox);
    player.Leap(kLeft, kTwice);
    // A height below 2 means that the leap from a box at the shutter did not bring him up to the
    // gallery, so he cannot throw the switch with that box on the far side.
    player.Expect(player.Place().y < 2, "he has not reached the gallery");
}

TEST_CASE("journey 100202: a box on another falls off it before the second shutter") {
    Player player(100202);
    ThrowTheGallerySwitch(player);
    player.WalkTo(50.3);
    player.WalkTo(49.4);
    Transform& lower = player.Find(kFloorBox).GetTransform();
    lower.SetPosition(lower.Position() + Vector3(10, 0));
    // The lower box is moved first, and its new position is read here, so that the other is set
    // 1.22 above it and rides on top.
    player.Find(kGalleryBox).GetTransform().SetPosition(lower.Position() + Vector3(0, 1.22f));
    Push(player, kFloorBox, Until(68));
    player.Wait(1);
    player.Expect(player.Find(kGalleryBox).GetTransform().Position().y < 1, "it lies on the floor");
}

TEST_CASE("journey 100203: the cube is lost neither in the shaft, nor in a wall, nor under the door") {
    Player player(100203, 30);
    FetchTheCube(player);
    player.Steer(kLeft);
    for (int jumps = 0; jumps < 20; ++jumps) {
        player.Hold(Key::Space);
        // The key is held a little longer on each jump, from 0.2 s to 0.58 s on the twentieth, to
        // try low and high jumps against the same wall.
        player.Wait(0.2f + 0.02f * float(jumps));
        player.Release(Key::Space);
        player.Wait(0.05f);
    }
    player.Wait(1);
    player.Expect(player.Place().x > player.XOf(96), "he cannot carry it back to the shaft");
    PutDown(player); // with his face to the wall
    player.Wait(2);
    player.Expect(player.XOf("Cube") > player.XOf(96), "it lies before the wall");
    Take(player, "Cube");

    WakeTheDoor(player);
    StepUpTo(player, "Door");
    player.Wait(1);
    PutDown(player);
    player.Expect(std::abs(player.XOf("Cube") - player.XOf("Door")) < 0.2f, "it lies under the leaf");
    // He goes on to 107 and gives the door time to come down on the cube. Taking the cube
    // afterwards shows that it can still be reached.
    player.WalkTo(107);
    player.Wait(2);
    Take(player, "Cube");
}
