/*
 * Checks the level camera: its place, window and focus, its screen effects and the colour filters
 * that fade over the picture. Level loads the camera, sets a checkpoint and applies the start
 * filter; cases then send requests and step frames of 0.02 s to look at a fade during and after
 * its run. Which filter is on screen is read back from the blended colours. Later requests, death,
 * low quality and interruptions are played against each other.
 */
#include <doctest/doctest.h>

#include "engine/camera/CameraRig.h"
#include "engine/loop/TestWorld.h"
#include "engine/message/Messages.h"
#include "engine/object/Transform.h"
#include "engine/picture/Camera.h"
#include "engine/picture/effects/BuiltInEffects.h"
#include "engine/resource/Resources.h"
#include "engine/type/Enum.h"
#include "game/effects/ScreenEffectItem.h"
#include "game/frame/GlobalData.h"
#include "game/frame/camera/CameraConfigController.h"
#include "game/frame/camera/GameCameraManager.h"
#include "game/frame/configs/GlobalConfig.h"
#include "game/frame/settings/SettingTypes.h"
#include "game/frame/tables/DataTables.h"
#include "game/levels/checkpoints/CheckPoint.h"
#include "game/levels/flow/LevelManager.h"

namespace game {

using namespace Util;
using enum GlobalFilter;

namespace {

// A level that has just begun at a checkpoint with its own filter.
struct Level {
    // The camera and the checkpoint have to be there before the last call, which takes the first
    // filter and the window from the checkpoint.
    Level() {
        camera.LoadMainCamera({1, 2, 3});
        LevelManager::Instance().CurrentCheckPoint =
            SceneObject::Create("Start").Add<CheckPoint>([](CheckPoint& start) { start.Id = 100101; });
        camera.InitGlobalFilterAndWindow();
    }
    // The value is stored before the message goes out, so receivers that read it get the new
    // quality.
    void SetQuality(GraphicQuality quality) {
        GlobalData().CurQuality = quality;
        Messages::Send("MSG_QUALITY_CHANGE");
    }
    // The filter whose colours fill the screen; None between two of them, and without one.
    GlobalFilter Shown() const {
        // Filters are told apart by saturation alone, compared exactly. That works only while
        // these four profiles differ in it and a mix does not happen to hit one of the values.
        for (const GlobalFilter filter : {Warehouse_Init_101, Warehouse_Open_102, Warehouse_Wall_103, Dead})
            if (Volume::Blended<ColorAdjustments>().saturation == Saturation(filter)) return filter;
        return None;
    }
    static float Saturation(GlobalFilter filter) {
        const std::string path = "Volumes/" + CSV::DRFilters::getline(int(filter))->Name;
        return Resources::Load<VolumeProfile>(path)->Find<ColorAdjustments>()->saturation;
    }

    TestWorld world;
    GameCameraManager& camera = GameCameraManager::Instance();
};

} // namespace

TEST_CASE("all colour filters can fade into each other") {
    const TestWorld world;
    const TypeInfo* const effects[] = {&ColorAdjustments::StaticType(), &Vignette::StaticType(),
                                       &Bloom::StaticType(), &WhiteBalance::StaticType(),
                                       &ChromaticAberration::StaticType()};
    for (const GlobalFilter filter : AllOf<GlobalFilter>()) {
        const auto row = CSV::DRFilters::getline(int(filter));
        // Enumerators without a row in the table have no profile to check.
        if (row->IsMissing()) continue;
        CAPTURE(row->Name);
        const Ref<VolumeProfile> profile = Resources::Load<VolumeProfile>("Volumes/" + row->Name);
        REQUIRE(profile);
        for (const TypeInfo* effect : effects) CHECK(profile->Find(*effect));
    }
}

TEST_CASE("a level's camera stands further away on tablets, and there is only one") {
    Level level;
    for (const bool isPad : {true, false}) {
        GlobalData().IsPad = isPad;
        level.camera.LoadMainCamera({1, 2, 3});
        // The z passed in, 3, does not show up in the result: it is -10 on tablets and -6
        // elsewhere.
        CHECK(level.camera.MainCam()->GetTransform().Position() == Vector3(1, 2, isPad ? -10 : -6));
        CHECK(level.camera.CameraStartSize * 2 == level.camera.Rig()->ScreenHeight());
        // Loading again replaces the camera instead of adding one.
        CHECK(Camera::AllActive().size() == 1);
    }
}

TEST_CASE("the camera's window and focus go where the last request wants them") {
    Level level;
    const CameraConfig& config = GlobalConfig::Load()->CAM_CONFIG;
    const Ref<CameraRig> rig = level.camera.Rig();
    level.world.Step(10);
    CHECK(rig->Window().y == config.WindowHeight); // as the checkpoint has it
    level.camera.FowardFocusActive(true, 0.5f);
    level.camera.CameraWindowActive(false, 0.5f);
    level.world.Step(10);
    // Ten frames are 0.2 s of the 0.5 s, so 40 % of the way to 0 is done and 60 % of the height is
    // left.
    CHECK(rig->Window().y == doctest::Approx(config.WindowHeight * 0.6f));
    level.world.Step(20);
    CHECK(rig->Window().y == 0);
    CHECK(rig->RightFocus() == config.RightFocus);
    CHECK(rig->LeftFocus() == config.LeftFocus);

    level.camera.CameraWindowActive(true, 0.5f);
    level.camera.CameraWindowActive(false, 0.5f); // before the first one has begun
    level.world.Step(30);
    CHECK(rig->Window().y == 0);
}

TEST_CASE("the camera returns from a machine to the player") {
    Level level;
    SceneObject& player = SceneObject::Create("Zephrin");
    player.GetTransform().SetPosition({8, 0});
    LevelManager::Instance().Player = player.Add<CharacterController>();
    SceneObject& machine = SceneObject::Create("Machine");
    machine.GetTransform().SetPosition({-5, 3});
    const auto place = [&] { return Vector2(level.camera.Rig()->Place()); };

    level.camera.SwitchCameraTarget(machine.GetTransform(), false, false, true, 1);
    level.world.Step(200);
    CHECK(Distance(place(), {-5, 4}) < 0.1f);
    CHECK(GlobalData().IsCamFixed);
    level.camera.SwitchCameraToPlayer();
    level.world.Step(2);
    // The player is 13 units away to the side, yet after two frames the camera must still be
    // within 0.5 of its old place.
    CHECK(Distance(place(), {-5, 4}) < 0.5f); // it sets off gently
    level.world.Step(200);
    CHECK(Distance(place(), {8, 1.5f}) < 0.1f);
    CHECK(!GlobalData().IsCamFixed);
    CHECK(level.camera.Rig()->Window().y > 0);

    level.camera.SwitchCameraTarget(machine.GetTransform(), false, false, true, 1);
    // Unloaded while still fixed on the machine; the flag has to be cleared here, as no return to
    // the player does it.
    level.camera.UnloadMainCamera(); // the next level's car takes it only when nothing else has it
    CHECK(!GlobalData().IsCamFixed);
}

TEST_CASE("each screen effect exists once, as long as the camera") {
    Level level;
    const auto [first, existed] = level.camera.SetScreenEffect(ScreenEffect::Water, true);
    CHECK(!existed);
    first->DoInit();
    CHECK(first->Get<Renderer>()->GetMaterial() == first->CurMats.at(0));
    CHECK(level.camera.SetScreenEffect(ScreenEffect::Water, true) == std::pair(first, true));
    // A new camera starts without effects, so the same request reports false again.
    level.camera.LoadMainCamera({});
    CHECK(!level.camera.SetScreenEffect(ScreenEffect::Water, true).second);
    for (const ScreenEffect effect : AllOf<ScreenEffect>()) {
        CHECK(level.camera.SetScreenEffect(effect, true).first);
        level.camera.SetScreenEffect(effect, false);
    }
    // One frame is allowed for the switched-off effects to go.
    level.world.Step();
    CHECK(!level.camera.MainCam()->GetBelow<ScreenEffectItem>());
}

TEST_CASE("death covers the room's colours until the revival") {
    Level level;
    GlobalFilters& filters = level.camera;
    CHECK(level.Shown() == Warehouse_Init_101);
    int ends = 0;
    filters.LerpToFilter(Warehouse_Open_102, 0.5f, [&] { ++ends; });
    level.world.Step(10);
    // After 0.2 s of a 0.5 s fade the colours match neither filter; after 30 frames, 0.6 s, they
    // match the target.
    CHECK(level.Shown() == None);
    level.world.Step(20);
    CHECK(level.Shown() == Warehouse_Open_102);
    CHECK(ends == 1);

    for (const bool roomChanges : {false, true}) {
        filters.LerpToFilter(Dead, 0.2f);
        level.world.Step(15);
        // The second death must not be remembered as the room's filter, or the revival would come
        // back to Dead.
        filters.LerpToFilter(Dead, 0.2f); // two things killed him
        // A room change during death is kept but not shown: Dead stays until the revival, which
        // then goes to Warehouse_Wall_103 without a frame in between.
        if (roomChanges) filters.LerpToFilter(Warehouse_Wall_103, 0.2f);
        level.world.Step(15);
        CHECK(level.Shown() == Dead);
        filters.InstantRestoreGlobalFilter();
        CHECK(level.Shown() == (roomChanges ? Warehouse_Wall_103 : Warehouse_Open_102));
        CHECK(filters.curType == level.Shown());
    }
}

TEST_CASE("low quality shows no filter but death, and the right one when quality comes back") {
    Level level;
    GlobalFilters& filters = level.camera;
    level.SetQuality(GraphicQuality::Low);
    filters.LerpToFilter(Warehouse_Wall_103, 0.5f);
    // Saturation 0 means that no filter shows. The request is still kept, as the last check needs
    // it.
    CHECK(Volume::Blended<ColorAdjustments>().saturation == 0.0f);
    filters.LerpToFilter(Dead, 0.1f);
    filters.LerpToFilter(Dead, 0.1f);
    level.world.Step(60);
    CHECK(level.Shown() == Dead);

    SUBCASE("after the revival") {
        filters.InstantRestoreGlobalFilter();
        CHECK(Volume::Blended<ColorAdjustments>().saturation == 0.0f);
        level.SetQuality(GraphicQuality::High);
    }
    SUBCASE("before it") {
        level.SetQuality(GraphicQuality::High);
        filters.InstantRestoreGlobalFilter();
    }
    CHECK(level.Shown() == Warehouse_Wall_103);
}

TEST_CASE("quality may fall while the robot is dead") {
    Level level;
    level.camera.LerpToFilter(Dead, 0.1f);
    level.world.Step(10);
    level.SetQuality(GraphicQuality::Low);
    level.camera.InstantRestoreGlobalFilter();
    level.SetQuality(GraphicQuality::High);
    CHECK(level.Shown() == Warehouse_Init_101);
    // Back at priority 0, so nothing left over from death outranks other volumes.
    CHECK(level.camera.MainCam()->GetBelow<Volume>()->Priority() == 0);
}

TEST_CASE("an interrupted change of filters is taken up again") {
    Level level;
    GlobalFilters& filters = level.camera;
    int ends = 0;
    // Nothing has been interrupted yet, so this must not call back; ends would otherwise be 1 too
    // early.
    filters.RestoreTempFilter(0.1f, [&] { ++ends; });
    filters.LerpToFilter(Warehouse_Wall_103, 1);
    level.world.Step(25);
    // Half of the one-second fade is done after 25 frames; the rest is kept for later.
    filters.TempStopFilterChange();
    filters.LerpToFilter(Warehouse_Open_102, 0.1f);
    level.world.Step(10);
    CHECK(level.Shown() == Warehouse_Open_102);
    SUBCASE("at once") {}
    SUBCASE("after the way back was interrupted too") {
        filters.RestoreTempFilter(0.1f);
        level.world.Step(2);
        // Interrupts the way back. The unfinished change to Warehouse_Wall_103 must survive this
        // and still be the one that is taken up.
        filters.TempStopFilterChange();
        filters.LerpToFilter(Warehouse_Open_102, 0.1f);
    }
    filters.RestoreTempFilter(0.1f, [&] { ++ends; });
    level.world.Step(20);
    // The 0.1 s back and the 0.5 s left of the fade make 0.6 s, or 30 frames: unfinished after 20,
    // done after 35.
    CHECK(ends == 0);
    level.world.Step(15);
    CHECK(ends == 1);
    CHECK(level.Shown() == Warehouse_Wall_103);
    CHECK(filters.curType == Warehouse_Wall_103);
}

TEST_CASE("a level's extra cameras wait for the game's and suit the device") {
    for (const bool cameraFirst : {true, false}) {
        TestWorld world;
        GlobalData().IsPad = true;
        if (cameraFirst) GameCameraManager::Instance().LoadMainCamera({});
        SceneObject& set = SceneObject::Create("Cameras");
        std::vector<Ref<SceneObject>> children;
        for (const char* name : {"Phone", "Pad", "Border"})
            children.push_back(SceneObject::Create(name, &set));
        set.Add<CameraConfigController>();
        CHECK(!children[2]->IsActive());
        world.Step();
        // Without the game's camera the border waits; loading the camera then switches it on at
        // once, with no frame in between.
        CHECK(children[2]->IsActive() == cameraFirst);
        if (!cameraFirst) GameCameraManager::Instance().LoadMainCamera({});
        CHECK(!children[0]->IsActive());
        CHECK(children[1]->IsActive());
        CHECK(children[2]->IsActive());
    }
}

} // namespace game
