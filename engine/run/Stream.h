#pragma once

#include "engine/run/Subscription.h"

namespace engine {

// What calls back in every frame or step. A stream ends with its owner; nullptr as owner lets it outlive
// whoever started it. Triggers and contacts have theirs in engine/physics/TouchEvents.h.
class Streams {
public:
    using Owner = Ref<Referable>;

    static Subscription EveryFrame(const Owner& owner, Callback<void()> callback); // after all OnFrame hooks
    static Subscription EveryLateFrame(const Owner& owner, Callback<void()> callback);
    static Subscription EveryStep(const Owner& owner, Callback<void()> callback); // before the simulation
    static Subscription NextFrame(const Owner& owner, Callback<void()> callback); // once

    // Reports the value at the start, inside the call, and then in each frame in which it has changed.
    template <class Get, class Report>
    static Subscription Watch(const Owner& owner, Get get, Report report) {
        auto last = get();
        report(last);
        return EveryFrame(owner, [=]() mutable {
            auto now = get();
            if (now == last) return;
            last = now;
            report(now);
        });
    }

    // The progress of a load, 0 to 1, in each frame; 1 is the last report.
    template <class Load>
    static Subscription Progress(const Owner& owner, Load load, Callback<void(float)> report) {
        return EveryFrameUntil(owner, [=](const Subscription& self) {
            const bool done = load.IsDone();
            if (done) self.Cancel();
            report(done ? 1.0f : load.Progress());
        });
    }

    // The callback gets its own subscription, to cancel it when it is done.
    static Subscription EveryFrameUntil(const Owner& owner, Callback<void(const Subscription&)> callback);
};

// Once, after this much scaled time; at the earliest in the next frame. Not when the owner is gone by then.
Subscription CallAfter(const Ref<Referable>& owner, float seconds, Callback<void()> callback);

} // namespace engine
