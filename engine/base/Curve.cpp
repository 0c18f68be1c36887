/*
 * Evaluates float curves and colour gradients over time. Both constructors sort the keys by time,
 * and At needs that order for the binary search that finds the two keys around the time. Outside
 * the keys it returns the value of the nearest end key.
 */
#include "engine/base/Curve.h"

#include <algorithm>

#include "engine/base/Maths.h"

namespace engine {

Curve::Curve(std::vector<Key> keys) : m_Keys(std::move(keys)) {
    std::ranges::stable_sort(m_Keys, {}, &Key::time);
}

Curve Curve::Line(float fromTime, float fromValue, float toTime, float toValue) {
    const float slope = toTime == fromTime ? 0 : (toValue - fromValue) / (toTime - fromTime);
    return Curve({{fromTime, fromValue, slope, slope}, {toTime, toValue, slope, slope}});
}

float Curve::At(float time) const {
    if (m_Keys.empty()) return 0;
    // Finds the first key later than the time, so a.time <= time < b.time below and length cannot
    // be 0. Of several keys at one time, the last given counts.
    const auto next = std::ranges::upper_bound(m_Keys, time, {}, &Key::time);
    if (next == m_Keys.begin()) return next->value;
    if (next == m_Keys.end()) return m_Keys.back().value;
    const Key &a = next[-1], &b = *next;
    const float length = b.time - a.time, t = (time - a.time) / length, u = 1 - t;
    // Slopes are value per unit of time, hence the factor length. For Line(0, 0, 2, 4) at 0.5, t
    // is 0.25 and 0.625 + 0.375 gives 1.
    return a.value + (b.value - a.value) * t * t * (3 - 2 * t) + // exact between equal values
           length * t * u * (a.slopeOut * u - b.slopeIn * t);
}

Gradient::Gradient(std::vector<Key> keys) : m_Keys(std::move(keys)) {
    std::ranges::stable_sort(m_Keys, {}, &Key::time);
}

Colour Gradient::At(float time) const {
    if (m_Keys.empty()) return Colour::White;
    const auto next = std::ranges::upper_bound(m_Keys, time, {}, &Key::time);
    if (next == m_Keys.begin()) return next->colour;
    if (next == m_Keys.end()) return m_Keys.back().colour;
    return Lerp(next[-1].colour, next->colour, InverseLerp(next[-1].time, next->time, time));
}

} // namespace engine
