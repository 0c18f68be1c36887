/*
 * Plays the drive out of the mine, from checkpoint 400601 until he walks up to 500101. He collects
 * two crystals as weights for a door, crashes through a barricade, jumps a gorge and leaves the
 * car where the road ends. Most walkthroughs board the car first, as he starts beside it, and get
 * out just where hands are needed. The tests try the car hanging on a ramp's tip, and a death
 * while the grapnel is at work.
 */
#include "engine/physics/RigidBody.h"
#include "game/characters/interact/Interact.h"
#include "game/mechanisms/carline/SlideGrapnelPlatform.h"
#include "game/vehicles/car/CarMoveAbility.h"
#include "game/vehicles/car/devices/CarPressDoorSwitch.h"
#include "tests/journey/PlayerAtConsoles.h"
#include "tests/journey/PlayerInCar.h"
#include "tests/journey/Walkthrough.h"

using namespace journey;

static void AwaitWeights(Player& player, int count) {
    // The count has to match exactly, so a crystal that is lost or counted twice fails here as
    // well.
    player.Wait({"the crystal is in the car", [=] { return TheCar().HangNum == count; }});
}

static void StartFishing(Player& player) {
    const Transform& carriage = player.Find<game::SlideGrapnelPlatform>("Grapnel").GetTransform();
    const auto offset = [&] { return std::abs(carriage.Position().x - player.XOf("Crystle")); };
    StepUpTo(player, "Console");
    // He first lets the grapnel go more than 2 away and then waits until it is within 0.6.
    // Otherwise he might press at the end of a pass, when it is just leaving the crystal.
    player.Wait({"the grapnel is far", [&] { return offset() > 2; }});
    player.Wait({"it is over the crystal", [&] { return offset() < 0.6f; }});
    player.Tap(kUseKey);
}

static void FishForTheCrystal(Player& player) {
    StartFishing(player);
    // Two, because the crane has put the first one in before.
    AwaitWeights(player, 2);
    player.Wait(1);
    // A second later there must be nothing left for him to use where he stands.
    player.Expect(!player.Robot().m_Interact->UpdateCurrentInteractObj(), "the button has done its work");
}

WALKTHROUGH(400601, "the door wants two crystals: the crane has one, the grapnel fetches the other") {
    Board(player);
    Park(player, "CranePlate");
    AwaitWeights(player, 1);
    Park(player, "Grapnel");
    // The console is worked on foot, and the car stays parked where the grapnel is to drop its
    // load.
    GetOut(player);
    FishForTheCrystal(player);
    Board(player);
    Park(player, "Door");
    const auto& door = *SceneObject::FindFirst<game::CarPressDoorSwitch>();
    player.Wait({"the door opens", [&] { return door.IsOpen(); }});
    player.Reach(400602);
}

WALKTHROUGH(400602, "the last barricade takes a second run") {
    Board(player);
    // The first run ends in the crash. He then backs off to 170 to have a run-up for the second,
    // which Reach drives.
    Drive(player, kRight, {"he has crashed", [] { return TheCar().carMove->isOverload; }});
    Drive(player, kLeft, Until(170));
    player.Reach(400603);
}

WALKTHROUGH(400603, "over the dunes, and over the gorge") {
    Board(player);
    Drive(player, kRight, Until(284));
    player.Reach(400604);
}

WALKTHROUGH(400604, "the road ends, and he walks into the dawn") {
    Board(player);
    Park(player, 340);
    GetOut(player);
    player.Reach(500101);
}

TEST_CASE("journey: who creeps onto the ramp's tip gets out of the car that hangs there, and it comes back") {
    Player player(400603, 30);
    Board(player);
    Drive(player, kRight, Until(255));
    player.Do("creep over the tip", [&] {
        // He steers just while the car is slower than 1.5 and lets it roll otherwise, so that it
        // tips over slowly instead of leaping the gorge.
        player.Steer(TheCar().m_rigidbody->Velocity().x < 1.5f ? kRight : 0);
        return TheCar().Position().x > player.XOf(276.2);
    });
    player.Steer(0);
    player.Wait(2);
    player.MayDie(); // below there is the gorge
    // The key is held and not tapped, as getting out of the hanging car takes a while. He gets 8
    // seconds for it.
    player.Hold(kUseKey);
    player.Wait({"he is out", [] { return !TheCar().IsDrive(); }}, 8);
    player.Release(kUseKey);
    player.AwaitRevival();
    Board(player);
    // Driving back to 195 shows that the car is back on the road and can be driven, not merely
    // that he sits in it.
    Drive(player, kLeft, Until(195));
}

TEST_CASE("journey 400601: a death while the grapnel has the crystal: it waits for the car over the plate") {
    Player player(400601, 30);
    Board(player);
    Park(player, "CranePlate");
    AwaitWeights(player, 1);
    Park(player, "Grapnel");
    GetOut(player);
    const auto& grapnel = player.Find<game::SlideGrapnelPlatform>("Grapnel");
    StartFishing(player);
    // The death has to fall into the time in which the grapnel carries the crystal, so the test
    // waits for that state and not for a number of seconds.
    player.Wait({"it has it", [&] { return grapnel.state == game::SlideGrapnelPlatform::State::MoveToCar; }});
    player.Robot().Die(game::DieType::Press);
    player.AwaitRevival();
    // The grapnel gets 20 seconds to finish its way with no car below it.
    player.Wait(20);
    player.Expect(grapnel.GetTransform().Position().x > player.XOf({"Grapnel", -4}), "it is on its rail");
    // Still one: the crystal must neither have been dropped nor been counted for a car that isn't
    // there.
    player.Expect(TheCar().HangNum == 1, "the crystal is still on its hook");
    Board(player);
    // Parking under it is enough for the second crystal, without another go at the console.
    Park(player, "Grapnel");
    AwaitWeights(player, 2);
    Park(player, 131);
    player.Reach(400602);
}
