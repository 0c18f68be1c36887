#pragma once

#include <vector>

#include "engine/physics/Outline.h"

class b2Body;
class b2Fixture;

namespace engine::physics {

// Makes the fixtures fit the outline, seen from the body. They change in place where that is possible, as new
// ones would begin their contacts anew. "fixed": it never moves by itself.
void Fit(std::vector<b2Fixture*>& fixtures, b2Body& body, const Outline& outline, bool fixed, void* owner);

} // namespace engine::physics
