/*
 * Keeps two Box2D trees, one of solid colliders and one of triggers, and searches one of them by
 * area. Add gives an entry number that Move and Remove need later. The number counts only within
 * its own tree, so the same trigger flag must come with it; a collider that changes kind has to be
 * removed and added again.
 */
#include "engine/physics/ColliderTree.h"

#include <box2d/b2_dynamic_tree.h>

#include "engine/physics/Convert.h"

namespace engine::physics {

static b2AABB Area(const Rect& rect) { return {ToBox(rect.min), ToBox(rect.Max())}; }

ColliderTree::ColliderTree()
    : m_Solids(std::make_unique<b2DynamicTree>()), m_Triggers(std::make_unique<b2DynamicTree>()) {}
ColliderTree::~ColliderTree() = default;

int ColliderTree::Add(LiveCollider& collider, const Rect& bounds, bool trigger) {
    return Half(trigger).CreateProxy(Area(bounds), &collider);
}
void ColliderTree::Move(int entry, const Rect& bounds, Vector2 way, bool trigger) {
    // Box2D stretches the stored box ahead along the way, so that further small moves need no
    // change to the tree.
    Half(trigger).MoveProxy(entry, Area(bounds), ToBox(way));
}
void ColliderTree::Remove(int entry, bool trigger) { Half(trigger).DestroyProxy(entry); }

void ColliderTree::Find(const Rect& area, bool triggers, std::vector<LiveCollider*>& found) const {
    struct {
        bool QueryCallback(int entry) {
            found.push_back(static_cast<LiveCollider*>(tree.GetUserData(entry)));
            // True keeps the search going.
            return true;
        }
        const b2DynamicTree& tree;
        std::vector<LiveCollider*>& found;
    } search{Half(triggers), found};
    search.tree.Query(&search, Area(area));
}

} // namespace engine::physics
