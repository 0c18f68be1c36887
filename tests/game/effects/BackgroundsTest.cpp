/*
 * Checks how outdoor backgrounds are loaded, shared, tinted, faded and moved with the camera, and
 * how the one planet passes between them. Loads are counted by background and finish some steps
 * later, so the tests step the world before they look. Tints and chapter changes come in as
 * messages, and colours and positions are then read from the scene objects.
 */
#include <doctest/doctest.h>

#include "engine/loop/TestWorld.h"
#include "engine/message/Messages.h"
#include "engine/object/Transform.h"
#include "engine/picture/Camera.h"
#include "engine/picture/SpriteRenderer.h"
#include "game/effects/backgrounds/OutdoorBgController.h"
#include "game/effects/backgrounds/OutdoorBgManager.h"
#include "game/effects/backgrounds/Planet.h"
#include "game/frame/GlobalData.h"
#include "game/frame/camera/GameCameraManager.h"
#include "game/frame/tables/DataTables.h"

namespace game {

using doctest::Approx;

constexpr int kCity = 1, kDesert = 2;

static size_t Backgrounds() { return SceneObject::FindAll<OutdoorBgController>().size(); }

TEST_CASE("there is one of each background, for as long as a room names it") {
    TestWorld world;
    OutdoorBgManager& manager = OutdoorBgManager::Instance();
    std::vector<Ref<SceneObject>> given;
    const auto keep = [&](Ref<SceneObject> background) { given.push_back(background); };

    manager.LoadBg(kCity, keep);
    // The load is called off while it is under way: no background appears, and its callback is
    // never run.
    manager.UnloadBg(kCity); // before it has come
    // An unload without a load is not held against the next load, which still brings the desert.
    manager.UnloadBg(kDesert);
    world.Step(3);
    CHECK(Backgrounds() == 0);

    manager.LoadBg(kCity, keep);
    manager.LoadBg(kDesert);
    manager.LoadBg(kCity, keep);
    world.Step(3);
    // The city is already there, so the callback runs within the call: it is counted below without
    // another step.
    manager.LoadBg(kCity, keep);
    CHECK(Backgrounds() == 2);
    // One entry for each of the three loads since the cancelled one, all of the same object.
    CHECK(given == std::vector<Ref<SceneObject>>(3, world.Find("City(Clone)")));

    const Ref<Planet> planet = Planet::Ins();
    manager.UnloadBg(kDesert);
    // Three loads name the city, so two unloads leave it standing and only the third removes it.
    manager.UnloadBg(kCity);
    manager.UnloadBg(kCity);
    world.Step(2);
    CHECK(Backgrounds() == 1);
    CHECK(planet->Object().Parent() == given[0].Get());
    manager.UnloadBg(kCity);
    world.Step(2);
    CHECK(Backgrounds() == 0);
    // The planet was a child of the city, but it is released before the city goes and so lives on.
    CHECK(!planet->Object().Parent());
}

TEST_CASE("a background shows in its own chapter, in the tint of the checkpoint") {
    TestWorld world("rooms/tinted_background");
    const auto hill = [&] { return world.Find<SpriteRenderer>("Hill").GetColour(); };
    // The checkpoint has to be known before the scene message, which picks the first tint by it.
    Util::GlobalData().CurCheckPoint = 100250;
    Messages::Send("MSG_SCENE_INIT");
    CHECK(hill() == Colour::Green);

    // Only this message fits the shown chapter and a known group; the next two must not disturb
    // its fade.
    Messages::Send("MSG_SET_PIC_GROUP", 0.1f, 1, 100300);
    Messages::Send("MSG_SET_PIC_GROUP", 0.1f, 2, 100100); // another chapter's
    Messages::Send("MSG_SET_PIC_GROUP", 0.1f, 1, 100101); // no group
    world.Step(10);
    CHECK(hill() == Colour::Blue);

    // Hides the background at once, so the move on to chapter 3 finds nothing left to fade.
    Messages::Send("MSG_CROSS_CHAPTER_SET", 2);
    Messages::Send("MSG_CROSS_CHAPTER", 1.0f, 3);
    world.Step();
    CHECK(hill().a == 0); // does not flash up to fade out
    CHECK(!world.Find("Birds").IsActive());

    Messages::Send("MSG_CROSS_CHAPTER", 1.0f, 1);
    world.Step(5);
    Messages::Send("MSG_CROSS_CHAPTER_SET", 1); // does not cut the fade short
    world.Step(20);
    // 25 steps are half of the one-second fade.
    CHECK(hill().a == Approx(0.5f));
    CHECK(world.Find("Birds").IsActive());
    world.Step(30);
    // Equality includes alpha, so the fade is complete and the tint from before has survived it.
    CHECK(hill() == Colour::Blue);
}

TEST_CASE("the sky stands still on the screen, and the layers before it pass evenly") {
    for (const int framesPerSecond : {60, 144}) {
        TestWorld world;
        world.SetFrameTime(1.0 / framesPerSecond);
        GameCameraManager::Instance().LoadMainCamera({});
        Transform& walker = SceneObject::Create("Walker").GetTransform();
        GameCameraManager::Instance().Rig()->AddTarget(walker);
        OutdoorBgManager::Instance().LoadBg(kCity);
        world.Step(5);
        const auto x = [&](const char* name) { return world.Find(name).GetTransform().Position().x; };
        for (int frame = 0; frame < 100; ++frame) {
            walker.Translate({0.1f, 0});
            world.Step();
            const float camera = Camera::Main()->GetTransform().Position().x;
            REQUIRE(x("Sky") == Approx(camera));
            // This layer follows six tenths of the camera's way. It is checked on every frame,
            // since a jerk would not show in the final position.
            REQUIRE(x("Near") == Approx(camera * 0.6f).epsilon(0.001));
        }
        // Makes sure that the camera has moved; with everything at 0 the checks above would hold
        // as well.
        CHECK(x("Sky") > 5);
    }
}

TEST_CASE("the planet glides to later times only, but is put to time 2 at once") {
    TestWorld world;
    OutdoorBgManager::Instance().LoadBg(kDesert);
    world.Step(3);
    Planet& planet = Planet::Ins();
    // Compares exactly with the table's row, which is numbered from 0, so it is false for as long
    // as the planet glides.
    const auto isAt = [&](int timeIndex) {
        const auto row = CSV::DRPlanetPos::getline(timeIndex - 1);
        return planet.GetTransform().LocalPosition() == Vector3(row->Xpos, row->Ypos, 0);
    };
    const auto alpha = [&] { return planet.Get<SpriteRenderer>()->GetColour().a; };

    planet.SetTimeIndexToBgPos(1, 0);
    planet.SetTimeIndexToBg(3, 1, 2);
    world.Step(10);
    CHECK(!isAt(3));
    CHECK(alpha() == Approx(0.4f));
    world.RunUntil([&] { return isAt(3); });

    planet.SetTimeIndexToBg(1, 0, 2);
    // Neither the earlier time 1 nor 99 moves the planet from time 3.
    planet.SetTimeIndexToBg(99, 0, 2);
    world.Step(10);
    CHECK(isAt(3));

    planet.SetTimeIndexToBg(2, 0.5f, 2);
    OutdoorBgManager::Instance().LoadBg(kCity); // it moves over as it is
    world.Step(3);
    // Time 2 is taken although it is earlier than 3, and is reached within 3 steps, with no glide.
    CHECK(isAt(2));
    CHECK(alpha() == 0.5f);
}

} // namespace game
