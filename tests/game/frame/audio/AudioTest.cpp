/*
 * Judges the game's sounds mostly by ear: cases mix the output frame by frame and compare the
 * loudest sample with a threshold or an earlier reading. Stage supplies the world, the audio tool
 * and a robot; AreaStage adds a trigger area built from JSON and a player who is moved in and out
 * of it. Components get their settings through AddFromText, and messages or moves then switch the
 * sounds. A reading also runs frames, so the order of the readings matters.
 */
#include <doctest/doctest.h>

#include <algorithm>
#include <cstdlib>

#include "engine/loop/TestWorld.h"
#include "engine/message/Messages.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/RigidBody.h"
#include "engine/script/BehaviourTree.h"
#include "engine/sound/SoundListener.h"
#include "engine/sound/SoundSource.h"
#include "engine/store/Saves.h"
#include "game/frame/LayerMgr.h"
#include "game/frame/PresentationTool.h"
#include "game/frame/audio/AudioEvent.h"
#include "game/frame/audio/AudioTool.h"
#include "game/frame/audio/AudioZones.h"
#include "game/frame/audio/EnemyAudioTool.h"
#include "game/frame/audio/MotionSound.h"
#include "game/frame/audio/RotatePipelineAudio.h"
#include "game/frame/audio/StopEventsOnSceneDestroy.h"
#include "game/levels/flow/LevelManager.h"
#include "game/ui/windows/UIManager.h"
#include "tests/engine/script/FromText.h"

namespace game {

using namespace Util;

namespace {

struct Stage {
    Stage() {
        Saves::StayInMemory();
        UIManager::UIRoot = SceneObject::Create("UIRoot").GetTransform();
    }
    // Of the last 0.2 s, after all fades.
    int Loudness(int frames = 100) {
        std::vector<int16_t> samples(size_t(2 * sound::kSampleRate / 50));
        int loudest = 0;
        while (frames-- > 0) {
            world.Step();
            sound::Mix(samples);
            // The counter has already dropped by one here, so with 100 frames the values 9 to 0,
            // the last ten, are measured. The earlier frames are still stepped and mixed so that
            // fades can run out. A call with ten frames or fewer measures them all.
            if (frames >= 10) continue;
            // Widening to int keeps std::abs in range for -32768, which has no positive int16_t
            // counterpart.
            for (const int sample : samples) loudest = std::max(loudest, std::abs(sample));
        }
        return loudest;
    }
    bool IsLoud() { return Loudness() > 100; }

    TestWorld world;
    AudioTool& audio = AudioTool::Instance();
    SceneObject& robot = SceneObject::Create("Zephrin");
};

// An area made from JSON, and a player who goes in and out.
template <class Area>
struct AreaStage : Stage {
    // A source, if given, is added before the area. The player starts at x = 9, outside the box,
    // so that a case decides when the first entry happens.
    explicit AreaStage(std::string_view json, std::string_view source = {}) {
        SceneObject& object = SceneObject::Create("Area");
        if (!source.empty()) AddFromText<SoundSource>(object, source);
        SceneObject::Create("Point", &object);
        object.Add<BoxCollider>([](BoxCollider& box) { box.SetTrigger(true); });
        area = AddFromText<Area>(object, json);
        player.SetTag("Player");
        player.SetLayer(LayerMgr::Detect());
        player.Add<BoxCollider>();
        player.Add<RigidBody>([](RigidBody& body) { body.SetType(BodyType::Kinematic); });
        LevelManager::Instance().Player = player.Add<CharacterController>();
        GoTo(9);
    }
    void GoTo(float x) { player.GetTransform().SetPosition({x, 0}); }

    Ref<Area> area;
    SceneObject& player = SceneObject::Create("Player");
};

} // namespace

TEST_CASE("a looping sound plays until it was stopped as often as it was started") {
    Stage stage;
    const auto start = [&] { return stage.audio.PostSound(stage.robot, CharacterAudioType::zephMove); };
    const auto stop = [&] { stage.audio.PostSound(stage.robot, CharacterAudioType::zephMove, false); };
    start();
    const AudioTool::Id second = start();
    CHECK(stage.IsLoud());
    SUBCASE("the oldest first") {
        stop();
        CHECK(stage.IsLoud());
        stop();
    }
    // doctest runs the case from the top for each subcase, so each begins with two running sounds.
    // Here no frame passes between the stops: the second must pick the sound that still plays, not
    // the one already fading.
    SUBCASE("while the first still fades out") {
        stop();
        stop();
    }
    SUBCASE("the newest by its id") {
        stage.audio.StopEventById(second);
        CHECK(stage.IsLoud());
        stop();
    }
    SUBCASE("all at once") { stage.audio.StopAll(); }
    CHECK(!stage.IsLoud());
    start();
    CHECK(stage.IsLoud());
}

TEST_CASE("each ground has its sounds") {
    Stage stage;
    for (const GroundType ground : AllOf<GroundType>()) {
        CHECK(stage.audio.PlayCharacterMoveSound(stage.robot, true, ground));
        CHECK(stage.audio.PlayBoxMoveSound(stage.robot, true, ground));
    }
    CHECK(!stage.audio.PlayCharacterMoveSound(stage.robot, true, GroundType(5)));
    CHECK(!stage.audio.PlayBoxMoveSound(nullptr, true, GroundType::Ground));
}

TEST_CASE("the player's volume for effects returns after they were muted") {
    Stage stage;
    stage.audio.PostSound(stage.robot, CharacterAudioType::zephMove);
    const int full = stage.Loudness();
    stage.audio.SetGlobalVolume(0.5f);
    CHECK(stage.Loudness() < full * 0.7f);
    stage.audio.GlobalMute();
    CHECK(stage.Loudness() == 0);
    stage.audio.ResumeGlobalVolume();
    // Above 70 % of full, while 0.5 gave less: the volume returns to the player's own setting and
    // not to the one set just before the mute.
    CHECK(stage.Loudness() > full * 0.7f);
}

TEST_CASE("an enemy that notices the player ends an area's music until he is revived") {
    for (const char* resumes : {"true", "false"}) {
        AreaStage<MusicArea> stage(std::string(R"({ "music": "dangerMusic", "resumeWhenReset": )") + resumes +
                                   " }");
        Messages::Send("MSG_AI_BECOME_ALERT"); // far from him
        stage.GoTo(0);
        CHECK(stage.IsLoud());
        Messages::Send("MSG_AI_BECOME_ALERT");
        CHECK(!stage.IsLoud());
        // Both settings of resumeWhenReset are expected to act alike here: a reset starts the
        // music again while the player is inside, and not once he has left.
        stage.area->ResetState();
        CHECK(stage.IsLoud());
        stage.GoTo(9);
        CHECK(!stage.IsLoud());
        stage.area->ResetState();
        CHECK(!stage.IsLoud());
    }
}

TEST_CASE("a zone's own ambience is heard only inside") {
    AreaStage<SimpleAmbientScope> stage("{}", R"({ "Event": "Play_event_transferBelt" })");
    stage.GoTo(2);
    CHECK(!stage.IsLoud());
    stage.GoTo(0);
    CHECK(stage.IsLoud());
}

TEST_CASE("ears that are taken off and put on again in one frame stay") {
    Stage stage;
    // No frame runs between the calls, so a removal that is put off could still hit the ears added
    // last; the two frames afterwards would bring that out.
    for (const bool isSet : {true, false, true}) ExtendTool::SetDefaultListener(stage.robot, isSet, true);
    stage.world.Step(2);
    const Ref<SoundListener> ears = stage.robot.Get<SoundListener>();
    // The extra parentheses are needed because doctest cannot take an && apart.
    CHECK((ears && ears->Default()));
}

TEST_CASE("a parameter follows the player through its area") {
    AreaStage<RTPCArea> stage(
        R"({ "Audio": "hookMove", "RTPC": "SFX_Volume", "Ycalc": true, "Ymultiplier": -100 })");
    stage.area->Get<BoxCollider>()->SetSize({400, 4});
    stage.GoTo(100);
    const int full = stage.Loudness();
    CHECK(full > 100);
    stage.GoTo(20);
    CHECK(stage.Loudness() < full * 0.4f);
    // One unit down gives -1 times the multiplier -100, which is 100: louder again although x is
    // still 20.
    stage.player.GetTransform().SetPosition({20, -1});
    CHECK(stage.Loudness() > full * 0.6f);
    stage.area->SetEnabled(false);
    CHECK(!stage.IsLoud());
}

TEST_CASE("a piece of music can be switched like a sound") {
    Stage stage;
    AddFromText<AudioEvent>(stage.robot, R"({ "audioType": "MusicType", "bgMusic": "Music_1_1" })");
    stage.world.Step();
    for (const bool isOn : {true, false}) {
        Messages::SendTo(stage.robot, "MSG_ACTIVATE", isOn);
        stage.world.Step();
        CHECK_NOTHROW(stage.world.RunUntil([&] { return stage.IsLoud() == isOn; }));
    }
}

TEST_CASE("a thing is heard while it moves and when it stops, but not when it is put elsewhere") {
    Stage stage;
    AddFromText<MotionSound>(stage.robot,
                             R"({ "Moving": "Play_event_liftMove", "Stopped": "Play_event_liftArrive" })");
    stage.world.Step(5);
    stage.robot.GetTransform().SetPosition({3, 0});
    CHECK(stage.Loudness(10) == 0);
    int loudest = 0;
    for (int frame = 0; frame < 20; ++frame) {
        // Small steps of 0.02 count as movement, whereas the single jump to x = 3 did not. Only
        // the last frame's reading is kept, so the sound must still be going at the end of the
        // move.
        stage.robot.GetTransform().SetPosition({3, 0.02f * float(frame)});
        loudest = stage.Loudness(1);
    }
    CHECK(loudest > 100);
    CHECK(stage.Loudness(20) > 100);
    CHECK(stage.Loudness() == 0);
}

TEST_CASE("a sound that is switched on is switched off alone") {
    Stage stage;
    SceneObject& other = SceneObject::Create("Belt");
    for (SceneObject* object : {&stage.robot, &other})
        AddFromText<AudioEvent>(*object,
                                R"({ "audioType": "ObjectAudioType", "objectAudio": "transferBelt" })");
    stage.world.Step();
    Messages::SendTo(stage.robot, "MSG_ACTIVATE", true);
    Messages::SendTo(other, "MSG_ACTIVATE", true);
    Messages::SendTo(other, "MSG_ACTIVATE", true); // as a reset may
    CHECK(stage.IsLoud());
    Messages::SendTo(stage.robot, "MSG_ACTIVATE", false);
    CHECK(stage.IsLoud());
    // One switch-off is enough although this object was switched on twice, and the robot's earlier
    // switch-off did not touch it.
    Messages::SendTo(other, "MSG_ACTIVATE", false);
    CHECK(!stage.IsLoud());
}

TEST_CASE("a parameter has one value inside its trigger, and another after it") {
    AreaStage<RTPCTrigger> stage(R"({ "RTPC": "SFX_Volume", "InValue": 0, "OutValue": 100 })");
    stage.audio.PostSound(stage.robot, CharacterAudioType::zephMove);
    for (const float x : {9.0f, 0.0f, 9.0f}) {
        stage.GoTo(x);
        CHECK(stage.IsLoud() == (x > 0));
    }
}

TEST_CASE("an enemy's clips start and stop the sound that content has picked") {
    Stage stage;
    auto& sounds =
        AddFromText<EnemyAudioTool>(stage.robot, R"({ "AlarmBotMove": "Play_event_transferBelt" })");
    for (const bool isPlay : {true, false}) {
        sounds.PlayAlarmBotMove(isPlay, stage.robot);
        CHECK(stage.IsLoud() == isPlay);
    }
}

TEST_CASE("a pipe is heard once a swing, and not after it has dropped") {
    Stage stage;
    RigidBody& body = SceneObject::Create("Body", &stage.robot).Add<RigidBody>();
    body.SetType(BodyType::Kinematic);
    auto& pipe = AddFromText<RotatePipelineAudio>(stage.robot, R"({ "rig": "Body" })");
    const auto isHeardAt = [&](float degreesASecond) {
        // Six seconds at the old speed let the last swing's sound die away before the speed
        // changes.
        stage.Loudness(300);
        body.SetAngularVelocity(degreesASecond);
        return stage.Loudness(15) > 100;
    };
    CHECK(!isHeardAt(1));
    CHECK(isHeardAt(20));
    // Same direction as before, so it is still the same swing; turning to -20 starts a new one.
    CHECK(!isHeardAt(30));
    CHECK(isHeardAt(-20));
    pipe.Drop();
    CHECK(!isHeardAt(20));
    body.SetAngularVelocity(0);
    pipe.Reset();
    CHECK(isHeardAt(20));
}

TEST_CASE("a room's sounds end with it, also those that it plays on what stays") {
    Stage stage;
    SceneObject& room = SceneObject::Create("Room");
    SceneObject& vent = SceneObject::Create("Vent", &room);
    SceneObject& stays = SceneObject::Create("Stays", &vent);
    AddFromText<SoundSource>(vent, R"({ "Event": "Play_event_galeLong", "Emitter": "Stays" })");
    // Taken out of the room only after the source has been given it as emitter. It survives
    // Destroy(room), so the silence cannot come from the emitter's own end.
    stays.GetTransform().SetParent(nullptr);
    room.Add<StopEventsOnSceneDestroy>();
    CHECK(stage.IsLoud());
    Destroy(room);
    CHECK(!stage.IsLoud());
}

TEST_CASE("a tree's tasks start, hold and stop music and sounds") {
    // One row: the JSON that follows "type":, which therefore opens with the quoted task name, and
    // whether there is sound afterwards.
    struct Step {
        std::string task;
        bool isLoud;
    };
    const std::string layer = R"("PlayMusicEventAction", "music": "dangerMusic")";
    // The rows share one stage and build on each other: a pause set by one tree is resumed by a
    // later one. Row four sets both flags, and the pause wins. Row two is silent after 240 frames,
    // about 4.8 s, so a stop does not wait for its delay of 99.
    const Step steps[] = {
        {R"("PlayMusicAction", "music": "Music_1_1", "startDelay": 0.5)", true},
        {R"("PlayMusicAction", "isStop": true, "startDelay": 99)", false},
        {layer, true},
        {layer + R"(, "isPause": true, "isResume": true)", false},
        {layer + R"(, "isResume": true)", true},
        {layer + R"(, "isStop": true)", false},
        {layer, true},
        {layer + R"(, "stopDangerMusic": true)", false},
        {R"("PostAudioAction", "soundEvent": "Play_event_transferBelt", "startDelay": 0.5)", true},
    };
    Stage stage;
    for (const Step& step : steps) {
        INFO(step.task);
        const auto tree = FromText<TreeAsset>(R"({ "Root": { "type": )" + step.task + " } }");
        // The owner refers to its tree by this name, so the asset is stored before the component
        // is made.
        assets["Tree"] = *tree;
        SceneObject& owner = SceneObject::Create("Owner");
        AddFromText<BehaviourTree>(owner, R"({ "Tree": "Tree" })");
        CHECK((stage.Loudness(240) > 100) == step.isLoud);
        DestroyNow(owner);
    }
}

} // namespace game
