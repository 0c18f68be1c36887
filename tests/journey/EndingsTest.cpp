// The way out of the last room: the credits, and the human's scene behind them.

#include "game/frame/GameSystemManager.h"
#include "game/frame/saves/SaveMgr.h"
#include "game/levels/lights/InhibitionMachineUtil.h"
#include "tests/journey/Walkthrough.h"

using namespace journey;
using game::Util::SaveMgr;

TEST_CASE("the endings: with all machines on the credits lead to the human, and her end to the title") {
    const auto playRoom = [](Player& player) { AllWalkthroughs().at(player.CheckPoint())(player); };
    const std::string progress = game::Util::DataDefine::SavePath_MaxProgress;
    Player player(700401, 30);
    for (int machine = 0; machine < game::InhibitionMachineUtil::NUM; ++machine)
        SaveMgr::Instance().SaveData(SaveMgr::SaveKey::InhibitionMachine, machine, true, progress);
    SaveMgr::Instance().SaveData(SaveMgr::SaveKey::CreditsShown, true, progress);
    playRoom(player);

    player.Wait(15);
    player.Tap(Key::Escape); // who has seen them may skip them
    player.AwaitLevel(15);
    REQUIRE(player.CheckPoint() == 700501);
    CHECK(game::GameSystemManager::Instance().CanPause());
    playRoom(player);

    player.Wait(2);
    player.Picture("the end");
    player.Tap(Key::Space);
    player.AwaitTitle();
    player.PassTitle();
    player.AwaitLevel();
    CHECK(player.CheckPoint() == 700401); // her scene is never saved
    playRoom(player);
}
