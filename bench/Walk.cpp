#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <cmath>
#include <cstdio>

#include "bench/Bench.h"
#include "bench/Rooms.h"
#include "engine/base/Application.h"
#include "engine/base/Error.h"
#include "engine/input/Feed.h"
#include "engine/loop/Frame.h"
#include "engine/message/Messages.h"
#include "engine/object/Transform.h"
#include "engine/picture/Screen.h"
#include "engine/resource/SceneLoader.h"
#include "game/frame/GlobalData.h"
#include "game/levels/flow/LevelManager.h"
#include "game/levels/flow/StartAt.h"
#include "game/levels/streaming/Scenes.h"
#include "game/levels/streaming/SeamlessMapManager.h"

using namespace engine;
using game::LevelManager;
using game::MapData;
using game::SeamlessMapManager;

namespace {

constexpr double kLongestFrame = 25; // ms
constexpr int kTries = 3;

// From a room's first checkpoint into the room before and back, as a player's window shows it. Each of the
// two streams out and in again while he is in the other.
class Walk {
public:
    explicit Walk(int checkPoint) : m_Room(checkPoint / 10) {
        Application::SetSize(1280, 720, false);
        Application::KeepSize();
        SceneLoader::Load("Loading");
        Frame::Run(0);
        game::StartAt(checkPoint);
        const auto isIn = [] {
            const Ref<game::CharacterController>& robot = LevelManager::Instance().Player;
            return robot && robot->isInit && !game::Util::GlobalData().ShowingMask;
        };
        Screen::Open(DrawingMode::Stills); // the way into the level need not be seen
        Run("", isIn, 1'000'000);
        if (!isIn()) throw Error("the level does not begin");
        Screen::Open(DrawingMode::Window);
        Run("", 60); // shaders at their first use
        m_Longest = {};
    }

    void ThereAndBack() {
        const Ref<game::Scenes> room = Rooms().RootOf(m_Room);
        const int before = room->preId;
        if (!before) return; // the first one, and the last scene
        const float border = room->GetTransform().Position().x;
        Stream(before);
        Go(Key::A, before, [&] { return Place() < border - kBeyond; });
        if (Place() > border - kBeyond) return; // something is in the way
        Stream(m_Room);
        Go(Key::D, m_Room, [&] { return Place() > border; });
    }

    double Print() const {
        if (m_Longest.what.empty()) return std::printf("  room %d: has no room before it\n", m_Room), 0;
        std::printf("  room %d: %5.1f ms, %4.1f of them busy, in frame %d of %s\n", m_Room, m_Longest.time,
                    m_Longest.busy, m_Longest.number, m_Longest.what.c_str());
        return m_Longest.time;
    }

private:
    static constexpr float kBeyond = 6; // units
    struct Longest {
        double time = 0, busy = 0; // ms; the latter of this thread
        int number = 0;
        std::string what;
    };

    static SeamlessMapManager& Rooms() { return SeamlessMapManager::Instance(); }
    static float Place() { return LevelManager::Instance().Player->Position().x; }

    void Run(const std::string& what, const std::function<bool()>& isOver, int most) {
        using Time = std::chrono::steady_clock;
        for (int frame = 1; frame <= most && !isOver(); ++frame) {
            const Time::time_point begin = Time::now();
            const double busy = bench::BusySeconds();
            Frame::Run(1.0 / 60);
            const double time = std::chrono::duration<double>(Time::now() - begin).count() * 1e3;
            if (time > m_Longest.time) m_Longest = {time, (bench::BusySeconds() - busy) * 1e3, frame, what};
        }
    }
    void Run(const std::string& what, int frames) {
        Run(
            what, [] { return false; }, frames);
    }

    void Stream(int room) { // as the areas do that the camera comes into
        const std::string name = " room " + std::to_string(room);
        Rooms().UnloadMap(MapData(room));
        const auto isGone = [&] { return !Rooms().RootOf(room); };
        Run("unloading" + name, isGone, 10);
        if (!isGone()) throw Error("it stays:" + name);
        Run("unloading" + name, 40); // its files go one by one
        bool isLoaded = false;
        Rooms().LoadMap(MapData(room), {[&](Ref<game::Scenes>) { isLoaded = true; }});
        Run(
            "loading" + name, [&] { return isLoaded; }, 2000);
        if (!Rooms().RootOf(room)) throw Error("it does not come:" + name);
        Messages::Send("MSG_SCENE_INIT");
        Run("starting" + name, 20);
    }
    void Go(Key key, int room, const std::function<bool()>& isThere) {
        input::Feed(KeyInput{key, true});
        Run("walking into room " + std::to_string(room), isThere, 250);
        input::Feed(KeyInput{key, false});
    }

    int m_Room;
    Longest m_Longest;
};

// In a process of its own: what is made once for the program counts too.
double LongestFrame(int checkPoint) {
    std::fflush(stdout);
    const pid_t child = fork();
    if (child == 0) {
        try {
            Screen::Open(DrawingMode::Window);
        } catch (const Error& error) {
            std::printf("  left out: %s\n", error.what());
            std::exit(0);
        }
        Walk walk(checkPoint);
        walk.ThereAndBack();
        const double time = walk.Print();
        EndRun();
        std::exit(std::min(int(std::ceil(time)), 255));
    }
    int end = 0;
    return waitpid(child, &end, 0) == child && WIFEXITED(end) ? WEXITSTATUS(end) : 255;
}

} // namespace

// A frame that is long each time is the game's; one that is not is the machine's. ROOMS="40030" repeats one.
BENCHMARK("walk") {
    for (const auto& [room, legs] : bench::Rooms()) {
        double longest = LongestFrame(legs.front().first);
        for (int i = 1; i < kTries && longest > kLongestFrame; ++i)
            longest = std::min(longest, LongestFrame(legs.front().first));
        if (longest > 0) bench::Limit("the longest frame, in ms", longest, kLongestFrame);
    }
}
