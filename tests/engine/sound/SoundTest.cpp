/*
 * Tests sound from the named events down to the samples that are mixed. Stage steps a world and
 * mixes a fiftieth of a second of stereo per step, so the tests can compare levels and count
 * lengths in frames, while the ids of ended sounds gather in "ends". Other tests hand made-up data
 * straight to the project, the mixer and the stream decoder.
 */
#include <doctest/doctest.h>

#include <algorithm>
#include <cmath>

#include "engine/base/Error.h"
#include "engine/loop/TestWorld.h"
#include "engine/object/Transform.h"
#include "engine/resource/ResourceFile.h"
#include "engine/sound/Mixer.h"
#include "engine/sound/Project.h"
#include "engine/sound/SoundEvent.h"
#include "engine/sound/SoundListener.h"
#include "engine/sound/SoundSource.h"
#include "engine/ui/Canvas.h"
#include "tests/engine/script/FromText.h"

using namespace engine;

namespace {

constexpr int kFull =
    8192; // the steady level of tests/content/Sounds/steady.wav; that of steady2 is half of it

struct Stage {
    sound::PlayingId Post(std::string_view event, SceneObject& object) {
        // The callback holds this Stage, so the Stage has to stay where it is while its sounds
        // play.
        return sound::Post(object, event, [this](sound::PlayingId id) { ends.push_back(id); });
    }
    sound::PlayingId Post(std::string_view event) { return Post(event, emitter); }
    // The level on the left and right at the end of so many frames.
    std::pair<int, int> Run(int frames) {
        // Room for one frame: a fiftieth of a second, with a left and a right sample in turn.
        std::vector<int16_t> frame(2 * sound::kSampleRate / 50);
        while (frames-- > 0) {
            world.Step();
            sound::Mix(frame);
        }
        // Only the last pair of the last frame counts, so a fade that ends within the frames does
        // not disturb the level. With no frames, both are 0.
        return {frame[frame.size() - 2], frame.back()};
    }
    int Level(int frames = 2) { return Run(frames).first; }
    // The number of frames until the sound ends.
    int Length(std::string_view event) {
        // Sounds that ended earlier are in the list already, so only growth beyond this size tells
        // of the end.
        const size_t before = ends.size();
        Post(event);
        return world.RunUntil([&] { return ends.size() > before; });
    }

    // Declared first, so that the world stands before the emitter is created in it.
    TestWorld world;
    SceneObject& emitter = SceneObject::Create("Emitter");
    std::vector<sound::PlayingId> ends;
};

// The tolerance is relative: about 164 either way at 8192, but at 0 no whole number other than 0
// passes.
auto Near(int level) { return doctest::Approx(level).epsilon(0.02); }

} // namespace

TEST_CASE("a volume of 50 halves the loudness of all that leads through its bus") {
    Stage stage;
    stage.Post("Test_once");
    CHECK(stage.Level() == Near(kFull));
    sound::SetParameter("Test_Volume", 50);
    CHECK(stage.Level() == Near(kFull / 2));
    // A value that is not a number throws, while a name that is not known is passed over and
    // leaves the level as it was.
    CHECK_THROWS_AS(sound::SetParameter("Test_Volume", NAN), Error);
    sound::SetParameter("Test_Typo", 50);
    CHECK(stage.Level() == Near(kFull / 2));
}

TEST_CASE("every sound ends once, at twice the pitch in half the time") {
    Stage stage;
    // The two lengths fit 50 frames of sound, or 25 at twice the pitch, and one more until the end
    // is told.
    CHECK(stage.Length("Test_once") == 51);
    sound::SetParameter("Test_Pitch", 200);
    CHECK(stage.Length("Test_once") == 26);

    const sound::PlayingId stopped = stage.Post("Test_loop"),
                           left = stage.Post("Test_loop", SceneObject::Create("Bell"));
    // A hundred frames are twice the length of the single sound, and still neither loop has ended.
    stage.Run(100);
    CHECK(stage.ends.size() == 2);
    sound::Stop(stopped);
    CHECK(stage.ends.size() == 2); // never inside a call
    Destroy(*SceneObject::Find("Bell"));
    stage.Run(20);
    // This one has ended already. Stopping it again, by id and with all others, must not add it to
    // the list twice.
    sound::Stop(stopped);
    sound::StopAll();
    stage.Run(2);
    CHECK(stage.ends == std::vector<sound::PlayingId>{1, 2, stopped, left});

    // The pitch is still 200, so both sounds end after 26 frames. The callback that throws must
    // not keep the one of the Stage from being called.
    stage.world.ExpectError("no luck");
    sound::Post(stage.emitter, "Test_once", [](sound::PlayingId) { throw Error("no luck"); });
    CHECK(stage.Length("Test_once") == 26); // the others hear of theirs
}

TEST_CASE("a sound goes on when every pause that holds it has ended") {
    Stage stage;
    sound::SetState("testMusic", "One");
    stage.Post("Test_music");
    struct Step {
        const char* event;
        int level;
    };
    // Two pauses hold the music independently. After Test_resumeAll it is still held by
    // Test_pauseMusic, and Test_pauseAll, though posted twice, needs a single resume.
    for (const Step step : {Step{"Test_pauseMusic", 0},
                            {"Test_pauseAll", 0},
                            {"Test_pauseAll", 0},
                            {"Test_resumeAll", 0},
                            {"Test_resumeMusic", kFull}}) {
        CAPTURE(step.event);
        // An event that only controls others starts no sound, and so gives 0.
        CHECK(stage.Post(step.event) == 0);
        CHECK(stage.Level() == Near(step.level));
    }
    stage.Post("Test_pauseAll");
    const sound::PlayingId click = stage.Post("Test_once"); // later than the pause: it plays
    CHECK(stage.Level() == Near(kFull));
    stage.Post("Test_stopMusic"); // a held one ends at once
    stage.Run(1);
    CHECK(stage.ends.size() == 1);
    CHECK(stage.ends[0] != click);
}

TEST_CASE("music that is posted again goes on, and a new state cross-fades it") {
    Stage stage;
    CHECK(stage.Post("Test_music") != 0); // no state yet: silence that waits
    CHECK(stage.Level() == 0);
    sound::SetState("testMusic", "One");
    // The music is already playing, though silent, so posting it again starts nothing new and
    // gives 0.
    CHECK(stage.Post("Test_music") == 0);
    CHECK(stage.Level() == Near(kFull));
    sound::SetState("testMusic", "Two");
    // After 5 frames the new piece has its full 4096 and the old one is down to 4096 of its 8192.
    // Ten frames later the new one is alone.
    CHECK(stage.Level(5) == Near(kFull / 2 + kFull / 2)); // half of the old one is left
    CHECK(stage.Level(10) == Near(kFull / 2));
    // An unknown state changes nothing: the piece of "Two" plays on.
    sound::SetState("testMusic", "Typo");
    CHECK(stage.Level() == Near(kFull / 2));
    sound::SetState("testMusic", "Silence");
    CHECK(stage.Level(12) == 0);
    // Silence is a state like the others: the music is not heard, but it has not ended.
    CHECK(stage.ends.empty());
    CHECK(stage.Post("Test_newest") != 0);
    CHECK(stage.Post("Test_newest") != 0); // ends the oldest instead
    stage.Run(4);
    CHECK(stage.ends.size() == 1);
}

TEST_CASE("what cannot play gives no id") {
    Stage stage;
    CHECK(stage.Post("Test_unknown") == 0);
    CHECK(stage.Post("Test_file_steady") != 0);
    CHECK(stage.Post("Test_file_missing") == 0);
    CHECK(sound::Post({}, "Test_once") == 0);
    CHECK(SoundEvent("Test_once").IsValid());
    CHECK_FALSE(SoundEvent("Test_unknown").IsValid());
    CHECK_FALSE(SoundEvent().IsValid());
}

TEST_CASE("distance, side and the best of the ears decide how a sound is heard") {
    Stage stage;
    SceneObject& ear = SceneObject::Create("Ear");
    ear.Add<SoundListener>();
    stage.Post("Test_loop");
    CHECK(stage.Level() == Near(kFull));
    // The depth of 500 does not weaken the sound: at 14 to the side it has half its level, and the
    // second ear, only 2 away from it, hears it in full.
    stage.emitter.GetTransform().SetPosition({14, 0, 500});
    auto [left, right] = stage.Run(2);
    CHECK(right == Near(kFull / 2));
    CHECK(left < right);
    SceneObject::Create("Other ear").Add<SoundListener>().GetTransform().SetPosition({12, 0});
    CHECK(stage.Run(2).second == Near(kFull));
    DestroyNow(ear);
    DestroyNow(*SceneObject::Find("Other ear"));
    CHECK(stage.Run(2).second == Near(kFull)); // the last place counts

    SceneObject& menu = SceneObject::Create("Menu");
    // Sound from an object with a canvas is not placed in the world: even at 900, 500 it has
    // exactly the full level on both sides.
    menu.Add<Canvas>();
    menu.GetTransform().SetPosition({900, 500});
    sound::StopAll();
    SoundSource& source = menu.Add<SoundSource>();
    SoundEvent("Test_loop").Post(source.Object());
    CHECK(stage.Run(12) == std::pair(kFull, kFull));
    SoundEvent("Test_loop").Stop(menu);
    CHECK(stage.Run(2).first == 0);
}

TEST_CASE("what is switched off falls silent, and sounds once when it is on again") {
    // Without fields the source plays from the start. The other two cases add playing on each
    // enabling, and the last one turns off playing at the start.
    for (const std::string fields :
         {"", R"(, "PlayWhenEnabled": true)", R"(, "PlayWhenEnabled": true, "PlayOnStart": false)"}) {
        CAPTURE(fields);
        Stage stage;
        const auto levelWhen = [&](bool isOn) {
            stage.emitter.SetActive(isOn);
            return stage.Level(15);
        };
        SoundSource& source =
            AddFromText<SoundSource>(stage.emitter, R"({ "Event": "Test_loop")" + fields + "}");
        CHECK(levelWhen(true) == Near(kFull));
        stage.Post("Test_loop"); // somebody else's, on the same object
        // Switching off silences only what the source started, so the other loop stays at 8192.
        // The second round shows that switching on again does not pile up loops.
        for (int i = 0; i < 2; ++i) {
            CHECK(levelWhen(false) == Near(kFull));
            CHECK(levelWhen(true) == Near(2 * kFull));
        }
        // Stop ends the other loop on this object too, or the first case would still have 8192
        // below instead of 0. With PlayWhenEnabled, the source then starts one loop anew.
        source.Stop();
        levelWhen(false);
        CHECK(levelWhen(true) == Near(fields.empty() ? 0 : kFull));
    }
    Stage stage;
    AddFromText<SoundSource>(stage.emitter, R"({ "Event": "Test_once", "PlayWhenEnabled": true })");
    stage.emitter.SetActive(false);
    CHECK(stage.Level() == Near(kFull)); // a blow rings out
}

TEST_CASE("three machines that start together are not three times as loud as one") {
    const auto loudness = [](int machines) {
        Stage stage;
        while (machines-- > 0) stage.Post("Play_event_transferBelt");
        std::vector<int16_t> frame(2 * sound::kSampleRate / 50);
        // Squares are summed over 100 frames. Both runs have the same length, so their roots can
        // be compared without dividing by the number of samples.
        double energy = 0;
        for (int i = 0; i < 100; ++i) {
            stage.world.Step();
            sound::Mix(frame);
            for (const double sample : frame) energy += sample * sample;
        }
        return std::sqrt(energy);
    };
    // Three equal waves on top of each other would give 3 times the loudness, and three unrelated
    // ones about 1.73 times. The limit of 2.2 lies between.
    CHECK(loudness(3) < 2.2 * loudness(1)); // the root of three, were they all different
}

TEST_CASE("a first step is heard at once, also while somebody else walks") {
    Stage stage;
    SceneObject::Create("Ear").Add<SoundListener>();
    SceneObject& other = SceneObject::Create("Other");
    other.GetTransform().SetPosition({99, 0});
    // Posted first and out of hearing, at 99, this step must not hold back the one of the emitter.
    stage.Post("Play_event_zephMove", other);
    CHECK(stage.Level(10) == 0);
    stage.Post("Play_event_zephMove");
    // A step is a wave that may pass through 0 just where a level is taken, so two frames are
    // looked at and the larger swing counts.
    CHECK(std::max(std::abs(stage.Level(1)), std::abs(stage.Level(1))) > 500);
}

TEST_CASE("a sound file that does not fit the project is left out whole") {
    // The three names overlap on purpose: the more exact one must win. Play_bell matches both
    // patterns and goes to "Play_b*", which leaves "ell", while Play_be is found by its full name.
    const std::string good = R"({ "Parameters": { "Volume": 1 }, "Buses": { "World": {} },
        "Events": { "Play_*": { "Play": "a/*", "Bus": "World" }, "Play_b*": { "Play": "b/*" }, "Play_be": { "Play": "c" } } })";
    // Each case pairs a faulty text with what the message must mention. In the first, "Volume" is
    // already in good.json, so the message has to name that file.
    const std::pair<const char*, const char*> cases[] = {
        {R"({ "Parameters": { "Volume": 2 } })", "good.json"},
        {R"({ "Buses": { "A": { "In": "B" }, "B": { "In": "A" } } })", "Buses.A"},
        {R"({ "Events": { "Hum": { "Play": "x", "Bus": "Typo" } } })", "Events.Hum"},
        {R"({ "Events": { "Hum": { "Play": "x", "Gain": { "Typo": [[0, 1]] } } } })", "Typo"},
        {R"({ "Events": { "Hum": { "Pause": "Typo" } } })", "Typo"},
        {R"({ "Events": { "Hum": { "Play": { "State": "typo" } } } })", "typo"},
        {R"({ "Events": { "Hum": { "Typo": 1 } } })", "Typo"},
        {R"({ "Events": )", "bad.json"},
    };
    for (const auto& [text, told] : cases) {
        CAPTURE(text);
        std::vector<std::string> errors;
        const sound::Project project({{"good.json", good}, {"bad.json", text}}, errors);
        // Ends the case here if there is no error, since the first one is read next.
        REQUIRE(!errors.empty());
        CHECK(errors[0].find("bad.json") == 0);
        CHECK(errors[0].find(told) != std::string::npos);
        // Nothing of the faulty file is kept, while the checks below show that good.json still
        // works.
        CHECK(project.FindEvent("Hum").event == nullptr);
        CHECK(project.FindEvent("Play_a").rest == "a");
        CHECK(project.FindEvent("Play_bell").rest == "ell");
        CHECK(project.FindEvent("Play_be").event->play.files[0] == "c");
    }
}

TEST_CASE("the game's own sounds: the project holds no error, and its music, pauses and steps play") {
    Stage stage;
    sound::SetState("music", "Play_Music_1_1");
    CHECK(stage.Post("Play_music") != 0);
    CHECK(stage.Post("Play_event_zephMove") != 0);
    for (const char* control :
         {"Pause_SFX", "Resume_SFX", "Pause_Music", "Resume_Music", "Stop_Music", "Stop_MusicEvent"})
        CHECK(SoundEvent(control).IsValid());
}

TEST_CASE("sounds are freed when no sound card asks for them, and are heard when one does again") {
    const auto steady = std::make_shared<sound::Samples>(sound::kSampleRate, int16_t(kFull));
    sound::Mixer mixer;
    // Nothing is mixed in these 2000 rounds, so Sweep alone has to let go of voices that are over.
    for (int frame = 0; frame < 2000; ++frame) {
        mixer.Sweep();
        mixer.Play(1, steady, 0, {.left = 1, .right = 1, .loop = true}); // goes on
        if (frame == 0) mixer.Play(2, steady, 0, {});                    // its voice ends
    }
    // One owner is this test and the other is the looping voice. The voice of the second sound has
    // let go of its samples.
    CHECK(steady.use_count() == 2);
    sound::Samples heard(8);
    mixer.Mix(heard);
    // Exactly one voice is heard, at once and in full: the repeated Play has not stacked up 2000
    // of them.
    CHECK(heard[0] == kFull);
}

TEST_CASE("a pause falls silent without a step, and goes on from the same place") {
    const auto slope = std::make_shared<sound::Samples>();
    // Each height goes in twice, for left and right, so a sample's value tells its place in the
    // piece: 4000 pairs end at 3999.
    for (int16_t height = 0; height < 20000; ++height) slope->insert(slope->end(), 2, height);
    sound::Mixer mixer;
    mixer.Play(1, slope, 0, {.left = 1, .right = 1});
    sound::Samples heard(2 * 4000);
    const auto mix = [&](bool isPaused) {
        mixer.Pause(isPaused);
        mixer.Mix(heard);
        return heard.back();
    };
    CHECK(mix(false) == 3999);
    CHECK(mix(true) == 0);
    // The fade starts from where the sound was, near 3999, and has reached 0 by the end of the
    // block.
    CHECK(heard[2] > 3900);
    for (int i = 0; i < 3; ++i) mix(true);
    // The first block took 0 to 3999, the fading one 4000 to 7999, and this one 8000 to 11999. The
    // three silent blocks moved nothing on.
    CHECK(mix(false) == 11999); // of the pause, only what faded away was played
    CHECK(heard[0] < 100);
}

TEST_CASE("a piece that is decoded while it plays is the same from wherever it is read") {
    const auto piece = sound::OpenStream(ResourceFile::Find("Sounds/Music/danger", {".ogg"})->Read());
    // Count and Read count pairs of left and right, so the buffers hold twice as many samples.
    sound::Samples whole(2 * piece->Count()), part(2 * 1000);
    piece->Read(0, whole);
    // The places make the decoder go back by one pair, jump ahead, read up to the very end and
    // return to the start.
    for (const size_t from :
         {size_t(30000), size_t(30999), size_t(90000), piece->Count() - 1000, size_t(0)}) {
        piece->Read(from, part);
        CHECK(std::ranges::equal(part, std::span(whole).subspan(2 * from, part.size())));
    }
    // Data that it cannot decode gives null.
    CHECK(sound::OpenStream("RIFF") == nullptr);
}

TEST_CASE("a step between the ends of a loop is spread out") {
    const auto slope = std::make_shared<sound::Samples>();
    for (int16_t height = 0; height < 2000; ++height) slope->insert(slope->end(), 2, height);
    sound::Mixer mixer;
    mixer.Play(1, slope, 0, {.left = 1, .right = 1, .loop = true});
    // The slope has 2000 pairs and this has room for 4000, so the piece plays twice and the seam
    // lies in the middle.
    sound::Samples heard(2 * slope->size());
    mixer.Mix(heard);
    // At the seam the height falls from 1999 to 0. Spread out, no two neighbouring samples may
    // differ by more than 20.
    CHECK(std::ranges::adjacent_find(heard, [](int a, int b) { return std::abs(a - b) > 20; }) ==
          heard.end());
}
