#pragma once

#include "engine/base/Vector.h"

struct b2Vec2; // its header belongs into sources only

namespace engine::physics {

template <class Box = b2Vec2>
Box ToBox(Vector2 v) {
    return Box(v.x, v.y);
}
template <class Box>
Vector2 FromBox(const Box& v) {
    return {v.x, v.y};
}

} // namespace engine::physics
