/*
 * Filters an object's own parts out of line and ray casts, and switches collisions between two
 * sub-trees off or on. The casts themselves are the plain overloads from the header.
 */
#include "game/foundation/objects/Physics2Dt.h"

#include "engine/object/Transform.h"

namespace game::Util {

// Filters after the cast has gathered all hits, so the root's own colliders never hide what lies
// behind them. Erasing keeps the rest in order, nearest first.
static Physics2Dt::Hits Without(const Transform& root, Physics2Dt::Hits hits) {
    std::erase_if(hits, [&](const CastHit& hit) { return hit.object->GetTransform().IsBelow(root); });
    return hits;
}

Physics2Dt::Hits Physics2Dt::LinecastAll(const Transform& root, Vector2 start, Vector2 end,
                                         LayerMask layerMask, bool) {
    return Without(root, LinecastAll(start, end, layerMask));
}
Physics2Dt::Hits Physics2Dt::RaycastAllExcludeChild(const Transform& root, Vector2 origin, Vector2 direction,
                                                    float distance, LayerMask layerMask, bool) {
    return Without(root, RaycastAll(origin, direction, distance, layerMask));
}

void Physics2Dt::toIgnoreCollision2D(const Transform& tf) { toIgnoreCollision2D(tf, tf, true); }
void Physics2Dt::toIgnoreCollision2D(const Transform& tf, const Transform& objtf, bool isNeglect) {
    // Gathered once, as the same list serves each collider of the outer loop.
    const auto others = objtf.GetAllBelow<Collider>();
    for (const Ref<Collider>& a : tf.GetAllBelow<Collider>())
        for (const Ref<Collider>& b : others) Physics::Ignore(a, b, isNeglect);
}

} // namespace game::Util
