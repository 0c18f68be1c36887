#pragma once

#include <doctest/doctest.h>

#include <map>

#include "tests/journey/Player.h"

// The way from a checkpoint through its room, to where the next walkthrough begins:
//
//     WALKTHROUGH(100201, "the crate on the plate holds the gate open") {
//         player.WalkTo("Crate");
//         ...
//         player.Reach(100301);
//     }
//
// It is a test at 60 and 30 frames a second, a leg of the test of the whole game, and a benchmark.
#define WALKTHROUGH(checkPoint, story)                                                              \
    static void Walk##checkPoint(::journey::Player& player);                                        \
    static const bool walk##checkPoint = ::journey::Register(checkPoint, Walk##checkPoint);         \
    TEST_CASE("journey " #checkPoint ": " story) { ::journey::Play(checkPoint, Walk##checkPoint); } \
    static void Walk##checkPoint(::journey::Player& player)

// From a checkpoint back, and all the way to it again, where nobody does that by chance: something has to be
// put into its place anew.
#define WAY_BACK(checkPoint)                                                  \
    static void Return##checkPoint(::journey::Player& player);                \
    static const bool return ##checkPoint =                                   \
        ::journey::WaysBack().emplace(checkPoint, Return##checkPoint).second; \
    static void Return##checkPoint(::journey::Player& player)

namespace journey {

using Walkthrough = void (*)(Player&);

inline std::map<int, Walkthrough>& AllWalkthroughs() { // by their first checkpoints
    static std::map<int, Walkthrough> all;
    return all;
}

inline std::map<int, Walkthrough>& WaysBack() {
    static std::map<int, Walkthrough> all;
    return all;
}

inline bool Register(int checkPoint, Walkthrough walkthrough) {
    return AllWalkthroughs().emplace(checkPoint, walkthrough).second;
}

inline void Play(int checkPoint, Walkthrough walkthrough) {
    for (const int framesPerSecond : {30, 60}) {
        Player player(checkPoint, framesPerSecond);
        walkthrough(player);
    }
}

} // namespace journey
