/*
 * Cuts a step of time into the pieces it ran through and tells whether a moment lies in one.
 */
#include "engine/animation/Stretch.h"

#include <algorithm>
#include <cmath>

namespace engine {

constexpr int kMostRounds = 100; // of a tiny loop in one frame

bool Stretch::Covers(double time) const {
    const double sign = to < from ? -1 : 1;
    // The sign makes backward pieces read like forward ones. An open start leaves out a moment
    // that the piece before has already covered.
    const double afterFrom = (time - from) * sign, afterTo = (time - to) * sign;
    return (withFrom ? afterFrom > -kSlack : afterFrom > kSlack) && afterTo <= kSlack;
}

std::vector<Stretch> RunOn(double& time, double by, double length, bool loops, bool isNew) {
    if (by == 0 || length <= 0) return {{time, time, isNew}};
    const double start = by < 0 ? length : 0, end = length - start;
    std::vector<Stretch> all;
    for (double left = std::abs(by); all.size() < kMostRounds; isNew = true) {
        const double room = std::max(0.0, by < 0 ? time - end : end - time), from = time;
        const bool reachesEnd = left > room - kSlack;
        time = reachesEnd ? end : time + std::copysign(left, by);
        all.push_back({from, time, isNew});
        if (!reachesEnd || !loops) return all;
        // From 0.9 in a loop of 1 s, a step of 0.3 gives 0.9 to 1, then 0 to 0.2.
        left = std::max(0.0, left - room);
        time = start;
    }
    return all;
}

} // namespace engine
