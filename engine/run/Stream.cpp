#include "engine/run/Stream.h"

#include <map>

#include "engine/base/WalkList.h"
#include "engine/object/World.h"
#include "engine/run/Clock.h"
#include "engine/run/Frame.h"
#include "engine/run/Moments.h"

namespace engine {

struct Subscription::Listener {
    virtual ~Listener() = default;
    virtual bool IsOver() const { return cancelled; }
    bool cancelled = false;
};

void Subscription::Cancel() const {
    if (m_Listener) m_Listener->cancelled = true;
}
bool Subscription::IsActive() const { return m_Listener && !m_Listener->IsOver(); }

void SubscriptionGroup::Add(Subscription subscription) {
    std::erase_if(m_Members, [](const Subscription& member) { return !member.IsActive(); });
    m_Members.push_back(std::move(subscription));
}

void SubscriptionGroup::Cancel() {
    for (const Subscription& member : std::exchange(m_Members, {})) member.Cancel();
}

bool SubscriptionGroup::IsActive() const { return std::ranges::any_of(m_Members, &Subscription::IsActive); }

namespace {

template <class... Arguments>
struct ListenerTo final : Subscription::Listener {
    ListenerTo(const Streams::Owner& o, Callback<void(Arguments...)> c) : owner(o), callback(std::move(c)) {}
    bool IsOver() const override { return cancelled || !callback.IsAlive() || (owner.WasSet() && !owner); }

    Streams::Owner owner;
    Callback<void(Arguments...)> callback;
};

template <class... Arguments>
class Stream {
public:
    auto Add(const Streams::Owner& owner, Callback<void(Arguments...)> callback) {
        auto listener = std::make_shared<ListenerTo<Arguments...>>(owner, std::move(callback));
        m_Listeners.Add(listener);
        return listener;
    }
    void Report(Arguments... arguments) {
        m_Listeners.Walk([&](auto& listener) {
            World::Guard(listener.owner, "a stream's callback", [&] { listener.callback(arguments...); });
        });
    }
    bool IsEmpty() const { return m_Listeners.IsEmpty(); }

private:
    WalkList<ListenerTo<Arguments...>> m_Listeners;
};

// The streams of one kind of touch, by the watched object.
template <class Argument>
class Touches {
public:
    Subscription Add(SceneObject& watched, Streams::Touch touch, Callback<void(Argument)> callback) {
        std::erase_if(m_Streams, [](const auto& entry) { return entry.second->IsEmpty(); });
        auto& stream = m_Streams[{watched.Id(), touch}];
        if (!stream) stream = std::make_shared<Stream<Argument>>();
        return Subscription(stream->Add(watched, std::move(callback)));
    }
    // Empty when nobody listens.
    std::shared_ptr<Stream<Argument>> Find(const SceneObject& watched, Streams::Touch touch) const {
        const auto found = m_Streams.find({watched.Id(), touch});
        return found == m_Streams.end() || found->second->IsEmpty() ? nullptr : found->second;
    }

private:
    std::map<std::pair<uint64_t, Streams::Touch>, std::shared_ptr<Stream<Argument>>> m_Streams;
};

struct State {
    std::map<Moment, Stream<>> moments;
    Touches<Collider&> triggers;
    Touches<const Contact&> contacts;
};
State& All() { return OfRun<State>(); }

} // namespace

void RunStreams(Moment moment) { All().moments[moment].Report(); }

Subscription Streams::EveryFrame(const Owner& owner, Callback<void()> callback) {
    return Subscription(All().moments[Moment::Frame].Add(owner, std::move(callback)));
}
Subscription Streams::EveryLateFrame(const Owner& owner, Callback<void()> callback) {
    return Subscription(All().moments[Moment::LateFrame].Add(owner, std::move(callback)));
}
Subscription Streams::EveryStep(const Owner& owner, Callback<void()> callback) {
    return Subscription(All().moments[Moment::Step].Add(owner, std::move(callback)));
}

Subscription Streams::EveryFrameUntil(const Owner& owner, Callback<void(const Subscription&)> callback) {
    const auto listener = All().moments[Moment::Frame].Add(owner, nullptr);
    listener->callback = [callback = std::move(callback), self = std::weak_ptr(listener)] {
        callback(Subscription(self.lock()));
    };
    return Subscription(listener);
}

Subscription Streams::NextFrame(const Owner& owner, Callback<void()> callback) {
    return CallAfter(owner, 0, std::move(callback));
}

Subscription CallAfter(const Ref<Referable>& owner, float seconds, Callback<void()> callback) {
    return Streams::EveryFrameUntil(owner, [callback = std::move(callback), frame = Clock::FrameNumber(),
                                            end = Clock::GameTime() + seconds](const Subscription& self) {
        if (Clock::FrameNumber() == frame || !Clock::HasCome(Clock::GameTime(), end)) return;
        self.Cancel();
        callback();
    });
}

Subscription Streams::Triggers(SceneObject& watched, Touch touch, Callback<void(Collider&)> callback) {
    return All().triggers.Add(watched, touch, std::move(callback));
}
Subscription Streams::Contacts(SceneObject& watched, Touch touch, Callback<void(const Contact&)> callback) {
    return All().contacts.Add(watched, touch, std::move(callback));
}
bool Streams::IsWatched(const SceneObject& object, Touch touch) {
    return All().triggers.Find(object, touch) || All().contacts.Find(object, touch);
}
void Streams::Report(const SceneObject& watched, Touch touch, Collider& other) {
    if (const auto stream = All().triggers.Find(watched, touch)) stream->Report(other);
}
void Streams::Report(const SceneObject& watched, Touch touch, const Contact& contact) {
    if (const auto stream = All().contacts.Find(watched, touch)) stream->Report(contact);
}

} // namespace engine
