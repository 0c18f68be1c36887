#include "engine/run/Stream.h"

#include "engine/base/Log.h"

namespace engine {

void Subscription::Cancel() const { NotBuilt("Subscription::Cancel"); }
bool Subscription::IsActive() const { return false; }
void SubscriptionGroup::Add(Subscription subscription) { m_Members.push_back(std::move(subscription)); }
void SubscriptionGroup::Cancel() { m_Members.clear(); }
bool SubscriptionGroup::IsActive() const { return false; }

static Subscription Open(const char* operation) {
    NotBuilt(operation);
    return {};
}
Subscription Streams::EveryFrame(const Owner&, Callback<void()>) { return Open("Streams::EveryFrame"); }
Subscription Streams::EveryLateFrame(const Owner&, Callback<void()>) {
    return Open("Streams::EveryLateFrame");
}
Subscription Streams::EveryStep(const Owner&, Callback<void()>) { return Open("Streams::EveryStep"); }
Subscription Streams::NextFrame(const Owner&, Callback<void()>) { return Open("Streams::NextFrame"); }
Subscription Streams::EveryFrameUntil(const Owner&, Callback<bool()>) { return Open("Streams::Progress"); }
Subscription Streams::Triggers(SceneObject&, Touch, Callback<void(Collider&)>) {
    return Open("Streams::Triggers");
}
Subscription Streams::Contacts(SceneObject&, Touch, Callback<void(const Contact&)>) {
    return Open("Streams::Contacts");
}
bool Streams::IsWatched(const SceneObject&, Touch) { return false; }
void Streams::Report(SceneObject&, Touch, Collider&) {}
void Streams::Report(SceneObject&, Touch, const Contact&) {}
Subscription CallAfter(const Ref<Referable>&, float, Callback<void()>) { return Open("CallAfter"); }

} // namespace engine
