/*
 * Plays from checkpoint 700101 to 700201, first on foot with the cube and then in the walker. Each
 * walkthrough ends by reaching the checkpoint at which the next one starts. A separate case lets
 * him die while he carries the cube.
 */
#include "tests/journey/PlayerInWalker.h"
#include "tests/journey/PlayerWithCube.h"
#include "tests/journey/Walkthrough.h"

using namespace journey;

WALKTHROUGH(700101, "his arms go dead, and he carries the cube to the gate's console") {
    Take(player, "Cube");
    PutInto(player, "Socket");
    player.Expect(!player.Robot().IsZephCom(game::SkillType::Magnetic), "his arms are gone");
    player.Reach(700102);
}

WALKTHROUGH(700102, "the repair room puts him into the walker, which jumps and heaves the door open") {
    player.Walk(kRight,
                {"the booth holds him", [&] { return player.Robot().IsLock(game::Locked::Physics); }});
    AwaitWalker(player);
    // The marks are run up to in rising order, each followed by a leap to the right.
    for (const float takeOff : {77.5f, 85.5f, 95.8f}) {
        StrideTo(player, takeOff);
        WalkerLeap(player, kRight);
    }
    StrideIntoScene(player);
    player.Reach(700201);
}

TEST_CASE("journey 700101: the cube stays on the floor when he is crushed with it before the gate") {
    Player player(700101);
    Take(player, "Cube");
    player.Steer(kRight);
    player.Wait(4);
    player.MayDie();
    player.Robot().Die(game::DieType::Press);
    float lowest = 1;
    // The lowest point of all frames is kept, so a cube that sinks into the floor and comes back
    // up is noticed too.
    player.AfterFrame = [&](double) {
        lowest = std::min(lowest, player.Find("Cube").GetTransform().Position().y);
    };
    player.Wait(1);
    CHECK(lowest > 0.15f);
}
