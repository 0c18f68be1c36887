// The whole game, and what holds at each of its checkpoints.

#include <fmt/format.h>

#include <cstdlib>
#include <random>
#include <sstream>

#include "engine/run/Clock.h"
#include "engine/sound/Player.h"
#include "game/frame/GameSystemManager.h"
#include "game/frame/GlobalData.h"
#include "game/frame/audio/AudioTool.h"
#include "game/frame/tables/CSVReader.h"
#include "game/frame/tables/DataTables.h"
#include "game/levels/flow/LevelManager.h"
#include "game/ui/windows/UIManager.h"
#include "tests/journey/PlayerWithArms.h"
#include "tests/journey/Walkthrough.h"

using namespace journey;

// The journey's loop ends after 700401. 700501 is a higher number but no leg of that loop: one
// test waits for it to load once the credits are over.
constexpr int kLastLeg = 700401, kHumansScene = 700501;
constexpr float kCreditsTime = 240; // s at most

// Who walks there hears the same kind of place as who starts there.
static void ExpectAmbience(Player& player) {
    // The ids are compared by their hundreds: 1203 and 1207 both give 12 and pass, while 1203 and
    // 1301 do not.
    const int heard = int(game::Util::AudioTool::Instance().Ambient());
    const int wanted = game::CSV::DRCheckPoint::getline(player.CheckPoint())->Ambient;
    player.Expect(heard / 100 == wanted / 100,
                  fmt::format("he hears the ambience {}, not {}", wanted, heard));
}

// Up to the credits. Tells when and where he has come to each checkpoint.
static std::string PlayFromTheLogo(Player& player) {
    player.WatchOpening();
    std::string trace;
    // This counts on ascending numbers, so that the break leaves out what comes after the last
    // leg. A walkthrough has to end at the next checkpoint in the table, or the check at the top
    // of the next turn fails.
    for (const auto& [checkPoint, walkthrough] : AllWalkthroughs()) {
        if (checkPoint > kLastLeg) break;
        player.Expect(player.CheckPoint() == checkPoint, "he has come to " + std::to_string(checkPoint));
        ExpectAmbience(player);
        // The frame and the place go in unrounded, so a small difference between two runs shows up
        // in the text and tells at which checkpoint they parted.
        trace += fmt::format("{}: frame {}, ({}, {})\n", checkPoint, player.Frame(), player.Place().x,
                             player.Place().y);
        walkthrough(player);
    }
    return trace;
}

static std::string PlayToTheTitle() {
    Player player(kNewGame);
    const std::string trace = PlayFromTheLogo(player);
    player.AwaitTitle(kCreditsTime);
    // The last frame number covers the credits as well, for which the trace has no line.
    return trace + std::to_string(player.Frame());
}

TEST_CASE("journey: from the logo to the credits and back to the title") { PlayToTheTitle(); }

TEST_CASE("whole game: two runs of the same input are the same to the frame") {
    // The first Player is gone before the second is made, so whatever outlives a game and changes
    // the next one shows as a difference here.
    const std::string first = PlayToTheTitle();
    CHECK(PlayToTheTitle() == first);
}

TEST_CASE("whole game: with all five machines on, the human's scene follows the credits") {
    Player player(kNewGame);
    // This has to be said before the way begins, since walkthroughs ask IsThorough as they come to
    // a machine. The one for 400303 makes its detour only then.
    player.BeThorough();
    PlayFromTheLogo(player);
    player.Wait({"her scene loads", [&] { return player.CheckPoint() == kHumansScene; }}, kCreditsTime);
    player.AwaitLevel();
    AllWalkthroughs().at(kHumansScene)(player);
    player.Wait(10);
    player.Tap(Key::Space);
    player.AwaitTitle();
}

// CHECKPOINTS="2001 300302" in the environment tries only those that begin so.
static std::vector<int> CheckPointsOf(int chapter) {
    // This world lasts while the table is read and is gone before the first Player is made.
    const TestWorld world;
    const game::CSVReader& table = game::CSV::DRCheckPoint::Instance();
    const char* only = std::getenv("CHECKPOINTS");
    // With "2001 300302", 200101 is wanted for its first four digits and 200201 is not. Without
    // the variable everything is wanted; if it is set but has no words, nothing is.
    const auto isWanted = [&](int id) {
        std::istringstream words(only ? only : "");
        for (std::string word; words >> word;)
            if (std::to_string(id).starts_with(word)) return true;
        return !only;
    };
    std::vector<int> ids;
    for (int row = 0; row < table.num(); ++row)
        if (const int id = table.getInt(row, "CheckPointId"); id / 100000 == chapter && isWanted(id))
            ids.push_back(id);
    return ids;
}

// One checkpoint that fails does not hide the others.
static void AtEachCheckPoint(int chapter, void (*play)(Player&)) {
    for (const int checkPoint : CheckPointsOf(chapter)) {
        // A failure is reported with the number of the checkpoint it belongs to.
        CAPTURE(checkPoint);
        Player player(checkPoint, 30);
        CHECK_NOTHROW(play(player));
    }
}

static void GoOn(Player& player) {
    // The walkthrough is chosen by where he stands now, not by where he was started, so calling
    // this again and again plays on through the game.
    const auto walkthrough = AllWalkthroughs().find(player.CheckPoint());
    player.Expect(walkthrough != AllWalkthroughs().end(), "his checkpoint has a walkthrough");
    walkthrough->second(player);
}

static void DieAndGoOn(Player& player) {
    const int checkPoint = player.CheckPoint();
    if (checkPoint == kHumansScene) return; // she cannot
    // The death is intended, so it is allowed just until he is revived. The walkthrough that
    // follows has to do without one.
    player.MayDie();
    player.Robot().Die(game::DieType::Press);
    player.AwaitRevival();
    player.MayDie(false);
    player.Wait(1);
    // Place and music are checked before GoOn, which moves him on to the next checkpoint.
    player.Expect(player.CheckPoint() == checkPoint, "he is back where he was");
    player.Expect(sound::Player::Current().IsPlaying("Play_music"), "the music is back");
    GoOn(player);
}

static void QuitAndGoOn(Player& player) {
    if (player.CheckPoint() == kHumansScene) return; // it is never saved
    // The way back in is the one a player takes: out of the level, past the title, into the level
    // again and through its opening, and then the walkthrough from where the save has put him.
    game::LevelManager::Instance().QuitLevel(true);
    player.PassTitle();
    player.AwaitLevel();
    player.WatchOpening();
    GoOn(player);
}

// With what the game has saved by itself, and not with the saves that a start at a checkpoint makes up.
TEST_CASE("whole game: who quits at every checkpoint can go on from there") {
    Player player(kNewGame, 30);
    player.WatchOpening();
    for (int furthest = 0; !player.IsAtTheEnd();) {
        const int checkPoint = player.CheckPoint();
        // exchange hands back the old furthest while storing the new one. At 100101 with furthest
        // 0 he quits, and furthest becomes 100101. Should he come to 100101 again, it is no longer
        // greater and he just plays on, so the loop doesn't quit twice at one place.
        checkPoint > std::exchange(furthest, std::max(furthest, checkPoint)) ? QuitAndGoOn(player)
                                                                             : GoOn(player);
    }
}

constexpr int kTurnTime = 12, kReturnTime = 150; // s

// A death on the way is no trap. He may have bad luck, but not each time.
static void RestAndTurnBack(Player& player) {
    player.Wait(10);
    const float start = player.Place().x;
    // A checkpoint with a way back of its own is walked by that. The others are left to
    // blundering.
    if (const auto way = WaysBack().find(player.CheckPoint()); way != WaysBack().end()) {
        way->second(player);
        return player.Walk(kRight, {"he is back", [&] { return player.Place().x > start - 1; }});
    }
    player.MayDie();
    const auto isDead = [&] { return player.Robot().IsDie(); };
    for (int seed = 0; seed < 4; ++seed) {
        // Both limits are frame numbers, at 30 frames a second: 360 frames to go left, then up to
        // 4500 more to come back.
        const int turn = player.Frame() + kTurnTime * 30, late = turn + kReturnTime * 30;
        // A death ends the way back too, hence isDead in here. Within 1 of the start counts as
        // back.
        const auto isBack = [&] { return isDead() || player.Place().x > start - 1; };
        Blunder(player, kLeft, seed, [&] { return isDead() || player.Frame() > turn; });
        Blunder(player, kRight, seed, [&] { return isBack() || player.Frame() > late; });
        // This holds for a dead man as well, so just a try that has run out of time goes on to the
        // next seed.
        if (isBack()) return;
        // Dying takes him back to the checkpoint, so that the next seed doesn't begin in the place
        // where this one got stuck.
        player.Robot().Die(game::DieType::Press);
        player.AwaitRevival();
    }
    player.Fail("he does not come back from there");
}

static void ExpectInControl(Player& player) {
    // Moving 0.3 to either side within 5 seconds is enough, since a slope or a push may take him
    // the other way at first.
    const float x = player.Place().x;
    const auto hasMoved = [&] { return std::abs(player.Place().x - x) > 0.3f; };
    player.Expect(Clock::TimeScale() == 1, "time runs as usual");
    player.Steer(kRight);
    player.Do("walk a step", hasMoved, 5);
}

// SOAK=300 in the environment makes it that many seconds a checkpoint, and SEED=2 other ones.
static void PressAnything(Player& player) {
    // Keys that stand here more than once are drawn more often: D in 3 of 13 draws, Space and E in
    // 2, the others in 1.
    constexpr Key kKeys[] = {Key::D,     Key::D, Key::D, Key::A, Key::W, Key::S, Key::Space,
                             Key::Space, Key::E, Key::E, Key::F, Key::J, Key::K};
    constexpr float kDeepest = 150; // below the checkpoint
    // A value that isn't a number is read as 0, and with SOAK at 0 the loop below is skipped and
    // just the restart is tried.
    const auto setting = [](const char* name, int usual) {
        return std::getenv(name) ? std::atoi(std::getenv(name)) : usual;
    };
    const auto isPaused = [] { return game::GameSystemManager::Instance().IsPause; };
    const int checkPoint = player.CheckPoint();
    // The same checkpoint and SEED give the same keys again, so a failure can be repeated. The
    // checkpoint's number is a factor so that the checkpoints differ from each other.
    std::mt19937 dice(unsigned(checkPoint * setting("SEED", 1)));
    float floor = player.Place().y;
    player.MayDie();
    const int seconds = setting("SOAK", 10); // of the game's time, which aiming slows and windows stop
    const double end = Clock::GameTime() + seconds;
    for (int moves = 0; Clock::GameTime() < end; ++moves) {
        // A wait is 0 to 12 thirtieths of a second, 0.2 s on average, so 10 s take some 50 moves
        // at the usual speed. The 1000 allowed leave room for slowed time, and end the loop if
        // time stands still.
        player.Expect(moves < 100 * seconds, "time goes on");
        const Key key = kKeys[dice() % std::size(kKeys)];
        const unsigned held = key == Key::J || key == Key::K ? 1 : 3; // fifths of the time
        // A key stays as it is until it is drawn again, so several can be down at once.
        dice() % 5 < held ? player.Hold(key) : player.Release(key);
        player.Wait(float(dice() % 13) / 30);
        // At the end of the game there is no level to restart, so the rest is left out.
        if (game::Util::GlobalData().IsEndGame || player.IsAtTheEnd()) return;
        // The depth is measured from where he last stood, so a long way down in steps is fine, and
        // a single fall of 150 is not.
        if (player.IsOnGround()) floor = player.Place().y;
        player.Expect(player.Place().y > floor - kDeepest, "he is in the world");
        // One move in 40 goes on to the menu.
        if (dice() % 40 != 0) continue;
        for (const Key each : kKeys) player.Release(each); // in the menu they would choose something
        // Two taps open the menu and close it. Up to four more follow while the game is still
        // paused, as other windows may lie on top.
        for (int press = 0; press < 2 || (isPaused() && press < 6); ++press) {
            player.Tap(Key::Escape);
            player.Wait(0.6f);
        }
    }
    for (const Key key : kKeys) player.Release(key);
    // The last taps may have left the game paused, and the restart needs time to run.
    if (isPaused()) game::GameSystemManager::Instance().PauseGame(false, true, true);
    // The restart hangs on a mask of its own, whose callback enters the level, so one that is
    // still shown has to go first.
    player.Wait({"no mask is shown", [] { return !game::Util::GlobalData().ShowingMask; }});
    game::UIManager::Instance().ShowMask(
        true, [] { game::LevelManager::Instance().EnterLevel(false); }, true);
    player.Wait(1);
    player.AwaitLevel();
    ExpectInControl(player);
}

// One chapter after the other, as a start in each of them shows sooner what is wrong.
static void PlayChapter(int chapter, Device device) {
    // For chapter 4 this looks from 400000 on and finds 400101. The chapter needs at least one
    // walkthrough. The loop below ends as soon as he has come to a checkpoint of another chapter.
    const auto first = AllWalkthroughs().lower_bound(chapter * 100000);
    Player player(first->first, 30, device);
    player.WatchOpening();
    while (player.CheckPoint() / 100000 == chapter && !player.IsAtTheEnd()) GoOn(player);
}

// The device's name serves twice, as text in the title and as the enumerator: WAY_TO_PLAY(4, Pad)
// is "ways to play chapter 4: Pad". Being a test of its own, it can be run alone.
#define WAY_TO_PLAY(chapter, device) \
    TEST_CASE("ways to play chapter " #chapter ": " #device) { PlayChapter(chapter, Device::device); }
// A new chapter needs a line here for each of the four devices, and one under CHAPTER below.
WAY_TO_PLAY(1, KeysBesidePad)
WAY_TO_PLAY(2, KeysBesidePad)
WAY_TO_PLAY(3, KeysBesidePad)
WAY_TO_PLAY(4, KeysBesidePad)
WAY_TO_PLAY(5, KeysBesidePad)
WAY_TO_PLAY(6, KeysBesidePad)
WAY_TO_PLAY(7, KeysBesidePad)
WAY_TO_PLAY(1, Pad)
WAY_TO_PLAY(2, Pad)
WAY_TO_PLAY(3, Pad)
WAY_TO_PLAY(4, Pad)
WAY_TO_PLAY(5, Pad)
WAY_TO_PLAY(6, Pad)
WAY_TO_PLAY(7, Pad)
WAY_TO_PLAY(1, Thumb)
WAY_TO_PLAY(2, Thumb)
WAY_TO_PLAY(3, Thumb)
WAY_TO_PLAY(4, Thumb)
WAY_TO_PLAY(5, Thumb)
WAY_TO_PLAY(6, Thumb)
WAY_TO_PLAY(7, Thumb)
WAY_TO_PLAY(1, Arrows)
WAY_TO_PLAY(2, Arrows)
WAY_TO_PLAY(3, Arrows)
WAY_TO_PLAY(4, Arrows)
WAY_TO_PLAY(5, Arrows)
WAY_TO_PLAY(6, Arrows)
WAY_TO_PLAY(7, Arrows)

#define CHAPTER(number)                                                                            \
    TEST_CASE("checkpoints of chapter " #number ": after a death the room can be finished") {      \
        AtEachCheckPoint(number, DieAndGoOn);                                                      \
    }                                                                                              \
    TEST_CASE("checkpoints of chapter " #number ": after a quit the game goes on") {               \
        AtEachCheckPoint(number, QuitAndGoOn);                                                     \
    }                                                                                              \
    TEST_CASE("checkpoints of chapter " #number ": who starts there can rest and turn back") {     \
        AtEachCheckPoint(number, RestAndTurnBack);                                                 \
    }                                                                                              \
    TEST_CASE("checkpoints of chapter " #number ": after any keys a restart gives control back") { \
        AtEachCheckPoint(number, PressAnything);                                                   \
    }
CHAPTER(1)
CHAPTER(2)
CHAPTER(3)
CHAPTER(4)
CHAPTER(5)
CHAPTER(6)
CHAPTER(7)
