/*
 * Steps a bare world without a simulated player, to see that the menu brings up its interface and
 * a chapter's backdrop, and that the machines count as complete only together. Results are read
 * from the loaded scenes, a message's answer and the saves.
 */
#include <doctest/doctest.h>

#include "engine/loop/TestWorld.h"
#include "engine/message/Messages.h"
#include "engine/resource/SceneLoader.h"
#include "game/frame/saves/SaveMgr.h"
#include "game/levels/lights/InhibitionMachineUtil.h"
#include "game/ui/windows/UIManager.h"

namespace game {

using Util::SaveMgr;

static bool IsLoaded(const std::string& scene) {
    const std::vector<SceneHandle> loaded = SceneLoader::Loaded();
    return std::ranges::count(loaded, scene, &SceneHandle::Name) > 0;
}

TEST_CASE("the menu starts the game by itself, and shows the chapter where the player is") {
    TestWorld world("Menu");
    world.RunUntil([] { return bool(UIManager::Instance().GetUI("EnterUI")); });
    CHECK(IsLoaded("Menu_Chapter1"));
    CHECK(*Messages::Ask<Ref<SceneObject>>("MSG_GET_MENU_CTRL") == &world.Find("Menu"));
    Messages::Send("MSG_START_ENTER_LEVEL");
    world.Step(2);
    CHECK(!IsLoaded("Menu_Chapter1"));

    // The saved scene must be in place before the menu loads, since it decides the backdrop. For
    // an unknown chapter some other backdrop has to appear.
    SaveMgr::Instance().SaveInt(SaveMgr::SaveKey::Scene, 90010); // of a chapter without a backdrop
    SceneLoader::Load("Menu");
    world.Step(3);
    CHECK(SceneLoader::Loaded().back().Name().starts_with("Menu_Chapter"));
}

TEST_CASE("all machines are on when the last one is") {
    TestWorld world;
    CHECK(!InhibitionMachineUtil::IsAllMachineOn());
    for (int machine = 0; machine < InhibitionMachineUtil::NUM; ++machine) {
        // Asked before each entry is written, so the last time all but one are on and the answer
        // must still be no.
        CHECK(!InhibitionMachineUtil::IsAllMachineOn());
        SaveMgr::Instance().SaveData(SaveMgr::SaveKey::InhibitionMachine, machine, true,
                                     Util::DataDefine::SavePath_MaxProgress);
    }
    CHECK(InhibitionMachineUtil::IsAllMachineOn());
}

} // namespace game
