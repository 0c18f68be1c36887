/*
 * Drives the level's whole life: starting from a save, walking through checkpoints, dying,
 * restarting, crossing between rooms and quitting to the title. Tests act through a simulated
 * player or call the level manager directly, then wait until the level runs or the title is back
 * before they look at anything. Level, saves, maps and interface are singletons, so state outlives
 * a single entry into the level. That is why the helpers write both save points at once, and why
 * the endurance tests compare a count of everything alive with one taken earlier.
 */
#include <doctest/doctest.h>
#include <fmt/format.h>

#include "engine/camera/CameraRig.h"
#include "engine/message/Messages.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/sound/Player.h"
#include "game/frame/GameSystemManager.h"
#include "game/frame/GlobalData.h"
#include "game/frame/camera/GameCameraManager.h"
#include "game/frame/saves/SaveMgr.h"
#include "game/frame/texts/LocalizationText.h"
#include "game/levels/checkpoints/CheckPoint.h"
#include "game/levels/flow/LevelManager.h"
#include "game/levels/flow/LevelTriggers.h"
#include "game/levels/flow/ScenarioManager.h"
#include "game/levels/streaming/SeamlessMapManager.h"
#include "game/ui/windows/UIManager.h"
#include "tests/game/levels/SmallJourney.h"
#include "tests/journey/Player.h"

namespace game {

using journey::Player;
using Util::DataDefine;
using Util::GlobalData;
using Util::SaveMgr;
using SaveKey = SaveMgr::SaveKey;

static LevelManager& Level() { return LevelManager::Instance(); }
static int Saved(SaveKey key) { return SaveMgr::Instance().GetInt(key); }
static bool IsRoomIn(int room) {
    return SeamlessMapManager::Instance().StateOf(room) == MapData::MapState::Loaded;
}

static void AwaitLevel(Player& player) {
    // A level that is under way may still be behind the mask, so both conditions are needed before
    // a test acts or looks.
    player.Wait({"the level runs", [] { return Level().IsUnderWay() && !GlobalData().ShowingMask; }});
}

// Both points are written each time, so that no temporary one survives from an earlier start. It
// counts only when continuing: with 100101 saved and 100102 temporary, the level starts at 100102
// if isContinue is set and at 100101 if not.
static void Restart(int saved, int temporary = 0, bool isContinue = false) {
    SaveMgr::Instance().SaveInt(SaveKey::SavePoint, saved);
    SaveMgr::Instance().SaveInt(SaveKey::TempSavePoint, temporary);
    Level().EnterLevel(isContinue);
}

// The counts are put into one text, so that a single comparison covers them all and a failure
// names the kind that has grown.
static std::string Inventory() {
    return fmt::format("{} scenes, {} objects, {} bodies, {} colliders, {} timers, {} sounds",
                       SceneLoader::Loaded().size(), SceneObject::FindAll<Transform>(true).size(),
                       SceneObject::FindAll<RigidBody>(true).size(), Physics::Colliders().size(),
                       Timer::Instance().Count(), sound::Player::Current().VoiceCount());
}

TEST_CASE("checkpoints save on the way forward, and the game goes on from the title where it was left") {
    const SmallJourney rooms;
    Player player(100101);
    SceneObject::Create("Second").Add<CheckPoint>().Id = 100102; // is ignored
    // A further checkpoint in the same room goes to the temporary point only. The lasting one
    // stays at 100101 until he reaches the next room at 100201.
    player.Reach(100102);
    CHECK(Saved(SaveKey::TempSavePoint) == 100102);
    CHECK(Saved(SaveKey::SavePoint) == 100101);
    player.Reach(100201);
    // Going back to a lower checkpoint changes nothing, neither the current one nor the save.
    player.WalkTo("100102");
    CHECK(player.CheckPoint() == 100201);
    CHECK(Saved(SaveKey::SavePoint) == 100201);
    CHECK(Saved(SaveKey::Scene) == 10020);
    CHECK(SaveMgr::Instance().GetMaxCkpId() == 100201);
    player.Reach(100202);
    CHECK(SaveMgr::Instance().GetData(SaveKey::Step, 10020, 0, DataDefine::SavePath_MaxProgress) == 2);

    Level().GetCheckPoint(100203)->CheckImp(); // any other replaces this one
    // 100203 became current by a direct call and not by his reaching it, so even the lower 100201
    // takes over. The furthest checkpoint stays 100202.
    player.WalkTo("100201");
    CHECK(player.CheckPoint() == 100201);
    CHECK(SaveMgr::Instance().GetMaxCkpId() == 100202);

    SaveMgr::Instance().SaveData(SaveKey::DpadSet, true, DataDefine::SavePath_Setting);
    // Quitting has to work out of a pause too, and the game entered afterwards must not be left
    // standing still.
    GameSystemManager::Instance().PauseGame(true, true, true);
    Level().QuitLevel(true);
    player.AwaitTitle();
    player.Wait(0.2f);
    player.Tap(Key::Space);
    AwaitLevel(player);
    CHECK(player.CheckPoint() == 100202); // the temporary one
    CHECK(GlobalData().GravityPercent() == 0.25f);
    CHECK(player.Place().x == doctest::Approx(player.XOf("100202")));
    // Walking on shows that he can be steered again after the pause, the title and the new start.
    player.WalkTo(13);
}

TEST_CASE("who holds a direction while a place loads goes no step before he sees it") {
    const SmallJourney rooms;
    Player player(100101);
    // The key goes down before the restart and is never released, so it is held during the whole
    // loading.
    player.Hold(Key::D);
    Restart(100102);
    // This stops at the first moment when the picture is no longer dark. He must still be at the
    // checkpoint then, and only afterwards may the held key move him.
    player.Do("await the picture", [] { return Level().IsUnderWay() && !UIManager::Instance().IsDark(); });
    CHECK(player.Place().x == doctest::Approx(player.XOf("100102")));
    player.Do("walk", [&] { return player.Place().x > player.XOf("100102") + 1; });
}

TEST_CASE("a loader without rooms has none initialise") {
    const SmallJourney rooms;
    Player player(100101);
    int starts = 0;
    // The listener is added once the level runs, so only an initialisation caused by walking to
    // the loader would be counted.
    Messages::Add("MSG_SCENE_INIT", Callback<void()>([&] { ++starts; }));
    player.WalkTo("Idler");
    CHECK(starts == 0);
}

TEST_CASE("a level starts where the save allows, and tells when that is not where it asked for") {
    // One start: what the save holds, where the level must begin, the hint it must show (0 for
    // none) and the parts of messages expected in the log.
    struct Case {
        int saved, temporary;
        bool isContinue;
        int start;
        int hint = 0;
        std::vector<const char*> log = {};
        int furthest = 0; // as if the file that tells it had been damaged
    };
    constexpr int kUnknown = DataDefine::Hint_UnknownCheckPoint, kBroken = DataDefine::Hint_BrokenRoom;
    // An id without its last digit names the room, so 100201 lies in 10020. A temporary point
    // counts only when continuing, and not if it lies behind the saved one: 100201 with 100102
    // starts at 100201. An unknown id falls back to a place that does exist: 999999 leads to
    // 100201 if that is the furthest reached, while -5 with nothing reached leads to 100101.
    const Case cases[] = {
        {0, 0, true, 100101},
        {100101, 100102, false, 100101},
        {100101, 100102, true, 100102},
        {100201, 100102, true, 100201},
        {100201, 400601, true, 100201},
        {400503, 400504, true, 100501, kBroken, {"no checkpoint 400503", "Missing_b"}}, // the room before
        {100202, 400504, true, 100202, kUnknown, {"no checkpoint 400504"}},
        {100207, 0, false, 100201, kUnknown, {"no checkpoint 100207"}},
        {100209, 0, false, 100201, kUnknown, {"no checkpoint 100209"}}, // the table has it, the room doesn't
        {999999, 0, false, 100201, kUnknown, {"no checkpoint 999999"}, 100201},
        {-5, 0, false, 100101, kUnknown, {"no checkpoint -5"}},
        {100501, 0, false, 100501, kBroken, {"Missing_b"}},
        {100401, 0, false, 100201, kUnknown, {"lacks its template", "cannot start in room", "100209"}},
    };
    const SmallJourney rooms;
    Player player(100101, 20);
    LocalizationText& hint = player.Find<LocalizationText>("Hint");
    for (const Case& one : cases) {
        CAPTURE(one.saved);
        // The text is set to a known one first, so a start that shows no hint can be told from one
        // that does.
        hint.SetData(DataDefine::Hint_ScreenShot);
        // Log lines must be announced before the restart, because they are written while the level
        // loads.
        for (const char* part : one.log) player.ExpectInLog(part);
        // Without this, the furthest checkpoint of the row before would decide where an unknown id
        // falls back to.
        Saves::DeleteFile(DataDefine::SavePath_MaxProgress);
        if (one.furthest)
            SaveMgr::Instance().SaveData(SaveKey::CheckPointMax, one.furthest,
                                         DataDefine::SavePath_MaxProgress);
        Restart(one.saved, one.temporary, one.isContinue);
        AwaitLevel(player);
        CHECK(player.CheckPoint() == one.start);
        // Dividing by ten compares rooms, not checkpoints: 100202 and 100201 both give 10020.
        CHECK(SaveMgr::Instance().GetMaxCkpId() / 10 == one.start / 10); // the chapters' window has it
        CHECK(player.IsOnGround());
        // The shown text is copied before the same component is used to produce the expected one,
        // since that overwrites it.
        const std::string shown = hint.GetContent();
        hint.SetData(one.hint ? one.hint : DataDefine::Hint_ScreenShot);
        CHECK(shown == hint.GetContent());
    }
}

namespace {
// A scenario that does nothing but count how often it is played, so the tests can tell a start
// from a skipped one without waiting for a real scene. The bare test level holds one too, found
// there by this type.
class Opening final : public ScenarioCtrBase {
    COMPONENT(Opening, ScenarioCtrBase)
public:
    void Play() override { ++plays; }
    int plays = 0;
};
COMPONENT_FIELDS(Opening) {}
} // namespace

TEST_CASE("a new game hands the camera to its opening, a played one does not") {
    const SmallJourney rooms;
    Player player(100101);
    Opening& opening = SceneObject::Create("Opening").Add<Opening>();
    // The order matters because the count is never reset. The new game raises it to 1 and leaves
    // the camera without a target; the played one must leave it at 1 and give the camera one
    // target.
    for (const bool isPlayed : {false, true}) {
        SaveMgr::Instance().SaveBool(SaveKey::Played, isPlayed);
        Restart(0);
        AwaitLevel(player);
        CHECK(opening.plays == 1);
        CHECK(CameraRig::Current()->TargetCount() == int(isPlayed));
    }
}

TEST_CASE("a try-out room needs no checkpoint, and may begin with its scene") {
    Player player("levels/bare");
    CHECK(player.Place().y == doctest::Approx(0).epsilon(0.05));
    player.Wait(1);
    CHECK(player.Find<Opening>("Scene").plays == 1);
    CHECK(!GameCameraManager::Instance().Rig()->Enabled());
    player.WalkTo(6);
    player.MayDie();
    player.Robot().Die(DieType::Press);
    player.AwaitRevival();
    // He had walked on to 6, so being back at 3 means that the revival found a place although the
    // room has no checkpoint.
    CHECK(player.Place().x == doctest::Approx(3));
}

TEST_CASE("a try-out room is played with both jumps, and gives way when the level is started anew") {
    const SmallJourney rooms;
    Player player("levels/areas", 30);
    // A Ref turns false once its object is destroyed, which is how the end of the test sees that
    // the try-out room is gone.
    const Ref<SceneObject> floor = player.Find("Floor");
    // Indexed by the jump kinds themselves, so kOnce and kTwice have to be 0 and 1.
    float heights[2] = {};
    for (const journey::Jumps jumps : {journey::kOnce, journey::kTwice}) {
        player.AfterFrame = [&](double) { heights[jumps] = std::max(heights[jumps], player.Place().y); };
        player.Jump(jumps);
    }
    // The callback refers to a loop variable that no longer exists, so it must be removed before
    // the next frame runs.
    player.AfterFrame = nullptr;
    CHECK(heights[journey::kTwice] > 1.8f * heights[journey::kOnce]);
    Restart(0);
    AwaitLevel(player);
    CHECK(!floor);
    player.Reach(100102);
}

TEST_CASE("a restart in a try-out room begins it anew, at its last checkpoint") {
    Player player("tryout/restored");
    const Ref<SceneObject> old = player.Find("Conveyor");
    player.WalkTo(-3);
    Level().Restart();
    player.AwaitLevel();
    CHECK(!old);
    CHECK(player.Place().x == doctest::Approx(player.XOf("100303")));
    // The second walk shows that the new robot obeys the player, not only that he stands in the
    // right place.
    player.WalkTo(-3);
}

TEST_CASE("a restart in a try-out room leaves nothing of its first life behind") {
    Player player("levels/again");
    const auto objects = [] { return SceneObject::FindAll<Transform>(true).size(); };
    const size_t before = objects();
    Level().Restart();
    player.AwaitLevel();
    CHECK(objects() == before);
}

TEST_CASE("a level without any room that loads leads back to the title") {
    // Declared before the world, so the ruined content is in force while the world is built and
    // until it has been destroyed.
    const ResourceFile::Overlay nothing("tests/content/journey/ruined");
    TestWorld world("Menu");
    // Both errors are part of the outcome. They must be announced before the level is entered,
    // which is what raises them.
    world.ExpectError("Missing_b");
    world.ExpectError("cannot start in room 10010");
    world.RunUntil([] { return bool(UIManager::Instance().GetUI("EnterUI")); });
    Level().EnterLevel(true);
    // The interface alone would not do, as it was there before the level was entered. The menu
    // scene has to be loaded as well.
    world.RunUntil([] { return Level().MenuSceneLoaded && UIManager::Instance().GetUI("EnterUI"); });
    world.RunUntil([] { return !GlobalData().ShowingMask; });
}

TEST_CASE("a level is left cleanly in the middle of a death and of a room's coming, also when asked twice") {
    const SmallJourney rooms;
    Player player(100101);
    // Stops as soon as loading begins, so that the death and the quitting fall into the time when
    // the room is only partly there.
    player.Walk(journey::kRight, {"the next room is on its way", [] { return Level().IsLoading(); }});
    player.MayDie();
    player.Robot().Die(DieType::Press);
    player.Wait(0.2f);
    Level().QuitLevel(true);
    // The second quit and the entry arrive while the first quit is still going on. Neither may
    // change its outcome: the title appears, and no player or body is left.
    Level().QuitLevel(false);
    Level().EnterLevel(false);
    player.AwaitTitle();
    CHECK(!Level().Player);
    CHECK(SeamlessMapManager::Instance().IsReleaseOver());
    CHECK(SceneObject::FindAll<RigidBody>(true).empty());
}

TEST_CASE("when no checkpoint behind him is loaded any more, he comes back at the next one") {
    const SmallJourney rooms;
    Player player(100102);
    const Ref<CheckPoint> next = Level().GetCheckPoint(100201);
    player.MayDie();
    player.Robot().Die(DieType::Press);
    // 10010 is the room of the checkpoint he started from. With it gone while he is dying, only
    // 100201 ahead of him remains to come back to.
    SeamlessMapManager::Instance().UnloadMap(MapData(10010));
    player.AwaitRevival();
    CHECK(player.Place().x == doctest::Approx(next->GetTransform().Position().x));
    CHECK(player.IsOnGround());
}

TEST_CASE("crossing a border 50 times leaves nothing behind") {
    const SmallJourney rooms;
    Player player(100101, 25);
    std::string first;
    // Each round crosses the border twice, so 25 rounds make the 50 crossings.
    for (int crossings = 0; crossings < 50; crossings += 2) {
        player.Reach(100201);
        player.WalkTo(13);
        player.Expect(!IsRoomIn(10010) && Level().CurrentCheckPoint == Level().GetCheckPoint(100202),
                      "he went on");
        player.Walk(journey::kLeft, journey::Until(-1));
        player.WalkTo({"100101", 1});
        // The room he left is not dropped at once. Counting earlier would include whatever of it
        // is still there.
        player.Wait(3);
        player.Expect(!IsRoomIn(10020), "the second room is gone");
        // The measure is taken after one full round and not at the start, so things that are made
        // once and then kept don't count as left behind.
        if (first.empty()) first = Inventory();
        REQUIRE(Inventory() == first);
    }
}

TEST_CASE("entering and quitting a level 20 times leaves nothing behind") {
    Player player(100201, 10);
    std::string atTitle, inLevel;
    for (int i = 0; i < 20; ++i) {
        Level().QuitLevel(true);
        player.AwaitTitle();
        if (atTitle.empty()) atTitle = Inventory();
        REQUIRE(Inventory() == atTitle);
        UIManager::Instance().ShowMask(true);
        // Rounds 0, 5, 10 and 15 enter twice without quitting in between, which makes 24 entries
        // in 20 rounds.
        for (int entries = 0; entries < (i % 5 ? 1 : 2); ++entries) { // now and then from inside the level
            Level().EnterLevel(false);
            AwaitLevel(player);
            if (inLevel.empty()) inLevel = Inventory();
            REQUIRE(Inventory() == inLevel);
        }
    }
}

TEST_CASE("quitting in the middle of whatever takes time leaves nothing behind, and he starts whole") {
    Player player(100201, 20);
    player.MayDie();
    // Goes to the title and back, and returns what was alive at the title. The steering is
    // released first, because a direction still held would move him in the new level.
    const auto quitAndEnter = [&] {
        Level().QuitLevel(true);
        player.AwaitTitle();
        player.Steer(0);
        player.Wait(4); // sounds ring out
        const std::string atTitle = Inventory();
        Level().EnterLevel(false);
        AwaitLevel(player);
        CHECK(player.Robot().Locks() == Locked::Null);
        // The camera's filter is no object that the inventory counts, so it is added by hand. A
        // death's filter that stayed on would otherwise go unnoticed.
        return atTitle + ", filter " + std::to_string(int(GameCameraManager::Instance().curType));
    };
    // The measure is a round trip without any death. It runs through the same steps as the later
    // ones, so the texts can be compared directly.
    const std::string calm = quitAndEnter();
    using enum DieType;
    // Four kinds of death and four delays give 16 rounds, from quitting right at the death to
    // three seconds after it. Those at 0.4 seconds quit out of a pause as well.
    for (const DieType kind : {Press, Punctured, Drowning, Burning})
        for (const float delay : {0.0f, 0.4f, 1.3f, 3.0f}) {
            CAPTURE(int(kind));
            CAPTURE(delay);
            player.Steer(1);
            player.Wait(0.2f);
            player.Robot().Die(kind);
            player.Wait(delay);
            if (delay == 0.4f) GameSystemManager::Instance().PauseGame(true, true, true);
            CHECK(quitAndEnter() == calm);
        }
    player.Steer(1);
    player.Wait(0.5f);
    CHECK(quitAndEnter() == calm);
}

TEST_CASE("the robot has the arms that belong to his checkpoint") {
    struct Case {
        int id;
        bool unlocked, magnetic, exchange;
    };
    const Case cases[] = {
        {100700, true, false, false}, {100701, true, true, false}, {200501, true, true, false},
        {200502, false, true, false}, {200502, true, true, true},  {200601, false, true, true},
        {200500, true, true, true},   {700100, false, true, true}, {700101, true, false, false}};
    Player player("levels/death");
    for (const Case& one : cases) {
        CAPTURE(one.id);
        SaveMgr::Instance().SaveBool(SaveKey::UnlockedExchangeSkill, one.unlocked);
        // The checkpoint he stands on is given another id and asked to set the arms anew, which
        // spares a journey through all those chapters.
        Level().CurrentCheckPoint->Id = one.id;
        Level().CurrentCheckPoint->UpdataPlayerSkill();
        CHECK(player.Robot().IsZephCom(SkillType::Magnetic) == one.magnetic);
        CHECK(player.Robot().IsZephCom(SkillType::Exchange) == one.exchange);
        // Checkpoints up to 200500 take the unlocking back in the save, even if it was set: 200500
        // ends with false, 200501 keeps true.
        CHECK(SaveMgr::Instance().GetData(SaveKey::UnlockedExchangeSkill, true,
                                          DataDefine::SavePath_InGame) == (one.unlocked && one.id > 200500));
    }
}

TEST_CASE("who starts elsewhere touches nothing that lies at a room's origin, but what he starts at") {
    Player player("busy_origin"); // it has water, a shaft, a sensor and a second checkpoint there
    CHECK(player.XOf("Start") == doctest::Approx(12));
    CHECK(std::abs(player.Place().x - 12) < 0.1f);
    CHECK_FALSE(player.Find("/Sensed/On").ActiveSelf());
    // What he starts at must still answer: the key lights the lamp at 12, although everything at
    // the origin stayed untouched.
    player.Tap(Key::E);
    player.Wait(0.5f);
    CHECK(player.Find("/Lamp/On").ActiveSelf());
}

TEST_CASE("areas mark the save as played and blend into another chapter") {
    Player player("levels/areas");
    const auto& same = player.Find<CrossChapterTrigger>("SameChapter");
    const auto& next = player.Find<CrossChapterTrigger>("NextChapter");
    CHECK(!SaveMgr::Instance().Played());
    player.WalkTo("NextChapter");
    CHECK(SaveMgr::Instance().Played());
    // Being true here is not enough to prove a blend, as the same query is true for an area he
    // never entered. The change to false two seconds later shows that it ran and ended.
    CHECK((next.IsFilterLerping() && next.IsLightLerping()));
    player.Wait(2);
    CHECK((!next.IsFilterLerping() && !next.IsLightLerping()));
    CHECK(same.IsFilterLerping()); // it never began
}

} // namespace game
