/*
 * Rounds float colours to bytes and blends within range.
 */
#include "engine/base/Colour.h"

#include "engine/base/Maths.h"

namespace engine {

// The cast cuts off, so 0.5 is added: 0.5 becomes 128.
static uint8_t ToByte(float part) { return uint8_t(Clamp01(part) * 255 + 0.5f); }

Colour32::Colour32(Colour c) : r(ToByte(c.r)), g(ToByte(c.g)), b(ToByte(c.b)), a(ToByte(c.a)) {}

Colour Lerp(Colour a, Colour b, float t) { return LerpUnclamped(a, b, Clamp01(t)); }

} // namespace engine
