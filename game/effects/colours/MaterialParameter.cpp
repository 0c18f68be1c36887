/*
 * Copies a parameter's description without its current values, and picks a texture by the fraction
 * of a value.
 */
#include "game/effects/colours/MaterialParameter.h"

#include <cmath>

namespace game {

MaterialParameter::MaterialParameter(const MaterialParameter& other)
    : parameterName(other.parameterName),
      displayName(other.displayName),
      repeat(other.repeat),
      type(other.type),
      min(other.min),
      max(other.max),
      min4(other.min4),
      max4(other.max4),
      textures(other.textures) {}

int MaterialParameter::texID() const {
    const int count = int(textures.size());
    // With 4 textures, 2.6 gives 2 and -0.25 gives 3. The remainder catches a fraction that rounds
    // up to 1.
    return count == 0 ? 0 : int((value - std::floor(value)) * float(count)) % count;
}

} // namespace game
