#pragma once

#include <cstdint>

namespace engine {

// One generator for the game: the same seed gives the same run on every device.
class Random {
public:
    static void Seed(uint32_t seed);
    static float Float(float from, float to); // both ends possible
    static int Int(int from, int to);         // "to" is not possible; "from" when the range is empty
};

} // namespace engine
