#include "engine/picture/Picking.h"

#include "engine/base/Log.h"

namespace engine {

PickHit Pick(const Ray& ray, float length, LayerMask mask) {
    const std::vector<PickHit> all = PickAll(ray, length, mask);
    return all.empty() ? PickHit() : all.front();
}

std::vector<PickHit> PickAll(const Ray&, float, LayerMask) {
    NotBuilt("PickAll");
    return {};
}

} // namespace engine
