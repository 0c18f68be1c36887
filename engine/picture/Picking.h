#pragma once

#include <vector>

#include "engine/base/Layers.h"
#include "engine/base/Ray.h"
#include "engine/object/Ref.h"

namespace engine {

class Collider;

struct PickHit {
    Ref<Collider> collider; // empty: nothing was hit
    Vector3 point;
    float distance = 0;
};

// Colliders that a ray hits at their object's own depth, nearest first. For pointers: see Camera::ScreenRay.
PickHit Pick(const Ray& ray, float length, LayerMask mask = Layers::kDefaultQuery);
std::vector<PickHit> PickAll(const Ray& ray, float length, LayerMask mask = Layers::kDefaultQuery);

} // namespace engine
