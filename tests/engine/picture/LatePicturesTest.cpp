/*
 * Covers pictures that arrive late or broken: a room loaded in the background, and a cached file
 * that was cut short. Both work with state outside the test, a switch of Resources and a file in
 * the cache folder, and put it back at the end.
 */
#include <doctest/doctest.h>

#include <unistd.h>
#include <filesystem>
#include <fstream>
#include <thread>

#include "engine/base/Application.h"
#include "engine/loop/TestWorld.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Screen.h"
#include "engine/picture/images/PictureCache.h"
#include "engine/resource/Later.h"
#include "engine/resource/Resources.h"
#include "engine/resource/SceneLoader.h"

using namespace engine;

TEST_CASE("a room that loads in the background comes when its pictures are ready, and shows them") {
    Screen::Open(DrawingMode::Memory);
    TestWorld world;
    Application::SetSize(64, 36, false);
    Resources::SetExactLoads(false);
    bool isLoaded = false;
    SceneLoader::LoadAdditive("any_size", [&](SceneHandle scene) { isLoaded = scene.IsLoaded(); });
    // The short sleep gives the background work real time, since frames of a test pass quickly;
    // the comma makes isLoaded the answer.
    world.RunUntil([&] { return std::this_thread::sleep_for(std::chrono::milliseconds(2)), isLoaded; },
                   20'000);
    CHECK(!IsPreparing());
    CHECK(SceneObject::FindAll<Camera>(true).size() == 1);
    world.Find("Ground").SetActive(true);
    // This pixel is the place (-1.25, 1) at 20 pixels per unit.
    CHECK(Camera::Main()->Capture(160, 160).Get(55, 100) == Colour::Green);
    Resources::SetExactLoads(true);
}

TEST_CASE("a cached picture that was cut off is made anew") {
    // The process number keeps test runs at the same time from sharing a file.
    const std::string name = "cut" + std::to_string(getpid()),
                      path = Application::CacheFolder() + name + ".png";
    // The kept picture is 7 wide and a new one 3, so the width tells where the answer came from.
    const auto make = [] { return Image(3, 3); };
    const std::string kept = Image(7, 7).Png();
    std::ofstream(path, std::ios::binary) << kept;
    CHECK(CachedPicture(name, make).Width() == 7);
    std::filesystem::resize_file(path, kept.size() / 2);
    CHECK(CachedPicture(name, make).Width() == 3);
    std::filesystem::remove(path);
}
