/*
 * Groups the walkthroughs by room, whose number is the checkpoint without its last digit: 100201
 * belongs to room 10020.
 */
#define DOCTEST_CONFIG_IMPLEMENT // the walkthroughs are tests too

#include "bench/Rooms.h"

#include <cstdlib>
#include <cstring>

namespace bench {

std::map<int, Legs> Rooms() {
    const char* only = std::getenv("ROOMS");
    std::map<int, Legs> rooms;
    for (const auto& leg : journey::AllWalkthroughs())
        if (const int room = leg.first / 10; !only || std::strstr(only, std::to_string(room).c_str()))
            rooms[room].push_back(leg);
    return rooms;
}

} // namespace bench
