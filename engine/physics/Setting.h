#pragma once

#include <cmath>
#include <string>
#include <string_view>

#include "engine/base/Error.h"
#include "engine/base/Vector.h"

// For the setters of this area: what is not finite throws with the object's path and changes nothing.
namespace engine::physics {

inline bool IsFinite(float value) { return std::isfinite(value); }
inline bool IsFinite(Vector2 value) { return std::isfinite(value.x) && std::isfinite(value.y); }

template <class Owner>
void Require(const Owner& owner, bool valid, std::string_view complaint) {
    if (!valid) throw Error(owner.Path() + ": " + std::string(complaint));
}

template <class Owner, class T>
void RequireFinite(const Owner& owner, T value, std::string_view name) {
    if (!IsFinite(value)) throw Error(owner.Path() + ": " + std::string(name) + " must be finite");
}

} // namespace engine::physics
