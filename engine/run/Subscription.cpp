/*
 * Ends subscriptions by a flag in the listener that all copies share; its stream finds the flag
 * through IsOver.
 */
#include "engine/run/Subscription.h"

#include <algorithm>

namespace engine {

void Subscription::Cancel() const {
    if (m_Listener) m_Listener->cancelled = true;
}
bool Subscription::IsActive() const { return m_Listener && !m_Listener->IsOver(); }

void SubscriptionGroup::Add(Subscription subscription) {
    // Ended members go at each Add, so a group in long use does not keep collecting them.
    std::erase_if(m_Members, [](const Subscription& member) { return !member.IsActive(); });
    m_Members.push_back(std::move(subscription));
}

void SubscriptionGroup::Cancel() {
    for (const Subscription& member : std::exchange(m_Members, {})) member.Cancel();
}

bool SubscriptionGroup::IsActive() const { return std::ranges::any_of(m_Members, &Subscription::IsActive); }

} // namespace engine
