/*
 * Walks the player through rooms, thresholds and passages and checks what they change: sprites,
 * light, camera filter and global flags. Zones also logs two messages in one string, i and o for
 * entering and leaving a room and a number for a chapter. HeardOnTheWayTo returns what one walk
 * added to that log, so the order of the walks in a test decides what is heard.
 */
#include <doctest/doctest.h>

#include "engine/message/Messages.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/picture/lights/Light2D.h"
#include "game/effects/lights/BaseLight.h"
#include "game/effects/lights/BaseLightController.h"
#include "game/frame/GlobalData.h"
#include "game/frame/camera/CameraZones.h"
#include "game/frame/camera/GameCameraManager.h"
#include "game/levels/flow/LevelTriggers.h"
#include "tests/journey/Player.h"

namespace game {

namespace {

using Util::GlobalFilter;

struct Zones {
    Zones() {
        // The members are built before this body runs, so the room is already loaded and nothing
        // sent during loading gets into the log.
        Messages::Add("MSG_PLAYER_INROOM",
                      Callback<void(bool)>([this](bool in) { heard += in ? "i" : "o"; }));
        Messages::Add("MSG_CROSS_CHAPTER_SET",
                      Callback<void(int)>([this](int chapter) { heard += std::to_string(chapter); }));
    }
    std::string HeardOnTheWayTo(double x) {
        player.WalkTo(x);
        // Late messages get half a second to arrive before the log is read and emptied.
        player.Wait(0.5f);
        return std::exchange(heard, "");
    }
    float Alpha(const char* name) const { return player.Find<SpriteRenderer>(name).GetColour().a; }
    static GlobalFilter Filter() { return GameCameraManager::Instance().curType; }

    std::string heard;
    journey::Player player{"zones"};
};

} // namespace

TEST_CASE_FIXTURE(Zones, "zones: a room shows its inside, and keeps its looks towards the adjacent one") {
    CHECK(HeardOnTheWayTo(-6) == "i");
    CHECK(Alpha("Cover") == 0);
    // No message on this walk, neither i nor o, yet the cover is back and the filter has changed.
    CHECK(HeardOnTheWayTo(-11) == "");
    CHECK(Alpha("Cover") == 1);
    CHECK(Filter() == GlobalFilter::Warehouse_Wall_103);
    // The way back crosses the first room again: in, then out.
    CHECK(HeardOnTheWayTo(0) == "io");
    CHECK(Filter() == GlobalFilter::Warehouse_Open_102);
}

TEST_CASE_FIXTURE(Zones, "zones: a room in a room gives the light back, and a threshold only acts on entry") {
    // Taken once, so the checks below read this same light, whatever CurLight points to by then.
    const Light2D& light = *BaseLightController::Instance().CurLight->GetBelow<Light2D>();
    HeardOnTheWayTo(-11);
    const float before = light.Intensity();
    CHECK(HeardOnTheWayTo(-14) == "");
    CHECK(light.Intensity() == doctest::Approx(0.125));
    CHECK(HeardOnTheWayTo(-21) == "i");
    CHECK(light.Intensity() == doctest::Approx(before));
    CHECK(Filter() == GlobalFilter::Warehouse_Init_101);
    CHECK_FALSE(Util::GlobalData().IsWindowActive);
    player.WalkTo(-11);
    CHECK(Util::GlobalData().IsWindowActive);
}

TEST_CASE_FIXTURE(Zones, "zones: the camera glances at what begins near him, but not before he is seen") {
    // Dark comes first: the lit round sets IsCamFixed, and a flag still set from it would spoil
    // the check in the dark.
    for (const bool isDark : {true, false}) {
        SceneObject& sight = SceneObject::Create("Sight");
        sight.Add<CameraGlance>();
        Util::GlobalData().ShowingMask = isDark;
        Messages::SendTo(sight, "MSG_ACTIVATE", true);
        CHECK(Util::GlobalData().IsCamFixed == !isDark);
    }
}

TEST_CASE_FIXTURE(Zones, "zones: a passage acts by the side on which he leaves it") {
    CHECK(HeardOnTheWayTo(5) == "1");
    CHECK(Alpha("Front") == 0);
    CHECK(Alpha("Inside") == 1);
    CHECK_FALSE(player.Find("Roof").ActiveSelf());
    CHECK_FALSE(Util::GlobalData().IsWindowActive);

    CHECK(HeardOnTheWayTo(8) == "2");
    CHECK(Alpha("Front") == 1);
    CHECK(Alpha("Inside") == 0);
    CHECK(Util::GlobalData().IsWindowActive);
    CHECK(Filter() == GlobalFilter::Warehouse_Open_102);

    // Crossed the other way, the passage announces chapter 1 again and brings another filter than
    // on the way out.
    CHECK(HeardOnTheWayTo(1) == "1");
    CHECK(Filter() == GlobalFilter::Warehouse_Init_101);
}

TEST_CASE_FIXTURE(Zones, "zones: a chapter's blend waits while he is in a room, and then comes to its end") {
    const CrossChapterTrigger& crossing = player.Find<CrossChapterTrigger>("Crossing");
    player.WalkTo(10);
    player.WalkTo(5);
    // Six seconds in the room leave the blend unfinished; once he is outside, it has to end within
    // 7.
    player.Wait(6);
    CHECK(Filter() == GlobalFilter::Warehouse_Wall_103);
    CHECK(crossing.IsFilterLerping());
    player.WalkTo(1);
    player.Wait({"the blend ends", [&] { return !crossing.IsFilterLerping(); }}, 7);
    CHECK(Filter() == GlobalFilter::Warehouse_Open_102);
}

} // namespace game
