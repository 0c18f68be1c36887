#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "engine/message/Callback.h"

namespace engine {

class Collider;
struct Contact;
class SceneObject;

// One listener of a stream. Copies are the same one; throwing them away ends nothing.
class Subscription {
public:
    struct Listener;

    Subscription() = default; // one that has ended
    explicit Subscription(std::shared_ptr<Listener> listener) : m_Listener(std::move(listener)) {}

    void Cancel() const; // also twice, also inside its own callback
    bool IsActive() const;

private:
    std::shared_ptr<Listener> m_Listener;
};

// Subscriptions that end together. It can be used again afterwards.
class SubscriptionGroup {
public:
    void Add(Subscription subscription);
    void Cancel();
    bool IsActive() const; // one of them is

private:
    std::vector<Subscription> m_Members;
};

// What calls back whenever something happens. A stream ends with its owner; nullptr as owner lets it outlive
// whoever started it.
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

    // Triggers and contacts of another object, which needs no component for it and ends the stream with its
    // own end. Contact has a stay only here.
    enum class Touch { TriggerEnter, TriggerStay, TriggerExit, ContactBegin, ContactStay, ContactEnd };
    static Subscription Triggers(SceneObject& watched, Touch touch, Callback<void(Collider&)> callback);
    static Subscription Contacts(SceneObject& watched, Touch touch, Callback<void(const Contact&)> callback);
    static bool IsWatched(const SceneObject& object, Touch touch); // physics asks before it reports
    static void Report(const SceneObject& watched, Touch touch, Collider& other);
    static void Report(const SceneObject& watched, Touch touch, const Contact& contact);

    // The callback gets its own subscription, to cancel it when it is done.
    static Subscription EveryFrameUntil(const Owner& owner, Callback<void(const Subscription&)> callback);
};

// Once, after this much scaled time; at the earliest in the next frame. Not when the owner is gone by then.
Subscription CallAfter(const Ref<Referable>& owner, float seconds, Callback<void()> callback);

} // namespace engine
