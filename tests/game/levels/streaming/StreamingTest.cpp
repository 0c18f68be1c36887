/*
 * Checks how the shared SeamlessMapManager loads, places, restores and releases rooms, using a
 * small set of test rooms. A test asks for rooms, runs the world until loading is over, and
 * compares what Witness heard with an expected story. The manager, the save and GlobalData outlive
 * a single case, so tests that restore set the values they rely on, and the loops unload the rooms
 * before the next turn.
 */
#include <doctest/doctest.h>

#include "engine/loop/TestWorld.h"
#include "engine/message/Messages.h"
#include "game/frame/GameSystemManager.h"
#include "game/frame/GlobalData.h"
#include "game/frame/saves/SaveMgr.h"
#include "game/levels/streaming/Scenes.h"
#include "game/levels/streaming/SeamlessMapManager.h"
#include "tests/game/levels/SmallJourney.h"
#include "tests/game/levels/Witness.h"

namespace game {

using Util::GlobalData;
using Util::SaveMgr;

namespace {

struct Streaming {
    Streaming() {
        GameSystemManager::Instance().Init({});
        GlobalData().IsDevMode = false;
    }
    // The answer is written down when the callback runs: "10020" if the room has a root, "10030
    // failed" if the root is null.
    void Ask(int room) {
        maps.LoadMap(MapData(room), [room](Ref<Scenes> root) {
            Witness::Heard().push_back(std::to_string(room) + (root ? "" : " failed"));
        });
    }
    void Finish() {
        world.RunUntil([this] { return !maps.isLoading(); });
    }
    void Load(int room) { Ask(room), Finish(); }
    void UnloadAll() {
        maps.UnloadAllMap();
        world.RunUntil([this] { return maps.IsReleaseOver(); });
    }
    Vector3 PlaceOf(int room) const { return maps.RootOf(room)->GetTransform().Position(); }

    SmallJourney rooms;
    TestWorld world;
    SeamlessMapManager& maps = SeamlessMapManager::Instance();
};

} // namespace

TEST_CASE_FIXTURE(Streaming, "each request for a room is answered once, in order, whatever state it is in") {
    world.ExpectError("Missing_b");
    world.ExpectError("lacks its template second");
    for (const int room : {10020, 10030, 10040, 10010, 10010}) Ask(room);
    CHECK(maps.StateOf(10010) == MapData::MapState::WaitLoading);
    Finish();
    CHECK(Witness::Story() == "10020, 10030 failed, 10040 failed, 10010, 10010");
    CHECK(world.Find("Crate(Clone)").GetTransform().Parent() == &maps.RootOf(10020)->GetTransform());

    // The room is loaded already, so its answer comes within the call, with no Finish. Story hands
    // over what was heard since it was last read, hence one number.
    Ask(10020);
    CHECK(Witness::Story() == "10020");
    const Ref<Scenes> old = maps.RootOf(10020);
    // The room is asked for again before its release has been waited for; the old root must still
    // go and a new one take its place.
    maps.UnloadMap(MapData(10020));
    Load(10020);
    CHECK(Witness::Story() == "10020");
    CHECK((!old && maps.RootOf(10020)));

    UnloadAll();
    CHECK(SceneLoader::Loaded().empty());
}

TEST_CASE_FIXTURE(Streaming,
                  "a room stands against the previous one, else the next, else where its file says") {
    struct Case {
        std::vector<int> order;
        Vector3 last;
    };
    // With both neighbours there, 10010 decides: 116 in the fourth case, as in the second. 10050
    // alone gives 84.
    const Case cases[] = {{{10020}, {100, 0}},
                          {{10010, 10020}, {116, 0}},
                          {{10050, 10020}, {84, 5}},
                          {{10050, 10010, 10020}, {116, 0}},
                          {{10020, 10010}, {84, 0}}};
    for (const Case& one : cases) {
        for (const int room : one.order) Load(room);
        CHECK(PlaceOf(one.order.back()) == one.last);
        UnloadAll();
    }
}

TEST_CASE_FIXTURE(Streaming, "the ground of a room's main list comes first") {
    std::string paths;
    for (const SceneResData& entry : maps.GetSceneResDataList(10040)) paths += entry.resPath + " ";
    CHECK(paths == "second first a b v c ");
}

TEST_CASE_FIXTURE(Streaming, "a room restores once, as far as the save and the player's checkpoint allow") {
    struct Case {
        int checkPoint, savedStep;
        const char* restored;
    };
    // Both limits apply: 100202 with step 3 brings back Door 1 and Lamp 2, step 1 leaves just Area
    // 1, and checkpoint 100201 stops at Door 1 despite step 3.
    const Case cases[] = {{100501, 2, "Door 1, Lamp 2, Area 1"},
                          {100501, 9, "Door 1, Lamp 2, Lift 3, Area 1"},
                          {100202, 3, "Door 1, Lamp 2, Area 1"},
                          {100201, 3, "Door 1, Area 1"},
                          {100202, 1, "Area 1"},
                          {100102, 3, ""}};
    constexpr const char* kFile = Util::DataDefine::SavePath_MaxProgress;
    SaveMgr::Instance().SaveData(SaveMgr::SaveKey::Step, 10020, 1, 1, kFile);
    for (const Case& one : cases) {
        GlobalData().CurCheckPoint = one.checkPoint;
        // Integer division drops the last digit: 100202 belongs to scene 10020.
        GlobalData().CurScene = one.checkPoint / 10;
        SaveMgr::Instance().SaveData(SaveMgr::SaveKey::Step, 10020, one.savedStep, kFile);
        // The empty callback keeps the room's number out of the story, which then holds restores
        // alone.
        maps.LoadMap(MapData(10020), {});
        Finish();
        Messages::Send("MSG_SCENE_INIT");
        // Sent twice: a second restore would repeat the names in the story.
        Messages::Send("MSG_SCENE_INIT");
        CHECK(Witness::Story() == one.restored);
        UnloadAll();
    }
}

TEST_CASE_FIXTURE(Streaming, "a room that is on its way out restores nothing") {
    GlobalData().CurScene = 10050;
    SaveMgr::Instance().SaveData(SaveMgr::SaveKey::Step, 10020, 1, Util::DataDefine::SavePath_MaxProgress);
    Load(10020);
    maps.UnloadMap(MapData(10020));
    Messages::Send("MSG_SCENE_INIT");
    // 10020 is the answer from Load; a restore would add names after it.
    CHECK(Witness::Story() == "10020");
}

} // namespace game
