/*
 * Tests how transforms work out world places and axes through their parents: below a mirrored
 * parent, when an axis is set by a vector, and when the parent changes. The cases write local or
 * world values and check what the other side reads. Each case has its own TestWorld.
 */
#include <doctest/doctest.h>

#include "engine/base/Error.h"
#include "engine/loop/TestWorld.h"
#include "engine/object/Transform.h"

using namespace engine;

TEST_CASE("a mirrored parent mirrors the rotation of all below, so that axes are what is drawn") {
    TestWorld world;
    Transform& mirror = SceneObject::Create("Mirror").GetTransform();
    mirror.SetLocalScale({-1, 1, 1});
    Transform& child = SceneObject::Create("Child", &mirror.Object()).GetTransform();
    Transform& grandchild = SceneObject::Create("Grandchild", &child.Object()).GetTransform();
    child.SetLocalEulerAngles({0, 0, 30});
    grandchild.SetLocalEulerAngles({0, 0, 10});
    // The mirror turns 30 into -30, read as 330; the grandchild adds up to 30 + 10 = 40, so 320.
    CHECK(child.EulerAngles().z == doctest::Approx(330));
    CHECK(grandchild.EulerAngles().z == doctest::Approx(320));
    // Length 5, so the axis becomes (0.6, 0.8).
    grandchild.SetUp({3, 4});
    CHECK(grandchild.Up() == Vector3(0.6f, 0.8f));
    CHECK(grandchild.ToWorld(Vector3::Up) - grandchild.Position() == Vector3(0.6f, 0.8f));

    const Vector3 up = grandchild.Up();
    grandchild.SetParent(nullptr); // keeps its look
    CHECK(grandchild.Up() == up);
    // Without the parent, the mirroring has to go into the object's own scale.
    CHECK(grandchild.LocalScale() == Vector3(-1, 1, 1));
}

TEST_CASE("an axis is set by a vector of any length and turns about z in the plane") {
    TestWorld world;
    Transform& place = SceneObject::Create("Place").GetTransform();
    // These are turns by 90, 180, 225 and 0 degrees. The half turn could also be made about y,
    // which would flip Forward.
    for (const Vector3 right : {Vector3(0, 5), Vector3(-0.01f, 0), Vector3(-1, -1), Vector3(1, 0)}) {
        place.SetRight(right);
        CHECK(place.Right() == right.Normalised());
        CHECK(place.Forward() == Vector3::Forward);
        // A zero vector has no direction and leaves the rotation as it was.
        place.SetRight(Vector3::Zero);
        CHECK(place.Right() == right.Normalised());
        place.SetUp(-right);
        CHECK(place.Up() == -right.Normalised());
        CHECK(place.Forward() == Vector3::Forward);
    }
}

TEST_CASE("a new parent keeps the place in the world, the local one, or neither") {
    TestWorld world;
    Transform& parent = SceneObject::Create("Parent").GetTransform();
    parent.SetPosition({700, 0});
    parent.SetLocalScale({2, 2, 2});
    const auto place = [&](KeepPlace keep) -> Transform& {
        Transform& child = SceneObject::Create("Child").GetTransform();
        child.SetPosition({1, 2});
        child.SetParent(parent, keep);
        return child;
    };
    Transform& kept = place(KeepPlace::World);
    CHECK(kept.Position().x == 1);
    CHECK(kept.Position().y == 2);
    // The parent doubles sizes, so half the scale keeps the look.
    CHECK(kept.LocalScale() == Vector3(0.5f, 0.5f, 0.5f));
    // (1, 2) now counts as local: 700 + 2 * 1 = 702 and 2 * 2 = 4.
    CHECK(place(KeepPlace::Local).Position() == Vector3(702, 4));
    CHECK(place(KeepPlace::Reset).Position() == Vector3(700, 0));
    // kept already hangs below parent, so this would close a circle; the refusal must leave parent
    // without a parent.
    CHECK_THROWS_AS(parent.SetParent(kept), Error);
    CHECK(!parent.Parent());
}
