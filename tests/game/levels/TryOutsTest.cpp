// Every room of content/rooms/tryout/ takes part by being there.
// ROOMS="tryout/screen tryout/wind" in the environment tries only those.

#include <doctest/doctest.h>

#include <cstring>

#include "engine/physics/RigidBody.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/resource/ResourceFile.h"
#include "engine/sound/Player.h"
#include "game/characters/states/StateType.h"
#include "game/foundation/IResetable.h"
#include "tests/journey/PlayerAtConsoles.h"

using namespace engine;
using journey::Player;

namespace try_out_tests {

void ResetAll() {
    for (const auto& thing : SceneObject::FindAll<game::IResetable>())
        if (thing) thing->ResetState(); // an earlier one may have taken it away
}

TEST_CASE("try-outs: he can walk about in each room, and all is reset twice in mid-motion, before he quits") {
    for (const std::string& path : ResourceFile::List("rooms/tryout", ".json")) {
        if (path == "rooms/tryout/ground") continue; // a picture, without a robot
        const std::string room = path.substr(std::strlen("rooms/"));
        if (const char* only = std::getenv("ROOMS"); only && !std::strstr(only, room.c_str())) continue;
        CAPTURE(room);
        try {
            Player player(room, 50);
            player.MayDie();
            for (const journey::Direction way : {journey::kRight, journey::kLeft}) {
                player.Steer(way);
                player.Wait(3);
                ResetAll();
            }
            player.Wait(1);
        } catch (const Error& error) {
            FAIL_CHECK(std::string(error.what()));
        }
    }
}

TEST_CASE("try-outs: a siren and a tree that plays music can be switched on and off") {
    Player player("tryout/sounds", 50);
    const auto voices = [] { return sound::Player::Current().VoiceCount(); };
    for (const char* button : {"Button", "Switch"}) {
        player.WalkTo(button);
        player.Wait(1);
        const int before = voices();
        journey::Press(player, button);
        player.Wait(1.5f);
        CHECK(voices() > before);
        player.Wait(14); // the tree's whole time
        player.Picture(button);
        journey::Press(player, button);
        player.Wait(2);
        CHECK(voices() == before);
    }
}

TEST_CASE("try-outs: scripts trip him, sweep a heap away, fetch a crate and raise a barrier") {
    Player player("tryout/scripts", 50);
    const Transform& bar = *player.Find("Barrier").GetTransform().FindChild("Bar");
    const auto scraps = [] {
        return std::ranges::count_if(SceneObject::FindAll<RigidBody>(), [](const auto& body) {
            return body->Object().Name() == "Scrap(Clone)";
        });
    };
    player.Wait(2);
    CHECK(scraps() > 1);
    journey::Press(player, "Broom");
    CHECK(scraps() <= 1);

    for (const bool opens : {true, false}) {
        journey::Press(player, "Porter");
        player.Wait(2);
        player.Picture("barrier");
        CHECK(bar.EulerAngles().z == doctest::Approx(opens ? 80 : 0).epsilon(0.01));
    }
    journey::Press(player, "Shuffle");
    player.Wait(1);
    CHECK(player.Find<SpriteRenderer>("Barrel").SortingLayer() == SortingLayers::Number("InteractFront"));
    player.Walk(journey::kRight, {"he lies", [&] { return player.IsIn(game::StateType::FallDown); }});
    player.Steer(0);
    player.Wait({"he is up again", [&] { return player.IsIn(game::StateType::Idle); }}, 4);
}

} // namespace try_out_tests
