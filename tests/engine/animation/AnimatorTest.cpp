/*
 * Checks the animator by running whole frames and looking at three traces: the object's x, the
 * volume on ClipEar, and the words its Hear writes into the shared text. AnimatorWorld builds the
 * clips, the states and the object anew for each use and ends the run when it goes. The clips are
 * straight lines, so that a position tells exactly how much clip time has passed.
 */
#include "engine/animation/Animator.h"

#include "engine/base/Maths.h"
#include "engine/loop/Frame.h"
#include "engine/run/Clock.h"
#include "tests/Heard.h"
#include "tests/engine/script/FromText.h"

using namespace engine;

namespace {

// What the word "bang" does to the object; a test sets it before the clip gets there.
std::function<void(SceneObject&)> onBang;

class ClipEar final : public Component {
    COMPONENT(ClipEar, Component)
public:
    void Hear(std::string what) {
        // Written first, because the deed may destroy this component: nothing of it may be touched
        // after onBang.
        heard += what + " ";
        if (what == "bang") onBang(Object());
    }
    float Volume() const { return m_Volume; }
    // The count shows whether the animator writes a value again that has not changed.
    void SetVolume(float volume) { m_Volume = volume, ++m_Writes; }
    float m_Volume = 0;
    int m_Writes = 0;
};
COMPONENT_FIELDS(ClipEar) {
    CALL(Hear);
    PROPERTY(Volume);
}

// Idle, Walk and Land last 0.2 s and move the object's x: Idle stands at 1, Walk loops from 0 to 10, Land
// goes from 20 to 30 and leads to Idle. Hold is Land without an end, and also moves the volume.
struct AnimatorWorld {
    // A key holds its time, its value and the slopes before and after it. A slope of 50 per second
    // over 0.2 s gives 10, so Walk and Land move by 1 in a frame of 0.02 s.
    std::unique_ptr<Clip> idle = FromText<Clip>(
                              R"({ "Length": 0.2, "Loop": true, "Tracks": { "Position": [[0, [1, 0]]] } })"),
                          walk = FromText<Clip>(R"({ "Length": 0.2, "Loop": true,
        "Tracks": { "Position": [[0, [0, 0], [0, 0], [50, 0]], [0.2, [10, 0], [50, 0], [0, 0]]] },
        "Calls": [ { "At": 0, "Call": "Hear", "Arg": "start" }, { "At": 0.1, "Call": "Hear", "Arg": "middle" },
                   { "At": 0.2, "Call": "Hear", "Arg": "end" } ] })"),
                          land = FromText<Clip>(R"({ "Length": 0.2,
        "Tracks": { "Position": [[0, [20, 0], [0, 0], [50, 0]], [0.2, [30, 0], [50, 0], [0, 0]]],
                    ":ClipEar.Volume": [[0, 5]] } })"),
                          bang = FromText<Clip>(R"({ "Length": 0.2, "Calls": [
        { "At": 0.02, "Call": "Hear", "Arg": "bang" }, { "At": 0.02, "Call": "Hear", "Arg": "never" } ] })");
    std::unique_ptr<AnimatorAsset> asset;
    SceneObject& object = SceneObject::Create("Hero");
    ClipEar& ear = object.Add<ClipEar>();
    Animator* animator;

    AnimatorWorld() {
        // The states name their clips by these keys, so the table is filled before the animator's
        // text is read.
        assets = {{"Idle", *idle}, {"Walk", *walk}, {"Land", *land}, {"Bang", *bang}};
        asset = FromText<AnimatorAsset>(R"({ "Start": "Idle",
            "Parameters": { "int": { "StateId": 0 }, "float": { "PlaySpeed": 1, "Reach": 0 } },
            "States": [
                { "Name": "Idle", "Clip": "Idle", "When": { "StateId": 0 } },
                { "Name": "Walk", "Clip": "Walk", "When": { "StateId": 1 }, "Speed": "PlaySpeed" },
                { "Name": "Land", "Clip": "Land", "When": { "StateId": 11 }, "Then": "Idle" },
                { "Name": "Hold", "Clip": "Land", "Speed": "PlaySpeed" },
                { "Name": "Bang", "Clip": "Bang" },
                { "Name": "Lean", "Blend": "Reach", "Clips": [[0, "Idle"], [2, "Land"]] } ] })");
        animator = &object.Add<Animator>([this](Animator& made) { made.SetController(*asset); });
        Taken();
    }
    ~AnimatorWorld() {
        EndRun();
        // The table refers to clips that this world owns, so it is emptied before they go.
        assets.clear();
    }
    // The first frame after a state is entered shows its start without moving on. Three frames of
    // Land thus end at 22, not 23.
    float Run(int frames = 1) { // and tells where the object is
        while (frames-- > 0) Frame::Run(0.02);
        return object.GetTransform().LocalPosition().x;
    }
    std::string StateName() const { return animator->State().name; }
};

} // namespace

TEST_CASE("parameters enter a state when its test becomes true, and only then") {
    AnimatorWorld world;
    CHECK(world.Run() == 1);
    for (int frame = 0; frame < 5; ++frame) {
        // Setting the same number again does not enter Walk again; otherwise x would stay at 0.
        world.animator->SetInt("StateId", 1);
        CHECK(world.Run() == doctest::Approx(frame));
    }
    world.animator->SetInt("StateId", 11);
    CHECK(world.Run() == 20);
    CHECK(world.ear.m_Volume == 5);
    CHECK(world.Run(10) == doctest::Approx(30)); // the last frame
    CHECK(world.animator->State().ended);
    CHECK(world.Run(2) == 1);       // "Then", while the number is still 11
    CHECK(world.ear.m_Volume == 0); // nobody writes it any more
    // One write of 5 and one back to 0: the frames in between, with the value unchanged, wrote
    // nothing.
    CHECK(world.ear.m_Writes == 2);

    world.animator->SetInt("StateId", 1);
    world.animator->Play("Hold"); // wins over parameters
    CHECK(world.Run(3) == doctest::Approx(22));
}

TEST_CASE("playing takes effect in the call, also on hidden objects") {
    AnimatorWorld world;
    Animator& animator = *world.animator;
    animator.Play("Hold");
    CHECK(world.StateName() == "Hold");
    CHECK(animator.State().length == doctest::Approx(0.2));
    for (int frame = 0; frame < 4; ++frame) {
        animator.Play("Hold"); // under way: it goes on
        CHECK(world.Run() == doctest::Approx(20 + frame));
    }
    // A given start place makes it jump even when the state is under way: half of the clip is 20 +
    // 0.5 * 10 = 25.
    animator.Play("Hold", 0.5f);
    CHECK(world.Run() == doctest::Approx(25));
    // Nine more frames would lead to 34, but a clip without a loop stops at its last frame.
    CHECK(world.Run(9) == doctest::Approx(30));
    animator.Play("Hold"); // it has ended
    CHECK(world.Run() == 20);

    world.object.SetActive(false);
    world.object.SetActive(true); // shown again: chosen anew
    CHECK(world.StateName() == "Idle");
    // Hiding drops the state, but one that is played while hidden is kept when the object is
    // shown.
    world.object.SetActive(false);
    animator.Play("Walk");
    world.object.SetActive(true);
    CHECK(world.StateName() == "Walk");
    world.Run(3);
    animator.SetEnabled(false); // freezes
    world.Run(5);
    animator.SetEnabled(true);
    // The three frames before the freeze showed 0, 1 and 2, and the five during it do not count.
    CHECK(world.Run() == doctest::Approx(3));
}

TEST_CASE("speed 0 holds the frame, and negative speeds run backwards") {
    AnimatorWorld world;
    world.animator->Play("Hold", 0.5f);
    world.Run(2);
    world.animator->SetSpeed(0);
    CHECK(world.Run(5) == doctest::Approx(26));
    world.animator->SetSpeed(-2);
    // Two frames at double speed take 4 off 26. The next two would reach 18 and are held at the
    // clip's start, which counts as its end when it runs backwards.
    CHECK(world.Run(2) == doctest::Approx(22));
    CHECK(world.Run(2) == 20);
    CHECK(world.animator->State().ended);
    world.animator->Play("Walk");
    world.animator->SetFloat("PlaySpeed", 0.5f);
    world.Run();
    // The animator's speed and that of the state multiply: -2 * 0.5 = -1. The first frame shows 0,
    // and the second steps back over the start to 9.
    CHECK(world.Run() == doctest::Approx(9)); // a loop goes on at its end
    CHECK(world.animator->State().speed == -1);
}

TEST_CASE("only animators in real time move while time stands still") {
    AnimatorWorld world;
    world.animator->Play("Walk");
    Clock::SetTimeScale(0);
    CHECK(world.Run(5) == 0);
    world.animator->SetRealTime(true);
    CHECK(world.Run(5) == doctest::Approx(5));
    // The scale belongs to the clock and not to this world, so it is put back.
    Clock::SetTimeScale(1);
}

TEST_CASE("states blend by a parameter, and fade") {
    AnimatorWorld world;
    world.animator->SetFloat("Reach", 0.5f);
    world.animator->CrossFade("Lean", 0.5f);
    // Reach 0.5 lies a quarter of the way from Idle at 0 to Land at 2, hence the weights 0.75 and
    // 0.25. Six frames are 0.1 s of clip, where Land is at 25, and the sum is 7.
    CHECK(world.Run(6) == doctest::Approx(1 * 0.75 + 25 * 0.25)); // the fade took 0.1 s
    world.animator->CrossFade("Idle", 0.5f);
    CHECK(world.Run() == doctest::Approx(7));
    // 0.04 s of a fade of 0.1 s are over. The state that is left stays at the 7 it had when the
    // fade began; had it run on, the result would be higher.
    CHECK(world.Run(2) == doctest::Approx(7 + (1 - 7) * 0.4));
    // With a damping time as long as the step, the value covers 1 - 1/e of its way, about 63 %,
    // and arrives near 0.816.
    world.animator->SetFloat("Reach", 1, 0.1f, 0.1f);
    CHECK(world.animator->GetFloat("Reach") == doctest::Approx(0.5 + 0.5 * (1 - std::exp(-1))));
}

TEST_CASE("clips call at their moments, in the order of the way") {
    // The start is a share of the clip: 0.6 is 0.12 s. From there ten steps forward reach 0.32 s,
    // passing the end at 0.2, the start of the next round and its middle at 0.3. Backwards the
    // same way meets the middle, the start and then the end.
    const struct {
        float speed, from;
        int frames;
        double frameTime;
        std::string calls;
    } cases[] = {
        {1, 0, 1, 0.02, "start "},
        {1, 0, 11, 0.02, "start middle end start "},
        {1, 0.6f, 11, 0.02, "end start middle "},
        {-1, 0.6f, 11, 0.02, "middle start end "},
        {5, 0, 2, 0.1, "start middle end start middle end start middle "}, // a frame longer than the clip
        {-4, 0.25f, 2, 0.05, "start end middle "},
    };
    for (const auto& [speed, from, frames, frameTime, calls] : cases) {
        CAPTURE(speed);
        CAPTURE(from);
        AnimatorWorld world;
        world.animator->SetSpeed(speed);
        // Speed 5 with frames of 0.1 s moves 0.5 s at once, two and a half rounds, and none of the
        // calls on the way may be lost.
        world.animator->Play("Walk", from);
        for (int i = 0; i < frames; ++i) Frame::Run(frameTime);
        CHECK(Taken() == calls);
    }
}

TEST_CASE("a handler may play, hide or destroy: the rest of the pass is dropped") {
    const std::function<void(SceneObject&)> deeds[] = {
        [](SceneObject& object) { object.Get<Animator>()->Play("Idle"); },
        [](SceneObject& object) { object.SetActive(false); },
        [](SceneObject& object) { Destroy(object); },
        [](SceneObject& object) { DestroyNow(object); },
        [](SceneObject& object) { object.Get<Animator>()->SetController({}); },
    };
    // Both calls of Bang lie at 0.02 s, so they fall into one pass and "never" would follow "bang"
    // directly. The object may be gone after the deed, which is why just the text is checked.
    for (const auto& deed : deeds) {
        AnimatorWorld world;
        onBang = deed;
        world.animator->Play("Bang");
        for (int i = 0; i < 4; ++i) Frame::Run(0.02);
        CHECK(Taken() == "bang ");
    }
}

TEST_CASE("root motion adds up in the object's own space") {
    AnimatorWorld world;
    const auto clip = FromText<Clip>(R"({ "Length": 0.1, "Loop": true, "RootMotion": true,
        "Tracks": { "Position": [[0, [5, 0], [0, 0], [10, 0]], [0.1, [6, 0], [10, 0], [0, 0]]] } })");
    assets["Stride"] = *clip;
    const auto asset =
        FromText<AnimatorAsset>(R"({ "Start": "Go", "States": [ { "Name": "Go", "Clip": "Stride" } ] })");
    world.animator->SetController(*asset);
    world.object.GetTransform().SetLocalPosition({100, 0});
    world.object.GetTransform().SetLocalScale({-1.5f, 1.5f, 1});
    // Ten steps are two rounds of 1 unit each. The 5 at which the clip starts does not count, nor
    // does the jump back from 6, and the scale of -1.5 turns the 2 units into -3.
    CHECK(world.Run(11) == doctest::Approx(100 - 2 * 1.5));
}

TEST_CASE("faults of clips and animators are found when they are loaded") {
    // Each text holds several faults and all of them have to be reported, so loading may not stop
    // at the first.
    const std::string errors =
        ErrorsOf<Clip>(R"({ "Length": 1, "Tracks": { "A:Place": [[0, 1]], "B:ClipEar.Loudness": [[0, 1]],
        "C:Rotation": [[0, true]] }, "Calls": [ { "At": 0, "Call": "Here" } ] })") +
        ErrorsOf<AnimatorAsset>(R"({ "Start": "A", "Parameters": { "int": { "n": 0 } }, "States": [
        { "Name": "B", "Then": "C", "When": { "n": { "Above": 1 } } }, { "Name": "B", "Speed": "Fast" } ] })");
    for (const char* part :
         {"A:Place: there is no such field", "B:ClipEar.Loudness: there", "C:Rotation: wants a number",
          "\"Here\"", "state \"A\"", "state \"C\"", "called B", "n fits", "\"Fast\""}) {
        CAPTURE(part);
        CHECK(errors.find(part) != std::string::npos);
    }
}
