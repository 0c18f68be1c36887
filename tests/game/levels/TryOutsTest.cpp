// Every room of content/rooms/tryout/ takes part by being there.
// ROOMS="tryout/screen tryout/wind" in the environment tries only those.

#include <doctest/doctest.h>

#include <cstring>

#include "engine/resource/ResourceFile.h"
#include "game/foundation/IResetable.h"
#include "tests/journey/Player.h"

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

} // namespace try_out_tests
