/*
 * Checks the developers' aids: the collector of errors with its files and pictures, the overlay,
 * the try-out tools and the 3D test scene. The collector's cases point the save folder at a
 * scratch folder first, send errors, and then compare what is in memory with what is on disk. The
 * others press keys and buttons or move sliders in a running scene and measure where objects stand
 * after a known time.
 */
#include <doctest/doctest.h>

#include <thread>

#include "engine/base/Application.h"
#include "engine/base/Log.h"
#include "engine/input/Feed.h"
#include "engine/object/Transform.h"
#include "engine/picture/text/TextMesh.h"
#include "engine/resource/SceneLoader.h"
#include "engine/run/Clock.h"
#include "engine/ui/Button.h"
#include "engine/ui/Slider.h"
#include "game/characters/CharacterHybridBrain.h"
#include "game/foundation/files/FileIO.h"
#include "game/frame/GlobalData.h"
#include "game/ui/dev/CollectLogs.h"
#include "game/ui/screenshots/CaptureScreenshot.h"
#include "tests/ScratchFolder.h"
#include "tests/journey/Player.h"

namespace game::Util {

TEST_CASE("errors of all threads are collected into a file, without repeats and within bounds") {
    using CollectLogs::LogType;
    const ScratchFolder folder;
    TestWorld world;
    // Has to come before Initialize, so that what is collected lands in the scratch folder.
    Application::SetSaveFolder(folder.path);
    CollectLogs::Initialize(true, true, false, true);
    for (const LogType type : {LogType::Error, LogType::Error, LogType::Exception, LogType::Error})
        CollectLogs::HandleMessage("jammed", "here", type);
    world.ExpectError("far away");
    // The temporary thread is joined at the end of this statement, so its error has been logged
    // before the next line reads the logs.
    std::jthread([] { Log::Error("far away"); });

    const std::string all = CollectLogs::GetAllLogs();
    CHECK(all.starts_with(" Error: jammed\nstack trace: here20"));
    // Of the four messages two are kept, an Error and an Exception. The type is part of what makes
    // a repeat, and the last Error is dropped even though the Exception came in between.
    CHECK(std::ranges::count(all.substr(0, all.find("far away")), 'j') == 2);
    bool isWritten = false;
    FileIO::ForDirectory(CollectLogs::CollectLogsPata(),
                         [&](const auto& file) { isWritten |= FileIO::Load("", file.path()) == all; });
    CHECK(isWritten);

    CollectLogs::Initialize(true, true, false, false);
    // 30 messages of 100,000 characters make 3,000,000, well above the bound of 1,048,576. Each
    // has its own letter, so none is left out as a repeat.
    for (int i = 0; i < 30; ++i)
        CollectLogs::HandleMessage(std::string(100'000, char('A' + i)), "", LogType::Error);
    CHECK(CollectLogs::GetAllLogs().size() <= 1 << 20);
}

TEST_CASE("a collected error leaves a picture of the screen") {
    const ScratchFolder folder;
    TestWorld world("Dev3D");
    Application::SetSaveFolder(folder.path);
    CaptureScreenshot::Init(world.Find("Crate"));
    CollectLogs::Initialize(true, true, true, false);
    CollectLogs::HandleMessage("jammed", "here", CollectLogs::LogType::Error);
    // The picture is not there at once; a few frames have to be drawn first.
    world.Step(5);
    int pictures = 0;
    FileIO::ForDirectory(CollectLogs::CollectLogsPata(), [&](const auto& file) {
        // A PNG file is known by its first bytes, so a file of text in the same folder is not
        // counted.
        pictures += FileIO::LoadByte("", file.path())->starts_with("\x89PNG");
    });
    CHECK(pictures == 1);
}

TEST_CASE("the developers' overlay shows the frame rate and sets gravity and time while the robot walks") {
    journey::Player player("tryout/overlay", 30);
    player.WalkTo(3);
    // The number starts after five characters of label; one frame more or less than the 30 asked
    // for above is allowed.
    CHECK(std::abs(std::stoi(player.Find<TextMesh>("Fps").Text().substr(5)) - 30) <= 1);
    player.Find<Slider>("Gravity").SetValue(0.456f);
    // 0.456 is cut to two decimals, not rounded, which would give 0.46. The text shows the same
    // value.
    CHECK(GlobalData().GravityPercent() == 0.45f);
    CHECK(player.Find<TextMesh>("GravityText").Text() == "重力百分比：0.45");
    player.Find<Slider>("TimeScale").SetValue(0.5f);
    player.World().Step(2);
    CHECK(Clock::TimeScale() == 0.5f);
}

TEST_CASE("the try-out tools switch a brain, change an arm and throw a box") {
    journey::Player player("tryout/overlay", 30);
    const auto xOf = [&](const char* name) { return player.Find(name).GetTransform().Position().x; };
    for (const bool isScripted : {false, true}) {
        player.Tap(Key::B);
        player.Wait(0.1f);
        // B toggles: the first press takes the AI away, the second gives it back.
        CHECK(player.Find<CharacterHybridBrain>("Puppet").IsAI() == isScripted);
    }
    for (const char* button : {"Shove", "Throw"}) player.Find<Button>(button).Clicked().Call();
    // Four seconds after either press the new arm is at -2, so a press in mid-motion starts the
    // motion over instead of adding to it.
    for (int press = 0; press < 2; ++press) { // the second one in mid-motion
        player.Find<Button>("Arm").Clicked().Call();
        player.Wait(4);
        CHECK(xOf("New") == doctest::Approx(-2));
        CHECK(!player.Find("Old").IsActive());
    }
    // The motion runs on past the fourth second; at its end the old arm is back and the new one is
    // hidden.
    player.Wait(4.2f);
    CHECK(xOf("New") == doctest::Approx(1.67));
    CHECK(player.Find("Old").IsActive());
    CHECK(!player.Find("New").IsActive());
    CHECK(xOf("Sled") < 6.5f);
    CHECK(xOf("Barrow") < 9.9f);
}

TEST_CASE("the orbits keep their distance, and one walker goes through the scenes") {
    TestWorld world("Dev3D");
    const auto placeOf = [&](const char* name) { return world.Find(name).GetTransform().Position(); };
    world.Step(150);
    CHECK(Distance(placeOf("Camera"), {0, 0, -4}) < 0.01f);
    CHECK(Distance(placeOf("Satellite"), Vector3()) == doctest::Approx(1.5));
    // On a circle of 1.5, an x above 1.3 means less than 30 degrees from the x axis.
    CHECK(placeOf("Satellite").x > 1.3f); // 30 degrees a second

    // Loads the scene a second time on purpose: with the changes below, this would leave several
    // walkers if each load kept its own.
    SceneLoader::Load("Dev3D");
    world.Step(3);
    const auto press = [&](Key key) {
        // Down and up are separate frames, so the next press of the same key is a new one. The
        // answer is the scene that is loaded afterwards.
        for (const bool down : {true, false}) input::Feed(KeyInput{key, down}), world.Step(2);
        return SceneLoader::Loaded().front().Name();
    };
    CHECK(press(Key::Q) == "Dev3D"); // there is none before the first
    CHECK(press(Key::E) == SceneLoader::Names()[1]);
    CHECK(press(Key::Q) == SceneLoader::Names()[0]);
    CHECK(std::ranges::count(SceneObject::FindAll<Transform>(), "Walker",
                             [](const Ref<Transform>& one) { return one->Object().Name(); }) == 1);
}

} // namespace game::Util
