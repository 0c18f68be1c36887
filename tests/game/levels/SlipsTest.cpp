/*
 * Loads a room set full of slips, adds some more by changing the loaded room infos, and compares
 * the collected log with the messages a level maker should get.
 */
#include <doctest/doctest.h>

#include "engine/base/Log.h"
#include "engine/loop/TestWorld.h"
#include "game/frame/GameSystemManager.h"

using namespace game;

TEST_CASE("slips: the log names what a level maker has misspelt or forgotten") {
    std::string log;
    const uint64_t ear = Log::Subscribe([&](const LogEntry& entry) { log += entry.text + "\n"; });
    TestWorld world("slips");
    auto& rooms = GameSystemManager::Instance().AllScene;
    AIInfo& enemy = rooms.at(90010).Info.AiInfos.front();
    // These changes must come before the first Step, in which the infos are put to use.
    enemy.CkpId = 100103;
    enemy.ExBehavs = {"Sntry"};
    rooms[90099].Info = {90099, "slips"};
    world.ExpectError("there is no tree Bts/AI/Zephrin/Sntry");
    world.ExpectError("has no tree 0");
    world.Step(150);
    // The listener writes to a local string, so it must go before that does.
    Log::Unsubscribe(ear);
    for (const char* told : {"/Flor is a new object: the template has \"Floor\"",
                             "/Unknown: DRCheckPoint has no row 100199", "the checkpoint 100101 stands twice",
                             "the enemy 901 names the checkpoint 100103, which is not there",
                             "rooms/slips has no { \"type\": \"Scenes\", \"id\": 90099 }"})
        CHECK_MESSAGE(log.find(told) != log.npos, told, " is missing in:\n", log);
    // Guards against a false alarm: Lamp2 is no slip.
    CHECK(log.find("Lamp2") == log.npos);
}
