/*
 * Computes easing curves from ten base functions. Eased splits the enum value into a family and a
 * form, then gets the Out and InOut forms by mirroring the family's In function. The order of the
 * enum and of kFamilies must therefore agree.
 */
#include "engine/base/Ease.h"

#include <cmath>

#include "engine/base/Maths.h"
#include "engine/type/Enum.h"

ENUM_NAMES(engine::Ease, 0, 30);

namespace engine {

namespace {

// Each family is described by its In form, from 0 to 1; Out is that one turned round, InOut both halves.
float Sine(float t) { return 1 - std::cos(t * kPi / 2); }
float Quad(float t) { return t * t; }
float Cubic(float t) { return t * t * t; }
float Quart(float t) { return t * t * t * t; }
float Quint(float t) { return t * t * t * t * t; }
float Expo(float t) { return std::pow(2.0f, 10 * (t - 1)); }
float Circ(float t) { return 1 - std::sqrt(1 - t * t); }
float Elastic(float t) { return -std::pow(2.0f, 10 * (t - 1)) * std::sin((t - 1.075f) * 2 * kPi / 0.3f); }
float Back(float t) { return t * t * (2.70158f * t - 1.70158f); } // goes 10 % below the start
float Bounce(float t) {
    constexpr float kWidth = 1 / 2.75f, kHeight = 7.5625f;
    const float left = 1 - t;
    for (const auto& [end, middle, top] : {Vector3(1, 0, 0), Vector3(2, 1.5f, 0.75f),
                                           Vector3(2.5f, 2.25f, 0.9375f), Vector3(3, 2.625f, 0.984375f)})
        if (left < end * kWidth)
            return 1 - (kHeight * (left - middle * kWidth) * (left - middle * kWidth) + top);
    return 0;
}

constexpr float (*kFamilies[])(float) = {Sine, Quad, Cubic, Quart, Quint, Expo, Circ, Elastic, Back, Bounce};

} // namespace

float Eased(Ease ease, float time) {
    // Keeps Linear from reaching index -1, and makes the ends exact: Expo(0), for one, is 2^-10
    // and not 0.
    if (ease == Ease::Linear || time <= 0 || time >= 1) return Clamp01(time);
    // OutCubic is 8, so index is 7: family 7 / 3 = 2 is Cubic, and form 7 % 3 = 1 is Out.
    const int index = int(ease) - 1;
    const auto in = kFamilies[index / 3];
    switch (index % 3) {
        case 0:
            return in(time);
        case 1:
            return 1 - in(1 - time);
        default:
            return time < 0.5f ? in(2 * time) / 2 : 1 - in(2 - 2 * time) / 2;
    }
}

} // namespace engine
