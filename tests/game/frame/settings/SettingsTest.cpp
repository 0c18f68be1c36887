/*
 * Checks how a device is rated, how quality and frame rate take effect and are saved, and how
 * gravity and play time are kept. The cases call helpers that work on two shared stores,
 * GlobalData for the current values and SaveMgr for the saved ones. Each case sets up a TestWorld
 * before it touches them.
 */
#include <doctest/doctest.h>

#include "engine/base/Application.h"
#include "engine/loop/TestWorld.h"
#include "engine/message/Messages.h"
#include "engine/run/Clock.h"
#include "game/frame/GlobalData.h"
#include "game/frame/saves/SaveMgr.h"
#include "game/frame/saves/StatisticsManager.h"
#include "game/frame/settings/GraphicSettings.h"
#include "game/frame/settings/HardwareUtil.h"
#include "game/frame/settings/SettingTypes.h"

namespace game {

using namespace Util;
using Key = SaveMgr::SaveKey;

TEST_CASE("the device is rated by its graphics processor and its memory") {
    const TestWorld world;
    using enum GraphicQuality;
    // The same processor gives Low with 3000 and High with 6000, so little memory alone is enough
    // to pull the rating down.
    CHECK(HardwareUtil::GetHardwareLevel("Adreno (TM) 640", 3000) == Low);
    CHECK(HardwareUtil::GetHardwareLevel("Adreno (TM) 640", 6000) == High); // not in the table
    CHECK(HardwareUtil::GetHardwareLevel("Adreno (TM) 618", 6000) == Middle);
    CHECK(HardwareUtil::GetHardwareLevel("Mali G52", 6000) == Low);
    CHECK(HardwareUtil::GetHardwareLevel("", 6000) == High);
}

TEST_CASE("quality and frame rate take effect, and are saved") {
    const TestWorld world;
    int changes = 0;
    Messages::Add("MSG_QUALITY_CHANGE", Callback<void()>([&] { ++changes; }));
    Application::SetSize(2340, 1080, false);
    ExtendTool::SetQuality(GraphicQuality::High);
    ExtendTool::SetFrameRate(FrameRate::Low);
    // High means 720 lines, and the width keeps the shape of the display: 2340 * 720 / 1080 =
    // 1560.
    CHECK(Application::Width() == 1560);
    CHECK(Application::Height() == 720);
    CHECK(Application::FrameRate() == 30);
    CHECK(changes == 1);
    const auto saved = [](SettingBtnType key) {
        return SaveMgr::Instance().GetData(key, 0, DataDefine::SavePath_Setting);
    };
    // The settings are saved as the numbers behind their enums, so they can be read back as plain
    // integers.
    CHECK(saved(SettingBtnType::Quality) == 720);
    CHECK(saved(SettingBtnType::Frame) == 30);
}

TEST_CASE("on a very wide display the picture ends before the rooms' skies do") {
    const TestWorld world;
    Application::SetSize(3840, 1080, false);
    ExtendTool::SetQuality(GraphicQuality::High);
    CHECK(Application::Width() == 1728); // 2.4 times the height
}

TEST_CASE("the menu comes with the saved settings, at first with what suits the device") {
    const TestWorld world;
    Saves::StayInMemory();
    GlobalDataState& data = GlobalData();
    HardwareUtil::SetHardware();
    CHECK(data.CurQuality == data.RecQuality);
    CHECK(data.CurFrame == data.RecFrame);

    // None serves as a marker here: it is still there after SetHardware, so the recommendation was
    // not written anew.
    data.RecFrame = FrameRate::None;
    ExtendTool::SetQuality(GraphicQuality::Extreme); // is never recommended
    ExtendTool::SetFrameRate(FrameRate::Low);
    HardwareUtil::SetHardware();
    CHECK(data.CurQuality == GraphicQuality::Extreme);
    CHECK(data.CurFrame == FrameRate::Low);
    CHECK(data.RecFrame == FrameRate::None);

    // A saved -1 counts as no choice, and the recommended quality is taken again.
    SaveMgr::Instance().SaveData(SettingBtnType::Quality, -1, DataDefine::SavePath_Setting);
    HardwareUtil::SetHardware();
    CHECK(data.CurQuality == data.RecQuality);
}

TEST_CASE("gravity is read once, stays between 0 and 1, and decides on friction") {
    const TestWorld world;
    CHECK(GlobalData().GravityPercent() == 1);
    const float indoors = GlobalData().CurFrictionFactor();
    // Values outside the range are ignored rather than clamped: clamping -0.1 would leave 0, not
    // 1.
    for (const float outside : {1.5f, -0.1f}) GlobalData().SetGravityPercent(outside);
    CHECK(GlobalData().GravityPercent() == 1);
    GlobalData().SetGravityPercent(0);
    CHECK(GlobalData().CurFrictionFactor() != indoors);
}

TEST_CASE("the play time grows by twice the full minutes between pauses") {
    TestWorld world;
    world.SetFrameTime(0.1);
    auto& statistics = Statistics::StatisticsManager::Instance();
    const auto play = [&](int seconds) {
        statistics.StartRecordGameTime();
        world.Step(seconds * 10);
        return statistics.UpdatePlayTime();
    };
    CHECK(play(89) == 2);
    CHECK(play(91) == 2 + 4);
    // What a stretch leaves over is not carried on: ten times 20 seconds make 200, yet the total
    // stays at 6.
    for (int i = 0; i < 10; ++i) play(20);
    CHECK(SaveMgr::Instance().GetInt(Key::PlayTime) == 6);
}

} // namespace game
