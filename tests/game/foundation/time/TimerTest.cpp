#include "game/foundation/time/Timer.h"

#include <doctest/doctest.h>

#include "engine/base/Error.h"
#include "engine/loop/TestWorld.h"
#include "engine/message/Messages.h"
#include "engine/run/Clock.h"
#include "game/foundation/time/DelayedCalls.h"

using namespace game;

namespace {

constexpr float kFrame = 0.0625f; // s; a power of two, so that sums are exact

std::string heard;
std::string Taken() { return std::exchange(heard, ""); }
Timer::Call Say(std::string text) {
    return [text] { heard += text; };
}

struct World : TestWorld {
    World() {
        heard.clear();
        SetFrameTime(kFrame);
    }
    std::string After(int frames) { // what is heard in each frame
        std::string all;
        for (int i = 0; i < frames; ++i, all += Taken() + '|') Step();
        return all;
    }
};

} // namespace

TEST_CASE("timed entries are called when they are due") {
    World world;
    Timer& timer = Timer::Instance();
    struct Case {
        float duration;
        int loop;
        const char* heard;
    } const cases[] = {
        {4 * kFrame, 1, "|||a|||||||"},
        {2 * kFrame, 3, "|a||a||a|||||"},
        {2 * kFrame, 0, "|a|||||||||"},
        {3 * kFrame, -1, "||a|||a|||a||"},
        {0, 1, "a||||||||||"},
        {0, -1, "a|a|a|a|a|a|a|a|a|a|"},
        {1.5f * kFrame, -1, "|a|a||a|a||a|a||"}, // what a frame passed over is carried on
        {0.5f * kFrame, 3, "a|a|a||||||||"},     // one call a frame at most
    };
    for (const Case& c : cases) {
        CAPTURE(&c - cases);
        const Timer::ProcHandle proc = timer.Add(c.duration, c.loop, Say("a"));
        CHECK(world.After(10) == c.heard);
        timer.Remove(proc);
    }
    timer.Add(kFrame, {Say("a"), Say("b"), Say("c")});
    CHECK(world.After(4) == "a|b|c||");
}

TEST_CASE("entries of one frame are called from the newest to the oldest, and change the list for the next") {
    World world;
    Timer& timer = Timer::Instance();
    timer.Add(kFrame, Say("a"));
    timer.Add(kFrame, [&] {
        heard += "b";
        timer.Add(0, Say("new"));
    });
    timer.updata.Add(0, [&] {
        heard += "u";
        timer.Add(0, Say("now"));
        timer.updata.Remove(0);
    });
    timer.NextFrame([&] {
        heard += "1";
        timer.NextFrame(Say("3"));
    });
    timer.NextFrame(Say("2"));
    CHECK(world.After(3) == "unowba21|new3||");

    const Timer::ProcHandle proc = timer.Add(kFrame, Say("a"));
    timer.Reset(proc, 2 * kFrame, 2); // still one entry
    CHECK(world.After(5) == "|a||a||");
    timer.Reset(proc, kFrame, 1);
    CHECK(world.After(2) == "a||");
    timer.Reset(proc, kFrame, 1);
    timer.Remove(proc);
    timer.Reset(proc, kFrame, 1); // additions come before removals
    timer.Remove(nullptr);
    CHECK(world.After(2) == "||");
}

TEST_CASE("entries end with their owner or when they fail, and a pause holds them") {
    World world;
    Timer& timer = Timer::Instance();
    SceneObject& owner = SceneObject::Create("Owner");
    Timer::Adds(owner, kFrame, -1, Say("a"), true);
    Timer::Adds(kFrame, {owner, [] { heard += "b"; }}, true); // one call, bound to the object
    timer.Add(kFrame, -1, Say("c"));
    timer.Add(kFrame, -1, [] { throw Error("it fails"); });
    DestroyNow(owner);
    world.ExpectError("it fails");
    CHECK(world.After(2) == "c|c|");

    timer.Add(kFrame, -1, Say("real"), false);
    Timer::SetTimeScale(0);
    CHECK(world.After(2) == "real|real|");
    timer.SetEnabled(false);
    CHECK(world.After(2) == "||");
    timer.SetEnabled(true);
    Timer::SetTimeScale(1);
    CHECK(world.After(1) == "realc|");
}

TEST_CASE("clocks count down, and the same id names the same clock") {
    World world;
    Timer& timer = Timer::Instance();
    const Timer::ClockHandle clock = timer.AddClock(2 * kFrame, 0);
    const Timer::ClockHandle other = Timer::AddClocks(5 * kFrame, 0);
    CHECK(clock->sole == 10000);
    CHECK(other->sole == 10001);
    world.Step();
    CHECK(!clock->isok);
    world.Step();
    CHECK(clock->isok);
    world.Step();
    CHECK(clock->isok);
    CHECK(clock->cd == 2 * kFrame);
    CHECK(timer.AddClock(kFrame, 10000) == clock);
    CHECK(!clock->isok);
    clock->Destroy();
    world.Step(2);
    CHECK(!clock->isok);
    CHECK(other->isok);
    clock->finish = [&] { clock->Reset(); };
    clock->Reset();
    world.Step();
    CHECK(!clock->isok); // started again
    world.Step();
    CHECK(clock->cd == 0);
}

TEST_CASE("entering a level empties the scheduler, also from inside one of its calls") {
    World world;
    Timer& timer = Timer::Instance();
    SceneObject& object = SceneObject::Create("Object");
    const Timer::ClockHandle clock = timer.AddClock(2 * kFrame, 0);
    timer.updata.Add(Say("u"));
    timer.lateUpdate.Add(Say("l"));
    timer.updataobj.Add(object, [](Referable&) { heard += "o"; });
    timer.Add(0, -1, Say("a"));
    timer.Add(0, -1, [] { Messages::Send("MSG_ENT_ERLEVEL"); });
    timer.Add(0, -1, Say("b"));
    timer.NextFrame(Say("n"));
    CHECK(world.After(3) == "uob|o|o|");
    CHECK(clock->isok);
    CHECK(timer.updata.Add(Say("u")) == 0);
}

TEST_CASE("an interpolation reports up to 1 and then its end") {
    World world;
    std::vector<float> reports;
    const auto report = [&](float progress) { reports.push_back(progress); };
    Timer::DoLerp(4 * kFrame, report, Say("end"));
    CHECK(world.After(5) == "|||end||");
    CHECK(reports == std::vector<float>{0.25f, 0.5f, 0.75f, 1});
    reports.clear();
    Timer::DoLerp(0, report, Say("end"));
    CHECK(world.After(2) == "end||");
    CHECK(reports.size() == 1);
    Timer::Instance().lateUpdate.Remove(Timer::DoLerp(kFrame, {}, Say("end")));
    CHECK(world.After(2) == "||");
}

TEST_CASE("physics steps have their own entries") {
    World world;
    world.SetFrameTime(0.02);
    Timer& timer = Timer::Instance();
    timer.Fupdata.Add(Say("f"));
    timer.Remove(timer.AddFixed(0.03f, 1, Say("a"))); // the frame's list does not have it
    const Timer::ProcHandle proc = timer.AddFixed(0.02f, -1, Say("b"));
    CHECK(world.After(2) == "fb|fba|");
    CHECK(world.After(2) == "fb|fb|");
    timer.RemoveFixed(proc);
    Timer::SetTimeScale(0);
    CHECK(world.After(1) == "|");
}

TEST_CASE("delayed calls come once, with what they were given") {
    World world;
    SceneObject& object = SceneObject::Create("Object");
    const auto name = [](SceneObject& o) { heard += o.Name(); };
    Util::UtilSys::toDelay(Ref(object), kFrame, name);
    Util::UtilSys::toDelay(
        Ref(object), kFrame, [](int a, std::string b) { heard += std::to_string(a) + b; }, 1, "x");
    Util::UtilSys::toDelay(nullptr, 0, Say("a"));
    Util::UtilSys::toInvoke(Say("b"), 2 * kFrame);
    Timer::Instance().Remove(Util::UtilSys::toInvoke(Say("c"), 2 * kFrame));
    CHECK(Util::UtilSys::toDelay(Ref<SceneObject>(), 0, name) == nullptr);
    Util::UtilSys::toDelay(
        nullptr, 3 * kFrame, [] { return 'r'; }, [](char made) { heard += made; });
    CHECK(world.After(3) == "a1xObject|b|r|");
}

TEST_CASE("the first question in a frame finds it new") {
    World world;
    for (int i = 0; i < 2; ++i, world.Step()) {
        CHECK(!Timer::IsNewFrame());
        CHECK(Timer::IsNewFrame());
    }
}
