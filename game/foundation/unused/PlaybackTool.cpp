/*
 * Starts an animation or a timeline and lets the Timer call back after a length that is read at
 * the start; the playback itself is not watched. The backward replay differs: a handler in the
 * timer's late update moves the timeline itself, frame by frame, and calls back when it has
 * reached the start.
 */
#include "game/foundation/unused/PlaybackTool.h"

#include <cmath>
#include <memory>

#include "engine/run/Clock.h"
#include "game/foundation/UtilSys.h"
#include "game/foundation/time/Timer.h"

namespace game::Util::ExtendTool {

float toGetClipLength(const Ref<Animator>& animator, const std::string& clip) {
    if (!animator || clip.empty()) return 0;
    for (const Animator::ClipInfo& known : animator->Clips())
        if (known.name == clip) return known.length;
    return 0;
}

// Waits for the clip's plain length, without the state's speed. A name that the animator does not
// know gives a wait of 0.
void toPlay(Animator& animator, const std::string& clipName, Callback<void()> callBack) {
    animator.Play(clipName);
    Timer::Instance().Add(toGetClipLength(animator, clipName), std::move(callBack));
}

static void CallAtEnd(const Animator& animator, const std::string& clipName,
                      const Callback<void(std::string)>& callBack) {
    const Animator::StateInfo state = animator.State();
    // A state of 3 s at speed -1.5 takes 2 s. A speed of 0 would divide by zero and gives no wait
    // instead.
    const float seconds = state.speed != 0 ? std::abs(state.length / state.speed) : 0;
    Timer::Instance().Add(seconds,
                          [callBack, clipName] { UtilSys::toInvoke<std::string>(callBack, clipName); });
}

void toPlay(Animator& animator, const std::string& clipName, Callback<void(std::string)> callBack) {
    animator.Play(clipName);
    CallAtEnd(animator, clipName, callBack);
}

void toCrossFade(Animator& animator, const std::string& clipName, float transitionDuration,
                 Callback<void(std::string)> callBack) {
    animator.CrossFade(clipName, transitionDuration);
    CallAtEnd(animator, clipName, callBack);
}

void toPlay(Timeline& director, Callback<void()> callBack) {
    director.Play();
    Timer::Instance().Add(float(director.Duration()), std::move(callBack));
}

void toRePlay(Timeline& director, Callback<void()> callBack) {
    // The handler has to remove itself, but its key is known only after Add has returned. So it
    // holds a shared place that is filled afterwards.
    const auto key = std::make_shared<int>();
    *key = Timer::Instance().lateUpdate.Add(
        [key, callBack, director = Ref<Timeline>(director), time = director.Duration()]() mutable {
            // The timeline is gone: the handler ends without calling back.
            if (!director) return void(Timer::Instance().lateUpdate.Remove(*key));
            // With a duration of 1 s and frames of 0.4 s the times are 0.6, 0.2 and -0.2; the last
            // is set to 0 and ends the replay.
            time -= Clock::FrameTime();
            director->SetTime(time);
            if (time < 0) {
                director->SetTime(0);
                Timer::Instance().lateUpdate.Remove(*key);
            }
            director->Evaluate();
            // After Evaluate, so the callback finds the scene in the timeline's first pose.
            if (time < 0) UtilSys::toInvoke(callBack);
        });
}

} // namespace game::Util::ExtendTool
