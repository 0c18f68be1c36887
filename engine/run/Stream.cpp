/*
 * Keeps one event stream for each moment, made at its first use and dropped with the run.
 * RunStreams reports to the listeners of its moment, and the delayed calls are frame listeners
 * that cancel themselves.
 */
#include "engine/run/Stream.h"

#include <map>

#include "engine/run/Clock.h"
#include "engine/run/Moments.h"
#include "engine/run/Run.h"

namespace engine {

static EventStream<>& At(Moment moment) { return OfRun<std::map<Moment, EventStream<>>>()[moment]; }

void RunStreams(Moment moment) { At(moment).Report(); }

Subscription Streams::EveryFrame(const Owner& owner, Callback<void()> callback) {
    return Subscription(At(Moment::Frame).Add(owner, std::move(callback)));
}
Subscription Streams::EveryLateFrame(const Owner& owner, Callback<void()> callback) {
    return Subscription(At(Moment::LateFrame).Add(owner, std::move(callback)));
}
Subscription Streams::EveryStep(const Owner& owner, Callback<void()> callback) {
    return Subscription(At(Moment::Step).Add(owner, std::move(callback)));
}

Subscription Streams::EveryFrameUntil(const Owner& owner, Callback<void(const Subscription&)> callback) {
    const auto listener = At(Moment::Frame).Add(owner, nullptr);
    // The callback needs its own listener, so it is set after Add. It holds the listener weakly,
    // as a shared pointer would make the two keep each other alive.
    listener->callback = [callback = std::move(callback), self = std::weak_ptr(listener)] {
        callback(Subscription(self.lock()));
    };
    return Subscription(listener);
}

Subscription Streams::NextFrame(const Owner& owner, Callback<void()> callback) {
    return CallAfter(owner, 0, std::move(callback));
}

Subscription CallAfter(const Ref<Referable>& owner, float seconds, Callback<void()> callback) {
    return Streams::EveryFrameUntil(
        owner, [owner, callback = std::move(callback), frame = Clock::FrameNumber(),
                end = Clock::GameTimeIn(seconds)](const Subscription& self) {
            // The frame check keeps a call with 0 seconds, whose end has always come, out of the
            // frame that made it.
            if (Clock::FrameNumber() == frame || !Clock::HasCome(Clock::GameTime(), end)) return;
            // Cancelled before the call, so it cannot come a second time.
            self.Cancel();
            callback.Try(owner);
        });
}

} // namespace engine
