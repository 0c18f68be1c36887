/*
 * Curve maps a time to a number and Gradient maps one to a colour. Both take their keys on
 * construction and hand them out read-only. So the ascending order that At searches by cannot be
 * broken from outside.
 */
#pragma once

#include <vector>

#include "engine/base/Colour.h"

namespace engine {

// Cubic between its keys, the end values outside, 0 without keys.
class Curve {
public:
    struct Key {
        // slopeIn bends the stretch before the key and slopeOut the one after it; different slopes
        // make a corner.
        float time = 0, value = 0, slopeIn = 0, slopeOut = 0;
        friend bool operator==(const Key&, const Key&) = default;
    };

    Curve() = default;
    explicit Curve(std::vector<Key> keys); // in any order
    static Curve Line(float fromTime, float fromValue, float toTime, float toValue);

    float At(float time) const;
    float EndTime() const { return m_Keys.empty() ? 0 : m_Keys.back().time; }
    const std::vector<Key>& Keys() const { return m_Keys; }
    friend bool operator==(const Curve&, const Curve&) = default;

private:
    std::vector<Key> m_Keys; // ascending
};

// Straight between its keys.
class Gradient {
public:
    struct Key {
        float time = 0;
        Colour colour;
        friend bool operator==(const Key&, const Key&) = default;
    };

    Gradient() = default; // white
    explicit Gradient(std::vector<Key> keys);
    Colour At(float time) const;
    const std::vector<Key>& Keys() const { return m_Keys; }
    friend bool operator==(const Gradient&, const Gradient&) = default;

private:
    // Ascending, as in Curve; keys with equal times keep the order they were given in.
    std::vector<Key> m_Keys;
};

} // namespace engine
