/*
 * Plays the stretch from checkpoint 100301 to 100701, over an elevator, a ferry, hoists, moving
 * platforms, a rope and a chain, to the device with the magnetic arm. Most of it is a matter of
 * timing, so the helpers wait on the state of the machines and not on fixed times: a lever is
 * worked until the right target is set, and then the machine has to come to rest. The test cases
 * vary the jumps, flings and falls, and compare the camera of someone who walked on with that of
 * someone who starts there.
 */
#include "engine/physics/RigidBody.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/frame/GlobalData.h"
#include "game/frame/camera/GameCameraManager.h"
#include "game/mechanisms/elevators/MfElevatorController.h"
#include "game/mechanisms/elevators/MfElevatorMotor.h"
#include "game/mechanisms/platforms/MovePlatformMotor.h"
#include "game/mechanisms/platforms/MovingPlatformArea.h"
#include "game/mechanisms/ropes/RopeScript.h"
#include "tests/journey/PlayerAtConsoles.h"
#include "tests/journey/PlayerOnRopes.h"
#include "tests/journey/PlayerWithArms.h"
#include "tests/journey/Walkthrough.h"

using namespace journey;

static void RideElevatorTo(Player& player, int stop) {
    const auto& motor = player.Find<game::MfElevatorMotor>("Elevator");
    // The lever is worked until the motor's target is the wanted stop. Only then does waiting for
    // rest mean anything, as the elevator also stands still before it is called.
    Operate(player, "Lever", kUpKey, {"he has chosen his stop", [&] { return motor.toPointIndex == stop; }});
    player.Wait({"the elevator stands", [&] { return !motor.IsMoving(); }});
}

// Until a platform has just come to rest at this x.
static void AwaitPlatform(Player& player, const char* name, double x) {
    const Transform& deck = player.Find<game::MovingPlatformArea>(name).GetTransform();
    const auto isThere = [&] { return std::abs(deck.Position().x - player.XOf(x)) < 0.001f; };
    // A platform that is already there may be about to leave. Seeing it away first and then back
    // means that he gets the whole halt to step on or off.
    player.Wait({std::string(name) + " is on its way", [&] { return !isThere(); }});
    player.Wait({std::string(name) + " has come", isThere});
}

static void RaiseHoist(Player& player, const char* name) {
    const auto& hoist = player.Find<game::MfElevatorController>(name);
    // The console and its hoist go by the same name. Point 1 is the raised end, and the call
    // returns only when the hoist has stopped.
    Operate(player, name, kUpKey, {"it sets off", [&] { return hoist.toPointIndex == 1; }});
    player.Wait({"it stands", [&] { return !hoist.IsMoving(); }});
}

WALKTHROUGH(100301, "the ferry's switch is a floor above its pier") {
    RideElevatorTo(player, 1);
    // He walks off where the ferry would be and dies, which shows that it does not wait there.
    // After that he takes the elevator to stop 2, where the switch is.
    player.WalkToDeath(kRight); // the ferry lies on the other side
    RideElevatorTo(player, 2);
    const auto& ferry = player.Find<game::MovePlatformMotor>("Ferry");
    Operate(player, "FerrySwitch", kDownKey, {"the ferry sets off", [&] { return ferry.IsMoving(); }});
    player.WalkTo(32);
    // The same wait serves both ends: at 34.6 he steps on, and at 41.4 the ferry has carried him
    // over.
    AwaitPlatform(player, "Ferry", 34.6);
    player.WalkTo(34.6);
    AwaitPlatform(player, "Ferry", 41.4);
    player.Reach(100302);
}

WALKTHROUGH(100302, "two hoists make a stair, but the near one lets the far one down") {
    RaiseHoist(player, "FarHoist");
    RaiseHoist(player, "NearHoist");
    const auto& far = player.Find<game::MfElevatorController>("FarHoist");
    // Raising the near hoist sends the far one down. He waits until it has reached point 0, and
    // raises it again while the near one stays up, so that both are steps for the leaps.
    player.Wait({"the far one is down again", [&] { return far.curPointIndex == 0; }});
    RaiseHoist(player, "FarHoist");
    for (const double step : {57.5, 62.7, 68.0}) player.LeapTo(step, kTwice);
    player.Reach(100303);
}

WALKTHROUGH(100303,
            "up with the draught, from one platform to the other, by rope and chain, over a wall with little "
            "gravity") {
    player.WalkTo(83);
    AwaitPlatform(player, "Climber", 85.6);
    player.WalkTo(85.6);
    // He stands on the climber now, so this wait is the ride itself. At 89.6 he leaps to 93.2, and
    // the shuttle brings him to 98.5.
    AwaitPlatform(player, "Climber", 89.6);
    player.LeapTo(93.2);
    AwaitPlatform(player, "Shuttle", 98.5);
    player.WalkTo({"Rope", -1});
    Grab(player, "Rope");
    ClimbTo(player, "Rope", 4.9f);
    SwingUp(player, "Rope", kRight, 1.6f);
    JumpOff(player, kRight);
    player.WalkTo({"LongChain", -1});
    Grab(player, "LongChain");
    ClimbTo(player, "LongChain", 3.3f);
    JumpOff(player, kRight);
    Press(player, "GravityConsole");
    // The jump to 131 clears the wall only without gravity, so he must not set off before the
    // change has taken effect.
    player.Wait({"he is light", [] { return game::Util::GlobalData().GravityPercent() == 0; }});
    player.WalkTo(127.5);
    player.JumpTo(131, kTwice);
    player.Reach(100304);
}

WALKTHROUGH(100304, "the magnetic arm") {
    player.WalkTo(150);
    GetArmAt(player, "Device");
    player.Reach(100701);
}

TEST_CASE("journey 100304: however he jumps into the device, he lands in it and is held") {
    for (const float second : {0.2f, 0.4f}) // s after the first jump
        for (float before = 0.4f; before < 3.2f; before += 0.35f) {
            CAPTURE(second);
            CAPTURE(before);
            Player player(100304, 30);
            player.Walk(kRight, Until({"Device", -before}));
            player.Hold(Key::Space);
            player.Wait(second);
            player.Release(Key::Space);
            player.Wait(0.05f);
            player.Hold(Key::Space);
            player.Walk(kRight,
                        {"the device holds him", [&] { return player.Robot().IsLock(game::Locked::Skill); }});
            const Vector2 place = player.Place() - Vector2(player.Find("Device").GetTransform().Position());
            // His place is taken relative to the device: he has to be held within 0.7 to either
            // side of it and less than 0.15 above its origin.
            CHECK(std::abs(place.x) < 0.7f);
            CHECK(place.y < 0.15f);
        }
}

TEST_CASE("journey: the warehouse looks the same to who walks on and who starts there") {
    const auto look = [] { return int(game::GameCameraManager::Instance().curType); };
    for (const int from : {100102, 100203}) {
        INFO(from);
        int to = 0, walkedInto = 0;
        {
            // The inner block ends the first game before the second player is made. What is needed
            // later, the checkpoint reached and the camera type, is copied out first.
            Player player(from, 30);
            AllWalkthroughs().at(from)(player);
            player.Wait(3);
            to = player.CheckPoint();
            walkedInto = look();
        }
        const Player player(to, 30);
        CHECK(walkedInto == look());
    }
}
TEST_CASE("journey 100302: who jumps onto the far hoist as it sinks gets back over the near one") {
    Player player(100302);
    RaiseHoist(player, "FarHoist");
    RaiseHoist(player, "NearHoist");
    player.LeapTo(57.5, kTwice);
    player.LeapTo(62.7, kTwice);
    // Three seconds let the far hoist sink with him on it. The leaps to 58.5 and 54 then have to
    // work from down there.
    player.Wait(3);
    player.LeapTo(58.5, kTwice);
    player.LeapTo(54, kTwice);
    player.Expect(player.Place().x < player.XOf(55), "he is back at the consoles");
}

TEST_CASE("journey 100303: the pit before the gravity console kills also who falls in without gravity") {
    Player player(100303, 30);
    game::CharacterMotor2D& motor = *player.Robot().m_Motor2D;
    motor.Teleport(
        {player.XOf({"GravityConsole", -1}), player.Find("GravityConsole").GetTransform().Position().y});
    player.Wait(1);
    Press(player, "GravityConsole");
    player.Wait(3);
    // Without gravity he would not drop in by himself, so he is put 8 below his height. The wait
    // for his revival then passes only if the pit has killed him.
    motor.Teleport({player.XOf(97), player.Place().y - 8});
    player.AwaitRevival();
}

TEST_CASE("journey 100303: however he flings rope and chain, they neither knot nor stay on their beams") {
    Player player(100303, 30);
    for (const char* name : {"Rope", "LongChain"}) {
        const std::vector<Ref<game::ChainObject>>& links = player.Find<game::RopeScript>(name)._chainObjects;
        // The end's height at rest is copied before the first fling. The flings follow one another
        // in the same game, so each also starts from what the last one left.
        const Vector2 rest = links.back()->Position();
        for (const Vector2 fling : {Vector2(-28, 6), {-25, 0}, {39, 43}, {-31, 15}, {24, 35}, {-1, 34}}) {
            INFO(std::string(name), " ", fling.x, " ", fling.y);
            // The first link is left alone, and the speed grows towards the end: with ten links,
            // the sixth gets half of the fling and the last nine tenths.
            for (size_t i = 1; i < links.size(); ++i)
                links[i]->rig->SetVelocity(fling * (float(i) / float(links.size())));
            player.Wait(8);
            CHECK(links.back()->Position().y < rest.y + 1); // it may still swing
        }
    }
}
