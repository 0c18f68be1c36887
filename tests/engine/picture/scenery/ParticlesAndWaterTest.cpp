/*
 * Steps a test world by a fixed number of frames and then looks at particles and water heights
 * directly, without taking a picture. Most tests depend on how the frames add up against a rate, a
 * duration or a lifetime, so the counts given to Step belong to the settings beside them.
 * Components are set up through their named fields, either one at a time or from JSON text.
 */
#include <doctest/doctest.h>

#include "engine/loop/TestWorld.h"
#include "engine/object/Transform.h"
#include "engine/picture/scenery/ParticleSystem.h"
#include "engine/picture/scenery/WaterSurface.h"
#include "engine/run/Tween.h"
#include "engine/type/TypeInfo.h"
#include "tests/engine/script/FromText.h"

using namespace engine;

// Sets a field by the name that content uses, and fails the test if the value is refused. The type
// must have a field of that name, as the result of the search is used at once.
static void Set(Component& component, const char* field, const Value& value) {
    CHECK(component.DynamicType().FindField(field)->Set(static_cast<Referable*>(&component), value));
}

TEST_CASE("particles come at their rate, fly alike in every run, and the last one ends the object") {
    Vector3 places[2];
    for (Vector3& place : places) {
        TestWorld world;
        ParticleSystem& sparks =
            SceneObject::Create("Sparks").Add<ParticleSystem>([](ParticleSystem& system) {
                Set(system, "Loop", false);
                Set(system, "Shape", "Cone");
                Set(system, "AtEnd", "Destroy");
                system.SetDuration(1);
                system.SetRate(20);
            });
        // Tells later whether the object still lives; the plain reference to the component must
        // not be used once it is gone.
        const Ref<SceneObject> object = sparks.Object();
        // At 20 a second the tenth particle is due after half a second, which 26 steps have just
        // passed.
        world.Step(26);
        CHECK(sparks.Particles().size() == 10);
        place = sparks.Particles()[3].position;
        CHECK(place.y > 0);
        sparks.Play(); // plays already
        // The duration of one second is over by now, but the last particles still fly, and the
        // object has to wait for them.
        world.Step(50);
        CHECK(!sparks.IsPlaying());
        CHECK(object);
        world.Step(60);
        CHECK(!object);
    }
    // Compared exactly: whatever chance goes into a particle's flight has to repeat in a new
    // world.
    CHECK(places[0] == places[1]);
}

TEST_CASE("a particle that grows is the smallest in its first picture") {
    TestWorld world;
    // The start size runs from 9 to 9, so only age makes a difference: 0.9 at birth and 9 at the
    // end. A newborn still at its full 9 would stand last in the list and break the falling order.
    ParticleSystem& rings = AddFromText<ParticleSystem>(
        SceneObject::Create("Rings"),
        R"({ "Rate": 50, "StartSize": [9, 9], "SizeOverLife": [[0, 0.1], [1, 1]] })");
    world.Step(10);
    CHECK(rings.Particles().size() > 5);
    CHECK(
        std::ranges::is_sorted(rings.Particles(), std::greater(), &Particle::size)); // the oldest comes first
}

TEST_CASE("an effect that begins late in a frame is in its picture") {
    TestWorld world;
    ParticleSystem& flash = AddFromText<ParticleSystem>(
        SceneObject::Create("Flash"), R"({ "PlayWhenEnabled": false, "Rate": 0, "Burst": 1 })");
    // The tween's end starts the effect in the midst of a frame. RunUntil stops once it plays, so
    // the burst must be there without a further step.
    Tween::Hold(0.1f).OnEnd([&] { flash.Play(); });
    world.RunUntil([&] { return flash.IsPlaying(); });
    CHECK(flash.Particles().size() == 1);
}

TEST_CASE("an effect stops and ends together with those below it, and begins anew when it is shown again") {
    TestWorld world;
    SceneObject& object = SceneObject::Create("Splash");
    SceneObject& below = SceneObject::Create("Drops");
    below.GetTransform().SetParent(&object.GetTransform());
    ParticleSystem& drops = below.Add<ParticleSystem>();
    ParticleSystem& splash = object.Add<ParticleSystem>([](ParticleSystem& system) {
        Set(system, "AtEnd", "Destroy");
        // The parent gives off nothing itself, so whatever keeps the object alive after Stop are
        // the drops below it.
        system.SetRate(0);
    });
    world.Step(25);
    object.SetActive(false);
    object.SetActive(true);
    CHECK(drops.Particles().empty());
    world.Step(25);
    CHECK(!drops.Particles().empty());

    const Ref<SceneObject> living = object;
    splash.Stop();
    CHECK(!drops.IsPlaying());
    world.Step(10);
    CHECK(living);
    world.Step(60);
    CHECK(!living);
}

TEST_CASE("a ripple runs out, and beside the water nothing happens") {
    TestWorld world;
    WaterSurface& water = SceneObject::Create("Water").Add<WaterSurface>();
    const auto highest = [&] {
        float most = 0;
        // Heights swing to both sides of rest, so their size is taken without the sign.
        for (float height : water.Heights()) most = std::max(most, std::abs(height));
        return most;
    };
    water.Ripple({20, 0}, 1, -3);
    world.Step(10);
    CHECK(highest() == 0);
    water.Ripple({1, 0}, 1, -3);
    world.Step(10);
    CHECK(highest() > 0.05f);
    world.Step(1000);
    CHECK(highest() < 0.005f);
}
