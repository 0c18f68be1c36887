#include "engine/base/Random.h"

#include <random>

namespace engine {

// The standard fixes the numbers of this generator, but not those of its distributions.
static std::mt19937 generator;

void Random::Seed(uint32_t seed) { generator.seed(seed); }

float Random::Float(float from, float to) {
    const double part = double(generator()) / double(generator.max());
    return float(from + (double(to) - from) * part);
}

int Random::Int(int from, int to) {
    if (to <= from) return from;
    const uint64_t count = uint64_t(int64_t(to) - from);
    return int(from + int64_t(generator() * count >> 32));
}

} // namespace engine
