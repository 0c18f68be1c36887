/*
 * Breaks off surface routes by throwing from the frame callback once he has passed a given x,
 * kills him there, and plays the same route again from the revival.
 */
#include "tests/journey/Walkthrough.h"

using namespace journey;

TEST_CASE("journey: a death in the middle of a puzzle of the surface leaves it to be solved again") {
    struct Interrupted {};
    const struct {
        int checkPoint;
        float x; // where he dies
    } cases[] = {{200102, 61}, {200103, 81.3f}, {200103, 84.5f}, {200301, 24}, {200302, 45},  {200303, 72},
                 {200304, 94}, {200104, 119},   {200502, 54},    {200503, 80}, {200504, 112}, {200601, 24},
                 {200603, 62}, {200604, 84},    {200605, 114},   {200606, 150}};
    for (const auto& [checkPoint, x] : cases) {
        CAPTURE(checkPoint);
        const Walkthrough walkthrough = AllWalkthroughs().at(checkPoint);
        Player player(checkPoint, 30);
        player.AfterFrame = [&, at = player.XOf(x)](double) {
            if (player.Place().x > at) throw Interrupted();
        };
        CHECK_THROWS_AS(walkthrough(player), Interrupted);
        // The callback goes first, or it would throw again when he passes x on the second run. The
        // broken-off route may also have left him steering or jumping, so both are let go.
        player.AfterFrame = nullptr;
        player.Steer(0);
        player.Release(Key::Space);
        player.Robot().Die(game::DieType::DirArea);
        player.AwaitRevival();
        player.Wait(1);
        CHECK_NOTHROW(walkthrough(player));
    }
}
