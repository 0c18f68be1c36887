#include <doctest/doctest.h>

#include "engine/picture/SpriteRenderer.h"
#include "game/effects/backgrounds/OutdoorBgController.h"
#include "game/effects/lights/BaseLight.h"
#include "game/effects/lights/BaseLightController.h"
#include "game/frame/camera/GameCameraManager.h"
#include "game/frame/tables/DataTables.h"
#include "tests/journey/Walkthrough.h"

using namespace journey;

// The chapter whose sky, filter and light he sees; 0 when they don't belong together.
static int ChapterInSight() {
    const int chapter = int(game::GameCameraManager::Instance().curType) / 100;
    if (game::BaseLightController::Instance().CurLight->Id / 100 != chapter) return 0;
    for (const Ref<game::OutdoorBgController>& sky : SceneObject::FindAll<game::OutdoorBgController>())
        if ((sky->BasePic->GetBelow<SpriteRenderer>()->GetColour().a > 0) != (sky->ChapterIndex == chapter))
            return 0;
    return chapter;
}

TEST_CASE("journey: who walks back into the last chapter sees it, and after a death his own") {
    // The first checkpoint of a chapter, and the last one before it.
    constexpr std::pair<int, int> kBorders[] = {
        {200101, 100704}, {300101, 200606}, {400101, 300403}, {500101, 400604}, {700101, 600304}};
    for (const auto& [checkPoint, lastBefore] : kBorders) {
        CAPTURE(checkPoint);
        Player player(checkPoint, 30);
        const int chapter = checkPoint / 100000;
        player.WalkTo(-0.5);
        player.Wait(0.5f);
        if (checkPoint == 500101) CHECK(ChapterInSight() == 0); // one sky fades into the other
        player.Wait(3);
        CHECK(ChapterInSight() == chapter - 1);
        CHECK(game::BaseLightController::Instance().CurLight->Id ==
              game::CSV::DRCheckPoint::getline(lastBefore)->Light); // as for who loads there
        player.WalkTo(3);
        player.Wait(3.5f);
        CHECK(ChapterInSight() == chapter);
        player.WalkTo(-0.5); // and dies while it fades
        player.MayDie();
        player.Robot().Die(game::DieType::Press);
        player.AwaitRevival();
        CHECK(ChapterInSight() == chapter);
    }
}
