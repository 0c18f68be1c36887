#pragma once

#include "engine/base/Vector.h"
#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"

namespace engine {

// Two solid colliders touch; seen from the side that hears it.
struct Contact {
    Ref<Collider> own, other;
    Ref<RigidBody> ownBody, otherBody; // empty for colliders without a body
    Vector2 point;                     // the first one at which they touched
};

} // namespace engine
