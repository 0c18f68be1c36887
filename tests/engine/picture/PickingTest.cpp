/*
 * Aims rays from a perspective camera at box colliders and checks which ones PickAll finds, in
 * what order and how far away. The pick helper projects a point to the screen and sends the ray
 * back through it, so a test names what is seen, not pixels.
 */
#include "engine/picture/Picking.h"

#include <doctest/doctest.h>

#include "engine/loop/TestWorld.h"
#include "engine/object/Transform.h"
#include "engine/physics/BoxCollider.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Screen.h"

using namespace engine;

TEST_CASE("a pointer picks what it is seen on, at each thing's own depth") {
    TestWorld world;
    Camera& camera = SceneObject::Create("Camera").Add<Camera>();
    camera.GetTransform().SetPosition({0, 0, -10});
    const auto add = [](const char* name, Vector3 place, int layer = 0) -> Collider& {
        SceneObject& object = SceneObject::Create(name);
        object.GetTransform().SetPosition(place);
        object.SetLayer(layer);
        return object.Add<BoxCollider>(); // one unit wide
    };
    Collider& near = add("Near", {0, 0, 0});
    Collider& far = add("Far", {4, 0, 10});
    add("Hidden", {0, 0, 5}, Layers::kIgnoredByQueries);

    const auto pick = [&](Vector3 seen, float length = 100) {
        return PickAll(camera.ScreenRay(Vector2(camera.WorldToScreen(seen))), length);
    };
    REQUIRE(pick({4, 0, 10}).size() == 1);
    CHECK(pick({4, 0, 10})[0].collider == &far);
    CHECK(pick({4, 0, 10}, 15).empty()); // too short
    // Seen from z = -10, the ray through x = 4 at depth 0 has reached x = 8 at depth 10 and misses
    // Far.
    CHECK(pick({4, 0, 0}).empty());      // Far would be here if it were not farther away

    far.GetTransform().SetPosition({0, 0, 10});
    // The ray is at 0.4 when it reaches Far, still inside its half width of 0.5. It also crosses
    // Hidden, whose layer keeps it out of the count.
    const std::vector<PickHit> both = pick({0.2f, 0.2f, 0});
    REQUIRE(both.size() == 2);
    CHECK(both[0].collider == &near);
    CHECK((both[0].point - Vector3(0.2f, 0.2f, 0)).Length() < 0.001f);
}
