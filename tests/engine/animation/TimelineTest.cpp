/*
 * Runs small timelines written as JSON in fixed frames of 0.02 seconds and compares what they did
 * with what was expected. TimelineWorld builds a scene with an arm below it; its Run moves time on
 * and returns the x of the arm. Calls and clip hooks append words to the shared text heard, which
 * Taken hands out and empties, so a check sees just what came since the last one. A test therefore
 * plays, runs and then takes, in that order.
 */
#include "engine/animation/Timeline.h"

#include "engine/animation/Clip.h"
#include "engine/loop/Frame.h"
#include "engine/object/Transform.h"
#include "engine/sound/Player.h"
#include "tests/Heard.h"
#include "tests/engine/script/FromText.h"

using namespace engine;

namespace {

// Must be set before a call with the argument "deed" can come, because an empty std::function
// throws when it is called.
std::function<void()> onDeed;

class TimelineEar final : public Component {
    COMPONENT(TimelineEar, Component)
public:
    // onDeed comes last, since it may destroy the scene together with the arm and this component.
    // Nothing after it may touch a member.
    void HearTime(std::string what) {
        heard += what + " ";
        if (what == "deed") onDeed();
    }
};
COMPONENT_FIELDS(TimelineEar) { CALL(HearTime); }

class HookNote final : public TimelineClip {
    TIMELINE_CLIP(HookNote, TimelineClip)
public:
    void OnTimelineStart() override { heard += "open "; }
    void OnTimelineStop() override { heard += "close "; }
    void OnClipStart() override { heard += m_Name + ":start "; }
    void OnClipPause() override { heard += m_Name + ":pause "; }
    // The count is not set back anywhere in this class, so a 1 that follows an earlier 2 means
    // that a new clip object is at work.
    void OnFrame() override { ++m_Frames, heard += std::to_string(m_Frames) + " "; }

private:
    std::string m_Name;
    int m_Frames = 0;
};
TIMELINE_CLIP_FIELDS(HookNote) { FIELD(m_Name, "Name"); }

// One second: the arm moves from 0 to 10 in the middle.
struct TimelineWorld {
    // A key holds its time, its value, the slope before it and the slope after it. Both inner
    // slopes are 25, which is 10 / 0.4, so the way is a straight line: x = 25 * (time - 0.4).
    std::unique_ptr<Clip> lower = FromText<Clip>(R"({ "Length": 0.4,
        "Tracks": { "Position": [[0, [0, 0], [0, 0], [25, 0]], [0.4, [10, 0], [25, 0], [0, 0]]] } })");
    SceneObject& scene = SceneObject::Create("Scene");
    SceneObject& arm = SceneObject::Create("Arm", &scene);
    Timeline* timeline;

    // The text in more lands inside the list of tracks, behind the arm's track, so it must begin
    // with a comma. Its track then has index 1.
    explicit TimelineWorld(std::string_view more = "") {
        assets = {{"Lower", *lower}};
        arm.Add<TimelineEar>();
        timeline = &AddFromText<Timeline>(scene, R"({ "Duration": 1, "Tracks": [
            { "Name": "arm", "Kind": "Animation", "Target": "Arm", "Clips": [ { "At": 0.4, "Clip": "Lower" } ],
              "Calls": [ { "At": 0, "Call": "HearTime", "Arg": "begin" }, { "At": 0.5, "Call": "HearTime", "Arg": "half" },
                         { "At": 1, "Call": "HearTime", "Arg": "end" } ] })" +
                                                     std::string(more) + "] }");
    }
    // The run ends while the clip in lower still exists, because members are destroyed after this
    // body.
    ~TimelineWorld() {
        EndRun();
        assets.clear();
    }
    float Run(double seconds) { // and tells where the arm is
        // A call may destroy the scene, and the arm with it, during the loop. The plain reference
        // would then dangle, while the Ref tells that its object is gone, and the result is 0.
        const Ref<SceneObject> moved = arm;
        // 0.62 * 50 gives 31 frames. The first frame after Play shows the time it starts from, so
        // these 31 end at 30 * 0.02 = 0.6, where the arm is at 0.2 * 25 = 5.
        for (int frame = 0; frame < std::lround(seconds * 50); ++frame) Frame::Run(0.02);
        return moved ? moved->GetTransform().LocalPosition().x : 0;
    }
};

} // namespace

TEST_CASE("a timeline moves its targets, calls at its moments and ends by itself") {
    TimelineWorld world;
    Timeline& timeline = *world.timeline;
    timeline.Play();
    CHECK(timeline.IsBuilt());
    CHECK(world.Run(0.62) == doctest::Approx(5));
    CHECK(Taken() == "begin half ");
    timeline.Pause();
    timeline.Play(); // goes on
    CHECK(world.Run(1) == doctest::Approx(10));
    CHECK(Taken() == "end ");
    CHECK(!timeline.IsBuilt());
    // A timeline that has ended no longer writes the position, so a value set from outside stays.
    world.arm.GetTransform().SetLocalPosition({7, 0});
    CHECK(world.Run(0.1) == 7);

    timeline.SetTime(0.9 * timeline.Duration());
    timeline.Play();
    CHECK(world.Run(0.02) == doctest::Approx(10));
    world.Run(1);
    CHECK(Taken() == "end "); // of the last tenth only
    timeline.Play();
    world.Run(0.7);
    timeline.Stop();
    CHECK(world.arm.GetTransform().LocalPosition().x == 0);
    CHECK(timeline.Time() == 0);
    CHECK(Taken() == "begin half ");
}

TEST_CASE("without playing, a timeline shows the time that it is given") {
    TimelineWorld world;
    // The time is not clamped: -0.5 is kept and shows the state before the clip, x = 0. 0.6 gives
    // 5 and 0.5 gives 2.5, also when going backwards.
    for (const double time : {0.6, 0.9, 0.5, -0.5}) {
        world.timeline->SetTime(time);
        world.timeline->Evaluate();
        CHECK(world.timeline->Time() == time);
        CHECK(world.Run(0.02) == doctest::Approx(std::clamp(time - 0.4, 0.0, 0.4) * 25));
    }
    CHECK(Taken() == "");
}

TEST_CASE("a track without target drives nothing, until it gets it back") {
    TimelineWorld world;
    world.timeline->Play();
    TimelineTrack& track = world.timeline->Tracks()[0];
    CHECK(track.Name() == "arm");
    world.Run(0.5);
    track.SetTarget({});
    // The 25 frames before ended at 0.48, where x is 0.08 * 25 = 2. Time runs on to 0.58 without
    // the arm, and the call at 0.5 falls into this gap and is not made up for later.
    const float muted = world.Run(0.1);
    CHECK(muted == doctest::Approx(2));
    track.SetTarget(track.Bound());
    CHECK(world.Run(0.02) == doctest::Approx(5));
    CHECK(Taken() == "begin ");
}

TEST_CASE("a muted track ends a sound that plays to its own end") {
    for (const bool isMuted : {false, true}) {
        TimelineWorld world(R"(, { "Name": "steps", "Kind": "Sound", "Target": "Arm", "Clips": [
            { "At": 0.1, "Event": "Test_loop" } ] })");
        world.timeline->Play();
        world.Run(0.3);
        if (isMuted) world.timeline->Tracks()[1].SetTarget({});
        world.Run(0.1);
        CHECK(sound::Player::Current().IsPlaying("Test_loop") != isMuted);
        // Drops the words of the arm's calls, so that they do not reach the next pass.
        Taken();
    }
}

TEST_CASE("own clips are told once when they are entered and left") {
    TimelineWorld world(R"(, { "Name": "marks", "Kind": "Clips", "Clips": [
        { "At": 0.04, "Length": 0.04, "type": "HookNote", "Name": "a" },
        { "At": 0.07, "Length": 0.005, "type": "HookNote", "Name": "b" } ] })");
    // Silences the arm's track, whose own words would mix with those of the clips.
    world.timeline->Tracks()[0].SetTarget({});
    world.timeline->Play();
    CHECK(Taken() == "open open ");
    world.timeline->Tracks()[0].SetTarget({});
    world.Run(1.1);
    // Clip a gets the frames at 0.04 and 0.06 and is left at 0.08. Clip b lies between two frames,
    // from 0.07 to 0.075: it is still started and paused, but has no frame of its own.
    CHECK(Taken() == "a:start 1 2 a:pause b:start b:pause close close ");
    world.timeline->SetTime(0.06);
    world.timeline->Play();
    world.timeline->Tracks()[0].SetTarget({});
    world.Run(0.02);
    world.timeline->Pause();
    world.Run(1);
    world.scene.SetActive(false);
    CHECK(Taken() == "open open a:start 1 a:pause close close ");
}

TEST_CASE("a call may move, stop or destroy its timeline: the rest of the pass is dropped") {
    // The calls "deed" and "same" are both due at 0.1, so "same" shows whether the pass went on
    // after the deed. A jump to 0.9 drops it too, but the timeline then plays on to "end".
    const std::pair<std::function<void(Timeline&)>, std::string> cases[] = {
        {[](Timeline& timeline) { timeline.Stop(); }, "deed "},
        {[](Timeline& timeline) { timeline.SetTime(0.9); }, "deed end "},
        {[](Timeline& timeline) { Destroy(timeline.Object()); }, "deed "},
        {[](Timeline& timeline) { DestroyNow(timeline.Object()); }, "deed "},
        {[](Timeline& timeline) { timeline.Pause(); }, "deed same "}, // pausing drops nothing
    };
    for (const auto& [deed, expected] : cases) {
        TimelineWorld world(R"(, { "Name": "deeds", "Target": "Arm", "Calls": [
            { "At": 0.1, "Call": "HearTime", "Arg": "deed" }, { "At": 0.1, "Call": "HearTime", "Arg": "same" },
            { "At": 1, "Call": "HearTime", "Arg": "end" } ] })");
        onDeed = [&, act = deed] { act(*world.timeline); };
        world.timeline->Play();
        world.timeline->Tracks()[0].SetTarget({});
        world.Run(1.2);
        CHECK(Taken() == expected);
    }
}
