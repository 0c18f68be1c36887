#pragma once

#include <cmath>

#include "engine/base/Error.h"
#include "engine/object/Component.h"

namespace engine {

// Throws for a value that is no number, before anything changed.
inline void RequireFinite(float value, const Component& owner) {
    if (!std::isfinite(value)) throw Error(owner.Path() + ": a value is no number");
}
inline void RequireFinite(Vector2 value, const Component& owner) { RequireFinite(value.x + value.y, owner); }

} // namespace engine
