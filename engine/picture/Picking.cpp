/*
 * Finds colliders by cutting the ray with the plane at each one's depth and asking whether the
 * collider contains that point. Pick takes the first of PickAll's sorted hits.
 */
#include "engine/picture/Picking.h"

#include <algorithm>

#include "engine/object/Transform.h"
#include "engine/physics/Physics.h"

namespace engine {

PickHit Pick(const Ray& ray, float length, LayerMask mask) {
    const std::vector<PickHit> all = PickAll(ray, length, mask);
    return all.empty() ? PickHit() : all.front();
}

std::vector<PickHit> PickAll(const Ray& ray, float length, LayerMask mask) {
    std::vector<PickHit> hits;
    if (ray.direction.z == 0) return hits; // runs along all colliders
    for (const Ref<Collider>& collider : Physics::Colliders(mask)) {
        const float depth = collider->GetTransform().Position().z;
        // Counted in steps of the ray's direction: from z -10 with direction z 1, a depth of 2
        // gives 12. Negative values lie behind the origin.
        const float distance = (depth - ray.origin.z) / ray.direction.z;
        const Vector3 point = ray.At(distance);
        if (distance >= 0 && distance <= length && collider->Contains(Vector2(point)))
            hits.push_back({collider, point, distance});
    }
    // Stable, so colliders at equal distance keep the order in which Physics lists them.
    std::ranges::stable_sort(hits, {}, &PickHit::distance);
    return hits;
}

} // namespace engine
