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
    for (const float takeOff : {77.5f, 85.5f, 95.8f}) {
        StrideTo(player, takeOff);
        WalkerLeap(player, kRight);
    }
    StrideIntoScene(player);
    player.Reach(700201);
}
