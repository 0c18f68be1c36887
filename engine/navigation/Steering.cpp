#include "engine/navigation/Steering.h"

#include <algorithm>

namespace engine {

// The quickest cubic course to the point that arrives with the wanted velocity and needs no more than the
// limit now: its acceleration at the start is 6 * offset / t^2 - (4 * velocity + 2 * wantedVelocity) / t.
Vector2 AccelerationToReach(Vector2 offset, Vector2 wantedVelocity, Vector2 velocity, float limit,
                            float maxSpeed) {
    if (!(limit > 0) || !(maxSpeed > 0)) return {};
    const auto accelerationFor = [&](float time) {
        return offset * (6 / (time * time)) - (velocity * 4 + wantedVelocity * 2) / time;
    };
    float tooShort = 0, time = std::max(offset.Length() / maxSpeed, 0.01f); // s
    while (accelerationFor(time).Length() > limit) {
        tooShort = time;
        time *= 2;
    }
    for (int i = 0; i < 12 && tooShort > 0; ++i) {
        const float middle = (tooShort + time) / 2;
        (accelerationFor(middle).Length() > limit ? tooShort : time) = middle;
    }
    return accelerationFor(time);
}

Vector2 ClampVelocity(Vector2 velocity, float maxSpeed, float slowdown) {
    const float limit = std::max(0.0f, maxSpeed * slowdown);
    return velocity.Length() > limit ? velocity.Normalised() * limit : velocity;
}

} // namespace engine
