/*
 * Checks the helpers that switch, find, create, copy, place and sort scene objects, and the one
 * that saves and restores a transform. Several cases share a small tree: a root with the children
 * "b" and "A", and "Deep" below "A". Missing objects are passed in on purpose, since these calls
 * have to do nothing or give null instead of failing.
 */
#include "game/foundation/objects/UtilEngine.h"

#include <doctest/doctest.h>

#include "engine/loop/TestWorld.h"
#include "engine/physics/BoxCollider.h"
#include "game/foundation/objects/ObjectTool.h"
#include "game/foundation/objects/SaveTransformInfo.h"
#include "game/foundation/objects/UnGfx.h"

using namespace game;
using namespace game::Util;

namespace {

// The base class is built first, so the world exists before the members create their objects in
// it. The order of the members matters too: "b" comes before "A", which gives the sorting
// something to change.
struct TreeWorld : TestWorld {
    SceneObject& root = SceneObject::Create("Root");
    SceneObject& first = SceneObject::Create("b", &root);
    SceneObject& second = SceneObject::Create("A", &root);
    SceneObject& deep = SceneObject::Create("Deep", &second);
    Transform& node = root.GetTransform();
};

} // namespace

TEST_CASE("activation skips what is missing") {
    TreeWorld world;
    // The null between the two nodes must not keep the second one from being switched.
    const std::vector<Ref<Transform>> all{world.first.GetTransform(), nullptr, world.second.GetTransform()};
    UtilEngine::setActive(all, false);
    CHECK(!world.second.ActiveSelf());
    // Without a parent nothing is switched, even though the list itself is valid.
    UtilEngine::setChildActive(nullptr, true, all);
    CHECK(!world.first.ActiveSelf());
    UtilEngine::setChildActive(world.root, true, all);
    CHECK(world.first.ActiveSelf());
    UtilEngine::setActive(Ref<SceneObject>(), true);
}

TEST_CASE("nodes are found by name, or made once") {
    TreeWorld world;
    // The search begins with the node it is given, so the root finds itself. FindNodeList below
    // leaves the starting node out.
    CHECK(UtilEngine::FindNode(world.node, "Root") == &world.node);
    CHECK(UtilEngine::FindNode(world.node, "Deep") == &world.deep.GetTransform());
    CHECK(!UtilEngine::FindNode(world.node, "deep"));
    CHECK(UnGfx::FindNodeNoCase(world.node, "deep") == &world.deep.GetTransform());
    std::vector<Ref<Transform>> found;
    UnGfx::FindNodeList(world.node, "Root", found);
    CHECK(found.empty());

    // "A" exists and is used; only "New" and "Newer" are made. Asking again gives the same node
    // and no second branch.
    Transform& made = UtilEngine::FindPathOrNew(world.node, {"A", "New", "Newer"});
    CHECK(UnGfx::GetTransformPath(made) == "Root/A/New/Newer");
    CHECK(&UtilEngine::FindPathOrNew(world.node, {"A", "New", "Newer"}) == &made);
    // The missing component gets an object of its own, named after its type.
    BoxCollider& box = UtilEngine::FindOrNew<BoxCollider>(world.node);
    CHECK(box.Object().Name() == "BoxCollider");
    CHECK(&UtilEngine::FindOrNew<BoxCollider>(world.node) == &box);
    CHECK(!ExtendTool::FindCompInSelfAndChildern<BoxCollider>(world.node)); // no first child

    // The root is switched off to show that the path search also finds inactive objects.
    world.root.SetActive(false);
    // Extra slashes are ignored, but each level must be named: "Root/Deep" fails because "A" is
    // left out.
    CHECK(UnGfx::FindSceneObj("/Root//A/Deep/") == &world.deep);
    CHECK(!UnGfx::FindSceneObj("Root/Deep"));
    CHECK(!UnGfx::FindSceneObj("/"));

    UtilEngine::toSort(world.node);
    CHECK(world.node.Child(0).Object().Name() == "A");
    CHECK(world.node.Child(1).Object().Name() == "b");
}

TEST_CASE("copies are put into place and go when their time is over") {
    TreeWorld world;
    world.second.GetTransform().SetPosition({3, 4});
    BoxCollider& box = world.second.Add<BoxCollider>();
    // Copying a component copies its whole object. The copy is placed at its new parent, and Deep
    // has moved to (3, 4) along with "A".
    const Ref<BoxCollider> copy = UtilEngine::toInstantiate(Ref(box), world.deep.GetTransform(), 0.04f);
    CHECK(copy->Object().Name() == "A(Clone)");
    CHECK(copy->GetTransform().Position() == Vector3(3, 4)); // where its parent is
    // No lifetime is given here, so this copy outlives the steps that end the other one.
    const Ref<SceneObject> lasting = UtilEngine::toInstantiate(Ref(world.first));
    world.Step(2);
    CHECK(!copy);
    CHECK(lasting);

    // With no object to move, a copy of the third argument is made and placed. Without that
    // argument the result is null.
    CHECK(UtilEngine::SetPos(Ref<SceneObject>(), {1, 2}, lasting)->GetTransform().Position() ==
          Vector3(1, 2));
    CHECK(!UtilEngine::SetPos(Ref<BoxCollider>(), {1, 2}));
    CHECK(!UtilEngine::SetPos(Ref<BoxCollider>(), {1, 2}, Ref<Template>()));
}

TEST_CASE("an angle is measured from its nearest right angle") {
    // 46 is closer to 90 and gives 46 - 90 = -44, while 405 gives 405 - 360 = 45. The value 500
    // comes back as it is.
    const float cases[][2] = {{100, 10}, {44, 44}, {46, -44}, {405, 45}, {-100, -10}, {500, 500}};
    for (const auto& [angle, rest] : cases) CHECK(UtilEngine::RotateZ(angle) == rest);
}

TEST_CASE("a saved place is restored below the old parent") {
    TreeWorld world;
    Transform& deep = world.deep.GetTransform();
    deep.SetLocalPosition({1, 2, 3});
    deep.SetLocalEulerAngles({0, 0, 30});
    SaveTransformInfo info;
    // Parent, position, rotation and scale are all changed after this, so each of them has to come
    // from the saved state.
    info.Save(deep);
    deep.SetParent({});
    deep.SetPosition({7, 7});
    deep.SetEulerAngles({0, 0, 60});
    deep.SetLocalScale({2, 2, 2});
    info.Restore();
    CHECK(deep.Parent() == &world.second.GetTransform());
    CHECK(deep.LocalPosition() == Vector3(1, 2, 3));
    CHECK(deep.LocalScale() == Vector3::One);
    // Compared with a margin, as the angle is worked out again from the rotation.
    CHECK(deep.LocalEulerAngles().z == doctest::Approx(30));
}

TEST_CASE("a missing resource is named in the log") {
    TestWorld world;
    world.ExpectError("Resource load fail, no/such does not exists!!!!");
    CHECK(!UnGfx::CreateSceneObj("no/such"));
    CHECK(!UnGfx::LoadTextAsset("no/such"));
}
