/*
 * Clones a child item with both flags off and then on: its local position holds either way, its
 * scale only when they are on.
 */
#include "game/ui/lists/QvClone.h"

#include <doctest/doctest.h>

#include "engine/loop/TestWorld.h"
#include "engine/object/Transform.h"

namespace game::QvTool {

TEST_CASE("a copied item stands where the first one does") {
    TestWorld world;
    SceneObject& parent = SceneObject::Create("List");
    SceneObject& item = SceneObject::Create("Item", &parent);
    parent.SetLayer(5);
    item.GetTransform().SetLocalPosition({3, 4, 0});
    item.GetTransform().SetLocalScale({2, 2, 2});
    for (const bool on : {false, true}) {
        const SceneObject& copy = QvExtension::Clone(item, on, on);
        CHECK(copy.GetTransform().LocalPosition() == Vector3(3, 4, 0));
        CHECK(copy.GetTransform().LocalScale().x == (on ? 2 : 1));
        // With both flags on, the copy has the parent's layer 5; with both off it has layer 0.
        CHECK(copy.Layer() == (on ? 5 : 0));
    }
}

} // namespace game::QvTool
