#pragma once

#include <memory>
#include <vector>

#include "engine/base/Rect.h"

class b2DynamicTree;

namespace engine::physics {

class LiveCollider;

// Finds the colliders near a place. Triggers lie apart, as most searches want only one kind.
class ColliderTree {
public:
    ColliderTree();
    ~ColliderTree();

    int Add(LiveCollider& collider, const Rect& bounds, bool trigger);
    void Move(int entry, const Rect& bounds, Vector2 way, bool trigger);
    void Remove(int entry, bool trigger);

    // Appends what may overlap the area; some of it will not.
    void Find(const Rect& area, bool triggers, std::vector<LiveCollider*>& found) const;

private:
    b2DynamicTree& Half(bool trigger) const { return trigger ? *m_Triggers : *m_Solids; }

    std::unique_ptr<b2DynamicTree> m_Solids, m_Triggers;
};

} // namespace engine::physics
