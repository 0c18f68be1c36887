/*
 * Runs the game from a GameStart to its end. Run claims the saves, opens the screen, loads the
 * first scene and starts the recorded input; then PlayInWindow goes by real time until the player
 * quits, or RunFrames goes by fixed steps and writes pictures. RunGame stands around it:
 * exceptions become log entries, everything is closed whether or not the start succeeded, and the
 * result comes from both.
 */
#include "game/Game.h"

#include <atomic>
#include <chrono>
#include <csignal>
#include <filesystem>
#include <fstream>
#include <thread>

#include "engine/base/Application.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/input/SystemDevices.h"
#include "engine/loop/Frame.h"
#include "engine/picture/MessageBox.h"
#include "engine/picture/Screen.h"
#include "engine/picture/images/Image.h"
#include "engine/picture/text/Font.h"
#include "engine/resource/Resources.h"
#include "engine/resource/SceneLoader.h"
#include "engine/run/Clock.h"
#include "engine/sound/Sound.h"
#include "engine/store/Preferences.h"
#include "engine/store/SaveClaim.h"
#include "engine/store/Saves.h"
#include "game/frame/settings/GraphicSettings.h"
#include "game/frame/start/StartUpError.h"
#include "game/levels/flow/StartAt.h"

using namespace engine;

static constexpr int kUsualFrames = 300; // by then a checkpoint has loaded, too

// A player's game fills the screen until he chooses a window. Rooms to try and chosen sizes have one.
static constexpr const char* kFullScreen = "FullScreen";
// Decides whether the full screen preference is used at the start and written at the end. Naming
// the usual room on the command line counts as naming none.
static bool FollowsPlayer(const GameStart& start) {
    return start.width == 0 && start.room == GameStart().room;
}

static void OpenWindow(const GameStart& start) {
    Screen::Open(DrawingMode::Window);
    sound::Open();
    const int height = Application::Height();
    if (!FollowsPlayer(start))
        Application::KeepSize();
    else
        Application::SetSize(game::Util::ExtendTool::PictureWidth(height), height,
                             Preferences::Get(kFullScreen, true));
}

// The same command gives the same pictures, whatever the player has saved and however fast the machine is.
static void OpenWithoutWindow(const GameStart& start) {
    Application::KeepSize();
    if (start.saves.empty()) Saves::StayInMemory();
    // A fixed seed, so that chance repeats itself from run to run.
    Random::Seed(1);
    Resources::SetExactLoads(true);
    // With --frames alone nothing needs to be drawn.
    Screen::Open(start.picture.empty() ? DrawingMode::Off : DrawingMode::Stills);
}

static void PlayInWindow() {
    using Time = std::chrono::steady_clock;
    for (Time::time_point last = Time::now();;) {
        SystemDevices::Read();
        if (Application::IsQuitting()) return; // without another frame: the first ones take long
        const Time::time_point now = Time::now();
        Frame::Run(std::chrono::duration<double>(now - last).count());
        // After a wait the clock starts afresh, or the time away would arrive as one huge step.
        // Otherwise the time that the frame took counts for the next.
        last = SystemDevices::WaitWhileAway() ? Time::now() : now;
    }
}

static void CloseWindow(const GameStart& start) {
    if (FollowsPlayer(start)) Preferences::Set(kFullScreen, Application::FullScreen());
    sound::Pause(true);
    std::this_thread::sleep_for(std::chrono::milliseconds(60)); // or the sound would end with a click
}

static void WritePicture(const GameStart& start, int frame) {
    std::filesystem::path path = start.picture;
    // For shot.png and the frames 100 and 300 this gives shot-100.png and shot-300.png; a single
    // frame keeps the name as it is.
    if (start.frames.size() > 1)
        path.replace_filename(path.stem().string() + "-" + std::to_string(frame) + path.extension().string());
    std::ofstream file(path, std::ios::binary);
    // Flushed before the check, since a full disk may show only when the buffer is written.
    file << Screen::Picture().Png() << std::flush;
    if (!file) throw Error("the picture cannot be written to " + path.string());
}

static void RunFrames(const GameStart& start) {
    int frame = 0;
    // The count goes on from one wanted frame to the next: for 100 and 300 it runs 100 frames,
    // writes, and runs 200 more.
    for (const int wanted : start.frames.empty() ? std::set{kUsualFrames} : start.frames) {
        for (; frame < wanted; ++frame) Frame::Run(Clock::kStepTime);
        if (!start.picture.empty()) WritePicture(start, frame);
    }
}

static void Tell(const GameStart& start, const std::string& text) {
    Log::Error(text);
    // Without a window the log entry is enough: RunGame then returns false because of it.
    if (start.HasWindow()) ShowMessage(text);
}

// A game that was just closed may still be writing them, unseen.
static bool ClaimSavesSoon() {
    constexpr int kTries = 50;
    constexpr std::chrono::milliseconds kPause(100);
    // Fifty tries with 49 pauses between them: it gives up after about five seconds.
    for (int tries = 1; !engine::ClaimSaves(); ++tries) {
        if (tries == kTries) return false;
        std::this_thread::sleep_for(kPause);
    }
    return true;
}

// A start at a checkpoint leaves them alone.
static bool HasSavesForItself(const GameStart& start) {
    // Without a window they are used only when a folder was named. Where they are not used, no
    // claim is made, and such a run can go on beside an open game.
    const bool usesSaves = !start.checkPoint && (start.HasWindow() || !start.saves.empty());
    if (!usesSaves || ClaimSavesSoon()) return true;
    Tell(start, Application::Name() + " is running already. Two at once would undo each other's progress.");
    return false;
}

static bool Run(const GameStart& start) {
    if (!start.saves.empty()) Application::SetSaveFolder(start.saves);
    if (!HasSavesForItself(start)) return false;
    if (!Font::Default()->HasGlyph('x'))
        Tell(start, "No text can be shown: this machine has no font, such as DejaVu Sans.");
    if (start.width > 0) Application::SetSize(start.width, start.height, false);
    start.HasWindow() ? OpenWindow(start) : OpenWithoutWindow(start);
    SceneLoader::Load(start.checkPoint ? "Loading" : start.room);
    // Takes no game time, and RunFrames does not count it.
    Frame::Run(0); // the scene comes at its end
    // Still no scene after that frame: the load has failed.
    if (SceneLoader::Loaded().empty()) return false;
    if (start.checkPoint) game::StartAt(start.checkPoint);
    start.input.Play();
    start.HasWindow() ? PlayInWindow() : RunFrames(start);
    if (start.HasWindow()) CloseWindow(start);
    return !game::HasStartUpError();
}

bool RunGame(const GameStart& start) {
    Application::SetName("Zephrin");
    std::signal(SIGXFSZ, SIG_IGN); // a file that grows too large is one that cannot be written
    // Atomic, as an entry may be logged by another thread.
    std::atomic<bool> hadError = false;
    // Listens before Run, so that errors of the start count too.
    const uint64_t listening = Log::Subscribe([&](const LogEntry& entry) {
        if (entry.kind == LogKind::Error) hadError = true;
    });
    bool started = false;
    try {
        started = Run(start);
    } catch (const std::exception& error) {
        Log::Error(error.what());
    }
    EndRun();
    Screen::Close();
    // Only after closing, whose errors count as well, but before hadError goes, to which the
    // callback refers.
    Log::Unsubscribe(listening);
    return started && (start.HasWindow() || !hadError);
}
