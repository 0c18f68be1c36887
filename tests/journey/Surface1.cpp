/*
 * Plays the outdoor stretch from the first gust to the zipline's far shore, one walkthrough for
 * each checkpoint. Each ends by reaching the next one, so they can be played in a row. The ways
 * back return him to a place from which the same walkthrough works again.
 */
#include "tests/journey/PlayerOutdoors.h"
#include "tests/journey/Walkthrough.h"

using namespace journey;

static void LeapWithTheWind(Player& player, const char* shelter, const char* storm, const Spot& spot) {
    player.WalkTo(shelter);
    // Calm comes first, so that he catches a storm from its beginning and doesn't leap into the
    // last of one.
    AwaitCalm(player);
    AwaitStorm(player, storm, kRight);
    player.LeapTo(spot, kTwice);
}

// The seats go round clockwise: he takes one as it comes up on the left, and leaves it behind the top.
static void RideWindmill(Player& player, const Spot& to) {
    const Transform& mill = player.Find("Windmill").GetTransform();
    Ref<Transform> seat;
    // Measured afresh on each call, because the seats move; a seat must be chosen before it is
    // called.
    const auto fromHub = [&] { return seat->Position() - mill.Position(); };
    player.Do("wait for a seat", [&] {
        for (const char* name : {"A", "B", "C", "D"}) {
            seat = mill.FindChild(name);
            // Left of the hub and well below it is where a seat begins to rise. The loop stops
            // there, so seat stays the one he rides.
            if (fromHub().x < -1.3f && fromHub().y < -2.6f) return true;
        }
        return false;
    });
    player.JumpTo({"Windmill", -2.4f}, kTwice);
    // By now the same seat has passed the hub and is 1.3 to its right, on the side he leaves from.
    player.Wait({"he is over the top", [&] { return fromHub().x > 1.3f; }});
    player.LeapTo(to, kTwice);
}

WALKTHROUGH(200101, "against the first gust, and over the hollow with the wind at his back") {
    player.WalkTo("NearLee");
    AwaitCalm(player);
    AwaitStorm(player, "NearStorm", kRight);
    // He walks out of the lee while the storm blows, and jumps only at 43.6, so that it carries
    // him to 51.
    player.Walk(kRight, Until(43.6));
    player.JumpTo(51, kTwice);
    player.Reach(200102);
}

WAY_BACK(200102) {
    player.WalkTo(43);
    Walk200101(player);
}

WALKTHROUGH(200102, "he waits behind the rocks for the wind that carries him over the pond") {
    LeapWithTheWind(player, "FarLee", "FarStorm", 65);
    player.Reach(200103);
}

WALKTHROUGH(200103, "the falling crate throws him from the seesaw onto the cliff") {
    player.WalkTo(76.6);
    player.JumpTo(78.6, kTwice);
    player.WalkTo("Release");
    player.Wait(1);
    player.Jump();
    // Taken after the jump has landed, as the height to compare with: from a board at 3 he counts
    // as thrown above 5.
    const float board = player.Place().y;
    player.Wait({"he is thrown", [&] { return player.Place().y > board + 2; }}, 4);
    player.Walk(kRight, Until(86));
    player.Reach(200104);
}

WAY_BACK(200104) {
    player.Walk(kLeft, Until(72));
    Walk200103(player);
}

WALKTHROUGH(200104, "over the lake on what gives way, and up with the windmill") {
    player.WalkTo(92);
    player.LeapTo(94.5);
    player.LeapTo(97);
    player.Walk(kRight, Until(102));
    player.LeapTo("NearSlab", kTwice);
    player.LeapTo("Sinking", kTwice);
    player.LeapTo("FarSlab", kTwice);
    player.LeapTo(119, kTwice);
    // The windmill is entered from here, as RideWindmill jumps from where he stands.
    player.WalkTo(121.6);
    RideWindmill(player, 131.3);
    player.Reach(200105);
}

TEST_CASE("journey: the slabs over the lake are back for who has jumped back from them") {
    Player player(200104, 30);
    player.WalkTo(92);
    player.LeapTo(97, kTwice);
    // NearSlab comes twice, so the second landing shows that it is back. Only 103.5 has no name,
    // and there he waits 3 seconds.
    for (const Spot& spot : {Spot("NearSlab"), Spot(103.5), Spot("NearSlab"), Spot("Sinking")}) {
        player.LeapTo(spot, kTwice);
        player.Wait(spot.name.empty() ? 3 : 0); // on the spring
    }
}

WALKTHROUGH(200105, "the zipline takes him to the far shore") {
    RideZipline(player, "Zipline");
    player.Reach(200301);
}
