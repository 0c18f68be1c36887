#include "engine/navigation/Steering.h"

#include "engine/base/Log.h"

namespace engine {

Vector2 AccelerationToReach(Vector2, Vector2, Vector2, float, float) {
    return NotBuilt("AccelerationToReach"), Vector2();
}

Vector2 ClampVelocity(Vector2, float, float) { return NotBuilt("ClampVelocity"), Vector2(); }

} // namespace engine
