// Steps of behaviour trees that play sounds. Each succeeds at once.
#include "engine/script/TreeTask.h"
#include "engine/type/Fields.h"
#include "game/foundation/time/Timer.h"
#include "game/frame/audio/AudioTool.h"

namespace game {

using Util::AudioTool;

// A delay of zero or less runs the act within this call. The timer's handle is dropped, so a
// waiting act cannot be called off from here.
static void After(float delay, const Callback<void()>& act) {
    delay > 0 ? void(Timer::Instance().Add(delay, act)) : act();
}

class PlayMusicAction final : public TreeTask {
    TREE_TASK(PlayMusicAction, TreeTask)
public:
    void OnStart() override {
        if (isStop) return AudioTool::Instance().StopMusic();
        // The piece is copied into the callback, so the wait does not depend on the task or on
        // later changes to its fields.
        After(startDelay, [music = music] { AudioTool::Instance().PlayMusic(music); });
    }

private:
    float startDelay = 0; // s; stopping does not wait
    Util::MusicType music{};
    bool isStop = false;
};
TREE_TASK_FIELDS(PlayMusicAction) {
    FIELD(startDelay, "startDelay");
    FIELD(music, "music");
    FIELD(isStop, "isStop");
}

class PlayMusicEventAction final : public TreeTask {
    TREE_TASK(PlayMusicEventAction, TreeTask)
public:
    void OnStart() override {
        // The flags have an order of rank: stopDangerMusic comes before pausing and resuming, and
        // these come before isStop.
        if (stopDangerMusic) return void(sound::Post(AudioTool::Root(), "Stop_DangerMusic"));
        // With both flags set it pauses, since isPause alone is handed on.
        if (isPause || isResume) return AudioTool::Instance().CtrlMusicEvent(music, isPause);
        After(startDelay,
              [music = music, play = !isStop] { AudioTool::Instance().PlayMusicEvent(music, play); });
    }

private:
    float startDelay = 0; // s; pausing and resuming do not wait
    Util::MusicEventType music{};
    // With none of these set, the task starts the event.
    bool isStop = false, isPause = false, isResume = false, stopDangerMusic = false;
};
TREE_TASK_FIELDS(PlayMusicEventAction) {
    FIELD(startDelay, "startDelay");
    FIELD(music, "music");
    FIELD(isStop, "isStop");
    FIELD(isPause, "isPause");
    FIELD(isResume, "isResume");
    FIELD(stopDangerMusic, "stopDangerMusic");
}

class PostAudioAction final : public TreeTask {
    TREE_TASK(PostAudioAction, TreeTask)
public:
    void OnStart() override {
        // Object and event name are taken at the start of the step. PostEventByName does not
        // record the id in AudioTool, so StopSound will not find this sound later.
        After(startDelay, [object = Ref(Object()), event = soundEvent] {
            AudioTool::Instance().PostEventByName(object, event);
        });
    }

private:
    float startDelay = 0; // s
    std::string soundEvent;
};
TREE_TASK_FIELDS(PostAudioAction) {
    FIELD(startDelay, "startDelay");
    FIELD(soundEvent, "soundEvent");
}

class AudioToolAction final : public TreeTask {
    TREE_TASK(AudioToolAction, TreeTask)
public:
    void OnStart() override {
        After(startDelay, [mute = globalMute] {
            // The saved volume is read when the delay has run out, so a setting changed meanwhile
            // is respected.
            mute ? AudioTool::Instance().GlobalMute() : AudioTool::Instance().ResumeGlobalVolume();
        });
    }

private:
    float startDelay = 0;    // s
    bool globalMute = false; // else the effects are as loud again as the player set them
};
TREE_TASK_FIELDS(AudioToolAction) {
    FIELD(startDelay, "startDelay");
    FIELD(globalMute, "globalMute");
}

} // namespace game
