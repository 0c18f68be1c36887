/*
 * Runs the list helpers one after another: cloning an item, splitting a number into parts, drawing
 * odds, encrypting text and parsing a vector.
 */
#include <doctest/doctest.h>
#include <numeric>

#include "engine/loop/TestWorld.h"
#include "engine/object/Transform.h"
#include "game/ui/lists/QvTools.h"

namespace game::QvTool {

TEST_CASE("the list kit's helpers clone, draw and encrypt") {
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
        CHECK(copy.Layer() == (on ? 5 : 0));
    }
    // One lucky draw proves little, so 50 rounds check that the parts add up to 6 with none below
    // 1.
    for (int i = 0; i < 50; ++i) {
        std::vector<int> parts;
        QvTools::SubsectionInt(parts, 6, 4);
        CHECK(std::accumulate(parts.begin(), parts.end(), 0) == 6);
        CHECK(std::ranges::min(parts) >= 1);
        CHECK((QvTools::OddsByFloat(100) && !QvTools::OddsByFloat(0)));
    }
    // The two keys share only their first 8 characters, so the rest of a key must not matter; the
    // umlauts check text beyond ASCII.
    CHECK(QvTools::Decrypt(QvTools::Encrypt("Grüße", "12345678 and more"), "12345678") == "Grüße");
    CHECK(QvTools::StringToVector3("(1.5, -2, 3)") == Vector3(1.5f, -2, 3));
}

} // namespace game::QvTool
