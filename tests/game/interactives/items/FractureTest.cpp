/*
 * Shatters a wall made from a blueprint, and checks the number, area, picture and motion of the
 * pieces. An Explodable cuts its outline into fragments, explode() shows them, and CloneExplode()
 * makes copies that can be thrown away and made again. An ExplosionForce then drives bodies apart,
 * and the last case tests it without a wall. Where a case calls world.Step() first, the fragments
 * are made in that step, while the wall is still whole.
 */
#include <doctest/doctest.h>

#include "engine/geometry/Geometry.h"
#include "engine/loop/TestWorld.h"
#include "engine/physics/PolygonCollider.h"
#include "engine/picture/MeshRenderer.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/resource/Resources.h"
#include "engine/resource/Template.h"
#include "game/interactives/items/Explodable.h"
#include "game/interactives/items/ExplosionForce.h"
#include "tests/engine/physics/Things.h"

namespace game {

namespace {

using Shatter = Explodable::ShatterType;

// Holds a fresh world with one wall in it for each case. The world has to be declared before the
// wall, because members are built in that order and the wall is placed into the world.
struct Wall {
    TestWorld world;
    // 0.8 by 2.4, standing on its origin
    Explodable& wall =
        *Instantiate(*Resources::Load<Template>("Blueprints/BrittleWall"), {5, 1, 0}).Get<Explodable>();
};

// Adds up the first path of each fragment's collider, in the fragment's own units; further paths
// are not counted.
float AreaOfFragments(const Explodable::Objects& fragments) {
    float area = 0;
    for (const Ref<SceneObject>& fragment : fragments)
        area += geometry::Area(fragment->Get<PolygonCollider>()->Paths()[0]);
    return area;
}

} // namespace

TEST_CASE_FIXTURE(Wall, "fracture: the fragments fill the outline, and show what the picture showed there") {
    // Mirrored, stretched and turned, so that a mistake in changing between local and world places
    // shows up.
    wall.GetTransform().SetLocalScale({-2, 1, 1});
    wall.GetTransform().SetEulerAngles({0, 0, 30});
    // Lets explode() cut the wall anew after deleteFragments(); the third case, which does not set
    // this, ends up with no fragments.
    wall.allowRuntimeFragmentation = true;
    wall.extraPoints = 3;
    for (const Shatter type : {Shatter::Triangle, Shatter::Voronoi})
        for (const int steps : {0, 1}) {
            wall.shatterType = type;
            wall.subshatterSteps = steps;
            wall.deleteFragments();
            wall.explode();
            // The area is 1.92 and not 3.84, as the colliders' paths do not contain the wall's
            // scale of 2.
            CHECK(AreaOfFragments(wall.fragments) == doctest::Approx(0.8 * 2.4).epsilon(0.01));
            float worst = 0;
            for (const Ref<SceneObject>& fragment : wall.fragments) {
                const Mesh::Shape& mesh = fragment->Get<MeshRenderer>()->GetMesh()->Get();
                // Takes the fragment's first vertex through the world into the wall's own space.
                // There x runs from -0.4 to 0.4 and y from 0 to 2.4, so the point (0.2, 1.2) must
                // show the picture at (0.75, 0.5).
                const Vector3 inWall =
                    wall.GetTransform().ToLocal(fragment->GetTransform().ToWorld(mesh.vertices[0]));
                worst = std::max(worst, Distance(mesh.places[0], {inWall.x / 0.8f + 0.5f, inWall.y / 2.4f}));
            }
            CHECK(worst < 0.001f);
        }
}

TEST_CASE_FIXTURE(Wall, "fracture: a triangle breaks into three, and each of them once more") {
    wall.Object().Add<PolygonCollider>().SetPaths({{{-0.4f, 0}, {0.4f, 0}, {0, 1}}});
    wall.Object().Add<ExplodableFragments>();
    wall.shatterType = Shatter::Triangle;
    wall.extraPoints = 0;
    world.Step();
    REQUIRE(wall.fragments.size() == 3);
    // The pieces are ready after the step but stay switched off until explode().
    CHECK_FALSE(wall.fragments[0]->IsActive());
    wall.explode();
    CHECK(wall.fragments[0]->IsActive());
    CHECK(wall.fragments[0]->Get<Explodable>()->fragments.size() == 3);
}

TEST_CASE_FIXTURE(Wall, "fracture: copies fly apart, and it can shatter again") {
    world.Step();
    for (int round = 0; round < 2; ++round) {
        wall.Object().SetActive(true);
        wall.CloneExplode();
        wall.GetBelow<ExplosionForce>(true)->doExplosion();
        world.Step(10);
        REQUIRE(wall.cloneFragments.size() == wall.fragments.size());
        CHECK(wall.cloneFragments.back()->Get<RigidBody>()->Velocity().x > 0);
        // Kept past DeleteCloneFragments(), to see that the copy itself is destroyed and not
        // merely dropped from the list.
        const Ref<SceneObject> copy = wall.cloneFragments.back();
        wall.DeleteCloneFragments();
        world.Step();
        CHECK_FALSE(copy);
    }
    wall.deleteFragments();
    wall.explode();
    CHECK(wall.fragments.empty());
}

TEST_CASE("fracture: an explosion pushes less further out, lifts all alike, and spares the hero") {
    TestWorld world;
    RigidBody &near = AddBody({1, 0}), &far = AddBody({-4, 0}), &hero = AddBody({0, 2});
    hero.Object().SetName("hero");
    // Without gravity, the speeds checked below come from the blast alone.
    for (RigidBody* body : {&near, &far, &hero}) body->SetGravityScale(0);
    ExplosionForce& blast = SceneObject::Create("Blast").Add<ExplosionForce>();
    blast.upliftModifer = 2.5f;
    blast.AddExplosionForce(hero, 50, {}, 0, 1); // without a radius there is no force
    blast.doExplosion();
    world.Step(3);
    // The near body, 1 away, gets 0.8 sideways and the far one, 4 away, gets 0.2 the other way,
    // while both rise at 0.5. The hero, 2 away and so between them in distance, is left out.
    CHECK(Distance(near.Velocity(), {0.8f, 0.5f}) < 0.001f);
    CHECK(Distance(far.Velocity(), {-0.2f, 0.5f}) < 0.001f);
    CHECK(hero.Velocity() == Vector2());
}

} // namespace game
