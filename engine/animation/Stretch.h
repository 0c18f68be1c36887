#pragma once

#include <vector>

namespace engine {

constexpr double kSlack = 1e-5; // s; frame times are floats, and their sum must not miss a moment by a hair

// A piece of a clip's time that was run through, forwards or backwards, in seconds.
struct Stretch {
    double from = 0, to = 0;
    bool withFrom = false; // "to" always belongs to it

    bool Covers(double time) const;
};

// Moves the time on and gives what it ran through: a piece for each round of a loop. "isNew": the start
// counts.
std::vector<Stretch> RunOn(double& time, double by, double length, bool loops, bool isNew);

} // namespace engine
