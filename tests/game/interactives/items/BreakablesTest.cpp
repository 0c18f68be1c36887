/*
 * Plays through the level "tryout/breakables" with a simulated player and checks that pillars, a
 * flower bed, pots, a windmill, crates and a desk break when they should. Things are set off by a
 * direct Destruct call, by a message or by the robot walking near, and player.Wait then lets the
 * game run before the outcome is read. Several checks keep a Ref from before the break, because
 * asking it later tells whether the object is gone. Resets are tested as well, since a thing must
 * be whole again afterwards and able to break anew.
 */
#include <doctest/doctest.h>

#include <map>
#include <set>

#include "engine/message/Messages.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/RigidBody.h"
#include "engine/picture/Material.h"
#include "engine/picture/SpriteRenderer.h"
#include "game/frame/LayerMgr.h"
#include "game/interactives/items/Destructibles.h"
#include "game/interactives/items/ExplodableCombine.h"
#include "game/levels/flow/LevelManager.h"
#include "tests/journey/Player.h"

using namespace game;

// Where the fragments of all explosion groups lie.
static std::vector<Ref<SceneObject>> GroupFragments() {
    std::vector<Ref<SceneObject>> all;
    for (const Ref<Explodable>& part : ExplodableMgr::Instance().GetAllBelow<Explodable>(true))
        all.insert(all.end(), part->fragments.begin(), part->fragments.end());
    return all;
}

TEST_CASE("breakables: two pillars of one kind each shatter in their own place, and leave nothing behind") {
    journey::Player player("tryout/breakables");
    auto &pillar = player.Find<PillarDestruct>("Pillar"), &twin = player.Find<PillarDestruct>("Twin");
    int told = 0;
    pillar.DestructEv = [&] { ++told; };
    // The pillar stands in the list twice: its second Destruct must not raise DestructEv again, so
    // told ends at 1.
    for (PillarDestruct* each : {&pillar, &twin, &pillar}) each->Destruct();
    player.Wait(0.25f);
    player.Picture("pillars");
    CHECK(told == 1);
    // These Refs are kept to the end of the case, so that it can be asked later whether the
    // fragments of both pillars are gone.
    const auto fragments = GroupFragments();
    // The two windows, -8.5 to -6.5 and -11 to -9, do not overlap, so a fragment counts for one
    // pillar only. Fragments that all flew from one place would fail one of the two rounds.
    for (const float x : {-7.5f, -10.0f})
        CHECK(std::ranges::count_if(fragments, [&](const auto& fragment) {
                  return fragment->IsActive() && std::abs(fragment->GetTransform().Position().x - x) < 1;
              }) > 4);

    pillar.ResetState();
    CHECK(pillar.IsActive());
    // One pillar is reset and the other destroyed while in pieces; the fragments have to vanish in
    // both cases.
    Destroy(twin.Object());
    player.Wait(2.1f);
    CHECK(std::ranges::none_of(fragments, [](const auto& fragment) { return bool(fragment); }));
    // The pillar must still shatter after its twin of the same kind has gone.
    pillar.Destruct();
    player.Wait(0.25f);
    CHECK(!GroupFragments().empty());
}

TEST_CASE("breakables: a boss's landing bursts the bed, throws the pots, and a reset mends all") {
    journey::Player player("tryout/breakables");
    Messages::Send("MSG_DESTRUCT_FLOWER_BED");
    Messages::Send("MSG_BOSS_GROUNDING");
    auto& mill = player.Find<WindmillDestruct>("Windmill");
    const Transform& sails = player.Find("Sails").GetTransform();
    const float angle = sails.EulerAngles().z;
    mill.Destruct();
    player.Wait(0.02f);
    // DeltaAngle takes the short way round, so a turn from 359 to 1 counts as 2 degrees and not as
    // 358.
    CHECK(std::abs(DeltaAngle(angle, sails.EulerAngles().z)) < 10); // they turn on into their fall
    player.Wait(0.25f);
    player.Picture("burst");
    const auto burnt = [&](const char* plant) {
        return player.Find<SpriteRenderer>(plant).OwnMaterial().GetFloat("_Destroyer_Value_1");
    };
    // The plants burn one after the other: the first is ahead here, and two seconds later the
    // third has reached 1 too.
    CHECK(burnt("Burning1") > burnt("Burning3"));
    // A pot rests at 0.7, as the check after the reset shows, so above 0.9 it is in the air.
    CHECK(player.Find("Pot4").GetTransform().Position().y > 0.9f);
    player.Wait(2);
    CHECK(burnt("Burning3") == 1);
    CHECK(player.Find("Sails").GetTransform().Position().y < 2);

    for (const char* name : {"Bed", "Pots", "Windmill"}) player.Find(name).Get<IResetable>()->ResetState();
    player.Wait(0.1f);
    CHECK(player.Find("/Bed/Whole").IsActive());
    CHECK(player.Find("Pot4").GetTransform().Position().y == doctest::Approx(0.7));
    CHECK(player.Find("Sails").GetTransform().Position().y > 5);
}

TEST_CASE("breakables: what falls moves in each picture, though every sixth has no step") {
    journey::Player player("tryout/breakables", 60);
    std::map<const RigidBody*, float> heights;
    std::set<std::string> falling, standing;
    // Set before anything is made to fall, so that the first frames of each fall are seen too.
    player.AfterFrame = [&](double) {
        for (const Ref<RigidBody>& body : SceneObject::FindAll<RigidBody>()) {
            const float height = body->GetTransform().Position().y;
            // Stores the new height and hands back the one of the frame before; a body seen for
            // the first time yields 0.
            const float last = std::exchange(heights[body.Get()], height);
            // Only bodies falling at 2 or faster count, since one at rest or at the top of its
            // flight may well keep its height.
            if (body->Type() != BodyType::Dynamic || body->Velocity().y > -2) continue;
            falling.insert(body->Path());
            if (height == last) standing.insert(body->Path());
        }
    };
    player.Find<PillarDestruct>("Pillar").Destruct();
    Messages::Send("MSG_BOSS_GROUNDING"); // throws the pots
    player.WalkTo(4.5);                   // both crates fall
    player.Wait(1);
    // Without this the next check would also pass if nothing had fallen at all.
    CHECK(falling.size() > 6);
    CHECK(standing == std::set<std::string>());
}

TEST_CASE(
    "breakables: crates fall at a sensor, and the brittle one and the desk give way to who comes near") {
    journey::Player player("tryout/breakables");
    const Ref<SceneObject> brittle = player.Find("/Brittle/Load/Whole"), crate = player.Find("/Crate/Load");
    SceneObject& beam = SceneObject::Create("Beam"); // it brushes past
    beam.SetLayer(LayerMgr::Walks());
    beam.GetTransform().SetPosition({16.055f, 2.5f});
    beam.Add<BoxCollider>().SetFriction(0);
    player.WalkTo(4.5);
    player.Wait(2);
    CHECK(crate->GetTransform().Position().y < 0.6f);
    CHECK(player.Find("/Crate/Impact").IsActive());
    // The fall alone does not break the brittle crate; it gives way only once the robot has walked
    // on to 11.
    CHECK(brittle->IsActive());
    player.WalkTo(11);
    CHECK(!brittle->IsActive());
    CHECK(player.Find("/Desk/Right").GetTransform().EulerAngles().z > 10);
    player.Walk(journey::kRight, journey::Until(14));
    player.Wait(1);
    CHECK(std::abs(crate->GetTransform().Position().x - 15) < 0.2f); // it is ground, and cannot be pushed
    Destroy(player.Find("Crate"));
    player.Wait(0.1f);
    // The load is a child of the crate, so it has to go when its parent is destroyed, even after
    // it has fallen.
    CHECK(!crate);
}
