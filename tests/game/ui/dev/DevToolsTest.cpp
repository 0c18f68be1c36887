#include <doctest/doctest.h>

#include <thread>

#include "engine/base/Application.h"
#include "engine/base/Log.h"
#include "engine/picture/text/TextMesh.h"
#include "engine/run/Clock.h"
#include "engine/ui/Slider.h"
#include "game/foundation/files/FileIO.h"
#include "game/frame/GlobalData.h"
#include "game/ui/dev/CollectLogs.h"
#include "tests/ScratchFolder.h"
#include "tests/journey/Player.h"

namespace game::Util {

TEST_CASE("errors of all threads are collected into a file, without repeats and within bounds") {
    using CollectLogs::LogType;
    const ScratchFolder folder;
    TestWorld world;
    Application::SetSaveFolder(folder.path);
    CollectLogs::Initialize(true, true, false, true);
    for (const LogType type : {LogType::Error, LogType::Error, LogType::Exception, LogType::Error})
        CollectLogs::HandleMessage("jammed", "here", type);
    world.ExpectError("far away");
    std::jthread([] { Log::Error("far away"); });

    const std::string all = CollectLogs::GetAllLogs();
    CHECK(all.starts_with(" Error: jammed\nstack trace: here20"));
    CHECK(std::ranges::count(all.substr(0, all.find("far away")), 'j') == 2);
    bool isWritten = false;
    FileIO::ForDirectory(CollectLogs::CollectLogsPata(),
                         [&](const auto& file) { isWritten |= FileIO::Load("", file.path()) == all; });
    CHECK(isWritten);

    CollectLogs::Initialize(true, true, false, false);
    for (int i = 0; i < 30; ++i)
        CollectLogs::HandleMessage(std::string(100'000, char('A' + i)), "", LogType::Error);
    CHECK(CollectLogs::GetAllLogs().size() <= 1 << 20);
}

TEST_CASE("the developers' overlay shows the frame rate and sets gravity and time while the robot walks") {
    journey::Player player("tryout/overlay", 30);
    player.WalkTo(3);
    CHECK(std::abs(std::stoi(player.Find<TextMesh>("Fps").Text().substr(5)) - 30) <= 1);
    player.Find<Slider>("Gravity").SetValue(0.456f);
    CHECK(GlobalData().GravityPercent() == 0.45f);
    CHECK(player.Find<TextMesh>("GravityText").Text() == "重力百分比：0.45");
    player.Find<Slider>("TimeScale").SetValue(0.5f);
    player.World().Step(2);
    CHECK(Clock::TimeScale() == 0.5f);
}

} // namespace game::Util
