/*
 * Takes the player on foot from checkpoint 100101 to 100201, by walking, jumping and leaping
 * alone.
 */
#include "tests/journey/Walkthrough.h"

using namespace journey;

WALKTHROUGH(100101, "over slopes and gaps") {
    for (const double edge : {107, 110, 114}) { // two steps and a trench
        // For the edge at 107 he jumps at 106.6 and lands at 108.7.
        player.Walk(kRight, Until(edge - 0.4));
        player.JumpTo(edge + 1.7);
    }
    player.Reach(100102);
}

WALKTHROUGH(100102, "past a deadly drop") {
    player.WalkToDeath(kRight);
    for (int gaps = 0; gaps < 3; ++gaps) player.Leap(kRight);
    player.Reach(100201);
}
