/*
 * Checks that ragdolls copy the pose of a model, and how explosions set their pieces in motion.
 * The first test builds the types one after another from the same mirrored model and compares
 * bones at once, then joints after some steps. The second reads the speeds right after each
 * explosion without a step, so gravity and joints have no part in them.
 */
#include "game/characters/model/Ragdoll.h"

#include <doctest/doctest.h>

#include <algorithm>

#include "engine/animation/Bone.h"
#include "engine/base/Maths.h"
#include "engine/loop/TestWorld.h"
#include "engine/object/Transform.h"
#include "engine/physics/HingeJoint.h"
#include "engine/physics/RigidBody.h"
#include "engine/resource/Resources.h"
#include "engine/resource/Template.h"

using namespace game;
using enum Ragdoll::ExplodeType;

TEST_CASE("every ragdoll takes the pose of a model that faces left, and hangs together") {
    TestWorld world;
    SceneObject& model = Instantiate(*Resources::Load<Template>("Character/ZephrinModel"), {3, 2});
    model.GetTransform().SetLocalScale({-1, 1, 1});
    model.GetTransform().FindChild("Bones/Hip")->SetLocalEulerAngles({0, 0, -30});
    world.Step();
    for (const Ragdoll::RagdollType type : AllOf<Ragdoll::RagdollType>()) {
        CAPTURE(NameOf(type));
        const Ref<Ragdoll> ragdoll = Ragdoll::ZephCreate(model.GetTransform(), type);
        ragdoll->Explode(Relieve, {5, 5});
        for (const Ref<Bone>& posed : model.GetAllBelow<Bone>()) {
            const Ref<Transform> copy = ragdoll->GetTransform().FindChild(posed->Object().Name());
            if (posed->Object().Name() == "Hip") continue; // one piece with the chest
            // The point lies off the bone's origin, so a wrong turn or a missing mirror image
            // shows as well as a wrong place.
            CHECK(Distance(copy->ToWorld({0.1f, 0.1f}), posed->GetTransform().ToWorld({0.1f, 0.1f})) <
                  0.001f);
        }
        world.Step(50);
        const bool fallsApart = type == Ragdoll::RagdollType::Simplify_3; // the factory's dolls
        for (const Ref<HingeJoint>& hinge : ragdoll->GetAllBelow<HingeJoint>())
            if (!fallsApart)
                CHECK(Distance(hinge->GetTransform().ToWorld(hinge->Anchor()),
                               hinge->ConnectedBody()->GetTransform().ToWorld(hinge->ConnectedAnchor())) <
                      0.03f);
        // The next doll appears in the same place and must not run into this one.
        DestroyNow(ragdoll->Object());
    }
}

TEST_CASE("each kind of explosion throws a ragdoll's pieces its own way, and a reset stops them") {
    TestWorld world;
    const Ref<Ragdoll> ragdoll = Ragdoll::Create(Ragdoll::RagdollType::Player);
    // Allows 30 percent either way and minds the sign: for a power of 5 it takes 3.5 to 6.5.
    const auto isAbout = [](float speed, float power) { return std::abs(speed / power - 1) <= 0.301f; };
    const auto count = [&](const auto& fits) {
        return size_t(
            std::ranges::count_if(ragdoll->AllRig, [&](const auto& rig) { return fits(rig->Velocity()); }));
    };
    const size_t pieces = ragdoll->AllRig.size();
    const Ref<HingeJoint> hinge = ragdoll->GetBelow<HingeJoint>();

    ragdoll->Explode(Fixation, {3, 5});
    CHECK(count([&](Vector2 v) { return isAbout(v.x, 3) && isAbout(v.y, 5); }) == pieces);
    CHECK(!hinge->Enabled());

    ragdoll->Explode(Rand, {4, 2});
    // Those thrown right get exactly 1 and the others about -4. Nothing of the 3 from before may
    // remain, so an explosion replaces the speed.
    const size_t toTheRight = count([](Vector2 v) { return v.x == 1; });
    CHECK((toTheRight > 0 && toTheRight < pieces));
    CHECK(count([&](Vector2 v) { return isAbout(v.x, -4); }) == pieces - toTheRight);

    ragdoll->Explode(Scattered, {2, 2});
    // The pieces share the full circle: with 12 of them the steps are 30 degrees, and the first
    // flies along {1, 1} turned by 30.
    for (size_t i = 0; i < pieces; ++i)
        CHECK(Angle(ragdoll->AllRig[i]->Velocity(), Rotate({1, 1}, float((i + 1) * (360 / pieces)))) < 18);

    ragdoll->ResetState();
    CHECK(count([](Vector2 v) { return v == Vector2(); }) == pieces);
    CHECK(hinge->Enabled());

    ragdoll->Explode(Shake, {1, 1});
    // One piece stays out of it. As the hinges remain on, the doll shakes without coming apart.
    CHECK(count([&](Vector2 v) { return isAbout(v.x, 1); }) == pieces - 1);
    CHECK(ragdoll->body->Type() == BodyType::Kinematic);
    CHECK(hinge->Enabled());
}
