// Every room of content/rooms/tryout/ takes part by being there.
// ROOMS="tryout/screen tryout/wind" in the environment tries only those.

#include <doctest/doctest.h>

#include <cstring>

#include "engine/resource/ResourceFile.h"
#include "engine/sound/Player.h"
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

} // namespace try_out_tests
