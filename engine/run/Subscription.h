#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/base/WalkList.h"
#include "engine/object/Callback.h"

namespace engine {

// One listener of an event stream. Copies are the same one; throwing them away ends nothing.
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

struct Subscription::Listener {
    explicit Listener(const Ref<Referable>& o) : owner(o) {}
    virtual ~Listener() = default;
    virtual bool IsOver() const { return cancelled || (owner.WasSet() && !owner); }

    Ref<Referable> owner;
    bool cancelled = false;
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

// All that listen to one kind of event.
template <class... Arguments>
class EventStream {
public:
    struct Listener final : Subscription::Listener {
        Listener(const Ref<Referable>& o, Callback<void(Arguments...)> c)
            : Subscription::Listener(o), callback(std::move(c)) {}
        bool IsOver() const override { return !callback.IsAlive() || Subscription::Listener::IsOver(); }
        Callback<void(Arguments...)> callback;
    };

    // Ends with its owner; nullptr stands for none.
    std::shared_ptr<Listener> Add(const Ref<Referable>& owner, Callback<void(Arguments...)> callback) {
        auto listener = std::make_shared<Listener>(owner, std::move(callback));
        m_Listeners.Add(listener);
        return listener;
    }
    void Report(Arguments... arguments) {
        m_Listeners.Walk(
            [&](const Listener& listener) { listener.callback.Try(listener.owner, arguments...); });
    }

private:
    WalkList<Listener> m_Listeners;
};

} // namespace engine
