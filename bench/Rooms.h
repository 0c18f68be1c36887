#pragma once

#include <map>
#include <utility>
#include <vector>

#include "tests/journey/Walkthrough.h"

namespace bench {

using Legs = std::vector<std::pair<int, journey::Walkthrough>>; // of one room, by their first checkpoints

// All rooms with a walkthrough. ROOMS="10020 20010" in the environment leaves only those.
std::map<int, Legs> Rooms();

} // namespace bench
