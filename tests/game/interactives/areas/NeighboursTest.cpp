/*
 * Leads the robot through areas that follow one another and checks that leaving one does not
 * cancel what the next has begun. Row starts the room, and CheckFree is the common end: hiding,
 * its zone and the locks must all be gone. Within a test each walk starts where the previous one
 * ended.
 */
#include <doctest/doctest.h>

#include "engine/camera/CameraRig.h"
#include "engine/picture/SortingGroup.h"
#include "game/ai/AIBlackBoard.h"
#include "game/characters/AbilityManager.h"
#include "game/characters/hero/ZephEnvEffect.h"
#include "game/characters/model/PlayerModelController.h"
#include "game/characters/states/StateType.h"
#include "tests/journey/Player.h"

using namespace game;
using namespace journey;

namespace neighbours_tests {

struct Row : Player {
    Row() : Player("neighbours") {}

    void CheckFree() {
        Wait(1.5f); // he gets up
        CHECK(!AIBlackBoard::IsPlayerHidden);
        CHECK(!AIBlackBoard::PlayerHideZone);
        CHECK(Robot().Locks() == Locked::Null);
    }
};

TEST_CASE_FIXTURE(
    Row, "neighbours: who goes from one area into the next of its kind stays hidden, sheltered and in view") {
    MayDie();
    // The death serves to place him: he is revived inside the first area without having walked
    // into it.
    Robot().Die(DieType::Press);
    AwaitRevival(); // in the first
    CHECK(AIBlackBoard::IsPlayerHidden);
    // Now he is in the second, and leaving the first must not have cleared the flag.
    WalkTo({"Hiding", 0.5f});
    CHECK(AIBlackBoard::IsPlayerHidden);
    WalkTo({"Hiding", 3});
    CheckFree();

    WalkTo({"Lee", 0.8f});
    const auto wind = Robot().m_AbilityManager->Find(AbilityType::EnviromentEffect).As<ZephEnvEffect>();
    const SortingGroup& picture = *Robot().m_ModelController.As<PlayerModelController>()->setSprite;
    CHECK(wind->IsInShelter());
    CHECK(picture.Enabled());
    WalkTo({"Lee", 3});
    CHECK(!wind->IsInShelter());
    CHECK(!picture.Enabled());

    WalkTo({"Aside", 1});
    // Time for the camera to shift; it must end more than 2 units to the right of him.
    Wait(3);
    CHECK(CameraRig::Current()->Place().x - Place().x > 2);
}

TEST_CASE_FIXTURE(Row, "neighbours: he crawls from one shaft into the next") {
    WalkTo({"Hiding", 3});
    Walk(kRight, Until("he is in the second", [&] { return Place().x > XOf("Shaft"); }));
    CHECK(IsIn(StateType::Crawl));
    CHECK(AIBlackBoard::IsPlayerHidden);
    Walk(kRight, Until("Lee"));
    CheckFree();
}

} // namespace neighbours_tests
