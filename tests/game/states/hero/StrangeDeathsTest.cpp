// Deaths in the middle of other things.

#include <doctest/doctest.h>

#include "engine/camera/CameraRig.h"
#include "game/characters/hero/ZephrinEnemyController.h"
#include "game/characters/model/ModelController.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/frame/GameSystemManager.h"
#include "game/frame/GlobalData.h"
#include "game/ui/hud/GameUI.h"
#include "game/ui/windows/UIManager.h"
#include "tests/journey/PlayerWithArms.h"

using namespace game;
using namespace journey;

TEST_CASE("deaths: under a lock of his state, or hidden by a scene, he comes back whole") {
    Player player("tryout/first");
    player.MayDie();
    // The lock is in place before the death, so the death has to get through it, and the revival
    // has to lift a lock that was set from outside.
    player.Robot().Lock(Locked::State | Locked::Input, true);
    player.Robot().m_ModelController->Object().SetActive(false);
    player.Robot().Die(DieType::Press);
    player.AwaitRevival();
    player.Wait(1);
    CHECK(player.Robot().Locks() == Locked::Null);
    CHECK(player.Robot().m_ModelController->IsActive());
}

TEST_CASE("deaths: that of the hostile copy leaves the picture and the pause key as they were") {
    Player player("tryout/hostile_copy");
    player.Wait(2);
    // MayDie is not called here, because the player himself has to live through this.
    SceneObject::FindFirst<ZephrinEnemyController>()->Die(DieType::Press);
    player.Wait(4);
    CHECK(GameSystemManager::Instance().CanPause());
}

TEST_CASE("deaths: neither the capture of a copy nor its fall takes the player's buttons or his camera") {
    Player player("tryout/hostile_copy");
    player.Wait(2);
    ZephrinEnemyController& copy = *SceneObject::FindFirst<ZephrinEnemyController>();
    copy.m_StateManager->SwitchState(StateType::Catched);
    player.Wait(0.1f);
    CHECK(UIManager::Instance().GetUI<GameUI>()->GetTransform().FindChild("buttons")->Object().IsActive());
    // This ends the capture before the second half, so that the fall is judged by itself.
    copy.m_StateManager->SwitchState(StateType::Idle);

    // The copy is lifted by 5 and its grounded state reset, so that death meets it in the air.
    copy.m_Motor2D->Teleport(copy.Position() + Vector3(0, 5));
    copy.m_Motor2D->ResetGroundedState();
    player.Wait(0.1f);
    copy.Die(DieType::DirArea);
    player.Wait(0.1f);
    // The player walks 3 to the left. A camera that still follows him goes more than 1 that way,
    // while one held by the copy would lag behind.
    const float before = CameraRig::Current()->Place().x;
    player.WalkTo(player.Place().x - 3);
    CHECK(CameraRig::Current()->Place().x < before - 1);
}

TEST_CASE("deaths: in an arm's device and behind it he keeps the arm, and is told of it") {
    for (const bool isFitted : {false, true}) {
        CAPTURE(isFitted);
        Player player(200501, 30);
        const auto closeCard = [&] {
            // The card pauses the game, so the pause tells that it has come.
            player.Wait({"the new arm is shown", [] { return GameSystemManager::Instance().IsPause; }}, 10);
            player.Wait(1);
            player.Tap(Key::Escape);
            player.Wait(1);
        };
        player.Walk(kRight, {"the device holds him", [&] { return player.Robot().IsLock(Locked::Skill); }});
        player.Steer(0);
        // Fitted, he closes the card first and dies afterwards. Not fitted, he dies 2 s after the
        // device took hold of him, and the card has to come after his revival.
        isFitted ? closeCard() : player.Wait(2);
        player.MayDie();
        player.Robot().Die(DieType::Press);
        player.AwaitRevival();
        if (!isFitted) closeCard();
        player.Wait(1);
        CHECK(player.Robot().IsZephCom(SkillType::Exchange));
        CHECK(player.Robot().Locks() == Locked::Null);
        CHECK(!Util::GlobalData().IsInScenario);
        // He has come back to the left of the device, so it no longer holds him.
        CHECK(player.Place().x < player.XOf("Device"));
    }
}
