/*
 * Drives the frame scheduler and writes down what is called in which frame. Callbacks append
 * letters to the shared text heard, and the world's After steps the frames and puts a bar behind
 * each, so one string shows both the order and the timing. On top of timed entries the tests cover
 * update lists, clocks, interpolations and physics steps, and what ends them: removal, failure, a
 * lost owner or the entering of a level.
 */
#include "game/foundation/time/Timer.h"

#include <doctest/doctest.h>

#include "engine/base/Error.h"
#include "engine/loop/TestWorld.h"
#include "engine/message/Messages.h"
#include "engine/run/Clock.h"
#include "tests/Heard.h"

using namespace game;

namespace {

constexpr float kTimerFrame = 0.0625f; // s; a power of two, so that sums are exact

// Clears heard at the start, because that text is shared and could still hold the letters of an
// earlier test.
struct TimerWorld : TestWorld {
    TimerWorld() {
        heard.clear();
        SetFrameTime(kTimerFrame);
    }
    std::string After(int frames) { // what is heard in each frame
        std::string all;
        for (int i = 0; i < frames; ++i, all += Taken() + '|') Step();
        return all;
    }
};

} // namespace

TEST_CASE("timed entries are called when they are due") {
    TimerWorld world;
    Timer& timer = Timer::Instance();
    // A letter stands before the bar of its frame, so three bars and then a mean the fourth frame.
    // Loop -1 repeats without end, and 0 calls once just like 1. With 1.5 frames the due times are
    // 1.5, 3, 4.5 and 6, which fall into frames 2, 3, 5 and 6.
    struct Case {
        float duration;
        int loop;
        const char* heard;
    } const cases[] = {
        {4 * kTimerFrame, 1, "|||a|||||||"},
        {2 * kTimerFrame, 3, "|a||a||a|||||"},
        {2 * kTimerFrame, 0, "|a|||||||||"},
        {3 * kTimerFrame, -1, "||a|||a|||a||"},
        {0, 1, "a||||||||||"},
        {0, -1, "a|a|a|a|a|a|a|a|a|a|"},
        {1.5f * kTimerFrame, -1, "|a|a||a|a||a|a||"}, // what a frame passed over is carried on
        {0.5f * kTimerFrame, 3, "a|a|a||||||||"},     // one call a frame at most
    };
    for (const Case& c : cases) {
        CAPTURE(&c - cases);
        const Timer::ProcHandle proc = timer.Add(c.duration, c.loop, Say("a"));
        CHECK(world.After(10) == c.heard);
        // Without this the endless entries would be heard in the cases after them.
        timer.Remove(proc);
    }
    // Several actions in one entry take turns, one for each interval.
    timer.Add(kTimerFrame, {Say("a"), Say("b"), Say("c")});
    CHECK(world.After(4) == "a|b|c||");
}

TEST_CASE("entries of one frame are called from the newest to the oldest, and change the list for the next") {
    TimerWorld world;
    Timer& timer = Timer::Instance();
    timer.Add(kTimerFrame, Say("a"));
    timer.Add(kTimerFrame, [&] {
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
    // The update list runs first, so now joins the timed entries of the same frame and, being the
    // newest, is called before b and a. What b adds comes too late for that pass and waits a
    // frame. The next-frame calls follow last, 2 before 1, and 3 moves on to the next frame.
    CHECK(world.After(3) == "unowba21|new3||");

    const Timer::ProcHandle proc = timer.Add(kTimerFrame, Say("a"));
    timer.Reset(proc, 2 * kTimerFrame, 2); // still one entry
    CHECK(world.After(5) == "|a||a||");
    // The entry had run out; a reset puts it back into the list.
    timer.Reset(proc, kTimerFrame, 1);
    CHECK(world.After(2) == "a||");
    timer.Reset(proc, kTimerFrame, 1);
    timer.Remove(proc);
    // The removal wins although this reset is called after it, because pending additions are
    // applied first and removals then.
    timer.Reset(proc, kTimerFrame, 1); // additions come before removals
    timer.Remove(nullptr);
    CHECK(world.After(2) == "||");
}

TEST_CASE("entries end with their owner or when they fail, and a pause holds them") {
    TimerWorld world;
    Timer& timer = Timer::Instance();
    SceneObject& owner = SceneObject::Create("Owner");
    Timer::Adds(owner, kTimerFrame, -1, Say("a"), true);
    Timer::Adds(kTimerFrame, {owner, [] { heard += "b"; }}, true); // one call, bound to the object
    timer.Add(kTimerFrame, -1, Say("c"));
    timer.Add(kTimerFrame, -1, [] { throw Error("it fails"); });
    // The owner goes before the first frame, so neither a nor b is ever heard.
    DestroyNow(owner);
    world.ExpectError("it fails");
    CHECK(world.After(2) == "c|c|");

    // The last argument takes the entry off the scaled clock: it goes on at time scale 0, but not
    // while the timer is disabled.
    timer.Add(kTimerFrame, -1, Say("real"), false);
    Timer::SetTimeScale(0);
    CHECK(world.After(2) == "real|real|");
    timer.SetEnabled(false);
    CHECK(world.After(2) == "||");
    timer.SetEnabled(true);
    Timer::SetTimeScale(1);
    CHECK(world.After(1) == "realc|");
}

TEST_CASE("clocks count down, and the same id names the same clock") {
    TimerWorld world;
    Timer& timer = Timer::Instance();
    // Id 0 asks for a new clock, and new ids count up from 10000.
    const Timer::ClockHandle clock = timer.AddClock(2 * kTimerFrame, 0);
    const Timer::ClockHandle other = Timer::AddClocks(5 * kTimerFrame, 0);
    CHECK(clock->sole == 10000);
    CHECK(other->sole == 10001);
    world.Step();
    CHECK(!clock->isok);
    world.Step();
    CHECK(clock->isok);
    world.Step();
    CHECK(clock->isok);
    // cd rises from 0 to the clock's length and stays there; the third step adds nothing.
    CHECK(clock->cd == 2 * kTimerFrame);
    // A known id returns the existing clock, restarted with the new length.
    CHECK(timer.AddClock(kTimerFrame, 10000) == clock);
    CHECK(!clock->isok);
    clock->Destroy();
    // Two steps would be enough for the destroyed clock to finish, and they bring the other one to
    // its five frames.
    world.Step(2);
    CHECK(!clock->isok);
    CHECK(other->isok);
    clock->finish = [&] { clock->Reset(); };
    // A reset also revives a destroyed clock. As finish resets it again, isok is false and cd is 0
    // after every frame.
    clock->Reset();
    world.Step();
    CHECK(!clock->isok); // started again
    world.Step();
    CHECK(clock->cd == 0);
}

TEST_CASE("entering a level empties the scheduler, also from inside one of its calls") {
    TimerWorld world;
    Timer& timer = Timer::Instance();
    SceneObject& object = SceneObject::Create("Object");
    const Timer::ClockHandle clock = timer.AddClock(2 * kTimerFrame, 0);
    timer.updata.Add(Say("u"));
    timer.lateUpdate.Add(Say("l"));
    timer.updataobj.Add(object, [](Referable&) { heard += "o"; });
    timer.Add(0, -1, Say("a"));
    timer.Add(0, -1, [] { Messages::Send("MSG_ENT_ERLEVEL"); });
    timer.Add(0, -1, Say("b"));
    timer.NextFrame(Say("n"));
    // Entries run from the newest, so b is heard before the message is sent. The message then
    // drops a, the next-frame call n and the late l within the same frame; only the entry bound to
    // the object stays.
    CHECK(world.After(3) == "uob|o|o|");
    CHECK(clock->isok);
    // The keys of the emptied list start again from 0.
    CHECK(timer.updata.Add(Say("u")) == 0);
}

TEST_CASE("an interpolation reports up to 1 and then its end") {
    TimerWorld world;
    std::vector<float> reports;
    const auto report = [&](float progress) { reports.push_back(progress); };
    Timer::DoLerp(4 * kTimerFrame, report, Say("end"));
    CHECK(world.After(5) == "|||end||");
    CHECK(reports == std::vector<float>{0.25f, 0.5f, 0.75f, 1});
    reports.clear();
    Timer::DoLerp(0, report, Say("end"));
    CHECK(world.After(2) == "end||");
    // Without a length there is still one report before the end.
    CHECK(reports.size() == 1);
    // An interpolation lives in the lateUpdate list, and the key it returns is the one to remove
    // it by. Removed that way, it never calls its end.
    Timer::Instance().lateUpdate.Remove(Timer::DoLerp(kTimerFrame, {}, Say("end")));
    CHECK(world.After(2) == "||");
}

TEST_CASE("physics steps have their own entries") {
    TimerWorld world;
    world.SetFrameTime(0.02);
    Timer& timer = Timer::Instance();
    timer.Fupdata.Add(Say("f"));
    timer.Remove(timer.AddFixed(0.03f, 1, Say("a"))); // the frame's list does not have it
    const Timer::ProcHandle proc = timer.AddFixed(0.02f, -1, Say("b"));
    // The 0.03 s entry falls due in the second step of 0.02 s. It is heard at all because Remove
    // does not look into the physics list; RemoveFixed does.
    CHECK(world.After(2) == "fb|fba|");
    CHECK(world.After(2) == "fb|fb|");
    timer.RemoveFixed(proc);
    Timer::SetTimeScale(0);
    CHECK(world.After(1) == "|");
}

TEST_CASE("the first question in a frame finds it new") {
    TimerWorld world;
    for (int i = 0; i < 2; ++i, world.Step()) {
        // The answer is false for the first question in a frame and true for later ones, so asking
        // changes what the next caller gets.
        CHECK(!Timer::IsNewFrame());
        CHECK(Timer::IsNewFrame());
    }
}
